/*
 * Draws a read-only page from one record: a row group for each list, a regular row for each line
 * in it, and the list's footer text in a paragraph below the group. Data flows one way, from the
 * input down to the rows, and no event comes back. Lists and lines are tracked by object identity,
 * so new objects get new rows.
 */
import { Component, input } from '@angular/core';
import { PageComponent } from '../../components/page-component';
import { RowGroupComponent } from '../../components/row-group-component';
import { RowRegularComponent } from '../../components/row-regular/row-regular-component';
import type { MultiListsRegularData } from './multi-lists-regular-data';

/** Facts to read, in several lists. Nothing in them can be tapped. */
@Component({
  selector: 'app-multi-lists-regular-template',
  imports: [PageComponent, RowGroupComponent, RowRegularComponent],
  template: `
    @let record = data();
    <app-page
      isGrey
      [header]="record?.navBarDetailsData"
      [showHeaderSkeleton]="record?.isLoading"
      [isWaiting]="!record"
      [isLoading]="record?.isLoading"
    >
      @for (list of record?.lists; track list) {
        <app-row-group [label]="list.header">
          @for (line of list.lines; track line) {
            <app-row-regular [rowRegularData]="line" />
          }
        </app-row-group>
        <p class="C05AF">{{ list.footer }}</p>
      }
    </app-page>
  `,
  styles: `
    p {
      padding: 0.75rem 1.5rem 0;
      text-align: center;
    }
  `,
  host: { class: 'ion-page' },
})
export class MultiListsRegularTemplateComponent {
  /**
   * Null or undefined makes the page wait. Missing lists draw no groups.
   */
  readonly data = input<MultiListsRegularData | null>();
}
