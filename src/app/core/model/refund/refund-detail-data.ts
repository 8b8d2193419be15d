/** One refund, line by line. A null line stands where the gateway sent an entry without content. */
export interface RefundDetailData {
  id: string;
  date?: Date;
  eAttest: boolean;
  totalAmount: number;
  mandatoryInsurances: RefundDetailMandatoryInsurance[];
  supplementaryInsurances: (RefundDetailLine | null)[];
  variousExpenses: (RefundDetailLine | null)[];
  prenuptialSavings: (RefundDetailLine | null)[];
  variousRevenues: (RefundDetailLine | null)[];
  deductionsForContributions: (RefundDetailLine | null)[];
}

/** The care of one provider. */
export interface RefundDetailMandatoryInsurance {
  date?: Date;
  label: string;
  totalAmount: number;
  healthCareProviderName: string;
  details: RefundDetailLine[];
}

export interface RefundDetailLine {
  amount: number;
  code: string;
  label: string;
  date?: Date;
}
