import { Component, inject, input, output } from '@angular/core';
import { IonButton, IonSpinner } from '@ionic/angular/standalone';
import type { ButtonActionData } from '@core/model/app/button-action';
import { MobileDataService } from '@core/device/mobile-data-service';
import { BaseRow } from '../row/base-row';
import { TextPipe } from '../text-pipe';
import type { RowCallToActionData } from './row-call-to-action-data';

/**
 * A row with a button at its end. A tap anywhere on the row counts, so the button has no handler and only shows what
 * the tap does. The row itself has the button role only when it has no such button.
 */
@Component({
  selector: 'app-row-call-to-action',
  imports: [IonButton, IonSpinner, TextPipe],
  templateUrl: './row-call-to-action-component.html',
  styleUrls: ['../row/row.scss', './row-call-to-action-component.scss'],
  host: { '(click)': 'buttonTapped()' },
})
export class RowCallToActionComponent extends BaseRow {
  readonly data = input<RowCallToActionData | null>();
  readonly buttonTappedEvent = output<ButtonActionData | undefined>();

  protected readonly buttonLook = this.lookOf(inject(MobileDataService));

  protected buttonTapped(): void {
    this.buttonTappedEvent.emit(this.data()?.buttonAction);
  }

  private lookOf(device: MobileDataService): string {
    return device.platformIsAndroid() ? 'C08D' : device.platformIsIOS() ? 'C08B' : '';
  }
}
