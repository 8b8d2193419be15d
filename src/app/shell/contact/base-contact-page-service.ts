import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import { ContactFormType } from '@core/model/demand/contact-form-type';
import type { CrmRequestTag } from '@core/model/demand/crm-request-tag';
import { MemberState } from '@core/store/member-state';
import { ContactAction, type ContactPageParams } from './contact-page-params';

/** `subject` and `text` fill the question form: translation keys or ready texts. */
export interface ContactRequest extends ContactPageParams {
  subject: string;
  text?: string;
  requestTag?: CrmRequestTag;
}

/** Hands over to the contact page: set its parameters, then go forward to "/contact". */
@Injectable({ providedIn: 'root' })
export class BaseContactPageService {
  private readonly navController = inject(NavController);
  private readonly translateService = inject(TranslateService);

  private readonly contactPageParams = inject(MemberState).inMemory<ContactPageParams>();

  setContactPageParams(params: ContactPageParams): void {
    this.contactPageParams.set(params);
  }

  getContactPageParams(): ContactPageParams | undefined {
    return this.contactPageParams.get() ?? undefined;
  }

  /** Opens the contact page with a message card and a phone card. Every field of `params` wins over the defaults. */
  async openContact({ subject, text, requestTag, ...params }: ContactRequest): Promise<void> {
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
    await this.navController.navigateForward('/contact');
  }

  private translate(keyOrText: string | undefined): string | undefined {
    return keyOrText && (this.translateService.instant(keyOrText) as string);
  }
}
