import { Injectable, inject } from '@angular/core';
import { type NavigationExtras, Router } from '@angular/router';
import { NavController } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import { ConstantsService } from '@core/config/constants-service';
import type { FederationContact } from '@core/config/kelo-core-module-config';
import { mailAddress, openExternal, phoneAddress } from '@core/device/open-external';
import { PhoneService } from '@core/device/phone-service';
import { Logger } from '@core/logging/logger';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { ContactFormType } from '@core/model/demand/contact-form-type';
import type { CrmRequestTag } from '@core/model/demand/crm-request-tag';
import type { CurrentUser } from '@core/store/current-user';
import { CurrentUserService } from '@core/store/current-user-service';
import { DemandsService, type FormCrmData } from '@core/store/demands-service';
import { MemberState } from '@core/store/member-state';
import { LockState } from '@core/store/lock-state';
import type { GtmValues } from '../analytics/gtm-analytics-item';
import { GtmToolCategory } from '../analytics/gtm-tool-category';
import { GtmToolName } from '../analytics/gtm-tool-name';
import { isOpenToLinks } from '../links/has-screen';
import { type ContactPageData, DEFAULT_EMAIL_SUBJECT, buildContactPageData } from './contact-page-data';
import { ContactAction, type ContactPageParams } from './contact-page-params';
import { phoneLabel } from './phone-label';
import { decodeSubject, supportMailBody } from './support-mail';

/** `subject` and `text` fill the question form: translation keys or ready texts. */
export interface ContactRequest extends ContactPageParams {
  subject: string;
  text?: string;
  requestTag?: CrmRequestTag;
}

type WhomToCall = Pick<ContactPageParams, 'differentPhoneNumber' | 'federationToContact'>;

/** The ways to reach the fund. To show them, set the parameters of the contact page and go forward to "/contact". */
@Injectable({ providedIn: 'root' })
export class BaseContactPageService {
  private readonly constantsService = inject(ConstantsService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly demandsService = inject(DemandsService);
  private readonly lockState = inject(LockState);
  private readonly navController = inject(NavController);
  private readonly phoneService = inject(PhoneService);
  private readonly router = inject(Router);
  private readonly translateService = inject(TranslateService);

  private readonly contactPageParams = inject(MemberState).inMemory<ContactPageParams>({ isSubject: true });
  private areParamsSetWhileLocked = false;

  setContactPageParams(params: ContactPageParams): void {
    this.areParamsSetWhileLocked = this.lockState.isLocked();
    // While the app is locked, the way home ends on the unlock page; the sign-in page would erase the PIN.
    this.contactPageParams.set(this.areParamsSetWhileLocked ? { ...params, defaultBackUrl: '/home' } : params);
  }

  /** What one of the member's screens has set waits for the unlock. */
  getContactPageParams(): ContactPageParams | undefined {
    const isWithheld = this.lockState.isLocked() && !this.areParamsSetWhileLocked;
    return isWithheld ? undefined : (this.contactPageParams.get() ?? undefined);
  }

  /** Opens the contact page with a message card and a phone card. Every field of `params` wins over the defaults. */
  async openContact(
    { subject, text, requestTag, ...params }: ContactRequest,
    ...extras: [NavigationExtras?]
  ): Promise<void> {
    if (this.lockState.isLocked()) {
      return; // Only the member's screens ask for this, so it is a late answer.
    }
    this.setContactPageParams({
      actionsToDisplay: [ContactAction.CRM, ContactAction.PHONE],
      defaultBackUrl: '/home',
      formCrmData: {
        formType: ContactFormType.QUESTION,
        subject: this.translate(subject),
        text: this.translate(text),
        requestTag,
      },
      ...params,
    });
    await this.navController.navigateForward('/contact', ...extras);
  }

  /**
   * Opens the contact page over the one that is shown. For a signed-in member it is a modal step: another contact page
   * may lie under that page, and replacing it would lose what the member has typed since.
   */
  async openContactOverPage(params: ContactPageParams): Promise<void> {
    if (this.user) {
      await this.navController.navigateForward('/contact', { queryParams: { asModal: true, data: params } });
    } else {
      this.setContactPageParams(params);
      await this.navController.navigateForward('/contact');
    }
  }

  getContactPageDataFromActions(params: ContactPageParams): ContactPageData {
    return buildContactPageData(params, { isSignedIn: !!this.user, phoneLabel: this.getFederationPhoneLabel(params) });
  }

  async managedBtnAction(button: ButtonActionData | undefined, data: ContactPageData): Promise<void> {
    switch (button?.action) {
      case ButtonAction.REDIRECTION:
        return this.redirect(button);
      case ButtonAction.CONTACT_MAIL:
        return this.launchEmailClient(data);
      case ButtonAction.CONTACT_PHONE:
        return this.startCall(data);
      case ButtonAction.CONTACT_MAP:
        return this.openOfficesMap();
      case ButtonAction.CRM:
        return this.goToCrmForm(data.formCrmData);
      default:
        Logger.error('BaseContactPageService - managedBtnAction() - default case not implemented!');
    }
  }

  /** Opens the form for a question or a complaint. */
  async goToCrmForm(formCrmData: FormCrmData | undefined): Promise<void> {
    this.demandsService.setFormCrmData(formCrmData ?? {});
    await this.navController.navigateForward('/demands/complaint-question-form');
  }

  async launchEmailClient({ emailAddress, emailSubject, federationToContact, niss }: ContactPageData): Promise<void> {
    const recipient =
      emailAddress ||
      this.getFederationContact(federationToContact)?.email ||
      this.constantsService.configuration.EMAIL_SUPPORT;
    const subject = decodeSubject(this.translateService.instant(emailSubject || DEFAULT_EMAIL_SUBJECT));
    const body = await supportMailBody(
      this.lockState.isLocked() ? undefined : niss || this.user?.userId,
      this.phoneService,
    );
    openExternal(mailAddress(recipient, { subject, body }));
  }

  /** Without `whom` it calls the member's own federation. */
  startCall(whom: WhomToCall = {}): void {
    openExternal(phoneAddress(this.numberToCall(whom).phone));
  }

  /** The number that `startCall` dials, grouped for reading. */
  getFederationPhoneLabel(whom: WhomToCall = {}): string {
    const { phone, federation } = this.numberToCall(whom);
    return phoneLabel(phone, federation);
  }

  openOfficesMap(): void {
    openExternal(this.constantsService.configuration.OFFICES_MAP_URL, '_blank');
  }

  /** The federation that is named, else that of the signed-in member. */
  getFederationNumber(federationToContact?: string | null): number | undefined {
    return federationToContact ? Number(federationToContact) : (this.user?.federation ?? undefined);
  }

  getFederationContact(federationToContact?: string | null): FederationContact | undefined {
    const federation = this.getFederationNumber(federationToContact);
    return federation ? this.constantsService.configuration.FEDERATIONS_CONTACT[federation] : undefined;
  }

  getContactDetailsGtm(): GtmValues {
    return { ToolName: GtmToolName.CONTACT, ToolCategory: GtmToolCategory.CONTACT };
  }

  private get user(): CurrentUser | null {
    return this.lockState.isLocked() ? null : this.currentUserService.getUser();
  }

  private numberToCall({ differentPhoneNumber, federationToContact }: WhomToCall) {
    const phone = this.getFederationContact(federationToContact)?.phone;
    return phone && !differentPhoneNumber
      ? { phone, federation: this.getFederationNumber(federationToContact) }
      : { phone: differentPhoneNumber || this.constantsService.configuration.PHONE_NUMBER_SUPPORT };
  }

  private async redirect({ redirection, args }: ButtonActionData): Promise<void> {
    if (!redirection) {
      return;
    }
    if (await isOpenToLinks(this.router, redirection)) {
      await this.navController.navigateForward(redirection, args ? { queryParams: { args } } : {});
    } else {
      Logger.error('BaseContactPageService - managedBtnAction() - no such page', redirection);
    }
  }

  private translate(keyOrText: string | undefined): string | undefined {
    return keyOrText && (this.translateService.instant(keyOrText) as string);
  }
}
