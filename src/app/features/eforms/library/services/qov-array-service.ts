import { Injectable } from '@angular/core';
import { type Row, isEmpty, isLooselyEqual, requireList, requireText, safe, toNumber, toText } from '../script-values';

/** Option lists here are lists of {`value`, `text`}. */
@Injectable({ providedIn: 'root' })
export class QovArrayService {
  readonly findOptionByValue = safe(
    null,
    (options: unknown, value: unknown) =>
      (requireList(options) as Row[]).find(option => isLooselyEqual(option['value'], value)) ?? null,
  );

  readonly getOptionText = safe('', (options: unknown, value: unknown) => {
    const option = this.findOptionByValue(options, value);
    return option ? option['text'] : '';
  });

  /** The position counts from 1. */
  readonly getOptionValue = safe(
    '',
    (options: unknown, position: unknown) => (requireList(options) as Row[])[toNumber(position) - 1]['value'],
  );

  /** The first position from `start` on at which one of the needles stands, or false. */
  readonly indexOfFromArray = safe(false as const, (text: unknown, needles: unknown, start?: unknown) => {
    const searched = requireText(text);
    const positions = requireList(needles)
      .map(needle => searched.indexOf(toText(needle), toNumber(start)))
      .filter(position => position >= 0);
    return positions.length > 0 ? Math.min(...positions) : false;
  });

  readonly count = safe(0, (value: unknown) => (isEmpty(value) ? 0 : (value as Row)['length']));
}
