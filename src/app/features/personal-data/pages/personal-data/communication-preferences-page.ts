/*
 * Lists the mail categories of the selected member with the present choice for each, and opens the
 * page that changes one. The values are read each time the page is entered, so a change made on
 * the next page shows on return. The list goes from a loading group to either one row per category
 * or an unavailable state. A click passes the category on through the preferences service and not
 * through the address.
 */
import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { GtmToolCategory, GtmToolFunctionality, GtmToolName, injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { readAgainAfterLateWrites } from '@shell/page/read-again-after-late-writes';
import { MemberContextService } from '@shell/session/member-context-service';
import type { ListRegularData } from '@ui/templates/list-regular/list-regular-data';
import { ListRegularTemplateComponent } from '@ui/templates/list-regular/list-regular-template-component';
import { MEMBER_FILE_BACK_URL } from '../../data/member-file-back-url';
import { MobileCommunicationPreferencesService } from '../../data/mobile-communication-preferences-service';
import {
  PREFERENCE_CATEGORIES,
  type PreferenceCategory,
  categoryText,
  valueText,
} from '../../data/preference-categories';

/** How the selected member receives each kind of mail. */
@Component({
  selector: 'app-communication-preferences',
  imports: [ListRegularTemplateComponent],
  template: `<app-list-regular-template [listRegularData]="listRegularData" (rowClickedEvent)="edit($event)" />`,
})
export class CommunicationPreferencesPage extends BasePage implements ViewWillEnter {
  private readonly memberContextService = inject(MemberContextService);
  private readonly mobileCommunicationPreferencesService = inject(MobileCommunicationPreferencesService);
  private readonly track = injectTracker({
    ToolName: GtmToolName.COMMUNICATION_PREFERENCES,
    ToolFunctionality: GtmToolFunctionality.CONSULT_COMMUNICATION_PREFERENCES,
  });

  protected listRegularData?: ListRegularData;

  constructor() {
    super('personal-data/communication-preferences');
    readAgainAfterLateWrites(this);
  }

  /**
   * The visit is tracked before the member is checked, so it counts even when no member is
   * selected and nothing is read.
   */
  ionViewWillEnter(): void {
    this.track();
    const context = this.memberContextService.requireMember('CommunicationPreferencesPage - ionViewWillEnter()');
    if (!context) {
      return;
    }
    // The title depends on whose preferences these are: the key ends in "TILE" for the connected
    // user and in "TILE-HIS" for another member.
    const navBarDetailsData = {
      title: `PERSONAL-DATA.COMMUNICATION-PREFERENCES.${context.isSelf ? 'TILE' : 'TILE-HIS'}`,
      defaultBackUrl: MEMBER_FILE_BACK_URL,
    };
    const dividerTitle = 'PERSONAL-DATA.COMMUNICATION-PREFERENCES.DIVIDER-ALL';
    this.listRegularData = { navBarDetailsData, listRegularGroups: [{ dividerTitle, dataAreLoading: true }] };
    this.loadWhileShown(this.mobileCommunicationPreferencesService.read(context.member.userId, PREFERENCE_CATEGORIES), {
      label: 'CommunicationPreferencesPage - initValues() - err',
      next: values => {
        // Values and categories are paired by position: values[0] belongs to
        // PREFERENCE_CATEGORIES[0], and so on. The service must therefore answer in the order of
        // the list it was given, or rows would show the choice of another category.
        const rowsRegularData = PREFERENCE_CATEGORIES.map((category, index) => ({
          rowId: category,
          label: categoryText(category, 'TITLE'),
          rightInfo: valueText(category, values[index]),
          rightPictogram: './assets/icons/icon_arrow-right_light.svg',
        }));
        this.listRegularData = { navBarDetailsData, listRegularGroups: [{ dividerTitle, rowsRegularData }] };
      },
      error: () => (this.listRegularData = { navBarDetailsData, isUnavailable: true }),
    });
  }

  /**
   * The row id is the category itself, which is why the cast holds for the rows built above. It is
   * stored before navigating, so the next page can find it.
   */
  protected edit(category: string | number): void {
    this.track({ ToolCategory: GtmToolCategory.MANAGE_DATA });
    this.mobileCommunicationPreferencesService.setSelectedCommnucationPreference(category as PreferenceCategory);
    void this.navigateForward('/personal-data/modify-communication-preferences');
  }
}
