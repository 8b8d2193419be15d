/* The operations that the facade offers under their own name with "f_" before it, service by service. */

type Words<Text extends string, Found = never> = Text extends `${infer Word} ${infer Rest}`
  ? Words<Rest, Found | Word>
  : Found | Text;
type Trimmed<Word> = Word extends `${infer Name}\n` ? Name : Word;

/** The compiler knows each word of the text, so a name that its service lacks does not compile. */
function names<Text extends string>(text: Text) {
  return text.trim().split(/\s+/) as Exclude<Trimmed<Words<Text>>, ''>[];
}

export const TYPE_FUNCTIONS = names(`
  typeOf isString isPositiveInteger isPositiveDecimal isDate`);

export const ARRAY_FUNCTIONS = names(`
  getOptionText getOptionValue`);

export const CONVERT_FUNCTIONS = names(`
  toNumber integerPart decimalPart formatAmount`);

export const DT_FUNCTIONS = names(`
  jour mois annee annee2 jour01 jour10 mois01 mois10 annee0001 annee0010 annee0100 annee1000 monthToFr monthToDe
  ddmmyyyy10ToNumber ddmmyyyy10ToDdmmyyyy ddmmyyyyToDate ddmmyyyy10ToDate yymmddToDate yyyymmddToDate
  yyyymmdd10ToDate yyyymmddToDdmmyyyy10Slash dateToDdmmyyyy dateToDdmmyyyy10Dash dateToDdmmyyyy10Dot
  dateToDdmmyyyy10Slash dateToYyyymmdd10Dash dateToNumber dateToFr dateToDe ddmmyyyy10ToFr ddmmyyyy10ToDe
  mmyyyy7ToFr mmyyyy7ToDe isDdmmyyyy10SlashFormat isYyyymmdd10DashFormat isDdmmyyyy10Slash isYyyymmdd10Dash
  compareDdmmyyyy10 addDays addMonths addTrimesters addYears yearsAfter getQuartersList nissToBirthDate age
  ageAtDate isAdult getFirstDayTrimestre`);

export const TEXT_FUNCTIONS = names(`
  trim lower upper capitalize capitalizeFirstChar pos substr replace leftPad rightPad textPart textPartByMaxLength
  formatBce formatOnss`);

export const TELECOM_FUNCTIONS = names(`
  telPrefixe telAbonne emailBeforeArobas emailAfterArobas`);

export const BANK_FUNCTIONS = names(`
  formatIban formatBelgianIban formatBic isIbanValid toValidIban toValidBelgianIban toValidBelgianBic`);

export const CIT_FUNCTIONS = names(`
  getCurrentCertificatesFromIged getAllCertificatesFromIged getCurrentCertificates getArrayFromVCertificates
  getVCertificateIndex getBeginDateFromVCertificate getFormatedCertificateFromVCertificate
  getSectionNumberFromVCertificate getArrayFromACertificates getACertificateIndex getBirthDateFromACertificate
  getBreastFeedingEndDateFromACertificate getCertificateEndMotiveFromACertificate
  getCertificateNumberFromACertificate getCertificateReceptionDateFromACertificate getDecisionFromACertificate
  getDeliveryLimitDateFromACertificate getDeliverySupposedlyDateFromACertificate getDiagnoseFromACertificate
  getDiagnoseCodeFromACertificate getIncapacityFromACertificate getIncapacityBeginDateFromACertificate
  getIncapacityEndDateFromACertificate getIncapacityTypeFromACertificate getInvalidityDateFromACertificate
  getMultipleBirthFromACertificate getProfessionFromACertificate getReposeDateFromACertificate
  getDb2CertificateNumberFromACertificate getSectionNumberFromACertificate getIncapacityLabelFromACertificate
  getArrayFromCCertificates getCCertificateIndex getBeginDateFromCCertificate getCertificateNumberFromCCertificate
  getDateHospitalizationFromCCertificate getFormatedCertificateFromCCertificate
  getIdentificationAdvisingPhysicianFromCCertificate getIdentificationTreatingPhysicianFromCCertificate
  getIncapacityTypeFromCCertificate getProfessionalActivityFromCCertificate getReceptionDateAttestFromCCertificate
  getSectionNumberFromCCertificate getTimespanDisabilityBeginDateFromCCertificate
  getTimespanDisabilityEndDateFromCCertificate getAmountFromRent getBeginDateFromRent getFrqFromPeriodicity
  getInstitutionFromRent getPercentageFromRent getRentLabelFromRent getSequenceNumberFromRent
  getSousTypeFromRentCode getTypeFromRentCode`);

export const AFF_FUNCTIONS = names(`
  getNomFromAffilie getPrenomFromAffilie getCSexFromAffilie getSexeFromAffilie getFedeFromAffilie getTerrFromAffilie
  getNuFeFromAffilie getAdrRueFromAffilie getAdrNumFromAffilie getAdrBteFromAffilie getAdr1FromAffilie
  getAdrCPosFromAffilie getAdrCommFromAffilie getAdrPaysFromAffilie getAdr2FromAffilie getNatFromAffilie
  getEmailFromAffilie getDeskPhoneFromAffilie getMobilePhoneFromAffilie getAnyPhoneFromAffilie getFaxFromAffilie
  getAffilieByNiss getDateNaissanceFromAffilie`);

export const OA_FUNCTIONS = names(`
  getOAList getOA300List getOANon300List getOALib getOAFedeLib getOARue getOANum getOARueNum getOACp getOALoc
  getOACpLoc getOATel getOAFax getOAEmail getTerrList getTerrTerrLib getTerrRue getTerrNum getTerrRueNum getTerrCp
  getTerrLoc getTerrCpLoc getTerrTel getTerrFax getTerrEmail getTerrSGNom getTerrSGPrenom getTerrSGPrenomNom
  getTerrSGSexe getTerrSGSignature`);

export const SERVICE_FUNCTIONS = names(`
  getServList getServListForSigning getServLib getServTel getServEmail getServRespPrenom getServRespNom
  getServRespSexe getServRespPrenomNom getServRespTitre getServRespSignature`);

export const PAYS_FUNCTIONS = names(`
  getPaysINSCodeList getPaysINSCodeListByCode getPaysINSCodeListByFr getPaysISOCodeList getPaysISOCodeListByAlpha2
  getPaysISOCodeListByFr getPaysISOCodeListByDe getPaysINSCodeFromFr getPaysFrFromINSCode getPaysFrFromISOAlpha2
  getPaysISOCodeFromFr getPaysISOCodeFromDe`);

export const CSSS_FUNCTIONS = names(`
  getCsssSoinsListByCode getCsssSoinsListByFr getCsssSoinsListByDe getCsssOBAgencesList getCsssSoinCodeFromFr
  getCsssSoinCodeFromDe getCsssSoinFrFromCode getCsssSoinDeFromCode`);

export const MUTATION_FUNCTIONS = names(`
  getNextTrimestreForMutation`);
