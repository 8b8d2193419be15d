import type { ProfessionalStatusType } from '@core/model/indemnity/professional-status-type';
import type { RefundType } from '@core/model/refund/refund-type';
import type { CtContactUsData } from '@ui/components/ct-contact-us/ct-contact-us-data';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import type { RowAmountData } from '@ui/components/row-amount/row-amount-data';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import type { PeriodData } from '../../components/period-data';
import type { RowIndemnityData } from '../../components/row-indemnity-data';

/** Everything that the details page shows of one incapacity file. A block that is null is not shown. */
export interface IndemnityDetailsTemplateData {
  navBarDetailsData: NavBarDetailsData;
  periodData: PeriodData;
  contactVeloraBlockAboutRemuneration: CtContactUsData;
  /** Takes the place of the three blocks below. */
  mediationContactBlock: CtContactUsData | null;
  professionalStatusBlock: ProfessionalStatusBlock | null;
  veloraStatusBlock: VeloraStatusBlock | null;
  documentBlock: DocumentBlock | null;
  takeOverStartDate: Date | null;
}

/** Who pays the first days, if anybody does. */
export interface ProfessionalStatusBlock {
  professionalType: ProfessionalStatusType;
  title: string;
  startDate: Date | null;
  /** Null for a single day. */
  endDate: Date | null;
  rowIndemnityData: RowIndemnityData;
}

/** What the fund itself pays. */
export interface VeloraStatusBlock {
  allFutureRefunds: RowAmountData[];
  futureRefundsDisplayed: RowAmountData[];
  pastRefunds: PastRefundRow[];
  nextYearPayment: { nextYear: number } | null;
  birthDays: RowIndemnityData | null;
}

export interface PastRefundRow extends RowAmountData {
  uniqueIdentifier: string | null;
  date: Date | null;
  type: RefundType | null;
  niss: string | null;
  name: string | null;
}

/** Which documents the fund has received, and which it still awaits. */
export interface DocumentBlock {
  listHeader: string | null;
  independentDocuments: RowLargeData[];
  documentsRows: RowLargeData[];
  notReceivedAffiliateDocuments: CtContactUsData | null;
  /** Translation keys, each shown as a paragraph. */
  extraInformation: string[];
}
