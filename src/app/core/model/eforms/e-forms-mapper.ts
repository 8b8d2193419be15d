/*
 * Maps the gateway's forms in two shapes: the entry in the list of forms, with fallbacks for its
 * texts, and the opened form, whose content passes through.
 */
import { dateOrNull, recordMapper, textOrNull, textsOf } from '../readers';
import type { EFormDocument, EFormListItem } from './eform';

export class EFormsMapper {
  /**
   * The label is the first usable text of `lib` and `title`: { fr: 'Cure' } with the title 'Cure
   * thermale' gives 'Cure thermale'.
   */
  static readonly eFormsDtoToEForms = recordMapper((dto): EFormListItem => ({
    id: dto.id,
    name: dto.name,
    lib: textOrNull(dto.lib) ?? textOrNull(dto.title) ?? '',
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
    description: textOrNull(dto.description) ?? '',
    keywords: textsOf(dto.keywords),
    draftDisabled: dto.draftDisabled,
  }));

  /**
   * `form` and `model` are the received objects themselves, so changing them also changes the dto.
   */
  static readonly eFormsDocumentsDtoToDocumentsEForms = recordMapper((dto): EFormDocument => ({
    id: dto.id,
    status: dto.status,
    jsonForm: { form: dto.form, model: dto.model },
  }));
}
