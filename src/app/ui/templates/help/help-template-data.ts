export interface HelpSection {
  pictogram?: string;
  pictoClass?: string;
  label?: string;
  /** A "*" follows the label. */
  required?: boolean;
  description?: string | string[];
  content?: string;
}

/** Shown as it is: neither translated nor read as markup. */
export type HelpItem =
  { type: 'Text'; value: string } | { type: 'Image'; value: string } | { type: 'Section'; value: HelpSection };

export interface HelpTemplateData {
  items: HelpItem[];
  /** A translation key; blanks alone stand for "C'est compris !". */
  primaryFooterBtnText?: string;
}
