import { Injectable, inject, signal } from '@angular/core';
import { type Observable, type OperatorFunction, ReplaySubject, catchError, map, of, share, timeout } from 'rxjs';
import { FirebaseService } from '@core/database/firebase-service';
import { Logger } from '@core/logging/logger';
import { type Dto, mapEach, textsOf } from '@core/model/readers';
import type { Channel } from '@core/model/sign-in/channel';
import type { MaintenanceWarning } from '@core/model/warning/maintenance-warning';
import { WarningMapper } from '@core/model/warning/warning-mapper';
import { belgianNow } from '@core/rules/belgian-time';
import { compact } from '@core/rules/split-in-groups';

/** Every screen waits for its answer, so a slow database must not hold up the app for longer than this. */
const READ_LIMIT = 3000;

/**
 * Which maintenance the fund announces, and what it closes.
 *
 * | question                | answered with the warnings that…                    |
 * | `getScheduledWarnings`  | are announced, their maintenance still to come      |
 * | `getActiveWarnings`     | have their maintenance going on                     |
 * | `getActiveWarningsPage` | are active and close this page                      |
 * | `isAppDisabled`         | are active and close the whole app on this device   |
 *
 * These four never fail: a database that can't be reached closes nothing.
 */
@Injectable({ providedIn: 'root' })
export class WarningService {
  readonly COLLECTION_NAME = 'warnings';

  private readonly firebaseService = inject(FirebaseService);
  /** What the warnings page shows. A signal, because the next warning may come while that page is open. */
  private readonly warning = signal<MaintenanceWarning | undefined>(undefined);

  /**
   * Callers share a read that is under way, and nothing is cached afterwards. The replay serves a caller who subscribes
   * while the previous answer is being delivered.
   */
  private readonly documents = this.firebaseService
    .getAllDocumentsFromACollection(this.COLLECTION_NAME)
    .pipe(timeout(READ_LIMIT), share({ connector: () => new ReplaySubject(1) }));

  getWarning(): MaintenanceWarning | undefined {
    return this.warning();
  }

  setWarning(warning: MaintenanceWarning | undefined): void {
    this.warning.set(warning);
  }

  getAllWarningsDto(): Observable<Dto[]> {
    return this.documents;
  }

  getAllWarnings(version?: string, platform?: Channel): Observable<MaintenanceWarning[]> {
    return this.getAllWarningsDto().pipe(
      map(documents => this.checkWarningsAndMapWarningsDto(documents, version, platform)),
    );
  }

  getActiveWarnings(version: string, platform: Channel): Observable<MaintenanceWarning[]> {
    return this.getAllWarnings(version, platform).pipe(map(onlyActive), emptyOnFailure('getActiveWarnings'));
  }

  getScheduledWarnings(version: string, platform: Channel): Observable<MaintenanceWarning[]> {
    return this.getAllWarnings(version, platform).pipe(
      map(warnings => this.checkIfWarningsAreScheduled(warnings)),
      emptyOnFailure('getScheduledWarnings'),
    );
  }

  getActiveWarningsPage(version: string, platform: Channel, pageName: string): Observable<MaintenanceWarning[]> {
    return this.getActiveWarnings(version, platform).pipe(
      map(warnings =>
        warnings.filter(({ disabledPages }) =>
          disabledPages.some(page => page.toUpperCase() === pageName.toUpperCase()),
        ),
      ),
      emptyOnFailure('getActiveWarningsPage'),
    );
  }

  isAppDisabled(version: string, platform: Channel, deviceId: string): Observable<MaintenanceWarning[]> {
    return this.getAllWarnings(version, platform).pipe(
      map(warnings => this.checkIfWarningsDisableApp(warnings, deviceId)),
      emptyOnFailure('isAppDisabled'),
    );
  }

  /** For the web portal, which has read the documents itself. */
  isPortalDisabled(documents: Dto[]): MaintenanceWarning[] {
    return this.checkIfWarningsDisableApp(this.checkWarningsAndMapWarningsDto(documents));
  }

  isPortalSoonDisabled(documents: Dto[]): MaintenanceWarning[] {
    return this.checkIfWarningsAreScheduled(this.checkWarningsAndMapWarningsDto(documents));
  }

  checkWarningsAndMapWarningsDto(
    documents: Dto[] | undefined,
    version?: string,
    platform?: Channel,
  ): MaintenanceWarning[] {
    return mapEach(
      documents,
      document =>
        this.checkConditions(document, version, platform) ? WarningMapper.warningDtoToWarning(document) : null,
      'WarningService - checkWarningsAndMapWarningsDto()',
    );
  }

  /** Whether the warning concerns this platform and version. One that lists versions of both kinds concerns none. */
  checkConditions(document: Dto, version?: string, platform?: Channel): boolean {
    if (!this.isPlatformAffected(document, platform)) {
      return false;
    }
    if (!version) {
      return true;
    }
    const affected = textsOf(document['affectedVersions']);
    const unaffected = textsOf(document['unaffectedVersions']);
    if (affected.length > 0) {
      return unaffected.length === 0 && affected.includes(version);
    }
    return !unaffected.includes(version);
  }

  isPlatformAffected(document: Dto, platform?: Channel): boolean {
    const platforms = textsOf(document['platforms']);
    return !platform || platforms.length === 0 || platforms.some(name => compact(name) === compact(platform));
  }

  checkIfWarningsAreScheduled(warnings: MaintenanceWarning[]): MaintenanceWarning[] {
    const now = belgianNow();
    return warnings.filter(
      warning => warning.startWarning < now && warning.startMaintenance > now && hasDatesInOrder(warning),
    );
  }

  checkIfWarningsDisableApp(warnings: MaintenanceWarning[], deviceId?: string): MaintenanceWarning[] {
    return onlyActive(warnings).filter(
      ({ isDisabled, backDoorIsEnabled, uuids }) =>
        isDisabled === true && !(deviceId && backDoorIsEnabled && uuids.includes(deviceId)),
    );
  }

  /** The end isn't looked at. */
  checkIfWarningIsGeneralAndInProgress(warning: MaintenanceWarning): boolean {
    return warning.isDisabled === true && warning.startMaintenance < belgianNow();
  }
}

function onlyActive(warnings: MaintenanceWarning[]): MaintenanceWarning[] {
  const now = belgianNow();
  return warnings.filter(
    warning => warning.startMaintenance < now && warning.endMaintenance > now && hasDatesInOrder(warning),
  );
}

/** Every comparison with a missing date is false, so a warning without dates is never active. */
function hasDatesInOrder({ startWarning, startMaintenance, endMaintenance }: MaintenanceWarning): boolean {
  return startWarning <= startMaintenance && startMaintenance < endMaintenance;
}

function emptyOnFailure(question: string): OperatorFunction<MaintenanceWarning[], MaintenanceWarning[]> {
  return catchError(failure => {
    Logger.failure(`WarningService - ${question}() - err => `, failure);
    return of([]);
  });
}
