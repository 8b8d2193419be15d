/*
 * Builds the fixed entries of the home menu and the card that leads to the refunds. The results
 * are plain data, with an action or address that is followed later, on a tap. Whether the current
 * user has dependants decides the target of two entries and the description on the refund card.
 * Building has a side effect: for a member without dependants it also sets the selected member in
 * CurrentUserService, so the user must be known before the menu is built.
 */
import { Injectable, inject } from '@angular/core';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { FlowName } from '@core/model/app/flow-name';
import { fullName } from '@core/rules/full-name';
import { CurrentUserService } from '@core/store/current-user-service';
import type { CardMenuData } from '../components/card-menu-data';
import type { CardRefundData } from '../components/card-refund-data';

/**
 * The part of home that is there for everybody.
 *
 * | the member     | refund forms and personal data open with              |
 * | has dependants | the question whom it is about                         |
 * | has none       | the member's own page, for which the member is chosen |
 */
@Injectable({ providedIn: 'root' })
export class AppMenuService {
  private readonly currentUserService = inject(CurrentUserService);

  /**
   * Each call reads the user again, so the menu has to be rebuilt after the user or the dependants
   * change.
   */
  initCardsMainMenu(): CardMenuData[] {
    return [
      this.initEFormsCard(),
      this.initMeAndMyFamilyCard(),
      {
        title: 'HOME.MENU_ENTRIES.MY_CARE_CARD.HEADER',
        description: 'HOME.MENU_ENTRIES.MY_CARE_CARD.TEXT',
        picto: './assets/icons/icon_cross-hospital_accent.svg',
        buttonActionData: goTo('/indemnity/take-over'),
      },
      {
        title: 'HOME.MENU_ENTRIES.REQUEST_CARD.HEADER',
        description: 'HOME.MENU_ENTRIES.REQUEST_CARD.TEXT',
        picto: './assets/icons/icon_mes-demandes-a-Velora_accent.svg',
        buttonActionData: goTo('/demands/order-documents'),
      },
      {
        title: 'HOME.MENU_ENTRIES.DISEASE_CARD.HEADER',
        description: 'HOME.MENU_ENTRIES.DISEASE_CARD.TEXT',
        picto: './assets/icons/icon_hurt_accent.svg',
        buttonActionData: goTo('hospitalization-declaration/in-case-of-illness-or-accident'),
      },
      {
        title: 'HOME.MENU_ENTRIES.TRAVEL_CARD.HEADER',
        description: 'HOME.MENU_ENTRIES.TRAVEL_CARD.TEXT',
        picto: './assets/icons/icon_voyage_accent.svg',
        buttonActionData: goTo('/abroad-vacation/list-countries'),
      },
      {
        title: 'HOME.MENU_ENTRIES.CONTACT-VELORA.HEADER',
        description: 'HOME.MENU_ENTRIES.CONTACT-VELORA.TEXT',
        picto: './assets/icons/icon_chat_accent.svg',
        buttonActionData: goTo('/i-rdv/contact-velora'),
      },
    ];
  }

  /**
   * The flow name goes along only to the question page; the direct route carries none, and relies
   * on the selection made by goToOwn.
   */
  initEFormsCard(): CardMenuData {
    return {
      title: 'HOME.MENU_ENTRIES.ASK_REFUND_CARD.HEADER',
      description: 'HOME.MENU_ENTRIES.ASK_REFUND_CARD.TEXT',
      picto: './assets/icons/icon_sent_accent.svg',
      buttonActionData: this.hasDependants()
        ? goTo('e-forms/me-and-my-family', FlowName.eFormsRefunds)
        : this.goToOwn('/e-forms/refund-forms-list'),
    };
  }

  /**
   * Title, text and pictogram change together with the target, unlike in the refund forms entry,
   * where only the action differs.
   */
  initMeAndMyFamilyCard(): CardMenuData {
    return this.hasDependants()
      ? {
          title: 'SHARED.MY-FAMILY-AND-ME',
          description: 'HOME.MENU_ENTRIES.MY_FAMILY_AND_ME_CARD.TEXT',
          picto: './assets/icons/icon_family_accent.svg',
          buttonActionData: goTo('personal-data/me-and-my-family', FlowName.personalData),
        }
      : {
          title: 'SHARED.ME',
          description: 'HOME.MENU_ENTRIES.ME_CARD.TEXT',
          picto: './assets/icons/icon_me_accent.svg',
          buttonActionData: this.goToOwn('/personal-data/details'),
        };
  }

  /**
   * Gives null as long as there is no user, and the refund card then draws nothing.
   */
  initCardMenuRefund(): CardRefundData | null {
    const user = this.currentUserService.getUser();
    return (
      user && {
        title: 'SHARED.REFUNDS.TYPES.REFUNDS',
        description: this.hasDependants() ? 'SHARED.MY-FAMILY-AND-ME' : fullName(user),
        numberInQueue: 0,
        queueDescription: 'HOME.REFUND_CARD.QUEUE_DESCRIPTION',
        redirectionUrl: '/refunds/refunds-list',
      }
    );
  }

  /**
   * A missing user, a missing list and an empty list all count as no dependants.
   */
  private hasDependants(): boolean {
    return !!this.currentUserService.getUser()?.dependentMembers?.length;
  }

  /** A member without dependants has nobody to choose from, so they are selected at once. */
  private goToOwn(redirection: string): ButtonActionData {
    // Runs while the menu is built, not on the tap, and replaces an earlier selection.
    this.currentUserService.setSelectedMember(this.currentUserService.getUser());
    return goTo(redirection);
  }
}

function goTo(redirection: string, flowName?: FlowName): ButtonActionData {
  return { action: ButtonAction.REDIRECTION, redirection, args: flowName };
}
