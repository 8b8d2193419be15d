import { Injectable, inject } from '@angular/core';
import { isEqual } from 'date-fns';
import { type Observable, catchError, defer, firstValueFrom, map, mergeMap, of } from 'rxjs';
import { Logger } from '@core/logging/logger';
import type { Meeting } from '@core/model/appointment/meeting';
import { MeetingStatus, type UserMeeting } from '@core/model/appointment/user-meeting';
import { IRdvService } from './i-rdv-service';

/** The member's scheduled meetings, or null when they could not be read. */
export type KnownMeetings = Promise<UserMeeting[] | null>;

/** Books one meeting once, and cancels the one that it replaces. */
@Injectable({ providedIn: 'root' })
export class BookingService {
  private readonly iRdvService = inject(IRdvService);

  /** Never fails, and opens no error card: the member has not asked for this reading. */
  async readScheduledMeetings(): KnownMeetings {
    try {
      const meetings = await firstValueFrom(this.iRdvService.getMeetings({ isSilent: true }));
      return meetings.filter(({ meetingStatus }) => meetingStatus === MeetingStatus.scheduled);
    } catch (failure) {
      Logger.failure('BookingService - readScheduledMeetings() - err', failure);
      return null;
    }
  }

  /**
   * A booking may have arrived although its answer was a time-out or a 500, and sending it again is then refused. So a
   * failure counts only if the meeting has not appeared since `before` was read.
   */
  book(meeting: Meeting, before: KnownMeetings, movedMeetingId?: number): Observable<{ isOldMeetingKept: boolean }> {
    return this.iRdvService.createMeeting(meeting).pipe(
      catchError(failure =>
        defer(async () => {
          if (!(await this.hasArrived(meeting, before))) {
            throw failure;
          }
        }),
      ),
      mergeMap(() => (movedMeetingId === undefined ? of(true) : this.tryToCancel(movedMeetingId))),
      map(isGone => ({ isOldMeetingKept: !isGone })),
    );
  }

  private async hasArrived({ startDate, subjectMeetings }: Meeting, before: KnownMeetings): Promise<boolean> {
    const [known, current] = await Promise.all([before, this.readScheduledMeetings()]);
    const added = (known && current?.filter(({ id }) => !known.some(meeting => meeting.id === id))) ?? [];
    return added.some(({ date, subjectId }) => subjectId === subjectMeetings && isEqual(date, startDate));
  }

  private tryToCancel(id: number): Observable<boolean> {
    return this.iRdvService.cancelMeeting(id).pipe(
      catchError(failure => {
        Logger.failure('BookingService - tryToCancel() - err', failure);
        return of(false);
      }),
    );
  }
}
