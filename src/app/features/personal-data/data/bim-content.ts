/*
 * Builds the content of the BIM status page from a status that has already been read. One function
 * picks between a template for members who have the status and one for those who do not, and both
 * share the headers, links and blocks defined as constants. UNKNOWN_BIM stands apart, because a
 * failed read must not end up in the second template. Texts are translation keys, except where a
 * name or date has to be filled in, which is translated here.
 */
import { environment } from '@core/config/environment';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';
import type { InfoModal } from '@shell/modal-pages/dialog-service';
import type { MemberContext } from '@shell/session/member-context-service';
import type { Translate } from '@ui/translate';
import type { ContentBlockData } from '../components/content-block-data';
import type { BimStatus } from './bim-service';

type Person = Pick<MemberContext, 'isSelf' | 'firstName'>;

const ECONOMY = './assets/icons/icon_economy_accent.svg';

const HEADER = { title: 'BIM.HEADER', defaultBackUrl: '/personal-data/details' };
/**
 * The header without the help button is used when there is no status and no period.
 */
const HEADER_WITH_HELP = {
  ...HEADER,
  rightBtnPicto: './assets/icons/icon_help_primary.svg',
  rightBtnLabel: 'SHARED.MORE-INFORMATION',
};

const CONDITIONS: ButtonActionData = {
  action: ButtonAction.WEBSITE,
  redirection: `${environment.webSiteUrl}fr/intervention-majoree`,
};
const CERTIFICATES: ButtonActionData = {
  action: ButtonAction.REDIRECTION,
  redirection: '/personal-data/bim/certificates-download',
};

/**
 * Shared by the content for members without the status and by UNKNOWN_BIM, so a change here shows
 * on both.
 */
const HOW_TO_GET_BIM: ContentBlockData['contactBlocks'] = [
  {
    text: 'NO-BIM.AMOUNT-TITLE',
    biggerDescription: 'NO-BIM.AMOUNT-DESCRIPTION',
    pictogram: ECONOMY,
    button: 'NO-BIM.BUTTON-TITLE',
    buttonType: 'C08C',
    buttonAction: CONDITIONS,
  },
];

/** For a status that could not be read: it must not say that the member has none. */
export const UNKNOWN_BIM: ContentBlockData = {
  navBarDetailsData: HEADER,
  mainTitle: 'BIM.UNAVAILABLE',
  contactBlocks: HOW_TO_GET_BIM,
};

/**
 * The "more information" button leads to the same web page as the block on how to get the status.
 */
export const BIM_HELP: InfoModal = {
  title: 'BIM-COVERS-MODAL.TITLE',
  pictogram: './assets/icons/icon_help_alt_accent.svg',
  textNotCentered: 'BIM-COVERS-MODAL.TEXT',
  blockInfo: [{ text: 'BIM-COVERS-MODAL.AUTO_REFUNDS_INFO', pictogram: ECONOMY }],
  secondaryBottomBtnContent: 'SHARED.MORE-INFORMATION',
  secondaryBottombtnActionData: CONDITIONS,
};

/**
 * An absent hasBIM counts as "no", so a status that could not be read must be kept away from here
 * and shown with UNKNOWN_BIM.
 */
export function bimContent(status: BimStatus, person: Person, translate: Translate): ContentBlockData {
  return (status.hasBIM ? initHasBimContentBlockTemplate : initNoBimContentBlockTemplate)(status, person, translate);
}

function initHasBimContentBlockTemplate(
  { periods }: BimStatus,
  { isSelf, firstName }: Person,
  translate: Translate,
): ContentBlockData {
  // Only the first period is looked at. The end is named if it lies strictly in the future;
  // without periods, without an end date, or with one that is past or invalid, the general
  // description is used.
  const end = periods?.[0]?.endDate;
  return {
    navBarDetailsData: HEADER_WITH_HELP,
    mainTitle: isSelf ? 'BIM.TITLE-TITULAR' : translate('BIM.TITLE-PACH', { firstname: firstName }),
    subtitle:
      end && end > belgianNow()
        ? translate('BIM.DESCRIPTION-WITH-DATE', { endDate: DateUtils.toNumericDate(end) })
        : 'BIM.DESCRIPTION',
    informationBlock: { text: 'BIM.AMOUNT-TITLE', pictogram: './assets/icons/icon_euro_accent.svg' },
    dividerContactBlocks: 'BIM.QUESTION',
    contactBlocks: [
      { text: 'BIM.DISCOUNTS', pictogram: './assets/icons/icon_bus_accent.svg' },
      { text: 'BIM.BENEFITS-TITLE', biggerDescription: 'BIM.BENEFITS-DESCRIPTION', pictogram: ECONOMY },
    ],
    tertiaryBottomButton: 'BIM.GET-CERTIFICATE',
    tertiaryBottomButtonActionData: CERTIFICATES,
  };
}

function initNoBimContentBlockTemplate(
  status: BimStatus,
  { isSelf, firstName }: Person,
  translate: Translate,
): ContentBlockData {
  // An empty list counts as no periods. Having one switches on the help in the header and takes
  // precedence over hadBIM for the button's text.
  const hasPeriods = !!status.periods?.length;
  // Without periods and without hadBIM this stays undefined, so the button gets no text, although
  // its action is set regardless.
  const oldCertificates = status.hadBIM ? 'BIM.GET-OLD-CERTIFICATES' : undefined;
  return {
    navBarDetailsData: hasPeriods ? HEADER_WITH_HELP : HEADER,
    mainTitle: isSelf ? 'NO-BIM.TITLE-TITULAR' : translate('NO-BIM.TITLE-PACH', { firstname: firstName }),
    subtitle: 'NO-BIM.DESCRIPTION',
    contactBlocks: HOW_TO_GET_BIM,
    primaryBottomButton: hasPeriods ? 'NO-BIM.CERTIFICATES-PREVIOUS-YEARS' : oldCertificates,
    primaryBottomButtonActionData: CERTIFICATES,
  };
}
