/** Texts are translation keys or ready texts. */
export interface RowIonToggleData {
  /** Label above the row, with a small remark. */
  dividerTitle?: string;
  dividerText?: string;
  text?: string;
  subText?: string;
  /** The row writes the member's choice back. */
  isChecked?: boolean;
  isDisabled?: boolean;
  /** Used by the screen, not by the row. */
  value?: unknown;
}
