/** A benefit that has no online form, as the cloud database describes it. */
export interface NotRefundableBenefit {
  id: string;
  label: string;
  description?: string;
  keywords?: string[];
  /** The member asks for it on paper. */
  isPaper?: boolean;
  /** The fund refunds it without being asked. */
  isAuto?: boolean;
  /** A text and a link for the page that explains an automatic refund. */
  extraInfos?: string;
  extraLink?: string;
}
