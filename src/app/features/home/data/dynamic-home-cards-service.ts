import { Injectable, Injector, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, map, of, switchMap, takeUntil, tap } from 'rxjs';
import { environment } from '@core/config/environment';
import { TileAction } from '@core/model/app/tile-action';
import type { MemberData } from '@core/model/member/member-data';
import type { FinancialStatement } from '@core/model/policy/financial-statement';
import { Channel } from '@core/model/sign-in/channel';
import { belgianNow } from '@core/rules/belgian-time';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { SMAService } from '@features/insurance/data/sma-service';
import type { CardAlertData } from '@ui/components/cards/card-alert-data';
import type { TileActionData } from '@ui/components/cards/tile-action-data';
import { buildHomeCards } from './build-home-cards';
import { DynamicHomeCardService } from './dynamic-home-card-service';
import type { DynamicHomeCardsData } from './dynamic-home-cards-data';
import { carryOutTileAction } from './tile-actions';

const TEST_CONSENT_CARD: CardAlertData = {
  boldTitle: 'Autoriser Camille Dubois à voir vos données de santé ?',
  description: 'A votre majorité, vous pouvez choisir si votre Titulaire peut accéder à vos données',
  pictogram: './assets/icons/icon_dmg_accent.svg',
  pictogramStyle: '-accent',
  tileActionData: { action: TileAction.CONSENT },
};

/** The cards that the fund's own data gives to the home page and to the page of one member. */
@Injectable({ providedIn: 'root' })
export class DynamicHomeCardsService {
  private readonly injector = inject(Injector);
  private readonly translateService = inject(TranslateService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly dynamicHomeCardService = inject(DynamicHomeCardService);
  private readonly memberState = inject(MemberState);
  private readonly smaService = inject(SMAService);

  /** Without `member`, all cards of the home page; with one, those about that member. */
  getDynamicHomeCards(version: string, member?: MemberData | null): Observable<DynamicHomeCardsData> {
    // These pages open only for a signed-in member, so there is a user.
    const user = this.currentUserService.getUser()!;
    return this.dynamicHomeCardService.getArrayOfDynamicHomeCards(user, version, Channel.MOBILE, !member).pipe(
      takeUntil(this.memberState.sessionEnd),
      map(items => buildHomeCards(items, { user, member, now: belgianNow(), translateService: this.translateService })),
      tap(cards => !member && this.smaService.setStatementOnHome(lastStatementIn(cards))),
      switchMap(cards => (environment.production ? of(cards) : thenTestConsentCard(cards))),
    );
  }

  /** `member` is the one whose cards are shown: on home the signed-in member. */
  tileClicked(tileActionData: TileActionData, member: MemberData): Promise<void> {
    return carryOutTileAction(tileActionData, member, this.injector);
  }
}

function lastStatementIn({ cardsAlertData }: DynamicHomeCardsData): FinancialStatement | undefined {
  return cardsAlertData
    .map(({ tileActionData: tile }) => (tile.action === TileAction.REDIRECTION ? tile.financialStatement : undefined))
    .filter(Boolean)
    .at(-1);
}

/**
 * Testers get a card to a page that no data of the gateway leads to yet. It comes after the others, into the record that
 * the page then holds.
 */
function thenTestConsentCard(cards: DynamicHomeCardsData): Observable<DynamicHomeCardsData> {
  return of(cards).pipe(tap({ complete: () => cards.cardsInfoTextData.push(TEST_CONSENT_CARD) }));
}
