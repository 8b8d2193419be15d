/*
 * Shows the contact cards and passes each tap on to BaseContactPageService. `init` picks the
 * parameters, has them turned into page data and reports the start of the visit.
 */
import { Component, inject } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { ContentTextTemplateComponent } from '@ui/templates/content-text/content-text-template-component';
import { GtmToolFunctionality, GtmToolStep, injectTracker } from '../analytics/gtm-tracker';
import { BasePage } from '../page/base-page';
import { BaseContactPageService } from './base-contact-page-service';
import type { ContactPageData } from './contact-page-data';
import type { ContactPageParams } from './contact-page-params';

/** One card for each way to reach the fund that the opener asked for. It also opens before the sign-in. */
@Component({
  selector: 'app-contact',
  imports: [ContentTextTemplateComponent],
  template: `
    <app-content-text-template
      [contentTextData]="contactPageData?.contentTextData"
      (ctContactUsButtonClickedEvent)="cardClicked($event)"
    />
  `,
})
export class ContactPage extends BasePage {
  private readonly baseContactPageService = inject(BaseContactPageService);
  /**
   * Must stay below the service field, because field initialisers run in order and this one
   * already calls the service.
   */
  private readonly track = injectTracker(this.baseContactPageService.getContactDetailsGtm());

  protected contactPageData?: ContactPageData;

  constructor() {
    super('contact');
  }

  override init(): void {
    // Data that came with the navigation, as for a modal step, wins over the stored parameters.
    const params: ContactPageParams | undefined =
      this.data()?.data ?? this.baseContactPageService.getContactPageParams();
    // Also covers parameters withheld by the lock, for which the getter returns undefined.
    if (!params?.emailSubject && !params?.formCrmData) {
      void this.navigateRoot('/home');
      return;
    }
    this.contactPageData = this.baseContactPageService.getContactPageDataFromActions(params);
    this.track({ ToolFunctionality: GtmToolFunctionality.CONTACT_CHOICE, ToolStep: GtmToolStep.START });
  }

  protected cardClicked(button: ButtonActionData | undefined): void {
    // Cards exist only once `init` has set the data, which justifies the non-null assertion.
    void this.baseContactPageService.managedBtnAction(button, this.contactPageData!);
  }
}
