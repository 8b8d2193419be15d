import { Directive, computed, inject, signal } from '@angular/core';
import { AlertController, type AlertOptions } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import { MobileDataService } from '@core/device/mobile-data-service';
import { Logger } from '@core/logging/logger';
import { StorageService } from '@core/store/storage-service';
import { OPENS_WHILE_LOCKED } from '@core/store/lock-state';
import { BasePage } from '../page/base-page';

const PIN_LENGTH = 4;

/** What the screens that create and ask for the PIN share: the typed code, and one alert at a time. */
@Directive()
export abstract class PinPage extends BasePage {
  protected readonly mobileDataService = inject(MobileDataService);
  protected readonly storageService = inject(StorageService);
  private readonly translateService = inject(TranslateService);
  private readonly alertController = inject(AlertController);

  protected readonly maxBubbles = Array.from({ length: PIN_LENGTH }, (_, index) => index);
  protected readonly pinCode = signal('');
  protected readonly isKeyboardLocked = signal(false);
  protected readonly isAlertOpen = signal(false);
  protected readonly isDisabled = computed(() => this.isKeyboardLocked() || this.isAlertOpen());

  /** The log line for an alert that was asked for while another one was open. */
  protected abstract readonly secondAlertMessage: string;

  /** Receives the code as soon as it is complete, and clears it. */
  protected abstract handleCompletePincodeEvent(code: string): Promise<void>;

  protected numberPressed(digit: string): void {
    if (this.isDisabled()) {
      return; // The pad is only disabled at the next change detection.
    }
    const code = this.pinCode() + digit;
    this.pinCode.set(code);
    if (code.length === PIN_LENGTH) {
      void this.handleCompletePincodeEvent(code);
    }
  }

  protected removeLastNumber(): void {
    this.pinCode.update(code => code.slice(0, -1));
  }

  /** Ends when the alert is shown, not when it is closed. */
  protected async displayPopOver(options: AlertOptions): Promise<void> {
    if (this.isAlertOpen()) {
      Logger.error(this.secondAlertMessage);
      return;
    }
    this.isAlertOpen.set(true);
    const alert = await this.alertController.create({
      ...options,
      cssClass: [OPENS_WHILE_LOCKED, options.cssClass ?? []].flat(),
    });
    void alert.onDidDismiss().then(() => this.isAlertOpen.set(false));
    await alert.present();
  }

  /** The next screen uses the spinner too. The pad stays locked until this screen is gone. */
  protected async leaveFor(page: string): Promise<void> {
    this.mobileDataService.setGlobalSpinner(false);
    await this.navigateRoot(page);
    this.isKeyboardLocked.set(false);
  }

  protected translate(key: string): string {
    return this.translateService.instant(key);
  }
}
