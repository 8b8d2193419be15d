import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/standalone';
import { ConstantsService } from '@core/config/constants-service';
import { mailAddress, openExternal, phoneAddress } from '@core/device/open-external';
import { Logger } from '@core/logging/logger';
import { CurrentUserService } from '@core/store/current-user-service';
import type { CommunicationTemplateButton } from '@ui/templates/communication/communication-template-data';
import { BaseContactPageService } from '../contact/base-contact-page-service';
import { ContactAction } from '../contact/contact-page-params';
import { isOpenToLinks } from '../links/has-screen';

/**
 * What the buttons of a communication or a maintenance warning do. People at the fund write their action words by hand.
 *
 * | action word                               | a tap                                                         |
 * | PHONE, TELEPHONE                          | calls the number, or without one the member's own federation  |
 * | LIEN, LINK, HREF                          | opens the address                                             |
 * | NAVIGATE, NAVCTRL, NAVCONTROLLER          | opens the page of the app                                     |
 * | MODAL                                     | opens it as a modal                                           |
 * | MAIL, EMAIL, E-MAIL                       | writes an e-mail                                              |
 * | CONTACT, CONTACTPAGE                      | opens the contact page                                        |
 * | DEEPLINKS, none                           | nothing                                                       |
 * | any other                                 | opens the map of the agencies                                 |
 */
@Injectable({ providedIn: 'root' })
export class CommunicationTemplateService {
  private readonly baseContactPageService = inject(BaseContactPageService);
  private readonly constantsService = inject(ConstantsService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly navController = inject(NavController);
  private readonly router = inject(Router);

  async action({ action, target }: CommunicationTemplateButton): Promise<void> {
    switch (action?.toLocaleUpperCase()) {
      case undefined:
      case '':
      case 'DEEPLINKS':
        return;
      case 'PHONE':
      case 'TELEPHONE':
        return this.call(target);
      case 'LIEN':
      case 'LINK':
      case 'HREF':
        return openExternal(target ?? '', '_blank');
      case 'NAVIGATE':
      case 'NAVCTRL':
      case 'NAVCONTROLLER':
        return this.openPage(target ?? '');
      case 'MODAL':
        return this.openPage(target ?? '', { asModal: true });
      case 'MAIL':
      case 'EMAIL':
      case 'E-MAIL':
        return openExternal(mailAddress(target ?? ''));
      case 'CONTACT':
      case 'CONTACTPAGE':
        return this.openContactPage();
      default:
        return openExternal(this.constantsService.configuration.OFFICES_MAP_URL, '_blank');
    }
  }

  private call(target: string | null | undefined): void {
    const phoneNumber =
      target && !['federation', 'none'].includes(target)
        ? target
        : this.baseContactPageService.getFederationContact()?.phone;
    if (phoneNumber) {
      openExternal(phoneAddress(phoneNumber));
    }
  }

  private async openPage(address: string, queryParams?: { asModal: boolean }): Promise<void> {
    if (this.isWithinReach(address) && (await isOpenToLinks(this.router, address))) {
      await this.navController.navigateForward(address, { queryParams });
    } else {
      Logger.error('CommunicationTemplateService - action() - no such page', address);
    }
  }

  /** A warning can be shown before the PIN is typed. A member's page would then find nobody, and erase the PIN. */
  private isWithinReach(address: string): boolean {
    return !!this.currentUserService.getUser()?.userId || /^\/?contact(\?|$)/.test(address);
  }

  private async openContactPage(): Promise<void> {
    this.baseContactPageService.setContactPageParams({
      actionsToDisplay: [ContactAction.EMAIL, ContactAction.PHONE],
      emailSubject: 'CONTACT.DEFAULT-SUBJECT',
      defaultBackUrl: '/home',
    });
    await this.navController.navigateForward('/contact');
  }
}
