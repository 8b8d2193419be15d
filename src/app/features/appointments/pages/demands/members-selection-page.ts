import { Component, inject } from '@angular/core';
import { Logger } from '@core/logging/logger';
import { DocumentOrderType } from '@core/model/demand/document-order-type';
import type { MemberData } from '@core/model/member/member-data';
import { CurrentUserService } from '@core/store/current-user-service';
import { DemandsService } from '@core/store/demands-service';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStep,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import type { SystemFormData } from '@ui/templates/system-form/system-form-data';
import { SystemFormTemplateComponent } from '@ui/templates/system-form/system-form-template-component';
import { DOCUMENT_KINDS, type DocumentOrder, hasDocumentTag } from '../../data/document-kinds';

/** Asks for which members of the family the documents are ordered. */
@Component({
  selector: 'app-members-selection',
  imports: [SystemFormTemplateComponent],
  template: `
    <app-system-form-template [systemFormData]="systemFormData" (primaryBtnClickedEvent)="primaryBtnClicked()" />
  `,
})
export class MembersSelectionPage extends BasePage {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly demandsService = inject(DemandsService);
  private readonly track = injectTracker({ ToolName: GtmToolName.DOCUMENTS, ToolCategory: GtmToolCategory.ORDER });

  protected systemFormData?: SystemFormData;
  private order!: DocumentOrder;
  private family: MemberData[] = [];

  constructor() {
    super('demands/members-selection');
  }

  override init(): void {
    const order = this.demandsService.getAddressSelectionData();
    const user = this.currentUserService.getUser();
    if (!hasDocumentTag(order) || !user) {
      Logger.error('MembersSelectionPage - init() - No documentTag');
      void this.navigateRoot('/home');
      return;
    }
    this.order = order;
    this.family = [user, ...(user.dependentMembers ?? [])];
    this.systemFormData = {
      navBarDetailsData: {
        title: DOCUMENT_KINDS[order.documentTag].membersTitle ?? 'ADDRESS-SELECTION.TITLE-DEFAULT',
        defaultBackUrl: '/home',
      },
      title: 'MEMBERS-SELECTION.TITLE',
      selectChoices: this.family.map(({ firstName, lastName, userId }) => ({
        text: [firstName, lastName].join(' '),
        value: userId,
        isChecked: false,
      })),
      primaryButtonText: 'SHARED.GO-ON',
    };
    if (order.documentTag === DocumentOrderType.Stickers) {
      this.track({
        ToolFunctionality: GtmToolFunctionality.STICKERS,
        ToolStepName: GtmToolStepName.ORDER_STICKERS,
        ToolStep: GtmToolStep.START,
      });
    }
  }

  /** The template shows no checkbox when there is a single choice. */
  protected primaryBtnClicked(): void {
    const choices = this.systemFormData!.selectChoices!;
    const selectedMembers = this.family.filter((_, index) => choices.length === 1 || choices[index].isChecked);
    if (selectedMembers.length > 0) {
      this.demandsService.setAddressSelectionData(Object.assign(this.order, { selectedMembers }));
      void this.navigateForward('/demands/address-selection');
    }
  }
}
