import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Logger } from '@core/logging/logger';
import { DocumentOrderType } from '@core/model/demand/document-order-type';
import type { MemberAddress, MemberData } from '@core/model/member/member-data';
import { CurrentUserService } from '@core/store/current-user-service';
import { DemandsService } from '@core/store/demands-service';
import {
  GtmToolCategory,
  GtmToolName,
  GtmToolStep,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BaseContactPageService } from '@shell/contact/base-contact-page-service';
import { BasePage } from '@shell/page/base-page';
import { ClosingStep } from '@shell/page/closing-step';
import { NoticeAlert } from '@ui/components/notice-alert';
import type { ContentTextData } from '@ui/templates/content-text/content-text-data';
import { ContentTextTemplateComponent } from '@ui/templates/content-text/content-text-template-component';
import type { RadioGroupChoices, SystemFormRadioData } from '@ui/templates/system-form-radio/system-form-radio-data';
import { SystemFormRadioTemplateComponent } from '@ui/templates/system-form-radio/system-form-radio-template-component';
import { initContentTextTemplateData, initSystemFormRadioTemplateData } from '../../data/address-selection-records';
import { hasLegalAndSecondaryAddress } from '../../data/delivery-addresses';
import {
  DOCUMENT_KINDS,
  type DocumentOrder,
  hasDocumentTag,
  orderConfirmation,
  otherAddressRequest,
} from '../../data/document-kinds';
import { DocumentOrderService } from '../../data/document-order-service';

const FAILURE_LABELS: Partial<Record<DocumentOrderType, string>> = {
  [DocumentOrderType.Stickers]: 'AddressSelectionPage - orderDocument() - Stickers - err',
  [DocumentOrderType.CIT]: 'AddressSelectionPage - orderDocument() - CIT - err',
  [DocumentOrderType.CEAM]: 'AddressSelectionPage - getTravelDocuments() - err',
  [DocumentOrderType.BilateralConvention]: 'AddressSelectionPage - getTravelDocuments() - err',
};

/** Shows where the documents of an order will be posted, and sends the order. */
@Component({
  selector: 'app-address-selection',
  imports: [ContentTextTemplateComponent, SystemFormRadioTemplateComponent],
  template: `
    @if (systemFormRadioData) {
      <app-system-form-radio-template
        [systemFormRadioData]="systemFormRadioData"
        (primaryBtnClickedEvent)="orderDocument($event)"
        (secondaryBtnClickedEvent)="contactVelora()"
      />
    } @else {
      <app-content-text-template
        [contentTextData]="contentTextData"
        (primaryButtonclickedEvent)="orderDocument()"
        (secondaryButtonclickedEvent)="contactVelora()"
      />
    }
  `,
})
export class AddressSelectionPage extends BasePage {
  private readonly baseContactPageService = inject(BaseContactPageService);
  private readonly closingStep = inject(ClosingStep);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly demandsService = inject(DemandsService);
  private readonly documentOrderService = inject(DocumentOrderService);
  private readonly noticeAlert = inject(NoticeAlert);
  private readonly translateService = inject(TranslateService);
  private readonly track = injectTracker({ ToolName: GtmToolName.DOCUMENTS, ToolCategory: GtmToolCategory.ORDER });

  /** At most one of the two layouts is set. With neither, the template shows its placeholders. */
  protected contentTextData?: ContentTextData;
  protected systemFormRadioData?: SystemFormRadioData;
  private order!: DocumentOrder;
  private user!: MemberData;

  constructor() {
    super('demands/address-selection');
  }

  override init(): void {
    const order = this.demandsService.getAddressSelectionData();
    const user = this.currentUserService.getUser();
    if (!hasDocumentTag(order) || !user) {
      this.giveUp('init() - No documentTag');
    } else if (!DOCUMENT_KINDS[order.documentTag].isForUserAlone && !order.selectedMembers?.length) {
      this.giveUp('getSelectedMemberAddressesForStickersAndTravelDocuments() - No nissSelectedMembers');
    } else {
      this.order = order;
      this.user = user;
      this.initTemplatesWithAdressSelectionData();
    }
  }

  protected orderDocument(choices?: RadioGroupChoices): void {
    const layout = (this.systemFormRadioData ?? this.contentTextData)!;
    const address = choices?.firstChoiceRadioGroup as MemberAddress | undefined;
    const send = () => {
      this.trackStep(GtmToolStepName.COMPLETE, GtmToolStep.END);
      return this.documentOrderService.send(this.order, this.user, address);
    };
    this.submit(send, {
      label: FAILURE_LABELS[this.order.documentTag] ?? 'AddressSelectionPage - orderDocument() - err',
      setLoading: isLoading => (layout.primaryButtonIsLoading = isLoading),
      next: isConfirmed => (isConfirmed ? this.showValidationAddressModal() : this.showNotConfirmed()),
      receipt: isConfirmed => (isConfirmed ? { result: orderConfirmation(this.order.documentTag) } : undefined),
      error: failure => this.showFailure(failure),
    });
  }

  protected contactVelora(): void {
    this.trackStep(GtmToolStepName.ADDRESS_CHANGE, GtmToolStep.END);
    const hasAddress = !!this.systemFormRadioData || !!this.contentTextData?.contacts?.length;
    void this.baseContactPageService.openContact(otherAddressRequest(this.order, this.translateService, hasAddress));
  }

  private initTemplatesWithAdressSelectionData(): void {
    const tag = this.order.documentTag;
    const { isForUserAlone, stepName } = DOCUMENT_KINDS[tag];
    const mayChoose = isForUserAlone && hasLegalAndSecondaryAddress(this.user);
    if (!mayChoose && stepName) {
      const isSecondStep = tag === DocumentOrderType.CIT || !!this.user.dependentMembers?.length;
      this.trackStep(stepName, isSecondStep ? GtmToolStep.TWO : GtmToolStep.START);
    }
    this.load(this.documentOrderService.findDestinations(this.order, this.user), {
      label: 'AddressSelectionPage - initTemplatesWithAdressSelectionData() - err',
      next: ({ groups, hasFailed }) => {
        if (mayChoose && groups.length > 0) {
          this.systemFormRadioData = initSystemFormRadioTemplateData(tag, groups, this.translateService);
        } else {
          const titleWithoutAddress = hasFailed ? 'SHARED.INFORMATION-UNAVAILABLE' : undefined;
          this.contentTextData = initContentTextTemplateData(tag, groups, this.translateService, titleWithoutAddress);
        }
      },
    });
  }

  private showValidationAddressModal(): Promise<void> {
    const tag = this.order.documentTag;
    return this.closingStep.show(this, orderConfirmation(tag), DOCUMENT_KINDS[tag].routeAfterwards);
  }

  private async showNotConfirmed(): Promise<void> {
    if (this.isOnScreen) {
      await this.noticeAlert.open({ message: 'ADDRESS-SELECTION.ORDER-NOT-CONFIRMED' });
    }
  }

  private trackStep(ToolStepName: GtmToolStepName, ToolStep: GtmToolStep): void {
    this.track({ ToolFunctionality: DOCUMENT_KINDS[this.order.documentTag].functionality, ToolStepName, ToolStep });
  }

  private giveUp(reason: string): void {
    Logger.error(`AddressSelectionPage - ${reason}`);
    void this.navigateRoot('/home');
  }
}
