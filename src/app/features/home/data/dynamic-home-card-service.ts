import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, defaultIfEmpty, defer, forkJoin, map, of, switchMap } from 'rxjs';
import { FeatureManagerService } from '@core/database/feature-manager-service';
import { CachingService } from '@core/gateway/caching-service';
import { Logger } from '@core/logging/logger';
import { HomeTileSubject } from '@core/model/home-tile/home-tile-subject';
import { HomeTilesMapper } from '@core/model/home-tile/home-tiles-mapper';
import type { LifeEvent } from '@core/model/home-tile/life-event';
import { mapEach, unwrap } from '@core/model/readers';
import { Channel } from '@core/model/sign-in/channel';
import { DateUtils } from '@core/rules/date-utils';
import type { CurrentUser } from '@core/store/current-user';
import { MembersService } from '@shell/session/members-service';
import { WarningService } from '@shell/warnings/warning-service';
import { IndemnitiesService } from '@features/incapacity/data/indemnities-service';
import type { DynamicHomeCard } from './dynamic-home-card';

/** Everything that home asks the gateway, the refunds in progress included. */
const HOME_URLS = [/\/hometiles/, /\/cifws/, /\/refunds\/count/];

/** Reads all the sources of the home page's cards. */
@Injectable({ providedIn: 'root' })
export class DynamicHomeCardService {
  private readonly membersService = inject(MembersService);
  private readonly indemnitiesService = inject(IndemnitiesService);
  private readonly warningService = inject(WarningService);
  private readonly featureManagerService = inject(FeatureManagerService);
  private readonly cachingService = inject(CachingService);

  /** Clears the cached answers. Without it, a new home page would show the answers of the first one until the sign-off. */
  forgetAnswers(): void {
    this.cachingService.invalidateCachedUrls(HOME_URLS);
  }

  /** All sources are read in parallel. One that fails gives no cards, and does not affect the others. */
  getArrayOfDynamicHomeCards(
    currentUser: CurrentUser,
    version: string,
    channel: Channel,
    withWarnings = true,
  ): Observable<DynamicHomeCard[]> {
    const sources = [
      () => this.getUserHomeTiles(channel),
      () => this.getDynamicCardsFromIndemnities(currentUser),
      ...(withWarnings
        ? [() => this.getScheduledWarnings(version, channel), () => this.getActiveWarnings(version, channel)]
        : []),
    ];
    return forkJoin(sources.map(emptyOnFailure)).pipe(map(cards => cards.flat()));
  }

  /** The tiles that still run today. */
  getUserHomeTiles(channel: Channel): Observable<DynamicHomeCard[]> {
    const today = DateUtils.getNewDateWithoutHoursAndMinutes();
    return this.getLifeEvents(channel).pipe(
      map(lifeEvents =>
        lifeEvents
          .filter(({ endDate }) => !endDate || endDate >= today)
          .map(lifeEvent => ({ subjectLifeEvents: lifeEvent.subjectKey, lifeEvent })),
      ),
    );
  }

  getLifeEvents(channel: Channel, niss?: string): Observable<LifeEvent[]> {
    const answer =
      channel === Channel.WEB ? this.membersService.homeTilesPortal(niss) : this.membersService.homeTilesMobile(niss);
    return answer.pipe(
      map(tiles =>
        mapEach(
          unwrap(tiles, 'homeTiles', 'homeTile'),
          HomeTilesMapper.hometileDtoToLifeEvent,
          'DynamicHomeCardService',
        ),
      ),
    );
  }

  /** The current incapacity files. When the details of one can't be had, none is shown. */
  getDynamicCardsFromIndemnities({ userId }: CurrentUser): Observable<DynamicHomeCard[]> {
    return this.indemnitiesService.getIndemnities(userId).pipe(
      map(files => files.flatMap(({ isCurrent, certificateId }) => (isCurrent && certificateId ? certificateId : []))),
      switchMap(ids => forkJoin(ids.map(id => this.indemnitiesService.getIndemnityDetails(userId, id)))),
      map(files =>
        files.flatMap(indemnityDetails =>
          indemnityDetails ? { subjectLifeEvents: HomeTileSubject.indemnity, indemnityDetails } : [],
        ),
      ),
      // Without a current file there is nothing to join.
      defaultIfEmpty([]),
    );
  }

  getScheduledWarnings(version: string, channel: Channel): Observable<DynamicHomeCard[]> {
    return this.warningService.getScheduledWarnings(version, channel).pipe(
      map(warnings =>
        warnings.map(scheduledWarning => ({
          subjectLifeEvents: HomeTileSubject.scheduledWarning,
          scheduledWarning,
        })),
      ),
    );
  }

  getActiveWarnings(version: string, channel: Channel): Observable<DynamicHomeCard[]> {
    return this.warningService
      .getActiveWarnings(version, channel)
      .pipe(
        map(warnings =>
          warnings.map(activeWarning => ({ subjectLifeEvents: HomeTileSubject.activeWarning, activeWarning })),
        ),
      );
  }

  /** The card that offers to scan a certificate. It is not among the sources of the home page. */
  getCitTile(): Observable<DynamicHomeCard[]> {
    return this.featureManagerService
      .getFeature('cit-scan')
      .pipe(map(feature => (feature ? [{ subjectLifeEvents: HomeTileSubject.citScan, feature }] : [])));
  }
}

/** `forkJoin` emits nothing if one source completes without a value, as happens at a sign-off. */
function emptyOnFailure(source: () => Observable<DynamicHomeCard[]>): Observable<DynamicHomeCard[]> {
  return defer(source).pipe(
    defaultIfEmpty([]),
    catchError(failure => {
      Logger.failure('DynamicHomeCardService - getArrayOfDynamicHomeCards() - err', failure);
      return of([]);
    }),
  );
}
