import { ChangeDetectorRef, Component, DestroyRef, inject, input, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonItemDivider } from '@ionic/angular/standalone';
import { timer } from 'rxjs';
import { MobileDataService } from '@core/device/mobile-data-service';
import { TextPipe } from '../text-pipe';
import { ToggleDirective } from '../../ionic/toggle-directive';
import type { RowIonToggleData } from './row-ion-toggle-data';

/** The delay lets the toggle finish its animation before the screen reacts. */
const TOGGLE_MS = 250;

/** A choice between on and off. It writes the choice into the caller's record, then reports the record. */
@Component({
  selector: 'app-row-ion-toggle',
  imports: [IonItemDivider, TextPipe, ToggleDirective],
  template: `
    @if (rowIonToggleData(); as row) {
      @if (row.dividerTitle || row.dividerText) {
        <ion-item-divider>
          <div>
            <p class="C05AJ">{{ row.dividerTitle | text }}</p>
            <p class="C05AI">{{ row.dividerText | text }}</p>
          </div>
        </ion-item-divider>
      }
      <div class="box">
        <ion-toggle
          justify="space-between"
          [checked]="row.isChecked ?? false"
          [disabled]="row.isDisabled ?? false"
          [color]="color"
          (ionChange)="toggle(row)"
        >
          <p class="C05AD">{{ row.text | text }}</p>
          <p class="C05AF">{{ row.subText | text }}</p>
        </ion-toggle>
      </div>
    }
  `,
  styleUrl: './row-ion-toggle-component.scss',
  host: {
    class: 'list-row',
    role: 'listitem',
    '[class.starts-group]': 'rowIonToggleData()?.dividerTitle || rowIonToggleData()?.dividerText',
  },
})
export class RowIonToggleComponent {
  readonly rowIonToggleData = input<RowIonToggleData | null>();
  readonly ionToggleChangedEvent = output<RowIonToggleData>();

  private readonly changeDetector = inject(ChangeDetectorRef);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly color = inject(MobileDataService).platformIsAndroid() ? 'secondary' : 'success';

  protected toggle(row: RowIonToggleData): void {
    timer(TOGGLE_MS)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => {
        row.isChecked = !row.isChecked;
        // The toggle has already moved. Running change detection now lets Angular move it back if the screen reverts
        // the choice.
        this.changeDetector.detectChanges();
        this.ionToggleChangedEvent.emit(row);
      });
  }
}
