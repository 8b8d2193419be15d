/*
 * Reads a member's incapacity files from the gateway, as a list or one at a time, and turns the
 * answers into model objects. Both paths then add isCurrent, worked out from the periods at the
 * moment of the read. Reading the list has a side effect on the signed-in user, which reading a
 * single file has not.
 */
import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, map, of, takeUntil, tap } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { CachingService } from '@core/gateway/caching-service';
import { ACCEPT_JSON } from '@core/gateway/json-headers';
import { IncapacityKind } from '@core/model/indemnity/incapacity-kind';
import type { Indemnity } from '@core/model/indemnity/indemnity';
import type { IndemnityDetails } from '@core/model/indemnity/indemnity-details';
import { IndemnityMapper } from '@core/model/indemnity/indemnity-mapper';
import { type Dto, mapEach, unwrap } from '@core/model/readers';
import { buildAddress } from '@core/gateway/build-address';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { checkIfOneIndemnityIsInProgress, getIsCurrent } from './indemnity-rules';

/** The member's incapacity files at the gateway. Failures reach the caller unchanged. */
@Injectable({ providedIn: 'root' })
export class IndemnitiesService {
  private readonly http = inject(HttpClient);
  private readonly cachingService = inject(CachingService);
  private readonly constantsService = inject(ConstantsService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly memberState = inject(MemberState);

  /** Also notes on the signed-in member, for analytics, why they can't work today. */
  getIndemnities(niss: string): Observable<Indemnity[]> {
    // The order matters: the status is taken from isCurrent, so the flags come first. With
    // takeUntil last, the end of the session stops the whole chain, and a late answer can't write
    // a status any more; the stream then completes without a value.
    return this.http.get(this.address(niss), { headers: ACCEPT_JSON }).pipe(
      map(answer =>
        mapEach(unwrap(answer, 'cifws', 'cifw'), IndemnityMapper.allowanceDtoToIndemnity, 'IndemnitiesService'),
      ),
      map(files => files.map(getAdditionalInformations)),
      tap(files => this.saveIndemnityStatus(files)),
      takeUntil(this.memberState.sessionEnd),
    );
  }

  /** Absent when the gateway doesn't know the file. */
  getIndemnityDetails(niss: string, certificateId: number): Observable<IndemnityDetails | undefined> {
    return this.http.get<Dto | null>(this.address(niss, certificateId), { headers: ACCEPT_JSON }).pipe(
      map(answer => IndemnityMapper.allowanceDetailsDtoToIndemnityDetails(answer?.cifw)),
      map(file => file && getAdditionalInformations(file)),
    );
  }

  /**
   * Without a niss the answer is false and no request is made. Otherwise it reads the whole list,
   * so the member's status is updated too.
   */
  checksIfTheUserHasAtLeastOneIndemnityIsInProgress(niss: string | null | undefined): Observable<boolean> {
    return niss ? this.getIndemnities(niss).pipe(map(checkIfOneIndemnityIsInProgress)) : of(false);
  }

  /** The next read of the list and of each file goes to the gateway again. */
  forgetCachedFiles(): void {
    // Both addresses contain /cifws, so one pattern covers the list and the details.
    this.cachingService.invalidateCachedUrls([/\/cifws/]);
  }

  private saveIndemnityStatus(files: Indemnity[]): void {
    const user = this.currentUserService.getUser();
    if (user) {
      const current = files.find(({ isCurrent }) => isCurrent);
      // The enum is read backwards, from number to name: reason 1 gives 'invalidity'. A current
      // file without a reason looks up NaN and gives undefined, which keeps it apart from a member
      // who can work.
      user.indemnityStatus = current ? IncapacityKind[current.reason ?? NaN] : 'Pas En Incapacité';
      this.currentUserService.setUser(user);
    }
  }

  /**
   * Without an id the path ends in cifws and gives the list; with 5001 it ends in cifws/5001.
   */
  private address(niss: string, ...certificateId: number[]): string {
    const { DATA_POWER_URL } = this.constantsService.configuration;
    return buildAddress(DATA_POWER_URL, ['v1', 'members', niss, 'cifws', ...certificateId]);
  }
}

/**
 * Returns a copy with the flag and keeps the caller's type, so details stay details. The flag is
 * not updated afterwards if a period ends.
 */
function getAdditionalInformations<File extends Indemnity>(file: File): File {
  return { ...file, isCurrent: getIsCurrent(file) };
}
