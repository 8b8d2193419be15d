/*
 * Lists one row per family member with the state of that member's European card, and turns a tap
 * into a `CeamCardEvent`. The rows are built once, from the user found at creation, and each
 * carries its member in the arguments of its action. A tap reads the member back from there,
 * stores it as the selected one and only then emits, so a listener that opens another page finds
 * the selection in place.
 */
import { Component, inject, output } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import type { MemberData } from '@core/model/member/member-data';
import { CurrentUserService } from '@core/store/current-user-service';
import { MembersService } from '@shell/session/members-service';
import { RowCallToActionComponent } from '@ui/components/row-call-to-action/row-call-to-action-component';
import type { RowCallToActionData } from '@ui/components/row-call-to-action/row-call-to-action-data';
import { RowGroupComponent } from '@ui/components/row-group-component';
import { getRowCallToActionData } from '../data/abroad/european-card';
import type { CeamCardEvent } from './cover-abroad-data';

interface OrderCeamListData {
  title: string;
  description: string;
  rowsCallToActionData: RowCallToActionData[];
}

/** The European cards of the signed-in member's family. A tap selects the row's member before it is reported. */
@Component({
  selector: 'app-order-ceam-list',
  imports: [RowCallToActionComponent, RowGroupComponent],
  template: `
    <app-row-group [label]="orderCeamList.title" [description]="orderCeamList.description">
      @for (row of orderCeamList.rowsCallToActionData; track row) {
        <app-row-call-to-action [data]="row" (buttonTappedEvent)="clickOnAButtonAction($event)" />
      }
    </app-row-group>
  `,
})
export class OrderCeamListComponent {
  readonly rowCallToActionEvent = output<CeamCardEvent>();

  private readonly currentUserService = inject(CurrentUserService);
  private readonly membersService = inject(MembersService);
  private readonly translateService = inject(TranslateService);

  /**
   * Must stay below the three injected fields, which the method reads while the component is being
   * created. The rows do not follow later changes of the user.
   */
  protected readonly orderCeamList = this.initOrderCeamListData();

  protected clickOnAButtonAction(buttonAction: ButtonActionData | undefined): void {
    // A row without an action yields undefined here; that is then passed on as the selection, and
    // the event still goes out with both fields undefined.
    const member: MemberData | undefined = buttonAction?.args.member;
    this.currentUserService.setSelectedMember(member);
    this.rowCallToActionEvent.emit({ action: buttonAction?.action, args: member?.userId });
  }

  private initOrderCeamListData(): OrderCeamListData {
    const user = this.currentUserService.getUser();
    // The arrow function keeps `membersService` as `this` when the check is called from elsewhere.
    const hasValidCard = (member: MemberData) => this.membersService.isCeamCardActive(member);
    // Without a user the title and the description remain, above an empty list.
    return {
      title: 'EUROPEAN-CARD.MEMBERS-LIST-TITLE',
      description: 'EUROPEAN-CARD.EXPLANATION-TEXT-HEALTH-INSURANCE-AUSTRALIA-AND-EUROPE',
      rowsCallToActionData: user ? getRowCallToActionData(user, hasValidCard, this.translateService) : [],
    };
  }
}
