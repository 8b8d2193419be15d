import { Component, input, output } from '@angular/core';
import { RowGroupComponent } from '@ui/components/row-group-component';
import { RowLargeComponent } from '@ui/components/row-large/row-large-component';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import type { ListLargeGroupItem } from '@ui/templates/list-large/list-large-data';

/** Something that the member has chosen in a booking, and can change with a tap. Without a row nothing is drawn. */
@Component({
  selector: 'app-row-block',
  imports: [RowGroupComponent, RowLargeComponent],
  template: `
    @if (group()?.rowsLargeData?.length) {
      <app-row-group [label]="group()?.dividerTitle">
        @for (row of group()?.rowsLargeData; track $index) {
          <app-row-large
            [isTappable]="true"
            [rowLargeData]="row"
            (click)="rowTapped.emit(row)"
            (pictoBtnClickedEvent)="rowTapped.emit(row)"
          />
        }
      </app-row-group>
    }
  `,
})
export class RowBlockComponent {
  readonly group = input<ListLargeGroupItem>();
  readonly rowTapped = output<RowLargeData>();
}
