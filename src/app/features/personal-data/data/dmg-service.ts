import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { FirebaseService } from '@core/database/firebase-service';
import { buildAddress } from '@core/gateway/build-address';
import { ACCEPT_JSON } from '@core/gateway/json-headers';
import { DmgStatus } from '@core/model/member/dmg-status';
import type { Dmg, MemberData } from '@core/model/member/member-data';
import { MemberMapper } from '@core/model/member/member-mapper';
import { mapEach, unwrap } from '@core/model/readers';
import { MemberState } from '@core/store/member-state';
import { hasEnded, hasFileThatRunsOn } from './dmg-days';

/** A complementary cover of the fund: one document of the cloud database. An age of 0 sets no limit. */
export interface DmgAdvantage {
  title?: string;
  subtitle?: string;
  /** The member must be younger than this. */
  ageLimit?: number;
  ageMin?: number;
  /** Only for a dependant who is younger than this. */
  ageLimitPACH?: number;
  isForTitular?: boolean;
  /** The cover needs contributions that are in order. */
  condition_AO?: boolean;
  /** The cover needs an active global medical file. */
  condition_DMG?: boolean;
}

const COLLECTION_NAME = 'DMG';
const COLLECTION_NAME_323 = 'DMG323';
const SESSION_STORAGE_KEY = 'dmg';
const AGE_OF_FIRST_FILE = 3;

/** A member's global medical files (DMG), and the covers that may depend on them. */
@Injectable({ providedIn: 'root' })
export class DmgService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);
  private readonly firebaseService = inject(FirebaseService);

  private readonly status = inject(MemberState).value<DmgStatus>(SESSION_STORAGE_KEY, { isSubject: true });

  getAllDmgAdvantages(federation: number | null | undefined): Observable<DmgAdvantage[]> {
    return this.firebaseService.getCollectionOncePerRun(federation === 323 ? COLLECTION_NAME_323 : COLLECTION_NAME);
  }

  /** The covers that apply to the member, in the database's order. */
  getSortedBasicCoveragesAdvantages(member: MemberData): Observable<DmgAdvantage[]> {
    return this.getAllDmgAdvantages(member.federation).pipe(
      map(advantages => advantages.filter(advantage => !!advantage && appliesTo(advantage, member))),
    );
  }

  /** In the gateway's order, which is the newest first. */
  getAllDmgs(niss: string): Observable<Dmg[]> {
    const { DATA_POWER_URL } = this.constantsService.configuration;
    return this.http
      .get(buildAddress(DATA_POWER_URL, ['v1', 'members', niss, 'globalmedicalfiles']), { headers: ACCEPT_JSON })
      .pipe(
        map(answer => unwrap(answer, 'globalMedicalFiles', 'globalMedicalFile')),
        map(files => mapEach(files, MemberMapper.dmgDtoToDmg, 'DmgService')),
      );
  }

  /** The file that ends last; of several, the first one listed. */
  getLastValidDmg(niss: string): Observable<Dmg | undefined> {
    return this.getAllDmgs(niss).pipe(map(files => (files.length > 0 ? files.reduce(laterFile) : undefined)));
  }

  /** A file without an end is in order. Only a home card or a link can say that a file ends soon. */
  defineDmgOrder(dmg: Dmg | undefined, member: MemberData | null | undefined): DmgStatus {
    return !dmg || !member?.userId || hasEnded(dmg.endDate) ? DmgStatus.expired : DmgStatus.inOrder;
  }

  /** Like `defineDmgOrder`, but a small child needs no file. */
  statusOfLastDmg(dmg: Dmg | undefined, member: MemberData): DmgStatus {
    return !dmg && (member.age ?? 0) < AGE_OF_FIRST_FILE ? DmgStatus.under3Years : this.defineDmgOrder(dmg, member);
  }

  getDmgOrder(): DmgStatus | null {
    return this.status.get();
  }

  /** Nothing if the status comes from a card or a notification that is out of date. */
  unlessProlonged(
    status: DmgStatus | null | undefined,
    member: MemberData,
    lastEndDate: Date | undefined,
  ): DmgStatus | undefined {
    const isOutdated =
      (status === DmgStatus.soonExpired && hasEnded(lastEndDate)) ||
      (status !== DmgStatus.inOrder && hasFileThatRunsOn(member, lastEndDate));
    return isOutdated ? undefined : (status ?? undefined);
  }

  /** Set this before opening a DMG page, which shows it. */
  setDmgOrder(status: DmgStatus): void {
    this.status.set(status);
  }

  resetValues(): void {
    this.status.clear();
  }
}

function appliesTo({ ageLimit, ageMin, ageLimitPACH, isForTitular }: DmgAdvantage, member: MemberData): boolean {
  const age = member.age ?? 0;
  return (
    age >= 0 &&
    (!ageLimit || age < ageLimit) &&
    (!ageMin || age >= ageMin) &&
    (!ageLimitPACH || (!member.isTitular && age < ageLimitPACH)) &&
    (!isForTitular || member.isTitular)
  );
}

function laterFile(pick: Dmg, file: Dmg): Dmg {
  return pick.endDate && file.endDate && file.endDate > pick.endDate ? file : pick;
}
