/*
 * Turns a list of covers into rows, and decides how many of them to show and what the button below
 * says and emits. The list first loses its empty entries, then is cut to the first rows unless the
 * member has unfolded it. `showAllButton` selects between two uses of the button, and its label
 * and its tap both test that field, so they must change together. The one state kept here is
 * whether the list is unfolded.
 */
import { Component, input, output, signal } from '@angular/core';
import { outputFromObservable } from '@angular/core/rxjs-interop';
import { IonItem } from '@ionic/angular/standalone';
import { Subject } from 'rxjs';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { ButtonComponent } from '../button-component';
import { RowGroupComponent } from '../row-group-component';
import { SkeletonLinesComponent } from '../skeleton-lines-component';
import type { CoverBlockData, CoverItem } from './cover-block-data';
import { CoverRowComponent } from './cover-row-component';

/**
 * Both the cut and the "when-needed" test use this number, so a button appears exactly when a row
 * is hidden: 4 covers give 4 rows and no button, 5 give 4 rows and a button.
 */
const FIRST_ROWS = 4;

/** What is covered and what is not: rows under a title, with one button below them. */
@Component({
  selector: 'app-cover-block',
  imports: [ButtonComponent, CoverRowComponent, IonItem, RowGroupComponent, SkeletonLinesComponent],
  template: `
    @let block = data();
    <app-row-group [label]="block.header">
      @if (block.showSkeleton) {
        @for (width of [60, 30, 70, 40]; track width) {
          <ion-item><app-skeleton-lines [widths]="[width]" /></ion-item>
        }
      } @else {
        @for (cover of shownCovers(); track $index) {
          <app-cover-row [isTappable]="rowTaps.observed" [cover]="cover" (click)="rowTaps.next(cover)" />
        }
        @if (buttonText(); as text) {
          <div class="list-row action" role="listitem">
            <app-button look="C08D" [text]="text" (tapped)="tapButton()" />
          </div>
        }
      }
    </app-row-group>
  `,
  styles: `
    ion-item {
      --inner-border-width: 0;
    }
    .action {
      border-top: 1px solid var(--vl-line);
      border-radius: var(--border-radius);
      background: var(--background);
    }
  `,
})
export class CoverBlockComponent {
  /** The rows are buttons only when the page subscribes to their output. Most pages only display them. */
  protected readonly rowTaps = new Subject<CoverItem>();

  readonly data = input.required<CoverBlockData>();
  readonly buttonClickedEvent = output<ButtonActionData | undefined>();
  /**
   * Each listener of this output subscribes to `rowTaps` itself, which is what makes `observed`
   * true. A subscription to `rowTaps` inside this class would turn the rows into buttons on every
   * page.
   */
  readonly rowClickedEvent = outputFromObservable(this.rowTaps);

  /**
   * Not reset when `data` changes, so an unfolded list stays unfolded with new covers.
   */
  private readonly showsAll = signal(false);

  protected shownCovers(): CoverItem[] {
    return this.data().showAllButton && !this.showsAll() ? this.covers().slice(0, FIRST_ROWS) : this.covers();
  }

  /**
   * Undefined means no button. With "always" the label is there even for 3 covers, where a tap
   * changes only the label.
   */
  protected buttonText(): string | undefined {
    const { showAllButton, textButton } = this.data();
    if (!showAllButton) {
      return textButton;
    }
    const label = this.showsAll() ? 'SHARED.SHOW-LESS' : 'SHARED.SHOW-ALL';
    return showAllButton === 'always' || this.covers().length > FIRST_ROWS ? label : undefined;
  }

  protected tapButton(): void {
    if (this.data().showAllButton) {
      // Switches before it emits, so the event names the new state: the first tap sends
      // "SHOW-ALL", the second "SHOW-LESS".
      this.showsAll.update(showsAll => !showsAll);
      this.buttonClickedEvent.emit({ action: ButtonAction.OTHER, args: this.showsAll() ? 'SHOW-ALL' : 'SHOW-LESS' });
    } else {
      this.buttonClickedEvent.emit(this.data().buttonActionData);
    }
  }

  /**
   * Empty entries go before any counting or cutting, so they never use up one of the first rows. A
   * missing list counts as an empty one.
   */
  private covers(): CoverItem[] {
    return this.data().covers?.filter(cover => !!cover) ?? [];
  }
}
