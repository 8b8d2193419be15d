/** Choices of which one is taken. Texts are translation keys or ready texts. */
export interface RadioData<T = unknown> {
  title?: string;
  description?: string;
  /** Placeholders stand for the choices, and taps do nothing. */
  isLoading?: boolean;
  selectItemsData?: SelectItemData<T>[];
}

export interface SelectItemData<T = unknown> {
  /** What the choice stands for. A choice without a value says something and cannot be taken. */
  value?: T | null;
  /** May hold markup. */
  text?: string;
  picto?: string;
  /** The radio group writes it into the caller's own record. */
  isChecked?: boolean;
}
