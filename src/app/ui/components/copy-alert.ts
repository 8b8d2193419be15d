/*
 * Asks a question in an Ionic alert, and from the handler of its confirm button runs the caller's
 * reader and then writes the result to the clipboard. The caller passes a function, not a text, so
 * a cancelled alert costs no reading. The answer and the outcome of the copy stay in here: a
 * failure goes to the log and not to the caller.
 */
import { Injectable, inject } from '@angular/core';
import { AlertController } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import { NativeClipboard } from '@core/device/native-clipboard';
import { Logger } from '@core/logging/logger';
import { OPENS_WHILE_LOCKED } from '@core/store/lock-state';

/** Offers to copy a technical text that the fund's helpdesk asks for. The text is read only after the member agrees. */
@Injectable({ providedIn: 'root' })
export class CopyAlert {
  private readonly alertController = inject(AlertController);
  private readonly nativeClipboard = inject(NativeClipboard);
  private readonly translateService = inject(TranslateService);

  /**
   * Settles once the alert is on screen, not when it is answered, so a caller can't await the
   * copy.
   */
  async open(question: string, readText: () => Promise<string>): Promise<void> {
    const alert = await this.alertController.create({
      message: this.translate(question),
      cssClass: OPENS_WHILE_LOCKED,
      buttons: [
        { text: this.translate('SHARED.CANCEL'), role: 'cancel' },
        { text: this.translate('SHARED.CONFIRM'), handler: () => void this.copy(readText) },
      ],
    });
    await alert.present();
  }

  private translate(key: string): string {
    return this.translateService.instant(key) as string;
  }

  /**
   * The button handler drops this promise with `void`, so the alert doesn't wait for the copy. A
   * failed read or write must therefore be caught here, or it would become an unhandled rejection.
   */
  private async copy(readText: () => Promise<string>): Promise<void> {
    try {
      await this.nativeClipboard.write(await readText());
    } catch (failure) {
      Logger.failure('CopyAlert - copy() - err', failure);
    }
  }
}
