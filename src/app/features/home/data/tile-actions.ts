/*
 * Carries out the action of a tapped card. One switch picks the branch by the kind of action, and
 * a branch stores its data in the service concerned before it navigates, because the next page
 * gets that data from the service and not from its address. Some actions leave the member on the
 * same page, when there is nothing to open.
 */
import type { Injector } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { Logger } from '@core/logging/logger';
import { TileAction } from '@core/model/app/tile-action';
import type { MemberData } from '@core/model/member/member-data';
import { CurrentUserService } from '@core/store/current-user-service';
import { WarningService } from '@shell/warnings/warning-service';
import { MobileIndemnityService } from '@features/incapacity/data/mobile-indemnity-service';
import { SmaContactService } from '@features/insurance/data/sma-contact-service';
import { SMAService } from '@features/insurance/data/sma-service';
import { DmgService } from '@features/personal-data/data/dmg-service';
import type { TileActionData } from '@ui/components/cards/tile-action-data';

/**
 * Does what a tapped card asks for: first the state that the next page reads, then the page. `member` is the one whose
 * cards are shown.
 */
export async function carryOutTileAction(tile: TileActionData, member: MemberData, injector: Injector): Promise<void> {
  // A tap comes long after construction, when `inject` can't be called, so the services are taken
  // from the injector. Those that serve one kind of action are fetched only in its branch.
  const navController = injector.get(NavController);
  const currentUserService = injector.get(CurrentUserService);

  switch (tile.action) {
    case TileAction.REDIRECTION:
      // A link without a statement leaves the stored one as it was, so the next page can still use
      // the one that home found.
      if (tile.financialStatement) {
        injector.get(SMAService).setFinancialStatement(tile.financialStatement);
      }
      await navController.navigateForward(tile.redirection, { queryParams: tile.args });
      break;

    case TileAction.INDEMNITY:
      await injector.get(MobileIndemnityService).goToIndemnityDetails(tile.args.certificateId);
      break;

    case TileAction.MODAL:
      // This is the only modal known here. With another `redirection` the tap does nothing.
      if (tile.redirection === 'incompleteIndemnity') {
        await injector.get(MobileIndemnityService).showModalCertificateProblem(tile.args.certificateId);
      }
      break;

    case TileAction.DMG: {
      const { niss, dmgOrder } = tile.args;
      // The member isn't among their own dependants, so their own number is compared first and
      // only another one is looked up in the list.
      const isOwn = niss === member.userId;
      currentUserService.setSelectedMember(
        isOwn ? member : member.dependentMembers.find(({ userId }) => userId === niss),
      );
      injector.get(DmgService).setDmgOrder(dmgOrder);
      await navController.navigateForward(tile.redirection);
      break;
    }

    case TileAction.WARNING:
      injector.get(WarningService).setWarning(tile.args);
      await navController.navigateForward('/warnings');
      break;

    case TileAction.URGENT_COMMUNICATION:
      // A communication without pages has nothing to show, so it is neither stored nor opened.
      if (tile.args.pages.length > 0) {
        currentUserService.setUrgentCommnunication(tile.args);
        await navController.navigateForward('/urgent-communication');
      }
      break;

    case TileAction.NEW_COMMUNICATION:
      if (tile.args.pages.length > 0) {
        currentUserService.setNewCommnunication(tile.args);
        await navController.navigateForward('/new-communication');
      }
      break;

    case TileAction.CONTACT:
      await injector.get(SmaContactService).openMailAndPhone('/home');
      break;

    case TileAction.CONSENT:
      await navController.navigateForward('/consent/authorize-access');
      break;

    // The action comes from data and may be one that the types don't list. It is logged, and the
    // promise still resolves.
    default:
      Logger.error("DynamicHomeCardsService - tileClicked() - error can't handle redirection from card tileAction");
  }
}
