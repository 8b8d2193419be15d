import type { ITelemetryItem } from '@microsoft/applicationinsights-web';
import { maskPersonalData } from './mask-personal-data';

/**
 * The last look at whatever is about to leave the phone. The SDK adds page addresses, error texts and the addresses of
 * failed calls by itself, past `Logger`. `false` keeps the item here: a call that succeeded is not worth sending.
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
      fields[name] = maskPersonalData(value);
    } else {
      maskTexts(value);
    }
  }
}
