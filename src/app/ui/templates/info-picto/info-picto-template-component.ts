/*
 * Takes one record that describes a whole information page or dialog, and reports taps through
 * separate outputs. The contact cards and the four bottom buttons emit an action or undefined,
 * while the right button and the link emit no value. The component does not carry out the actions
 * itself; that is left to the parent.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, booleanAttribute, input, output } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { ButtonComponent } from '../../components/button-component';
import { CtContactUsComponent } from '../../components/ct-contact-us/ct-contact-us-component';
import { MessageComponent } from '../../components/message-component';
import { PageComponent } from '../../components/page-component';
import { PictoComponent } from '../../components/picto-component';
import { TextPipe } from '../../components/text-pipe';
import { ProgressBarDirective } from '../../ionic/progress-bar-directive';
import type { InfoPictoTextData } from './info-picto-text-data';

/** A large pictogram over a title and texts, with cards and up to four buttons: information pages and most dialogs. */
@Component({
  selector: 'app-info-picto-template',
  imports: [
    ButtonComponent,
    CtContactUsComponent,
    MessageComponent,
    NgTemplateOutlet,
    PageComponent,
    PictoComponent,
    ProgressBarDirective,
    TextPipe,
  ],
  templateUrl: './info-picto-template-component.html',
  styleUrl: './info-picto-template-component.scss',
  host: { class: 'ion-page' },
})
export class InfoPictoTemplateComponent {
  /**
   * The parent may change an action in this record in place, and the next tap emits the new one
   * without a render in between.
   */
  readonly infoPictoTextData = input<InfoPictoTextData | null>();
  /**
   * `booleanAttribute` lets a parent write the bare attribute `showSpinner`, which counts as true,
   * while the string "false" counts as false.
   */
  readonly showSpinner = input(false, { transform: booleanAttribute });

  readonly contactBtnClickedEvent = output<ButtonActionData | undefined>();
  /**
   * A button with a label but no action still emits, so listeners must handle undefined.
   */
  readonly primaryBottomBtnClickedEvent = output<ButtonActionData | undefined>();
  readonly secondaryBottomBtnClickedEvent = output<ButtonActionData | undefined>();
  readonly secondaryBisBottomBtnClickedEvent = output<ButtonActionData | undefined>();
  readonly tertiaryBottomBtnClickedEvent = output<ButtonActionData | undefined>();
  readonly rightBtnClickedEvent = output();
  readonly linkTappedEvent = output();
}
