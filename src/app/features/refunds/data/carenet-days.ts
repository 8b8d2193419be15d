import { type MyMutDetail, MyMutDetailType } from '@core/model/refund/my-mut-invoice';
import { dayText, newestFirst } from './values';

export interface CarenetDayGroup {
  /** Null for the one group of the lines without a date. */
  prestationDate: Date | null;
  /** 0 when the day has no total line. */
  numberOfVisits: number;
  details: MyMutDetail[];
}

/** Groups by local day, the newest first. A total line only gives the number of visits, and the last one counts. */
export function groupCarenetDetailsByDay(details: readonly MyMutDetail[]): CarenetDayGroup[] {
  const groups = new Map<string, CarenetDayGroup>();
  for (const line of details) {
    const day = dayText(line.prestationDate);
    const group = groups.get(day) ?? {
      prestationDate: day ? line.prestationDate : null,
      numberOfVisits: 0,
      details: [],
    };
    groups.set(day, group);
    if (line.detailType === MyMutDetailType.Total) {
      group.numberOfVisits = Number(line.numberOfVisits) || 0;
    } else {
      group.details.push(line);
    }
  }
  return newestFirst([...groups.values()], ({ prestationDate }) => prestationDate);
}
