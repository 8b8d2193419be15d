import { Injectable } from '@angular/core';

/** Reads the link with which itsme sends a member back to the app. */
@Injectable({ providedIn: 'root' })
export class ItsmeLoginBusinessService {
  /** The authorisation code, which stands first in the query. */
  getItsMeCodeFromDeepLink(link: string): string {
    const [code] = textAfterLast('?code=', link).split('=');
    return code ? code.split('&')[0] : 'NOT_A_VALID_ITSME_TOKEN';
  }

  /** Everything after "?error=", further parameters included. */
  getItsMeErrorCodeFromDeepLink(link: string): string {
    return link.includes('?error=') ? textAfterLast('?error=', link) : 'UNKNOWN_ERROR';
  }
}

/** Empty when `mark` does not occur. */
function textAfterLast(mark: string, text: string): string {
  return text.split(mark).slice(1).at(-1) ?? '';
}
