/*
 * Takes one nullable record for an information page and reports taps to the parent. The three
 * footer buttons emit without a value, while the contact block can pass on an action. `disc`
 * reduces the three background flags of the record to at most one pictogram style.
 */
import { Component, input, output } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { ButtonComponent } from '../../components/button-component';
import { ContactCardsComponent } from '../../components/ct-contact-us/contact-cards-component';
import { InformationComponent } from '../../components/information/information-component';
import { MessageComponent } from '../../components/message-component';
import { PageComponent } from '../../components/page-component';
import { PictoComponent, type PictoStyle } from '../../components/picto-component';
import { TextPipe } from '../../components/text-pipe';
import { InfoDeepPageButtonEnum, type InfoDeepPageData } from './info-deep-page-data';

/** A page with one piece of information and a contact card. */
@Component({
  selector: 'app-info-deep-page-template',
  imports: [
    ButtonComponent,
    ContactCardsComponent,
    InformationComponent,
    MessageComponent,
    PageComponent,
    PictoComponent,
    TextPipe,
  ],
  templateUrl: './info-deep-page-template-component.html',
  styles: `
    .C04C {
      width: 4rem;
      height: 4rem;
    }
  `,
  host: { class: 'ion-page' },
})
export class InfoDeepPageTemplateComponent {
  readonly infoDeepPageData = input<InfoDeepPageData | null>();
  readonly firstButtonEventEmitter = output();
  readonly secondButtonEventEmitter = output();
  readonly thirdButtonEventEmitter = output();
  readonly contactBlockEventEmitter = output<ButtonActionData | undefined>();

  /**
   * An Angular template sees the members of its component but not the imports of the module, so
   * the enum has to be a member before the HTML can compare with it.
   */
  protected readonly InfoDeepPageButtonEnum = InfoDeepPageButtonEnum;

  /**
   * The first flag that is set wins, in the order blue, red, grey: with blue and grey both true
   * the result is 'C04A'. Without a flag, or without a record, it is undefined.
   */
  protected disc(): PictoStyle | undefined {
    const data = this.infoDeepPageData();
    return data?.backgroundIconIsBlue
      ? 'C04A'
      : data?.backgroundIconIsRed
        ? 'C04B'
        : data?.backgroundIconIsGrey
          ? 'C04E'
          : undefined;
  }
}
