/** The choices of a radio group. Texts are translation keys or ready texts. */
export interface RadioData<T = unknown> {
  title?: string;
  description?: string;
  /** Placeholders stand for the choices, and taps do nothing. */
  isLoading?: boolean;
  selectItemsData?: SelectItemData<T>[];
}

export interface SelectItemData<T = unknown> {
  /** The value to emit. A choice without a value is only a remark and cannot be selected. */
  value?: T | null;
  /** May hold markup. */
  text?: string;
  picto?: string;
  /** The radio group writes it into the caller's own record. */
  isChecked?: boolean;
}
