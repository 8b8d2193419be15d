import { Component, inject } from '@angular/core';
import { environment } from '@core/config/environment';
import { openExternal } from '@core/device/open-external';
import { Logger } from '@core/logging/logger';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { BasePage } from '@shell/page/base-page';
import type { ListDoubleData } from '@ui/templates/list-double/list-double-data';
import { ListDoubleTemplateComponent } from '@ui/templates/list-double/list-double-template-component';
import { ConsentService } from '../../data/consent-service';

/** Whether the titular may see the member's data, by the text of the button. */
const ANSWERS: Readonly<Record<string, boolean | undefined>> = {
  'AUTHORIZE-ACCESS.SHARE-DATA-BUTTON': true,
  'AUTHORIZE-ACCESS.DONT-SHARE-DATA-BUTTON': false,
  'AUTHORIZE-ACCESS.CONTINUE-SHARE-DATA-BUTTON': true,
};

/** What a member of age shares with the titular, what stays as it is, and the choice. */
@Component({
  selector: 'app-authorize-access',
  imports: [ListDoubleTemplateComponent],
  template: `
    <app-list-double-template
      [listDoubleData]="listDoubleData"
      (buttonTappedEvent)="buttonTapped($event)"
      (linkClickedEvent)="linkClicked()"
      (needHelpLinkEvent)="needHelpLinkEvent()"
    />
  `,
})
export class AuthorizeAccessPage extends BasePage {
  private readonly consentService = inject(ConsentService);

  protected listDoubleData?: ListDoubleData;

  constructor() {
    super('consent/authorize-access');
  }

  override init(): void {
    const button = (text: string): ButtonActionData => ({ action: ButtonAction.OTHER, args: text });
    const [share, stop, goOn] = Object.keys(ANSWERS);
    this.listDoubleData = {
      navBarDetailsData: { title: 'AUTHORIZE-ACCESS.HEADER', defaultBackUrl: '/home' },
      title: this.consentService.translateForTitular('AUTHORIZE-ACCESS.TITLE'),
      description: 'AUTHORIZE-ACCESS.DESCRIPTION',
      link: 'SHARED.MORE-INFORMATION',
      firstBlock: {
        header: 'AUTHORIZE-ACCESS.CONCERNED.TITLE',
        covers: ['FIRST', 'SECOND', 'THIRD', 'FOURTH'].map(row => ({
          text: `AUTHORIZE-ACCESS.CONCERNED.${row}`,
          pictogram: './assets/icons/icon_eye_open_accent.svg',
        })),
      },
      secondBlock: {
        header: 'AUTHORIZE-ACCESS.NOT-CONCERNED.TITLE',
        covers: ['FIRST', 'SECOND'].map(row => ({ text: `AUTHORIZE-ACCESS.NOT-CONCERNED.${row}` })),
      },
      thirdBlock: {
        covers: [
          {
            text: 'AUTHORIZE-ACCESS.SHARE-DATA',
            pictogram: './assets/icons/icon_check_accent.svg',
            pictoStyle: 'C04A',
          },
        ],
      },
      smallInformation: 'AUTHORIZE-ACCESS.CHANGE-MIND',
      needHelpLink: 'SHARED.NEED-HELP',
      secondaryBottomBtnContent: share,
      secondaryBottombtnActionData: button(share),
      firstPrimaryBottomBtnContent: stop,
      firstPrimaryBottombtnActionData: button(stop),
      secondPrimaryBottomBtnContent: goOn,
      secondPrimaryBottombtnActionData: button(goOn),
      isLoading: false,
    };
  }

  protected buttonTapped({ args }: ButtonActionData = {}): void {
    const isShared = ANSWERS[args];
    if (isShared === undefined) {
      Logger.error('AuthorizeAccessPage - buttonTapped() - NOT-RECOGNIZED-ACTION');
      return;
    }
    this.consentService.setShareAccessWithTitular(isShared);
    void this.navigateForward('/consent/share-access');
  }

  protected linkClicked(): void {
    openExternal(environment.webSiteUrl, '_blank');
  }

  protected needHelpLinkEvent(): void {
    void this.navigateForward('/i-rdv/contact-velora');
  }
}
