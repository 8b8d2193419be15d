/** The channel through which an invoice came. */
export enum MyMutSource {
  eFac = 'eFac',
  Carenet = 'Carenet',
  eAttest = 'eAttest',
  Unknown = 'Unknown',
}

export enum MyMutDetailType {
  Detail = 'Detail',
  Total = 'Total',
}

/** An invoice of care that the fund paid to the provider, in the member's place. */
export interface MyMutInvoice {
  niss: string | null;
  /**
   * `MyMutMapper` copies the gateway's text without comparing it with the enum, so a value outside
   * `MyMutSource` can stand here at run time.
   */
  source: MyMutSource | null;
  invoiceNumber: number | null;
  processingDate: Date | null;
  /**
   * Null also stands for a total of 0, here and in the four totals below, because the mapper
   * replaces a falsy number.
   */
  totalVIContribution: number | null;
  totalPatientContribution: number | null;
  totalSupplement: number | null;
  totalPrestation: number | null;
  totalHonoraire: number | null;
  thirdParty: MyMutThirdParty | null;
  bankAccountNumber: string | null;
  bankCommunication: string | null;
  details: MyMutDetail[];
  /**
   * Derived from the raw lines, so it can hold a date although `details` is empty.
   */
  oldestPrestationDate: Date | null;
}

export interface MyMutDetail {
  prestationDate: Date | null;
  healthCareProvider: MyMutProvider | null;
  nomenclatureCode: string | null;
  nomenclatureCodeFr: string | null;
  nomenclatureCodeNl: string | null;
  nomenclatureGroupFr: string | null;
  nomenclatureGroupNl: string | null;
  /**
   * Here and in `supplement` and `viContribution` a 0 stays 0, whereas `quantity`, `honoraire` and
   * `numberOfVisits` turn a 0 into null.
   */
  patientContribution: number | null;
  supplement: number | null;
  /** What the compulsory insurance pays. */
  viContribution: number | null;
  quantity: number | null;
  honoraire: number | null;
  numberOfVisits: number | null;
  detailType: MyMutDetailType | null;
}

export interface MyMutThirdParty {
  lastName: string | null;
  firstName: string | null;
  inamiNumber: string | null;
}

export interface MyMutProvider extends MyMutThirdParty {
  professionFr: string | null;
  professionNl: string | null;
  professionShortFr: string | null;
  professionShortNl: string | null;
  typeFr: string | null;
  typeNl: string | null;
}
