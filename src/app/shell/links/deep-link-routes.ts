/*
 * Maps links to screens and holds the steps that set up the state for them. `DeepLinkOpener` takes
 * the first fitting row, awaits its `prepare`, then navigates, and finally runs `followUp`. State
 * therefore has to be in place when `prepare` returns true, and false keeps the screen closed.
 * Because the first row wins, "redirect/contact" must stay above "redirect", and the three longer
 * "PaymentsStatus" links above the bare one. Both kinds of step receive the decoded segments of
 * the link, with the link's own name at the front.
 */
import type { Injector } from '@angular/core';
import { DmgStatus } from '@core/model/member/dmg-status';
import type { MemberData } from '@core/model/member/member-data';
import { ClaimInvoiceStatus } from '@core/model/policy/claim-invoice';
import { FinancialStatement } from '@core/model/policy/financial-statement';
import { RefundType } from '@core/model/refund/refund-type';
import { RefundsTab } from '@core/model/refund/refunds-tab';
import { CurrentUserService } from '@core/store/current-user-service';
import { GtmToolFunctionality } from '../analytics/gtm-tool-functionality';
import { GENERAL_CONTACT } from '../contact/contact-page-data';
import { MemberContextService } from '../session/member-context-service';

/** Stands for the address that the link itself names. Any other link announces news, which its screen has yet to read. */
export const NAMED_BY_LINK = 'named by the link';

/** What a link opens. */
export interface DeepLinkRoute {
  /** The first segments of the links, once the portal's address is taken off. */
  links: readonly string[];
  /** The screen; without one nothing opens. */
  address?: string;
  /** What analytics records, whether a screen opens or not. */
  step?: GtmToolFunctionality;
  /** Sets the state that the screen expects. False when the link fits nobody or nothing: then no screen opens. */
  prepare?: Preparation;
  /** Runs once the screen is open. */
  followUp?: (segments: string[], injector: Injector) => Promise<void>;
}

/**
 * Gets the injector as an argument, because these functions stand outside any class and reach
 * services after an `await`, where `inject` no longer works.
 */
type Preparation = (segments: string[], injector: Injector) => Promise<boolean>;

const MEDICAL_FILE = '/personal-data/dmg/dmg-details';
const PAYMENTS = '/personal-data/sma/hub-people-suffixes';
/**
 * Spread into the three invoice rows, which differ just in their link and in the status that they
 * hand to `showClaim`.
 */
const CLAIM = { address: '/refunds/sinister-details', step: GtmToolFunctionality.SMA_REFUNDS_DETAILS };

/** The first row that fits a link counts. */
export const DEEP_LINK_ROUTES: readonly DeepLinkRoute[] = [
  {
    links: ['PaymentsStatus/PaymentList', 'PaymentsStatus/Refund', 'PaymentsStatus/eAttest'],
    address: '/refunds/refund-details',
    step: GtmToolFunctionality.REFUNDS_DETAILS,
    prepare: showRefund,
  },
  // The portal has more pages under this name.
  { links: ['PaymentsStatus'] },
  {
    links: ['medicalglobalreport-ended'],
    address: MEDICAL_FILE,
    step: GtmToolFunctionality.DMG_ENDED,
    prepare: showMedicalFile(DmgStatus.expired),
  },
  {
    links: ['medicalglobalreport-warning'],
    address: MEDICAL_FILE,
    step: GtmToolFunctionality.DMG_WARNING,
    prepare: showMedicalFile(DmgStatus.soonExpired),
  },
  {
    links: ['sma-payment-in-order'],
    address: PAYMENTS,
    step: GtmToolFunctionality.SMA_PAYMENT_IN_ORDER,
    prepare: showPayments(FinancialStatement.inOrder),
  },
  {
    links: ['sma-payment-reminder'],
    address: PAYMENTS,
    step: GtmToolFunctionality.SMA_PAYMENT_REMINDER,
    prepare: showPayments(FinancialStatement.reminder),
  },
  {
    links: ['sma-payment-formal-notice'],
    address: PAYMENTS,
    step: GtmToolFunctionality.SMA_PAYMENT_FORMAL_NOTICE,
    prepare: showPayments(FinancialStatement.formalNotice),
  },
  {
    links: ['urgentCommunication'],
    address: '/urgent-communication',
    step: GtmToolFunctionality.URGENT_COMMUNICATION,
    prepare: showUrgentCommunication,
  },
  {
    links: ['indemLiassOkTL', 'indemLiassKoWarn', 'indemCitOkTL'],
    address: '/indemnity/details',
    step: GtmToolFunctionality.INDEMNITY_DETAILS,
    prepare: showCertificate,
  },
  {
    links: ['indemCitKoWarn'],
    address: '/indemnity/explanation-certificate-refused',
    step: GtmToolFunctionality.CERTIFICATE_PROBLEM,
    prepare: showCertificate,
  },
  { links: ['sma-invoice-creation'], ...CLAIM, prepare: showClaim(ClaimInvoiceStatus.IN_PROGRESS) },
  { links: ['sma-invoice-payement'], ...CLAIM, prepare: showClaim(ClaimInvoiceStatus.PAYED) },
  { links: ['sma-invoice-reception'], ...CLAIM, prepare: showClaim(ClaimInvoiceStatus.RECEIVED) },
  {
    links: ['document-download'],
    address: '/documents-library/list',
    step: GtmToolFunctionality.LIBRARY_DOCUMENTS,
    followUp: downloadDocument,
  },
  {
    links: ['redirect/contact'],
    address: '/contact',
    step: GtmToolFunctionality.REDIRECTION,
    prepare: showGeneralContact,
  },
  {
    links: ['redirect'],
    address: NAMED_BY_LINK,
    step: GtmToolFunctionality.REDIRECTION,
    prepare: showOwnPage,
  },
];

/** The signed-in member, or one of their dependants. */
function getTargetUser(niss: string | undefined, injector: Injector): MemberData | undefined {
  // A missing number, or one that is not exactly 11 digits, gives undefined without a lookup.
  // Callers take undefined as a link that fits nobody.
  return niss && /^\d{11}$/.test(niss) ? injector.get(CurrentUserService).getMemberByNiss(niss) : undefined;
}

/** Older links lack the type of the refund: the segment before its key says the same. */
async function showRefund(segments: string[], injector: Injector): Promise<boolean> {
  // With five segments, as in "PaymentsStatus/PaymentList/eAttest/KEY/NISS", the type is the
  // third. With four, as in "PaymentsStatus/eAttest/KEY/NISS", it is the second. Either way key
  // and number follow it.
  const [type, uniqueIdentifier, affiliateNiss] = segments.slice(segments.length < 5 ? 1 : 2);
  // Also guards the next step: where there is a key there is a type before it, so `toLowerCase`
  // has a string to work on.
  if (!uniqueIdentifier || !getTargetUser(affiliateNiss, injector)) {
    return false;
  }
  // Types other than "eAttest", in whatever case, are passed on as `Unknown` rather than refused.
  const refundType = type.toLowerCase() === 'eattest' ? RefundType.EAttest : RefundType.Unknown;
  // Imported here so that the refunds code loads when a link needs it, not together with this
  // table. The other steps do the same with their features.
  const { RefundsService } = await import('@features/refunds/data/refunds-service');
  injector.get(RefundsService).setRefundDetailsNavigationData({ uniqueIdentifier, refundType, affiliateNiss });
  return true;
}

/**
 * Called while the table above is being built, to fix the status of a row. That works because
 * function declarations are hoisted; as a `const` arrow function it would not be defined yet.
 */
function showClaim(claimInvoiceStatus: ClaimInvoiceStatus): Preparation {
  // Skips the link's name: "sma-invoice-creation/KEY/NISS" gives the key and the number.
  return async ([, uniqueIdentifier, affiliateNiss], injector) => {
    if (!uniqueIdentifier || !getTargetUser(affiliateNiss, injector)) {
      return false;
    }
    const { RefundsService } = await import('@features/refunds/data/refunds-service');
    const refundsService = injector.get(RefundsService);
    refundsService.setRefundsListTypeEnum(RefundsTab.REFUNDS);
    refundsService.setSinisterDetailsNavigationData({ uniqueIdentifier, claimInvoiceStatus, affiliateNiss });
    return true;
  };
}

/**
 * Serves as a `followUp`, so the list of documents is already open when the download starts. A
 * link without an id still opens the list.
 */
async function downloadDocument([, documentId]: string[], injector: Injector): Promise<void> {
  if (documentId) {
    const { MobileDocumentsService } = await import('@features/refunds/data/mobile-documents-service');
    await injector.get(MobileDocumentsService).downloadDocument(documentId);
  }
}

/** The screen looks for the latest one itself. */
async function showUrgentCommunication(_: string[], injector: Injector): Promise<boolean> {
  // Clears what an earlier visit may have set, so that the screen does not show that one.
  injector.get(CurrentUserService).setUrgentCommnunication(null);
  return true;
}

/**
 * The link carries just the member's number; the status comes from the row, such as `expired` for
 * "medicalglobalreport-ended".
 */
function showMedicalFile(status: DmgStatus): Preparation {
  return async ([, niss], injector) => {
    const member = getTargetUser(niss, injector);
    // Checked before any state is touched, so a link for somebody else leaves the selected member
    // as it was.
    if (!member) {
      return false;
    }
    const { DmgService } = await import('@features/personal-data/data/dmg-service');
    injector.get(DmgService).setDmgOrder(status);
    injector.get(CurrentUserService).setSelectedMember(member);
    return true;
  };
}

/**
 * Ignores the values in the link and never returns false, so the payments screen opens whoever the
 * link names.
 */
function showPayments(statement: FinancialStatement): Preparation {
  return async (_, injector) => {
    const { SMAService } = await import('@features/insurance/data/sma-service');
    injector.get(SMAService).setFinancialStatement(statement);
    return true;
  };
}

/**
 * Sets the page's parameters before it opens, so that it starts from the general contact data.
 */
async function showGeneralContact(_: string[], injector: Injector): Promise<boolean> {
  const { BaseContactPageService } = await import('../contact/base-contact-page-service');
  injector.get(BaseContactPageService).setContactPageParams(GENERAL_CONTACT);
  return true;
}

/**
 * Runs after the opener has found the named address open to links. A link to an unknown screen
 * thus never gets here and leaves the member context alone.
 */
async function showOwnPage(_: string[], injector: Injector): Promise<boolean> {
  injector.get(MemberContextService).selectUser();
  return true;
}

async function showCertificate([, certificateId]: string[], injector: Injector): Promise<boolean> {
  // Covers a missing id too: `test` turns undefined into the text "undefined", which is not made
  // of digits. What passes can be converted with `Number`, so "42" is stored as 42.
  if (!/^\d+$/.test(certificateId)) {
    return false;
  }
  const { MobileIndemnityService } = await import('@features/incapacity/data/mobile-indemnity-service');
  injector.get(MobileIndemnityService).setCertificateId(Number(certificateId));
  return true;
}
