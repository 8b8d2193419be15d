import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { ContactFormType } from '@core/model/demand/contact-form-type';
import { WebRequestOrigin } from '@core/model/demand/web-request-origin';
import { ContactDataType } from '@core/model/member/contact-data';
import { CurrentUserService } from '@core/store/current-user-service';
import { DemandsService } from '@core/store/demands-service';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStep,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { textBegunAbout } from '@shell/page/begun-text';
import { ClosingStep } from '@shell/page/closing-step';
import { MembersService } from '@shell/session/members-service';
import { NoticeAlert } from '@ui/components/notice-alert';
import {
  type SendEmailContent,
  type SendEmailData,
  SendEmailTemplateComponent,
} from '../../components/send-email-template-component';
import type { ValidationData } from '@ui/templates/validation/validation-data';
import { CrmWebrequestService } from '../../data/crm-webrequest-service';
import { flowHeader } from '../../data/flow-header';

const QUESTION = {
  header: 'SHARED.QUESTION',
  requestTitle: 'COMPLAINT-FORM.QUESTION',
  confirmation: 'CONFIRMATION-SENDING-COMPLAINT.QUESTION-TITLE',
  functionality: GtmToolFunctionality.QUESTION,
};
const COMPLAINT = {
  header: 'SHARED.COMPLAINT',
  requestTitle: 'COMPLAINT-FORM.COMPLAINT',
  confirmation: 'CONFIRMATION-SENDING-COMPLAINT.COMPLAINT-TITLE',
  functionality: GtmToolFunctionality.COMPLAINT,
};

/** Sends a question or a complaint. The fund answers to the address in the member's file, so a new one is saved there. */
@Component({
  selector: 'app-complaint-question-form',
  imports: [SendEmailTemplateComponent],
  template: `
    <app-send-email-template
      [sendEmailData]="sendEmailData"
      (emailInputBlurEvent)="compareEmailAdressAndUserEmail($event)"
      (sendEmailEvent)="sendEmail($event)"
    />
  `,
})
export class ComplaintQuestionFormPage extends BasePage {
  private readonly closingStep = inject(ClosingStep);
  private readonly crmWebrequestService = inject(CrmWebrequestService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly membersService = inject(MembersService);
  private readonly noticeAlert = inject(NoticeAlert);
  private readonly translateService = inject(TranslateService);

  private readonly demandsService = inject(DemandsService);
  /** None is chosen for a member who comes by a link. */
  private readonly formCrmData = this.demandsService.getFormCrmData() ?? {};
  private readonly form = this.formCrmData.formType === ContactFormType.COMPLAINT ? COMPLAINT : QUESTION;
  private readonly track = injectTracker({
    ToolName: GtmToolName.CONTACT,
    ToolFunctionality: this.form.functionality,
    ToolCategory: GtmToolCategory.CONTACT,
  });

  protected sendEmailData?: SendEmailData;
  /** The address that this page has saved or is saving. The form reports it again each time it checks the field. */
  private sentAddress?: string;
  private addressSaveEnded = Promise.resolve();
  /** How a save ended while the message was being sent. The confirmation says it, since it covers the form and any alert. */
  private addressNote?: string;

  constructor() {
    super('demands/complaint-question-form');
  }

  override init(): void {
    // The page that opens after the lock finds what was begun by this record.
    this.demandsService.setFormCrmData(this.formCrmData);
    const { subject = '', text: message = '' } = this.formCrmData;
    const adress = this.currentUserService.getUser()?.email ?? '';
    this.sendEmailData = {
      navBarDetailsData: flowHeader(this.form.header, { rightBtnText: 'SHARED.VALIDATE' }),
      email: Object.assign(
        textBegunAbout(this.formCrmData, () => ({ adress, subject, message })),
        { adress },
      ),
      emailAdressError: false,
    };
    this.track({ ToolStep: GtmToolStep.START, ToolStepName: GtmToolStepName.COMPLAINT_QUESTION_FORM });
  }

  protected compareEmailAdressAndUserEmail(address: string): void {
    const user = this.currentUserService.getUser();
    if (!user || address === (this.sentAddress ?? user.email?.trim().toLowerCase())) {
      return;
    }
    const save = user.email ? 'updateContactData' : 'addContactData';
    this.sentAddress = address;
    this.addressSaveEnded = new Promise(end =>
      this.submit(() => this.membersService[save](user.userId, ContactDataType.email, address), {
        label: 'ComplaintQuestionFormPage - compareEmailAdressAndUserEmail() - err',
        isIndependent: true,
        setLoading: isLoading => isLoading || end(),
        next: () => {
          this.currentUserService.applyMemberInfo(user.userId, { email: address });
          return this.announceNewAddress();
        },
        receipt: () => undefined,
        error: () => {
          this.sentAddress = undefined;
          this.sendEmailData!.emailAdressError = true;
          this.addressNote = 'COMPLAINT-FORM.EMAIL-NOT-SAVED';
        },
      }),
    );
  }

  protected sendEmail(content: SendEmailContent): void {
    const federation = this.currentUserService.getUser()?.federation;
    if (!federation) {
      void this.noticeAlert.open({ message: 'COMPLAINT-FORM.CANNOT-BE-SENT' });
      return;
    }
    this.submit(() => this.sendWebRequest(content, federation), {
      label: 'ComplaintQuestionFormPage - sendEmail() - err',
      setLoading: isLoading => (this.sendEmailData!.navBarDetailsData.serviceIsLoading = isLoading),
      next: () => this.confirm(),
      receipt: () => ({ result: this.buildConfirmation() }),
      error: failure => this.showFailure(failure),
    });
  }

  private async announceNewAddress(): Promise<void> {
    const message = 'COMPLAINT-FORM.ALERT-EMAIL-TEXT';
    if (this.isSubmitting) {
      this.addressNote = message;
    } else if (this.isOnScreen) {
      await this.noticeAlert.open({ header: 'COMPLAINT-FORM.ALERT-EMAIL-TITLE', message });
    }
  }

  private sendWebRequest({ subject, message }: SendEmailContent, federation: number) {
    const around = (key: string, value: string): string => this.translateService.instant(key, { value });
    this.addressNote = undefined;
    this.track({ ToolStep: GtmToolStep.END, ToolStepName: GtmToolStepName.COMPLETE });
    return this.crmWebrequestService.sendICrmWebRequest(
      around('COMPLAINT-FORM.APP-MOBILE', around(this.form.requestTitle, subject)),
      message,
      federation,
      this.form === COMPLAINT,
      WebRequestOrigin.APP_MOBILE,
      this.formCrmData.requestTag,
    );
  }

  private async confirm(): Promise<void> {
    Object.assign(this.sendEmailData!.email, { subject: '', message: '' });
    await this.addressSaveEnded;
    await this.closingStep.show(this, this.buildConfirmation(), '/i-rdv/contact-velora');
  }

  private buildConfirmation(): ValidationData {
    const text: string = this.translateService.instant('CONFIRMATION-SENDING-COMPLAINT.SUBTITLE');
    const note = this.addressNote && `<p><strong>${this.translateService.instant(this.addressNote)}</strong></p>`;
    return {
      pictogram: './assets/icons/icon_couvert-full_accent.svg',
      title: this.form.confirmation,
      text: note ? `<p>${text}</p>${note}` : text,
      primaryBottomBtnContent: 'SHARED.FINISH',
    };
  }
}
