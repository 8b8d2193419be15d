import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { ConstantsService } from '@core/config/constants-service';
import { CurrentUserService } from '@core/store/current-user-service';
import { BaseContactPageService } from '@shell/contact/base-contact-page-service';
import { ContactAction } from '@shell/contact/contact-page-params';
import { injectTranslate } from '@ui/translate';

/** Opens the contact page for the insurance branch, which has its own mailbox and phone number. */
@Injectable({ providedIn: 'root' })
export class SmaContactService {
  private readonly baseContactPageService = inject(BaseContactPageService);
  private readonly constantsService = inject(ConstantsService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly navController = inject(NavController);
  private readonly translate = injectTranslate();

  /** For a payment that the app cannot help with. */
  async openMailAndPhone(defaultBackUrl = '/personal-data/sma/insurance-details'): Promise<void> {
    const { EMAIL_SMA, PHONE_NUMBER_SMA } = this.constantsService.configuration;
    this.baseContactPageService.setContactPageParams({
      actionsToDisplay: [ContactAction.EMAIL, ContactAction.PHONE],
      defaultBackUrl,
      niss: this.currentUserService.getUser()?.userId,
      emailAddress: EMAIL_SMA,
      differentPhoneNumber: PHONE_NUMBER_SMA,
      emailSubject: 'CONTACT.SMA',
    });
    await this.navController.navigateForward('/contact');
  }

  /** `question` is the group of translation keys that holds the subject and the text of the prepared message. */
  openQuestion(question: string, parameters: Record<string, string>, defaultBackUrl = '/home'): Promise<void> {
    return this.baseContactPageService.openContact({
      subject: this.translate(`${question}.OBJECT`, parameters).trim(),
      text: this.translate(`${question}.MESSAGE`, parameters).trim(),
      differentPhoneNumber: this.constantsService.configuration.PHONE_NUMBER_SMA,
      defaultBackUrl,
    });
  }
}
