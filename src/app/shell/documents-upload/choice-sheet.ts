import { Injectable, NgZone, inject } from '@angular/core';
import { Router, RouterEvent } from '@angular/router';
import { actionSheetController } from '@ionic/core/components';
import { defineCustomElement } from '@ionic/core/components/ion-action-sheet.js?apart';
import { TranslateService } from '@ngx-translate/core';
import { filter, firstValueFrom } from 'rxjs';

/** An action sheet with a few choices and a cancel button. */
@Injectable({ providedIn: 'root' })
export class ChoiceSheet {
  private readonly router = inject(Router);
  private readonly translateService = inject(TranslateService);
  private readonly zone = inject(NgZone);

  private isOpen = false;

  /** `choices` holds what to do by the translation key of its label. Ends when the sheet is closed, also by a navigation. */
  async open(header: string, choices: Record<string, () => void>): Promise<void> {
    // A double tap would lay one sheet over another.
    if (this.isOpen) {
      return;
    }
    this.isOpen = true;
    try {
      await this.show(header, choices);
    } finally {
      this.isOpen = false;
    }
  }

  private async show(header: string, choices: Record<string, () => void>): Promise<void> {
    defineCustomElement();
    // The tap may have come while another page was already on its way. The router also reports routes that it preloads.
    const pageChange = firstValueFrom(this.router.events.pipe(filter(event => event instanceof RouterEvent)));
    // While the sheet slides away it still takes taps, and a double tap would choose twice.
    let isChosen = false;
    const chooseOnce = (choose: () => void) => {
      if (!isChosen) {
        isChosen = true;
        this.zone.run(choose);
      }
    };
    const sheet = await actionSheetController.create({
      header: this.translate(header),
      buttons: [
        ...Object.entries(choices).map(([label, choose]) => ({
          text: this.translate(label),
          handler: () => chooseOnce(choose),
        })),
        { text: this.translate('SHARED.CANCEL'), role: 'cancel' },
      ],
    });
    // Ionic would leave the sheet above the next page, where a choice would still act on the page that it covers.
    void pageChange.then(() => sheet.dismiss());
    await sheet.present();
    await sheet.onDidDismiss();
  }

  private translate(key: string): string {
    return this.translateService.instant(key) as string;
  }
}
