import { Component, booleanAttribute, input, output } from '@angular/core';
import { IonSkeletonText } from '@ionic/angular/standalone';
import { PictoComponent } from '../picto-component';
import { TextPipe } from '../text-pipe';

/**
 * One row of `app-choices`, tappable as a whole. It does not check itself: the host sets `isChecked`.
 *
 * The control is a native input. It reports a tap, the space bar and the arrow keys all as one click, even on the
 * choice that is already checked, for which Ionic's controls emit nothing.
 */
@Component({
  selector: 'app-choice',
  imports: [IonSkeletonText, PictoComponent, TextPipe],
  template: `
    <label class="line" [attr.aria-hidden]="isLoading() || null">
      @if (isLoading()) {
        <ion-skeleton-text animated />
      } @else {
        <app-picto [icon]="picto()" />
        @let look = isStrong() ? 'C05AD' : 'C05AU';
        @if (isPlainText()) {
          <span class="words" [class]="look">{{ text() }}</span>
        } @else {
          <span class="words" [class]="look" [innerHTML]="text() | text"></span>
        }
      }
      <input
        [type]="kind()"
        [name]="group()"
        [checked]="isChecked()"
        [disabled]="isDisabled() || isLoading()"
        (click)="tapped.emit()"
      />
    </label>
  `,
  styleUrls: ['../row/row.scss', './choice-component.scss'],
  host: { class: 'list-row' },
})
export class ChoiceComponent {
  readonly kind = input.required<'radio' | 'checkbox'>();
  /** The radio buttons of one group share this name. */
  readonly group = input('');
  readonly text = input<string>();
  /** Set it for a person's name: `text` is then neither translated nor read as HTML. */
  readonly isPlainText = input(false, { transform: booleanAttribute });
  readonly picto = input<string>();
  readonly isChecked = input(false, { transform: booleanAttribute });
  readonly isDisabled = input(false, { transform: booleanAttribute });
  readonly isLoading = input(false, { transform: booleanAttribute });
  readonly isStrong = input(false, { transform: booleanAttribute });
  readonly tapped = output();
}
