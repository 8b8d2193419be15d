import { Component, computed, inject, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { MobileDataService } from '@core/device/mobile-data-service';
import { StorageKey } from '@core/model/app/storage-key';
import { StorageService } from '@core/store/storage-service';
import { ButtonComponent } from '@ui/components/button-component';
import { BubblesComponent } from '@ui/components/code-pin/bubbles-component';
import { CodePinComponent } from '@ui/components/code-pin/code-pin-component';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { PageComponent } from '@ui/components/page-component';
import { TextPipe } from '@ui/components/text-pipe';
import { BasePage } from '../page/base-page';
import { PinPad } from './pin-pad';

/** So that the member sees the last dot before the dots empty or the screen goes. */
const CLEAR_MS = 50;
const SAVE_MS = 500;

/** A member who has just signed in chooses the PIN that unlocks the app and types it twice, or goes on without one. */
@Component({
  selector: 'app-create-pin-code',
  imports: [BubblesComponent, ButtonComponent, CodePinComponent, PageComponent, TextPipe],
  template: `
    <app-page isGrey [header]="header()">
      <div class="pin">
        <h2 class="C05AB" aria-live="polite">
          {{ (memorisedCode() ? 'CREATE-PIN-CODE.SECOND-STEP-TEXT' : 'CREATE-PIN-CODE.FIRST-STEP-TEXT') | text }}
        </h2>
        <app-bubbles [maxBubbles]="pad.maxBubbles" [pinCode]="pad.pinCode()" />
        <app-code-pin
          [isDisabled]="pad.isDisabled()"
          [isNumpadDisabled]="pad.isKeyboardLocked()"
          [isPinCodeEmpty]="!pad.pinCode()"
          (buttonPressedEventEmitter)="pad.numberPressed($event)"
          (removeLastNumberEventEmitter)="pad.removeLastNumber()"
        />
        <app-button
          look="C08D"
          text="CREATE-PIN-CODE.NO-SECURITY"
          [isDisabled]="pad.isDisabled()"
          (tapped)="goOnWithoutSecurity()"
        />
      </div>
    </app-page>
  `,
  styleUrl: './pin-page.scss',
  host: { class: 'ion-page' },
})
export class CreatePinCodePage extends BasePage {
  private readonly mobileDataService = inject(MobileDataService);
  private readonly storageService = inject(StorageService);
  private readonly translateService = inject(TranslateService);

  /** The first entry, while the member confirms it. */
  protected readonly memorisedCode = signal('');
  protected readonly header = computed<NavBarDetailsData>(() => ({
    title: 'CREATE-PIN-CODE.TITLE',
    defaultBackUrl: 'its-me-login',
    serviceIsLoading: this.pad.isKeyboardLocked(),
  }));
  protected readonly pad: PinPad = new PinPad(this, {
    onComplete: code => this.handleCompletePincodeEvent(code),
    secondAlertMessage: 'CreatePinCodePage - displayPopOver() - isPopoverOpened$.getValue()',
  });

  constructor() {
    super('create-pin-code');
  }

  private async handleCompletePincodeEvent(code: string): Promise<void> {
    if (!this.memorisedCode()) {
      this.memorisedCode.set(code);
    } else if (this.memorisedCode() === code) {
      await this.save(code);
    } else {
      await this.displayWrongSecondPinPopover();
      this.memorisedCode.set('');
    }
    await wait(CLEAR_MS);
    this.pad.pinCode.update(typed => (typed === code ? '' : typed));
  }

  protected goOnWithoutSecurity(): Promise<void> {
    return this.pad.displayPopOver({
      header: this.translateService.instant('CREATE-PIN-CODE.POPOVER-NO-SECURITY-TEXT'),
      buttons: [
        { text: this.translateService.instant('SHARED.CREATE-CODE'), role: 'cancel' },
        { text: this.translateService.instant('SHARED.GO-ON'), handler: () => void this.pad.leaveFor('/home') },
      ],
    });
  }

  private displayWrongSecondPinPopover(): Promise<void> {
    return this.pad.displayPopOver({
      header: this.translateService.instant('CREATE-PIN-CODE.POPOVER-WRONG-PIN-TEXT'),
      buttons: [{ text: this.translateService.instant('SHARED.RESTART'), role: 'cancel' }],
    });
  }

  private async save(code: string): Promise<void> {
    this.pad.isKeyboardLocked.set(true);
    await wait(SAVE_MS);
    this.mobileDataService.setGlobalSpinner(true);
    if ((await this.storageService.setKey(StorageKey.pinCode, code)) === null) {
      await this.explainRefusal();
      return;
    }
    await this.storageService.setKey(StorageKey.timeWhenPinCodeWasSaved, String(Date.now()));
    await this.pad.leaveFor('/home');
  }

  /** A member who believes that they have a PIN would be signed off without a word at the next start. */
  private async explainRefusal(): Promise<void> {
    this.mobileDataService.setGlobalSpinner(false);
    this.memorisedCode.set('');
    await this.showFailure(new Error('CreatePinCodePage - save() - the phone has stored nothing'));
    this.pad.isKeyboardLocked.set(false);
  }
}

function wait(milliseconds: number): Promise<void> {
  return new Promise(resolve => setTimeout(resolve, milliseconds));
}
