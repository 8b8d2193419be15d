import { dateOrNull, type Dto, recordMapper, textsOf } from '../readers';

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

export class EFormsMapper {
  static readonly eFormsDtoToEForms = recordMapper((dto): EFormListItem => ({
    id: dto.id,
    name: dto.name,
    lib: dto.lib,
    title: dto.title,
    thematic: dto.thematic,
    thematicTitle: dto.thematicTitle,
    subThematic: dto.subThematic,
    subThematicTitle: dto.subThematicTitle,
    noPrint: dto.noPrint,
    noSignData: dto.noSignData,
    rem: dto.rem,
    service: dto.service,
    serviceTitle: dto.serviceTitle,
    hasDraft: dto.hasDraft,
    draftId: dto.draftId,
    endDate: dateOrNull(dto.endDate),
    daysLeft: dto.daysLeft,
    description: dto.description ?? '',
    keywords: textsOf(dto.keywords),
    draftDisabled: dto.draftDisabled,
  }));

  static readonly eFormsDocumentsDtoToDocumentsEForms = recordMapper((dto): EFormDocument => ({
    id: dto.id,
    status: dto.status,
    jsonForm: { form: dto.form, model: dto.model },
  }));
}
