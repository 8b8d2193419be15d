import type { Dto } from '../readers';

/** A form that the member can fill in, as the list of forms offers it. */
export interface EFormListItem {
  id: number;
  name: string;
  /** The label shown in the list. */
  lib: string;
  title: string;
  /** An `EFormsThematic`. */
  thematic: string;
  thematicTitle: string;
  subThematic: string;
  subThematicTitle: string;
  noPrint: boolean;
  noSignData: boolean;
  rem: string;
  service: string;
  serviceTitle: string;
  hasDraft: boolean;
  /** The document that holds the member's draft. */
  draftId?: string | null;
  endDate: Date | null;
  /** Until `endDate`. */
  daysLeft: number;
  description: string;
  keywords: string[];
  draftDisabled: boolean;
}

/** One form with its values: prefilled, kept as a draft or sent. */
export interface EFormDocument {
  id: string;
  status: string;
  jsonForm: {
    /** The field definitions, in Formly's format. */
    form: Dto[];
    model: Dto;
  };
}
