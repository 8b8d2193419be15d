/*
 * Draws one cover as a pictogram beside a text and a description, with `isTappable` inherited from
 * the base row. It handles no click itself: a click bubbles up to the host element, where the
 * cover block listens.
 */
import { Component, input } from '@angular/core';
import { PictoComponent } from '../picto-component';
import { BaseRow } from '../row/base-row';
import { TextPipe } from '../text-pipe';
import type { CoverItem } from './cover-block-data';

/**
 * The role and the tab stop exist only on a tappable row, so keyboard focus skips rows that are
 * just displayed. A pictogram without a disc moves to the top when there is a description.
 */
@Component({
  selector: 'app-cover-row',
  imports: [PictoComponent, TextPipe],
  template: `
    @let item = cover();
    <div class="line" [attr.role]="isTappable() ? 'button' : null" [attr.tabindex]="isTappable() ? 0 : null">
      <app-picto [class.top]="!item.pictoStyle && item.description" [icon]="item.pictogram" [disc]="item.pictoStyle" />
      <div class="words">
        <p class="C05AL">{{ item.text | text }}</p>
        <p class="C05AF">{{ item.description | text }}</p>
      </div>
    </div>
  `,
  styleUrl: '../row/row.scss',
  styles: `
    :host::after {
      display: none;
    }
    .top {
      align-self: start;
    }
  `,
})
export class CoverRowComponent extends BaseRow {
  readonly cover = input.required<CoverItem>();
}
