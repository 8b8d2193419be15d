/** The gateway's answer to a form that was sent. */
export interface SubmissionResult {
  /** The document that was created. */
  id?: string;
  childDocumentsToComplete?: ChildDocumentToComplete[];
}

/** A form that the member must fill after the one that was sent. */
export interface ChildDocumentToComplete {
  formId: string | number;
  /** The document to open for it; without one the form starts from its prefilled version. */
  docId?: string | null;
  label: string;
  isDraftDisabled: boolean;
}
