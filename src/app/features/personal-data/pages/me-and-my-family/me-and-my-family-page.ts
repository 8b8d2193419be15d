/*
 * Shows a list of family members and passes the chosen one on to the next page. The flow name in
 * the navigation service is looked up for the texts, the kind of list, the analytics tool and the
 * target. Loading goes from a placeholder group to either the filled groups or an unavailable
 * state. A click stores the selected member first and then navigates to the target of the flow.
 */
import { Component, inject } from '@angular/core';
import { CurrentUserService } from '@core/store/current-user-service';
import { NavigationService } from '@core/store/navigation-service';
import { GtmToolFunctionality, injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import type { ListRegularData, ListRegularGroup } from '@ui/templates/list-regular/list-regular-data';
import { ListRegularTemplateComponent } from '@ui/templates/list-regular/list-regular-template-component';
import { type FamilyChooserFlow, familyChooserFlow } from '../../data/family-chooser-flows';
import { ListRegularService } from '../../data/list-regular-service';

/** The user chooses whom a flow is about. The opener sets the flow name, which decides the texts and the next page. */
@Component({
  selector: 'app-me-and-my-family',
  imports: [ListRegularTemplateComponent],
  template: `<app-list-regular-template [listRegularData]="listRegularData" (rowClickedEvent)="choose($event)" />`,
})
export class MeAndMyFamilyPage extends BasePage {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly listRegularService = inject(ListRegularService);
  private readonly navigationService = inject(NavigationService);
  private readonly track = injectTracker();

  protected listRegularData?: ListRegularData;

  constructor() {
    super('me-and-my-family');
  }

  override init(): void {
    const flow = this.flow();
    const { title, dividerTitle, bottomDescription, tool } = flow;
    const navBarDetailsData = { title, defaultBackUrl: '/home' };
    // The title and a loading group are set before the read starts, so the page has its header
    // while the rows are on their way.
    this.listRegularData = { navBarDetailsData, listRegularGroups: [{ dividerTitle, dataAreLoading: true }] };
    this.load(this.groupsOf(flow), {
      label: 'MeAndMyFamilyPage - init() - err',
      // The member choice is tracked only once there are rows to choose from, so a failed read is
      // not counted.
      next: listRegularGroups => {
        this.track({ ...tool, ToolFunctionality: GtmToolFunctionality.MEMBER_CHOICE });
        this.listRegularData = { navBarDetailsData, listRegularGroups, bottomDescription };
      },
      error: () => (this.listRegularData = { navBarDetailsData, isUnavailable: true }),
    });
  }

  /**
   * The selection must be stored before navigating, because the next page is about the selected
   * member. Row ids may be numbers, while the lookup is given a string.
   */
  protected choose(niss: string | number): void {
    this.currentUserService.setSelectedMember(this.currentUserService.getMemberByNiss(String(niss)));
    void this.navigateForward(this.flow().target);
  }

  private flow(): FamilyChooserFlow {
    return familyChooserFlow(this.navigationService.getFlowName());
  }

  /**
   * Being async, it also turns an error thrown at once by the service into a rejected promise. The
   * switch has no default, so a new kind of list needs its own case here.
   */
  private async groupsOf({ list, dividerTitle }: FamilyChooserFlow): Promise<ListRegularGroup[]> {
    switch (list) {
      case 'family':
        return this.listRegularService.getListRegularGroupItemOfFamilyMembers(dividerTitle);
      case 'names-only':
        return this.listRegularService.getListRegularGroupItemOfFamilyMembersWithArrow(dividerTitle);
      case 'isi-card-holders':
        return this.listRegularService.getListRegularGroupItemOfIsiFamilyMembers(dividerTitle);
    }
  }
}
