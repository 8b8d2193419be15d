import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/standalone';
import { ConstantsService } from '@core/config/constants-service';
import { mailAddress, openExternal, phoneAddress } from '@core/device/open-external';
import { Logger } from '@core/logging/logger';
import { CurrentUserService } from '@core/store/current-user-service';
import type { CommunicationTemplateButton } from '@ui/templates/communication/communication-template-data';
import { BaseContactPageService } from '../contact/base-contact-page-service';
import { GENERAL_CONTACT } from '../contact/contact-page-data';
import { isOpenToLinks } from '../links/has-screen';
import { MemberContextService } from '../session/member-context-service';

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
  private readonly memberContextService = inject(MemberContextService);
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
        return this.openPage(target ?? '', true);
      case 'MAIL':
      case 'EMAIL':
      case 'E-MAIL':
        return openExternal(mailOf(target ?? ''));
      case 'CONTACT':
      case 'CONTACTPAGE':
        return this.openPage('/contact');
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

  private async openPage(address: string, asModal = false): Promise<void> {
    if (/^\/?contact(\?|$)/.test(address)) {
      return this.openContactPage(asModal);
    }
    // A warning can be shown before the PIN is typed. A member's page would then find nobody, and erase the PIN.
    const isWithinReach = !!this.currentUserService.getUser()?.userId;
    if (isWithinReach && (await isOpenToLinks(this.router, address))) {
      this.memberContextService.selectUser();
      await this.navController.navigateForward(address, asModal ? { queryParams: { asModal } } : {});
    } else {
      Logger.error('CommunicationTemplateService - action() - no such page', address);
    }
  }

  private async openContactPage(asModal: boolean): Promise<void> {
    if (asModal) {
      return this.baseContactPageService.openContactOverPage(GENERAL_CONTACT);
    }
    this.baseContactPageService.setContactPageParams(GENERAL_CONTACT);
    await this.navController.navigateForward('/contact');
  }
}

/** Of what follows a "?", only the subject and the body reach the mail program: a "bcc" would copy the member's e-mail. */
function mailOf(target: string): string {
  const [recipient, ...query] = target.split('?');
  // In the address of an e-mail, a "+" stands for itself and not for a blank.
  const fields = [...new URLSearchParams(query.join('?').replaceAll('+', '%2B'))];
  const textOf = (name: string) => fields.find(([key]) => key.toLowerCase() === name)?.[1];
  // Behind a line break, a subject could name a recipient.
  return mailAddress(recipient, { subject: textOf('subject')?.replace(/\s+/g, ' '), body: textOf('body') });
}
