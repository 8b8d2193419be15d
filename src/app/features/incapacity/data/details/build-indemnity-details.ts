/*
 * Gathers the data of the details page from one incapacity file. The blocks on professional
 * status, payments and documents come from their own builders, while the navigation bar, the
 * period and the two contact cards are put together here. Texts are mostly passed on as
 * translation keys, and the translate service goes to the builders that need finished sentences.
 */
import type { TranslateService } from '@ngx-translate/core';
import { ButtonAction } from '@core/model/app/button-action';
import { IncapacityKind } from '@core/model/indemnity/incapacity-kind';
import type { IndemnityDetails } from '@core/model/indemnity/indemnity-details';
import { ProfessionalStatusType } from '@core/model/indemnity/professional-status-type';
import type { MemberData } from '@core/model/member/member-data';
import type { CtContactUsData } from '@ui/components/ct-contact-us/ct-contact-us-data';
import { IncapacityReasonUtils } from '../incapacity-reason-utils';
import type { IndemnityQuestion } from '../indemnity-questions';
import { getReasonStartDate, getVeloraTakeOverStartDate, isFormer } from '../indemnity-rules';
import { getDocumentBlockData } from './document-block';
import type { IndemnityDetailsTemplateData, ProfessionalStatusBlock } from './indemnity-details-template-data';
import { getProfessionalStatusBlockData } from './professional-status-block';
import { getVeloraStatusBlock } from './velora-status-block';

export function initIndemnityDetailsTemplateData(
  file: IndemnityDetails,
  user: MemberData | null,
  translateService: TranslateService,
): IndemnityDetailsTemplateData {
  // Built before the rest because the remuneration card also reads the professional type from it.
  const professionalStatusBlock = getProfessionalStatusBlockData(file, translateService);
  return {
    navBarDetailsData: {
      title: IncapacityReasonUtils.convertReasonToLabel(file.reason),
      defaultBackUrl: '/indemnity/take-over',
      rightBtnPicto: './assets/icons/icon_help_accent.svg',
      rightBtnLabel: 'GUARANTEED-SALARY-INFO.TITLE',
    },
    periodData: {
      startText: 'SHARED.BEGINNING',
      startDate: getReasonStartDate(file),
      endText: 'SHARED.END',
      endDate: file.endDate,
    },
    contactVeloraBlockAboutRemuneration: remunerationCard(file, professionalStatusBlock),
    mediationContactBlock: initMediationContactBlock(file),
    professionalStatusBlock,
    veloraStatusBlock: getVeloraStatusBlock(file, user, translateService),
    documentBlock: getDocumentBlockData(file, translateService),
    takeOverStartDate: getVeloraTakeOverStartDate(file),
  };
}

function remunerationCard(file: IndemnityDetails, status: ProfessionalStatusBlock | null): CtContactUsData {
  if (file.reason === IncapacityKind.maternity) {
    // The status is null for a maternity without rules. That counts as not independent, so the
    // card asks the general question.
    const isIndependent = status?.professionalType === ProfessionalStatusType.INDEPENDENT;
    return contactCard(
      'INDEMNITY-DETAIL.MORE-INFORMATION-MATERNITY',
      isIndependent ? 'INDEPENDENT-MATERNITY' : 'MORE-DETAILS',
    );
  }
  // A file that ended on 2 March gets the old text on 20 March. A maternity has returned above, so
  // its text doesn't change with time.
  const text = isFormer(file) ? 'INDEMNITY-DETAIL.MORE-INFORMATION-OLD' : 'INDEMNITY-DETAIL.MORE-INFORMATION';
  return contactCard(text, 'MORE-DETAILS');
}

/**
 * Without the flag there is no card. With it, the other blocks are still built, and the choice
 * between them is left to whoever shows the data.
 */
function initMediationContactBlock({ mediationFlag }: IndemnityDetails): CtContactUsData | null {
  return mediationFlag ? contactCard('INDEMNITY-DETAIL.REMUNERATION.MEDIATION', 'MEDIATION') : null;
}

/**
 * The question travels as the argument of the CRM action, and its type limits it to known
 * questions.
 */
function contactCard(text: string, question: IndemnityQuestion): CtContactUsData {
  return {
    text,
    pictogram: './assets/icons/icon_me_accent.svg',
    button: 'SHARED.CONTACT-VELORA',
    buttonType: 'C08C',
    buttonAction: { action: ButtonAction.CRM, args: question },
  };
}
