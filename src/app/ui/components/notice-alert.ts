import { Injectable, inject } from '@angular/core';
import { AlertController } from '@ionic/angular/standalone';
import { OPENS_WHILE_LOCKED } from '@core/store/lock-state';
import { TextPipe } from './text-pipe';

/** Translation keys or ready texts, shown as plain text. */
export interface Notice {
  header?: string;
  message: string;
  /** Only for a notice that says nothing of the member. */
  opensWhileLocked?: boolean;
}

/** The system alert whose one button, "Fermer", only closes it. */
@Injectable({ providedIn: 'root' })
export class NoticeAlert {
  private readonly alertController = inject(AlertController);
  private readonly textPipe = inject(TextPipe);

  /** Resolves once the alert is shown. */
  async open({ header, message, opensWhileLocked }: Notice): Promise<void> {
    const alert = await this.alertController.create({
      header: this.textPipe.transform(header),
      message: this.textPipe.transform(message),
      cssClass: opensWhileLocked ? OPENS_WHILE_LOCKED : undefined,
      buttons: [{ text: this.textPipe.transform('SHARED.SHUT'), role: 'cancel' }],
    });
    await alert.present();
  }
}
