import { NgTemplateOutlet } from '@angular/common';
import { Component, booleanAttribute, input, output } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { RichTextDirective } from '../rich-text-directive';
import { BaseRow } from '../row/base-row';
import { RowControlDirective } from '../row/row-control-directive';
import { SkeletonLinesComponent } from '../skeleton-lines-component';
import { TagComponent } from '../tag-component';
import { TextPipe } from '../text-pipe';
import type { RowLargeData } from './row-large-data';

/** The texts on the right, from top to bottom. Only some of them are shown beside a right pictogram. */
const RIGHT_TEXTS = [
  { name: 'rightText', look: 'C05AL', isBesidePictogram: true },
  { name: 'rightSmallText', look: 'C05AF', isBesidePictogram: true },
  { name: 'rightNormalGreyText', look: 'C05AFM', isBesidePictogram: false },
  { name: 'rightMediumText', look: 'C05AJ', isBesidePictogram: true },
  { name: 'rightSmallRedText', look: 'C05AE', isBesidePictogram: false },
] as const;

/**
 * The richest kind of row: a label and a tag, texts on both sides, a progress bar, and its own controls.
 *
 * | a tap on                          | reports                  | and reaches the list |
 * | right button, right pictogram     | `pictoBtnClickedEvent`   | no                   |
 * | an entry of `rightListMediumText` | `mediumTextClickedEvent` | yes                  |
 */
@Component({
  selector: 'app-row-large',
  imports: [NgTemplateOutlet, RichTextDirective, RowControlDirective, SkeletonLinesComponent, TagComponent, TextPipe],
  templateUrl: './row-large-component.html',
  styleUrls: ['../row/row.scss', './row-large-component.scss'],
})
export class RowLargeComponent extends BaseRow {
  readonly rowLargeData = input<RowLargeData | null>();
  readonly showSkeletonRow = input(false, { transform: booleanAttribute });
  readonly pictoBtnClickedEvent = output<ButtonActionData | undefined>();
  readonly mediumTextClickedEvent = output<number>();

  protected rightTexts(row: RowLargeData) {
    return RIGHT_TEXTS.filter(({ name, isBesidePictogram }) => row[name] && (isBesidePictogram || !row.rightPictogram));
  }

  protected pictoBtnClicked(event: Event): void {
    event.stopPropagation();
    this.pictoBtnClickedEvent.emit(this.rowLargeData()?.buttonAction);
  }
}
