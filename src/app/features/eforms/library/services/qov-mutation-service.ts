import { Injectable, inject } from '@angular/core';
import { requireText, safe, toNumber } from '../script-values';
import { QovDtService } from './qov-dt-service';

const DEADLINE_MONTHS = ['03', '06', '09', '12'];
/** By week day, Sunday first: a deadline on the 5th moves past the weekend. */
const DEADLINE_DAYS = ['06', '05', '05', '05', '05', '05', '07'];

@Injectable({ providedIn: 'root' })
export class QovMutationService {
  constructor(private readonly dates: QovDtService = inject(QovDtService)) {}

  /** The first day of the next quarter in which a member who asks on this day (yyyymmdd, or today) can change fund. */
  readonly getNextTrimestreForMutation = safe('', (value: unknown) => {
    const day = requireText(value || this.dates.dateToYyyymmdd(new Date()));
    const year = day.slice(0, 4);
    const nextYear = toNumber(year) + 1;
    const quarters = [`${year}0401`, `${year}0701`, `${year}1001`, `${nextYear}0101`, `${nextYear}0401`];
    const missed = DEADLINE_MONTHS.filter(month => day > deadline(year, month)).length;
    return Number.isNaN(nextYear) ? '' : quarters[missed];
  });
}

function deadline(year: string, month: string): string {
  return `${year}${month}${DEADLINE_DAYS[new Date(toNumber(year), toNumber(month) - 1, 5).getDay()]}`;
}
