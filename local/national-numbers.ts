// The national numbers of the members in data/members.json. Those with an account can sign in.

/** Has an account. A titular with an ordinary file, a secondary address and three dependants. */
export const ANNE = '85031500293';
/**
 * Has an account. Anne's husband, who is covered through her and sees only his own file. His hospital insurance is still a
 * contract of his own.
 */
export const MARC = '83110201794';
/** Anne's daughter, born in 2013. Her global medical file has expired. */
export const LEA = '13050502169';
/** Anne's son, born in 2024. He has no global medical file and no European card, and a hospital insurance of his own. */
export const HUGO = '24081900415';

/** Has an account. The titular who has every kind of card and file at once, and all the rare cases. */
export const SOPHIE = '81061214871';
/** Sophie's husband. He has a foreign bank account and an expired European card. */
export const PAUL = '79012721163';
/** Sophie's adult son, who lives at another address. */
export const LUCAS = '04100908522';
/** Sophie's daughter, born in 2012. Her global medical file has expired. */
export const CHLOE = '12021409670';
/** Sophie's son, born in 2025. */
export const NOAH = '25040305747';
/** An adult dependant of Sophie, with a BIS number and no contact data. */
export const NADIA = '85231500239';
/** Has left Sophie's family, and is in no file. A claim of his still stands in her list. */
export const OMAR = '79082214537';

/** Has an account. He has contact data and a bank account, and otherwise an empty file. */
export const JEAN = '62070413727';
/** Has an account, but has neither accepted the terms nor been through the onboarding. */
export const EMMA = '99091806483';
/** Has an account. He is self-employed beside a job, and belongs to federation 323. */
export const PIERRE = '74112116362';
/** Has an account. The fund has no e-mail address, phone number, postal address or bank account of hers. */
export const ODETTE = '41050807202';
