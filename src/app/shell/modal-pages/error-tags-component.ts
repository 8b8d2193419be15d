import { Component, inject, input } from '@angular/core';
import { NavigationCancel, NavigationEnd, NavigationError, Router } from '@angular/router';
import { filter, firstValueFrom } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { openExternal } from '@core/device/open-external';
import { TimeoutEventsService } from '@core/gateway/timeout-events-service';
import { ButtonComponent, type ButtonLook } from '@ui/components/button-component';
import { MessageComponent } from '@ui/components/message-component';
import { PageComponent } from '@ui/components/page-component';
import { PictoComponent } from '@ui/components/picto-component';
import { TextPipe } from '@ui/components/text-pipe';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { BaseContactPageService } from '../contact/base-contact-page-service';
import { ContactAction } from '../contact/contact-page-params';
import { ItsmeService } from '../links/itsme-service';
import { AppService } from '../page/app-service';
import { ErrorCardsService } from './error-cards-service';
import type { ErrorTagsData } from './error-tags-data';
import { ErrorsService } from './errors-service';

interface CardButton {
  text: string;
  look: ButtonLook;
  elementId?: string;
  isShown: () => boolean;
  /** The button waits, with a spinner. */
  isBusy?: () => boolean;
  tap: () => void;
}

/**
 * What went wrong, in the member's words, and the buttons that help. The tag decides which: see `buttons`.
 *
 * The second paragraph may quote a link or a code from outside, so it is never read as markup.
 */
@Component({
  selector: 'app-error-tags',
  imports: [ButtonComponent, MessageComponent, PageComponent, PictoComponent, TextPipe],
  template: `
    @let card = inputErrorTagsData();
    <app-page [header]="{ hasToManagedCloseModalInsteadOfBack: true }">
      <app-message>
        @if (isError408()) {
          <app-picto isBig disc="C04A" icon="./assets/icons/icon_technical_error.svg" />
        } @else {
          <app-picto isBig disc="C04B" icon="./assets/icons/icon_cross_primary.svg" />
        }
        <h1 class="C05AA" [innerHTML]="card.messageOfError | text"></h1>
        <p class="C05AC">{{ card.messageOfErrorSecondPart | text }}</p>
        <p class="C05AF">{{ card.messageOfErrorExternalCode }}</p>
      </app-message>
      <div footer>
        @for (button of buttons; track button) {
          @if (button.isShown()) {
            <app-button
              [text]="button.text"
              [look]="button.look"
              [elementId]="button.elementId"
              [isDisabled]="button.isBusy?.()"
              [isLoading]="button.isBusy?.()"
              (tapped)="button.tap()"
            />
          }
        }
      </div>
    </app-page>
  `,
  host: { class: 'ion-page' },
})
export class ErrorTagsComponent {
  readonly inputErrorTagsData = input.required<ErrorTagsData>();

  private readonly appService = inject(AppService);
  private readonly baseContactPageService = inject(BaseContactPageService);
  private readonly constantsService = inject(ConstantsService);
  private readonly errorCardsService = inject(ErrorCardsService);
  private readonly errorsService = inject(ErrorsService);
  private readonly itsmeService = inject(ItsmeService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly router = inject(Router);
  private readonly timeoutEventsService = inject(TimeoutEventsService);

  protected readonly isError408 = () => this.hasTag('408');
  protected readonly isNotAffiliate = () => this.hasTag('UNKNOWN-AFFILIATE', 'OTHER-FEDERATION-AFFILIATE');
  protected readonly isACOnly = () => this.hasTag('ERR_AC_ONLY');
  protected readonly isErrorAge = () => this.hasTag('ERR_AGE', 'TOO-YOUNG');
  protected readonly accountIsCreating = () => this.hasTag('KELO_ACCOUNT_CREATION_PENDING');
  protected readonly areBadCredentials = () => this.hasTag('BAD_CREDENTIALS', 'INV_ID_1_4', 'INV_ID_5_9');
  protected readonly canShowUpdateYourApp = () => this.hasTag('401');
  protected readonly canShowHowGoToTANDU = () => this.hasTag('MUT_306', 'IS-306-AFFILIATE');
  protected readonly canShowHowGoToNL = () => this.hasTag('MUT_OTHER', 'IS-NDLS-AFFILIATE');
  protected readonly canShowHowToReactivateMyAccount = () => this.hasTag('INV_LOCKED');
  protected readonly canShowHowToContactVeloraAboutItsMe = () => this.hasTag('ITSME_ERR');

  /** From top to bottom. */
  protected readonly buttons: readonly CardButton[] = [
    {
      text: 'SHARED.RETRY',
      look: 'C08D',
      // A request may begin or cease to wait while the card is open.
      isShown: () => this.isError408() && this.timeoutEventsService.isChoiceAwaited(),
      tap: () => this.choose(true),
    },
    { text: 'SHARED.UNDERSTOOD', look: 'C08A', isShown: this.isError408, tap: () => this.choose(false) },
    {
      text: 'FIRST-LOGIN.ERROR-CARDS.HOW_REACTIVATE_MY_ACCOUNT',
      look: 'C08A',
      elementId: 'FirstLogin-Button-ContactVelora',
      isShown: this.canShowHowToReactivateMyAccount,
      tap: () => void this.contactVelora(),
    },
    {
      text: 'SHARED.CONTACT-VELORA',
      look: 'C08A',
      elementId: 'FirstLogin-Button-ContactVelora',
      isShown: () => this.canShowContactVelora() || this.canShowHowToContactVeloraAboutItsMe(),
      tap: () => void this.contactVelora(),
    },
    {
      text: 'SHARED.RETRY',
      look: 'C08D',
      elementId: 'FirstLogin-Button-CloseModal',
      isShown: this.canShowHowToContactVeloraAboutItsMe,
      isBusy: this.itsmeService.isBusy,
      tap: () => this.launchItsMe(),
    },
    {
      text: 'FIRST-LOGIN.ERROR-CARDS.OPEN_TANDU_SITE',
      look: 'C08A',
      elementId: 'FirstLogin-Button-SetErrorCode',
      isShown: this.canShowHowGoToTANDU,
      tap: () => this.setErrorCode(),
    },
    {
      text: 'FIRST-LOGIN.ERROR-CARDS.OPEN_NL_SITE',
      look: 'C08A',
      elementId: 'FirstLogin-Button-SetErrorCode',
      isShown: this.canShowHowGoToNL,
      tap: () => this.setErrorCode(),
    },
    {
      text: 'FIRST-LOGIN.ERROR-CARDS.401',
      look: 'C08A',
      elementId: 'FirstLogin-Button-UpdateApp',
      isShown: this.canShowUpdateYourApp,
      tap: () => this.updateApp(),
    },
    {
      text: 'SHARED.OK',
      look: 'C08D',
      elementId: 'FirstLogin-Link-CloseModal',
      isShown: () => !this.hasTag('401', '408', 'ITSME_ERR'),
      tap: () => this.closeModal(),
    },
    {
      text: 'FIRST-LOGIN.ERROR-CARDS.LATER',
      look: 'C08D',
      elementId: 'FirstLogin-Link-UpdateMyApp',
      isShown: this.canShowUpdateYourApp,
      tap: () => this.closeModal(),
    },
  ];

  /** The contact button is left out where another button helps, and where the fund could change nothing. */
  protected canShowContactVelora(): boolean {
    const rulesAgainst = [
      this.isError408,
      this.isNotAffiliate,
      this.isACOnly,
      this.isErrorAge,
      this.accountIsCreating,
      this.areBadCredentials,
      this.canShowUpdateYourApp,
      this.canShowHowGoToTANDU,
      this.canShowHowGoToNL,
      this.canShowHowToReactivateMyAccount,
      this.canShowHowToContactVeloraAboutItsMe,
    ];
    return this.tag !== '' && !this.errorsService.isSessionExpiredCode(this.tag) && !rulesAgainst.some(rule => rule());
  }

  /** The answer of the card: whether to try again. */
  protected choose(isRetry: boolean): void {
    this.multiModalBaseService.goBack(isRetry);
  }

  protected closeModal(): void {
    this.multiModalBaseService.goBack();
  }

  protected launchItsMe(): void {
    this.closeModal();
    void this.itsmeService.launchItsMe();
  }

  protected async contactVelora(): Promise<void> {
    const { lockedAccountFederation, userId } = this.inputErrorTagsData();
    const isLocked = this.canShowHowToReactivateMyAccount();
    this.closeModal();
    // The page may have waited for this to leave, and would take the contact page with it.
    await this.errorCardsService.untilClosed();
    await untilNavigated(this.router);
    await this.baseContactPageService.openContactOverPage({
      actionsToDisplay: [ContactAction.EMAIL, ContactAction.PHONE, ContactAction.MAP],
      customTitle: isLocked ? 'CONTACT.CONTACT-VELRA-TO-UNLOCK' : 'SHARED.CONTACT-VELORA',
      emailSubject: isLocked ? 'CONTACT.EMAIL-SUBJECT-REACTIVE-ACCOUNT' : 'CONTACT.EMAIL-SUBJECT-ERROR',
      federationToContact: lockedAccountFederation,
      defaultBackUrl: this.router.url === '/' ? '/its-me-login' : this.router.url,
      niss: userId,
    });
  }

  /** The member's own federation signs them in on its own site. */
  protected setErrorCode(): void {
    const { TANDU_URL, PELDA_URL } = this.constantsService.configuration;
    openExternal(this.canShowHowGoToTANDU() ? TANDU_URL : PELDA_URL);
  }

  protected updateApp(): void {
    this.appService.downloadNewVersion();
  }

  private get tag(): string {
    return this.inputErrorTagsData().messageErrorTag ?? '';
  }

  private hasTag(...tags: string[]): boolean {
    return tags.includes(this.tag);
  }
}

async function untilNavigated(router: Router): Promise<void> {
  await new Promise(resolve => setTimeout(resolve));
  if (router.currentNavigation()) {
    const endings = [NavigationEnd, NavigationCancel, NavigationError];
    await firstValueFrom(router.events.pipe(filter(event => endings.some(ending => event instanceof ending))));
  }
}
