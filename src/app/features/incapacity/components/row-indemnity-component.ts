/*
 * Shows a title and a description, with a button at the end when the record names a pictogram. The
 * button's spoken name ends with the translated title, so that the buttons of several rows can be
 * told apart. Pressing it only emits an event; opening the explanation is left to the parent.
 */
import { Component, input, output } from '@angular/core';
import { BaseRow } from '@ui/components/row/base-row';
import { RowControlDirective } from '@ui/components/row/row-control-directive';
import { SkeletonLinesComponent } from '@ui/components/skeleton-lines-component';
import { TextPipe } from '@ui/components/text-pipe';
import type { RowIndemnityData } from './row-indemnity-data';

/** A row whose pictogram opens an explanation. Without its record it is a placeholder. */
@Component({
  selector: 'app-row-indemnity',
  imports: [RowControlDirective, SkeletonLinesComponent, TextPipe],
  template: `
    @if (rowIndemnityData(); as row) {
      @let title = row.title | text: row.titleParams;
      <div class="line">
        <div class="words">
          <p class="C05AL">{{ title }}</p>
          <p class="C05AF">{{ row.description | text: row.descriptionParams }}</p>
        </div>
      </div>
      @if (row.pictogram) {
        <button
          appRowControl
          [attr.aria-label]="('SHARED.TO-KNOW-MORE' | text) + ' ' + title"
          (click)="pictoBtnClicked()"
        >
          <img class="C04C" alt="" [src]="row.pictogram" />
        </button>
      }
    } @else {
      <div class="line">
        <app-skeleton-lines [widths]="[65, 35]" />
        <app-skeleton-lines class="pictogram" [widths]="[50]" />
      </div>
    }
  `,
  styleUrl: '../../../ui/components/row/row.scss',
  styles: `
    .pictogram {
      flex: 0 0 20%;
    }
  `,
})
export class RowIndemnityComponent extends BaseRow {
  readonly rowIndemnityData = input<RowIndemnityData | null>();
  /**
   * Carries no value, so a parent with several rows must bind each one to its own explanation. A
   * row without a pictogram has no button and never emits it.
   */
  readonly pictoBtnClickedEvent = output();

  protected pictoBtnClicked(): void {
    this.pictoBtnClickedEvent.emit();
  }
}
