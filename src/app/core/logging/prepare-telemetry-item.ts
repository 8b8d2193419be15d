import type { ITelemetryItem } from '@microsoft/applicationinsights-web';
import { maskPersonalData } from './mask-personal-data';

/** The query of a link may hold anything, such as an e-mail address, so no list of secret names can cover it. */
const QUERY = /\?[\w%][^\s"]*/g;

/**
 * The last filter before a telemetry item is sent. The SDK collects page URLs, error messages and the URLs of failed
 * calls by itself, without going through `Logger`. Returning `false` drops the item, which is done for successful
 * calls.
 */
export function prepareTelemetryItem(item: ITelemetryItem, userId?: string): boolean {
  if (item.baseType === 'RemoteDependencyData' && item.baseData?.['success'] !== false) {
    return false;
  }
  [item.baseData, item.data, item.ext, item.tags].forEach(maskTexts);
  if (item.tags && userId) {
    item.tags['ai.user.id'] = userId;
  }
  return true;
}

function maskTexts(record: unknown): void {
  if (typeof record !== 'object' || record === null) {
    return;
  }
  const fields = record as Record<string, unknown>;
  delete fields['requestHeaders'];
  for (const [name, value] of Object.entries(fields)) {
    if (typeof value === 'string') {
      fields[name] = maskPersonalData(value).replace(QUERY, '');
    } else {
      maskTexts(value);
    }
  }
}
