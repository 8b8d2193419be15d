/*
 * Lays the digits of two kinds of identifier out in fixed patterns and reads a contract's start
 * date from a record.
 */
import { Injectable } from '@angular/core';
import { has, toKey } from '../interpreter/guard';
import { digitsOf, isBlank, layOut, memberOf, safe, toText } from '../script-values';

/**
 * Existing punctuation is dropped first, so an already formatted value can be passed again.
 */
const formatter = (layout: string) => safe('', (value: unknown) => layOut(digitsOf(toText(value)), layout));

@Injectable({ providedIn: 'root' })
export class QovSignService {
  static readonly formatNiss = formatter('##.##.##-###.##');
  static readonly formatNeid = formatter('###-#######-##');

  readonly getSmaContractStartDate = safe('', (record: unknown, key: unknown) =>
    !isBlank(key) && has(record, toKey(key)) ? memberOf(record, key) : '',
  );
}
