/*
 * Lays out one record on a single line: pictogram, texts, facts at the end, and a closing
 * pictogram. The left pictogram has two possible places: first and silent, or, once
 * leftPictogramText is set, after the words with that text as its alternative. While
 * dataAreLoading is set, skeleton bars replace just the block of words, so pictograms and end
 * facts can already be visible. The class has no output of its own; a tap leaves it as a normal
 * click on the host, and BaseRow makes Enter and Space do the same.
 */
import { Component, input } from '@angular/core';
import { RichTextDirective } from '../rich-text-directive';
import { BaseRow } from '../row/base-row';
import { SkeletonLinesComponent } from '../skeleton-lines-component';
import { TextPipe } from '../text-pipe';
import type { RowRegularData } from './row-regular-data';

/** The usual row: a pictogram, up to five texts, and short facts at its end. */
@Component({
  selector: 'app-row-regular',
  imports: [RichTextDirective, SkeletonLinesComponent, TextPipe],
  template: `
    @if (rowRegularData(); as row) {
      <div class="line" [attr.role]="isTappable() ? 'button' : null" [attr.tabindex]="isTappable() ? 0 : null">
        @if (row.leftPictogram && !row.leftPictogramText) {
          <img class="C04C" alt="" [src]="row.leftPictogram" />
        }
        <div class="texts">
          @if (row.dataAreLoading) {
            <app-skeleton-lines [widths]="[35, 80, 55]" />
          } @else {
            <div class="words">
              @if (row.label) {
                <p class="C05AL">{{ row.label | text }}</p>
              }
              @if (row.text) {
                <p class="C05AL" [appRichText]="row.text | text"></p>
              }
              @if (row.boldText) {
                <p class="C05AD">{{ row.boldText | text }}</p>
              }
              @if (row.description) {
                <p class="C05AF" [appRichText]="row.description | text"></p>
              }
              @if (row.redDescription) {
                <p class="C05AO" [appRichText]="row.redDescription | text"></p>
              }
            </div>
          }
          @if (row.leftPictogramText) {
            <!-- Screen readers say it after the name of the row. -->
            <img class="C04C state" [alt]="row.leftPictogramText | text" [src]="row.leftPictogram" />
          }
          @if (row.rightInfo || row.rightRedInfo) {
            <div class="end">
              <p class="C05AF">{{ row.rightInfo | text }}</p>
              <p class="C05AE">{{ row.rightRedInfo | text }}</p>
            </div>
          }
        </div>
        @if (row.rightPictogram) {
          <img class="C04C" alt="" [src]="row.rightPictogram" />
        }
      </div>
    }
  `,
  styleUrl: '../row/row.scss',
})
export class RowRegularComponent extends BaseRow {
  /**
   * Without a record the host stays in the list but has no content, as the template has no
   * placeholder branch. A caller that wants skeleton bars must pass a record with dataAreLoading
   * set.
   */
  readonly rowRegularData = input<RowRegularData | null>();
}
