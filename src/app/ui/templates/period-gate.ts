import type {
  PeriodDateChange,
  SelectLengthPeriodData,
} from '../components/select-length-period/select-length-period-data';

/** Knows whether the member has chosen both days of a period. They still count when the page replaces its record. */
export class PeriodGate {
  private hasStartDate = false;
  private hasEndDate = false;

  note({ isStartDate }: PeriodDateChange): void {
    if (isStartDate) {
      this.hasStartDate = true;
    } else {
      this.hasEndDate = true;
    }
  }

  /** Without a period there is nothing to wait for. */
  lacksDate(period: SelectLengthPeriodData | undefined): boolean {
    return !!period && !(this.hasStartDate && this.hasEndDate);
  }
}
