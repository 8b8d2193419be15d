import { Component, type OnChanges, input, output } from '@angular/core';
import { IonInput } from '@ionic/angular/standalone';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { PageComponent } from '@ui/components/page-component';
import { PictoComponent } from '@ui/components/picto-component';
import { TextPipe } from '@ui/components/text-pipe';
import { TextareaDirective } from '@ui/ionic/textarea-directive';
import { isReplyAddress } from '../data/reply-address';

export interface SendEmailContent {
  adress: string;
  subject: string;
  message: string;
}

export interface SendEmailData {
  navBarDetailsData: NavBarDetailsData;
  /** What the fields hold at first. The form writes the subject and the message back; the address stays the member's own. */
  email: SendEmailContent;
  emailAdressError: boolean;
}

/** The form of a question or a complaint. It reports only values that have passed its checks. */
@Component({
  selector: 'app-send-email-template',
  imports: [IonInput, PageComponent, PictoComponent, TextPipe, TextareaDirective],
  templateUrl: './send-email-template-component.html',
  styles: `
    .fields {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--vl-gap);
      padding: var(--vl-gap);
    }
    p {
      margin-top: -0.5rem;
    }
    .counter {
      text-align: end;
    }
  `,
  host: { class: 'ion-page' },
})
export class SendEmailTemplateComponent implements OnChanges {
  readonly sendEmailData = input<SendEmailData>();
  readonly sendEmailEvent = output<SendEmailContent>();
  readonly emailInputBlurEvent = output<string>();

  protected readonly maxMessageLength = 3000;
  protected content: SendEmailContent = { adress: '', subject: '', message: '' };
  protected readonly isMissing = { subject: false, message: false };

  ngOnChanges(): void {
    const email = this.sendEmailData()?.email;
    if (email) {
      this.content = { ...email, adress: email.adress.toLowerCase() };
    }
  }

  protected write(field: 'subject' | 'message', text: string | null | undefined): void {
    this.content[field] = this.sendEmailData()!.email[field] = text ?? '';
    this.isMissing[field] = !text?.trim();
  }

  protected checkAddress(): boolean {
    const data = this.sendEmailData()!;
    const isValid = isReplyAddress(this.content.adress, data.email.adress);
    data.emailAdressError = !isValid;
    if (isValid) {
      this.emailInputBlurEvent.emit(this.content.adress.trim());
    }
    return isValid;
  }

  /** The address is reported here too, because on an iPhone a tap on a button leaves the focus in the field. */
  protected validate(): void {
    this.write('subject', this.content.subject);
    this.write('message', this.content.message);
    if (this.checkAddress() && !this.isMissing.subject && !this.isMissing.message) {
      this.sendEmailEvent.emit({ ...this.content });
    }
  }
}
