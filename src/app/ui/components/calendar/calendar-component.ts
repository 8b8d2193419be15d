import {
  type AfterViewInit,
  CUSTOM_ELEMENTS_SCHEMA,
  Component,
  type OnDestroy,
  input,
  output,
  signal,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/standalone';
import { differenceInCalendarDays, getISODay } from 'date-fns';
import { addIcons } from 'ionicons';
import { chevronBackOutline, chevronForwardOutline } from 'ionicons/icons';
import { register } from 'swiper/element';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';
import { TextPipe } from '../text-pipe';
import type { CalendarData } from './calendar-data';

const WEEKDAYS = ['Lun', 'Mar', 'Mer', 'Jeu', 'Ven', 'Sam', 'Dim'];

/**
 * One day chosen among the available ones, a week at a time. The first available day is chosen from the start.
 *
 * Days are numbered like the days of the first available day's month, past its ends too: in January, 32 is 1 February
 * and 0 is 31 December.
 */
@Component({
  selector: 'app-calendar',
  imports: [IonIcon, TextPipe],
  templateUrl: './calendar-component.html',
  styleUrl: './calendar-component.scss',
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
})
export class CalendarComponent implements AfterViewInit, OnDestroy {
  readonly data = input<CalendarData | null>();
  readonly calendarComponentEventEmitter = output<Date>();

  protected readonly weekdays = WEEKDAYS;
  /** The day numbers of each week. */
  protected readonly weeks = signal<number[][]>([]);
  protected readonly chosenDay = signal(1);
  protected readonly slideNumber = signal(0);

  private startDate = belgianNow();
  private timer?: ReturnType<typeof setTimeout>;
  private readDays?: Date[];
  private availableDays = new Set<string>();

  constructor() {
    addIcons({ chevronBackOutline, chevronForwardOutline });
    register();
  }

  ngAfterViewInit(): void {
    // The first day is emitted in a timer, because Angular forbids changing the host during its change detection.
    this.timer = setTimeout(() => this.initCalendar());
  }

  ngOnDestroy(): void {
    clearTimeout(this.timer);
  }

  /** Takes the carousel's own index, because one quick swipe can move it by several weeks. */
  protected showWeek(week: number): void {
    this.slideNumber.set(week);
    this.setMonthName();
  }

  protected chooseDay(day: number): void {
    this.chosenDay.set(day);
    this.calendarComponentEventEmitter.emit(this.getDateFromNumber(day));
  }

  protected dayIsAvailable(day: number): boolean {
    return this.getAvailableDays().has(this.getDateFromNumber(day).toDateString());
  }

  protected getDayNumber(day: number): number {
    return this.getDateFromNumber(day).getDate();
  }

  protected getFullDate(day: number): string {
    return DateUtils.formatDateToLongString(this.getDateFromNumber(day));
  }

  private initCalendar(): void {
    const days = this.data()?.daysAvailable;
    if (!days?.length) {
      return;
    }
    // The host compares the emitted day with the dates that it passed in, so these must be set to midnight first.
    this.getAvailableDays();
    this.startDate = days[0];
    const startNumber = this.startDate.getDate();
    const startWeekDay = getISODay(this.startDate);
    const monday = startNumber - startWeekDay + 1;
    const lastDay = startNumber + differenceInCalendarDays(days.at(-1)!, this.startDate);
    const weeks = Math.floor((lastDay - monday) / 7) + 1;
    this.weeks.set(Array.from({ length: weeks }, (_, week) => WEEKDAYS.map((_, column) => monday + 7 * week + column)));
    this.showWeek(0);
    this.chooseDay(startNumber);
  }

  /** A week that crosses the end of a month is named after the month of its Monday. */
  private setMonthName(): void {
    const [monday] = this.weeks()[this.slideNumber()];
    this.data()!.titleParams = { monthName: DateUtils.toMonthName(this.getDateFromNumber(monday)) };
  }

  private getDateFromNumber(day: number): Date {
    return new Date(this.startDate.getFullYear(), this.startDate.getMonth(), day);
  }

  /** Every cell calls this, so the set is built once per list of days. */
  private getAvailableDays(): Set<string> {
    const days = this.data()?.daysAvailable ?? [];
    if (days !== this.readDays) {
      this.readDays = days;
      days.forEach(day => day.setHours(0, 0, 0, 0));
      this.availableDays = new Set(days.map(day => day.toDateString()));
    }
    return this.availableDays;
  }
}
