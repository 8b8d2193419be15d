/** The form that the member has chosen to fill. */
export interface CurrentForm {
  idForm: string | null;
  /** A draft, or a document that the gateway has chained. Without one the form starts from its prefilled version. */
  idDraft: string | null;
  /** The title of the form's page. */
  label: string | null;
  isDraftDisabled: boolean | null;
}
