import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import { ConstantsService } from '@core/config/constants-service';
import type { FederationContact } from '@core/config/kelo-core-module-config';
import { mailAddress, openExternal, phoneAddress } from '@core/device/open-external';
import { Logger } from '@core/logging/logger';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import type { MemberData } from '@core/model/member/member-data';
import { phoneLabel } from '@shell/contact/phone-label';
import { BasePage } from '@shell/page/base-page';
import { MemberContextService } from '@shell/session/member-context-service';
import type { CtContactUsData } from '@ui/components/ct-contact-us/ct-contact-us-data';
import type { ContentTextData } from '@ui/templates/content-text/content-text-data';
import { ContentTextTemplateComponent } from '@ui/templates/content-text/content-text-template-component';

const MESSAGE_CARD: CtContactUsData = {
  text: 'IRDV.SOCIAL-SERVICE-PAGE.OPTION-2.TITLE',
  description: 'IRDV.SOCIAL-SERVICE-PAGE.OPTION-2.DESCRIPTION',
  pictogram: './assets/icons/icon_chat_accent.svg',
  button: 'IRDV.SOCIAL-SERVICE-PAGE.OPTION-2.SEND-MESSAGE',
  buttonType: 'C08C',
  buttonAction: { action: ButtonAction.CONTACT_MAIL },
};

/** The social service takes no online bookings: the member calls or writes to that of their federation. */
@Component({
  selector: 'app-social-service',
  imports: [ContentTextTemplateComponent],
  template: `
    <app-content-text-template
      [contentTextData]="contentTextData"
      (ctContactUsButtonClickedEvent)="ctContactUsBtnClicked($event)"
      (primaryButtonclickedEvent)="goToContact()"
    />
  `,
})
export class SocialServicePage extends BasePage implements ViewWillEnter {
  private readonly constantsService = inject(ConstantsService);
  private readonly memberContextService = inject(MemberContextService);
  private readonly translateService = inject(TranslateService);

  protected contentTextData?: ContentTextData;
  private member?: MemberData;

  constructor() {
    super('i-rdv/social-service');
  }

  ionViewWillEnter(): void {
    this.member = this.memberContextService.memberContext()?.member;
    this.initData();
  }

  protected ctContactUsBtnClicked(button: ButtonActionData | undefined): void {
    if (button?.action === ButtonAction.CONTACT_PHONE) {
      this.startCall();
    } else {
      this.launchEmailClient();
    }
  }

  protected goToContact(): void {
    void this.navigateForward('/i-rdv/contact-velora');
  }

  private get socialService(): FederationContact | undefined {
    return this.constantsService.configuration.FEDERATIONS_SOCIAL_SERVICE_CONTACT[this.member?.federation ?? ''];
  }

  private initData(): void {
    const phoneNumber = this.getPhoneServiceSocial();
    this.contentTextData = {
      navBarDetailsData: { title: 'IRDV.TITLE', defaultBackUrl: '/contact-information' },
      contentIsGrey: true,
      title: 'IRDV.SOCIAL-SERVICE-PAGE.TITLE',
      description: 'IRDV.SOCIAL-SERVICE-PAGE.DESCRIPTION',
      contacts: phoneNumber ? [this.callCard(phoneNumber), MESSAGE_CARD] : [MESSAGE_CARD],
      primaryButton: 'SHARED.FINISH',
    };
  }

  private getPhoneServiceSocial(): string | undefined {
    const phone = this.socialService?.phone;
    return phone && phoneLabel(phone, this.member?.federation);
  }

  private callCard(phoneNumber: string): CtContactUsData {
    return {
      text: 'IRDV.SOCIAL-SERVICE-PAGE.OPTION-1.TITLE',
      description: 'IRDV.SOCIAL-SERVICE-PAGE.OPTION-1.DESCRIPTION',
      pictogram: './assets/icons/icon_mobile_accent.svg',
      button: this.translateService.instant('IRDV.SOCIAL-SERVICE-PAGE.OPTION-1.CALL-OF', { phoneNumber }),
      buttonType: 'C08C',
      buttonAction: { action: ButtonAction.CONTACT_PHONE },
    };
  }

  private startCall(): void {
    openExternal(phoneAddress(this.socialService!.phone));
  }

  private launchEmailClient(): void {
    const recipient = this.socialService?.email || this.constantsService.configuration.EMAIL_SUPPORT;
    const subject: string = this.translateService.instant('IRDV.SOCIAL-SERVICE-PAGE.SUBJECT-MAIL');
    const body = this.member?.userId
      ? `NISS : ${this.member.userId} (Pour un meilleur suivi, veuillez ne pas supprimer ce numéro)`
      : '(Pour un meilleur suivi, veuillez indiquer votre numéro de registre national)';
    // The link itself is not logged, because it holds the national number.
    Logger.log('SocialServicePage - launchEmailClient() - mail opened');
    openExternal(mailAddress(recipient, { subject, body }));
  }
}
