/*
 * Gathers the parts of a member's file from several services and emits them as partial
 * `MemberFile` objects. Four streams run side by side, but the DMG status also waits for the
 * member read, because it needs the fresh member and the home cards. A failed read is logged and
 * becomes the value 'failed' for its own part, so the other parts still arrive.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, defer, forkJoin, map, merge, of, share, switchMap, tap } from 'rxjs';
import { PhoneService } from '@core/device/phone-service';
import { Logger } from '@core/logging/logger';
import { TileAction } from '@core/model/app/tile-action';
import { DmgStatus } from '@core/model/member/dmg-status';
import type { MemberData } from '@core/model/member/member-data';
import { CurrentUserService } from '@core/store/current-user-service';
import { MembersService } from '@shell/session/members-service';
import { DynamicHomeCardsService } from '@features/home/data/dynamic-home-cards-service';
import { emptyInsuranceDetails } from '@features/insurance/data/sma-insurance-details';
import { SMAService } from '@features/insurance/data/sma-service';
import { DmgService } from './dmg-service';
import { IsiService } from './isi-service';
import { type MemberCards, type MemberFile, mayHaveIsiCard } from './member-file';

/**
 * Each emission holds just the keys that one read settles. Spread it over the file so far;
 * replacing the file would lose the other parts.
 */
type Change = Observable<Partial<MemberFile>>;
/**
 * `cards` is narrowed to loaded cards here. A failed member read is an error of the stream, and
 * becomes 'failed' further down.
 */
type FreshMember = Pick<MemberFile, 'member' | 'hasRights'> & { cards: MemberCards };

/** Reads a member's file. */
@Injectable({ providedIn: 'root' })
export class MemberFileLoader {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly dmgService = inject(DmgService);
  private readonly dynamicHomeCardsService = inject(DynamicHomeCardsService);
  private readonly isiService = inject(IsiService);
  private readonly membersService = inject(MembersService);
  private readonly phoneService = inject(PhoneService);
  private readonly smaService = inject(SMAService);

  /** Starts all reads at once, and emits each part of the file as it arrives or fails. It never fails itself. */
  read(member: MemberData): Change {
    // Two of the merged streams subscribe to this read. `share` lets the second join the run in
    // progress instead of sending the same requests again.
    const freshMember = this.readMember(member).pipe(share());
    // An error of the member read reaches both its subscribers. The first turns it into `cards:
    // 'failed'` and leaves `member` and `hasRights` as they were; the second turns it into a
    // failed DMG status.
    return merge(
      freshMember.pipe(orFailed('initValues', { cards: 'failed' })),
      this.readDmgStatus(member.userId, freshMember),
      this.readInsurances(member).pipe(orFailed('getInsurancesSMA', { insurances: 'failed' })),
      this.readIsiCard(member).pipe(orFailed('getIsiCard', { hasIsiCard: 'failed' })),
    );
  }

  /**
   * The cards need the app version first, while the member information is fetched alongside.
   * `forkJoin` emits once both are complete, so one failure fails the whole read.
   */
  private readMember(known: MemberData): Observable<FreshMember> {
    const homeCards = defer(() => this.phoneService.getAppVersion()).pipe(
      switchMap(version => this.dynamicHomeCardsService.getDynamicHomeCards(version, known)),
    );
    // The store takes in the new information before it is asked for the rights of the same member.
    // Keep `tap` ahead of `map`.
    return forkJoin([this.membersService.getAllMemberInformation(known.userId), homeCards]).pipe(
      tap(([info]) => this.currentUserService.applyMemberInfo(known.userId, info)),
      map(([member, cards]) => ({
        member,
        cards,
        hasRights: this.currentUserService.getAOStatusSelectedMember(member),
      })),
    );
  }

  /** Only a home card knows that a file ends soon; every other status comes from the files themselves. */
  private readDmgStatus(niss: string, freshMember: Observable<FreshMember>): Change {
    // Caught on its own, so that a home card can still report a file that ends soon when this read
    // has failed.
    const lastFile = this.dmgService.getLastValidDmg(niss).pipe(orFailed('getLastValidDmg', 'failed' as const));
    return forkJoin([freshMember, lastFile]).pipe(
      map(([{ member, cards }, file]) => {
        // A failed read, a missing file and a file without an end date all give undefined here.
        const lastEndDate = file === 'failed' ? undefined : file?.endDate;
        if (this.dmgService.unlessProlonged(dmgStatusOfCards(cards), member, lastEndDate) === DmgStatus.soonExpired) {
          return DmgStatus.soonExpired;
        }
        return file === 'failed' ? file : this.dmgService.statusOfLastDmg(file, member);
      }),
      map(dmgStatus => ({ dmgStatus })),
      // The member's own read has logged this failure.
      catchError(() => of({ dmgStatus: 'failed' as const })),
    );
  }

  private readInsurances({ userId }: MemberData): Change {
    return this.smaService.getPolicies(userId).pipe(
      map(policies => {
        // `getSortedCoverageCards` is called for what it writes into this object, so every answer
        // needs a new one. Without policies the details stay empty, which is not a failure.
        const insurances = emptyInsuranceDetails();
        if (policies) {
          this.smaService.getSortedCoverageCards(policies, insurances);
        }
        return { insurances };
      }),
    );
  }

  /**
   * Uses the member as already known, so it need not wait for the fresh one. Nothing is requested
   * when age and number rule the card out.
   */
  private readIsiCard(member: MemberData): Change {
    return mayHaveIsiCard(member)
      ? this.isiService.getIsiCard(member.userId).pipe(map(card => ({ hasIsiCard: !!card })))
      : of({ hasIsiCard: false });
  }
}

/**
 * The first DMG tile decides. Other tiles add nothing to the list, and without a DMG tile the
 * result is undefined.
 */
function dmgStatusOfCards({ cardsSituationData }: MemberCards): DmgStatus | undefined {
  return cardsSituationData.flatMap(({ tileActionData: tile }) =>
    tile.action === TileAction.DMG ? tile.args.dmgOrder : [],
  )[0];
}

/**
 * `const F` keeps the literal type 'failed', which would otherwise widen to string and no longer
 * fit `MemberFile`. The stream completes after this value.
 */
function orFailed<T, const F>(operation: string, failed: F) {
  return catchError<T, Observable<F>>(failure => {
    Logger.failure(`PersonalDataDetailsPage - ${operation}() - err`, failure);
    return of(failed);
  });
}
