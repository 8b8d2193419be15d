/*
 * Draws groups of rows from one record and offers a button per group to change its answers. A tap
 * sends the name of the group, and the parent finds the step that belongs to it. The right button
 * of the page is forwarded without a value. Nothing is kept here, so a changed answer shows up
 * through a new record.
 */
import { Component, input, output } from '@angular/core';
import type { SummaryGroupName } from '@core/model/app/summary-group-name';
import { MessageComponent } from '@ui/components/message-component';
import { PageComponent } from '@ui/components/page-component';
import { RowAmountComponent } from '@ui/components/row-amount/row-amount-component';
import { RowGroupComponent } from '@ui/components/row-group-component';
import { TextPipe } from '@ui/components/text-pipe';
import type { SummarizedInfosTemplateData } from '../data/declaration-summary';

/** The answers of a flow in groups, each with a button that reopens its step. */
@Component({
  selector: 'app-summarized-infos-template',
  imports: [MessageComponent, PageComponent, RowAmountComponent, RowGroupComponent, TextPipe],
  template: `
    @let record = summarizedInfosTemplateData();
    <app-page
      isGrey
      [header]="record?.navBardDetailsData"
      [isWaiting]="!record"
      (rightBtnClickedEvent)="rightBtnClickedEvent.emit()"
    >
      <app-message class="start">
        <h2 class="C05AA">{{ record?.title | text }}</h2>
      </app-message>
      @for (group of record?.groupedRowAmountData; track group.groupName) {
        <app-row-group
          action="SHARED.MODIFY"
          [label]="group.label"
          [isActionDisabled]="record?.navBardDetailsData?.serviceIsLoading"
          (actionTapped)="modifyBtnClickedEvent.emit(group.groupName)"
        >
          @for (row of group.arrayOfRowAmount; track row.text) {
            <app-row-amount [rowAmountData]="row" />
          }
        </app-row-group>
      }
    </app-page>
  `,
  host: { class: 'ion-page' },
})
export class SummarizedInfosTemplateComponent {
  /**
   * Group names must be unique in the record and row texts unique in their group, because the
   * loops use them as tracking keys. An undefined record draws no group and sets the page to
   * waiting.
   */
  readonly summarizedInfosTemplateData = input<SummarizedInfosTemplateData>();
  readonly rightBtnClickedEvent = output();
  /**
   * The button is disabled while serviceIsLoading is true in the header data, so that no answer is
   * reopened while the service is at work.
   */
  readonly modifyBtnClickedEvent = output<SummaryGroupName>();
}
