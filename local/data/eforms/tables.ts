/**
 * Gathers fixed reference rows, put together from shared blocks so that address, contact and
 * service agree between tables. Joined values stand beside their parts, as RUEN "Rue de la Loi 12"
 * beside RUE and NUM, and must be changed with them. The limits of a period are milliseconds,
 * parsed with an explicit offset so that the time zone of the machine has no effect.
 */
const place = {
  RUE: 'Rue de la Loi',
  NUM: '12',
  RUEN: 'Rue de la Loi 12',
  CP: '1000',
  LOC: 'Bruxelles',
  COMM: '1000 Bruxelles',
};
/**
 * Spread flat into the rows of `oa` and `territoires`, so a key that also exists there would be
 * overwritten by whichever comes last.
 */
const contact = { TEL: '02 123 45 67', FAX: '02 123 45 68', EMAIL: 'info@velora.example' };
/**
 * One object stands in both `services` and `servicesForSigning`.
 */
const service = {
  TERR: '01',
  SID: 'IND',
  SLIB: 'Indemnités',
  STEL: '02 123 45 70',
  SEML: 'indemnites@velora.example',
  RPNM: 'Nathalie',
  RNOM: 'Simon',
  RCSX: '2',
  PRENOMNOM: 'Nathalie Simon',
  TITRE: 'Responsable',
  FICS: 'simon.png',
};
/** The bounds of a period are instants of Belgian midnight. */
const period = { PDDEB: Date.parse('2024-01-01T00:00+01:00'), PDFIN: Date.parse('2099-12-31T00:00+01:00') };
/**
 * `citAll` repeats this number and start date by hand, the date as `IncapacityBeginDate`, so
 * change both.
 */
const certificate = {
  CertificateNumber: '1',
  BeginDate: '2025-03-10',
  IncapacityLabel2: 'Maladie',
  FormatedCertificate: '2025/1',
};

/** The reference tables that come with every form. The gateway adds `aff`, the member's family. */
export const tables = {
  csssSoins: [
    { code: '1', fr: 'Soins infirmiers', de: 'Krankenpflege' },
    { code: '2', fr: 'Aide familiale', de: 'Familienhilfe' },
  ],
  csssAgences: [
    { id: '1', nom: 'Soins à domicile Bruxelles', tel: '02 123 45 80', fax: '02 123 45 81', web: 'www.velora.example' },
  ],
  oa: [{ FEDE: '319', FLIB: 'Velora', FEDE_FLIB: '319 Velora', ...place, ...contact }],
  territoires: [
    {
      TERR: '01',
      FEDE: '319',
      TLIB: 'Bruxelles',
      TERR_TLIB: '01 Bruxelles',
      ...place,
      LOC_DE: 'Brüssel',
      COMM_DE: '1000 Brüssel',
      ...contact,
      ANNEX_SUMMARY: '',
      SG_NOM: 'Hubert',
      SG_PRENOM: 'Michel',
      SG_CSEX: '1',
      SG_SIGNATURE: 'hubert.png',
    },
  ],
  services: [service],
  servicesForSigning: [service],
  paysInsCode: [
    { code: '150', fr: 'Belgique' },
    { code: '111', fr: 'France' },
  ],
  paysIsoCode: [
    { alpha2: 'BE', fr: 'Belgique', de: 'Belgien' },
    { alpha2: 'FR', fr: 'France', de: 'Frankreich' },
  ],
  citGen: [{ ...certificate, SectionNumber: '1' }],
  citAll: [{ CertificateNumber: '1', IncapacityBeginDate: '2025-03-10', Incapacity: 'Maladie' }],
  citFr: [certificate],
  rentsFr: [],
  _plafondsDhPac: [{ ...period, PPLAF: 1250.5 }],
  _mod225: [{ ...period, PM1: 1150, PM2: 1780 }],
  _mod225Isole: [{ ...period, PMNT1: 1020 }],
  codes: { periodicity: ['M', 'T', 'A'] },
};
