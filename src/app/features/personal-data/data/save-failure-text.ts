import { isOutage } from '@core/gateway/gateway-error';

/** The translation key for a change that failed. An outage says nothing about the value, so it must not be called wrong. */
export function saveFailureText(failure: unknown, refusalText: string): string {
  return isOutage(failure) ? 'CONTACT-DATA.SAVE-FAILED' : refusalText;
}
