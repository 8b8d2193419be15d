import type { ErrorTagsData } from '../modal-pages/error-tags-data';

/** The fund must help with these: trying again would end in the same way. */
const FAULTY_REQUESTS = [
  'invalid_request',
  'unsupported_request',
  'invalid_client_id',
  'invalid_redirect_uri',
  'unauthorized_client',
  'unsupported_response_type',
  'invalid_request_object',
  'invalid_request_uri',
];

/** What a member reads when itsme sends them back with an error. `translate` gives the text of a key. */
export function itsmeErrorCard(code: string, translate: (key: string) => string): ErrorTagsData {
  const messageOfErrorSecondPart = code && `Erreur : ${code}`;
  const occured = translate('SHARED.ERROR-OCCURED');
  if (code === 'access_denied') {
    return { messageOfError: `${occured} ${translate('SHARED.TRY-AGAIN')}`, messageOfErrorSecondPart };
  }
  if (code === 'temporary_unavailable') {
    return { messageOfError: translate('SHARED.ITSME-UNAVAILABLE'), messageOfErrorSecondPart };
  }
  const hint = FAULTY_REQUESTS.includes(code) ? 'SHARED.CONTACT-US' : 'SHARED.TRY-AGAIN-AND-CONTACT-US';
  return { messageErrorTag: 'CONTACT-US', messageOfError: `${occured} ${translate(hint)}`, messageOfErrorSecondPart };
}
