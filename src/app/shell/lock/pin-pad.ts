import { computed, inject, signal } from '@angular/core';
import { AlertController, type AlertOptions } from '@ionic/angular/standalone';
import { MobileDataService } from '@core/device/mobile-data-service';
import { Logger } from '@core/logging/logger';
import { OPENS_WHILE_LOCKED } from '@core/store/lock-state';
import type { BasePage } from '../page/base-page';

const PIN_LENGTH = 4;

interface PinPadOptions {
  /** Receives the code as soon as it is complete, and clears it. */
  onComplete: (code: string) => Promise<void>;
  /** The log line for an alert that was asked for while another one was open. */
  secondAlertMessage: string;
}

/** What the screens that create and ask for the PIN share: the typed code, and one alert at a time. */
export class PinPad {
  private readonly alertController = inject(AlertController);
  private readonly mobileDataService = inject(MobileDataService);

  readonly maxBubbles = Array.from({ length: PIN_LENGTH }, (_, index) => index);
  readonly pinCode = signal('');
  readonly isKeyboardLocked = signal(false);
  private readonly isAlertOpen = signal(false);
  readonly isDisabled = computed(() => this.isKeyboardLocked() || this.isAlertOpen());

  constructor(
    private readonly page: BasePage,
    private readonly options: PinPadOptions,
  ) {}

  numberPressed(digit: string): void {
    if (this.isDisabled()) {
      return; // The pad is only disabled at the next change detection.
    }
    // A complete code stays in sight for a moment, and a quick thumb may begin the next one meanwhile.
    const code = this.pinCode().length === PIN_LENGTH ? digit : this.pinCode() + digit;
    this.pinCode.set(code);
    if (code.length === PIN_LENGTH) {
      void this.options.onComplete(code);
    }
  }

  removeLastNumber(): void {
    this.pinCode.update(code => code.slice(0, -1));
  }

  /** Ends when the alert is shown, not when it is closed. */
  async displayPopOver(content: AlertOptions): Promise<void> {
    if (this.isAlertOpen()) {
      Logger.error(this.options.secondAlertMessage);
      return;
    }
    this.isAlertOpen.set(true);
    const alert = await this.alertController.create({
      ...content,
      cssClass: [OPENS_WHILE_LOCKED, content.cssClass ?? []].flat(),
    });
    void alert.onDidDismiss().then(() => this.isAlertOpen.set(false));
    await alert.present();
  }

  /** The next screen uses the spinner too. The pad stays locked until this screen is gone. */
  async leaveFor(route: string): Promise<void> {
    this.mobileDataService.setGlobalSpinner(false);
    await this.page.navigateRoot(route);
    this.isKeyboardLocked.set(false);
  }
}
