/*
 * Shows a fixed explanation with two buttons, and starts the route on which a member declares a
 * stay during an incapacity. The texts are a module constant that the template receives unchanged.
 * The primary button prepares `CountriesService` for a declaration and opens the list of
 * countries; the secondary one hands over to `MobileCountriesService`. The page keeps no state
 * itself: the choice travels on through the flags in the shared service.
 */
import { Component, inject } from '@angular/core';
import {
  GtmOriginClick,
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStep,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { MobileAnalyticsService } from '@shell/analytics/mobile-analytics-service';
import { BasePage } from '@shell/page/base-page';
import { ContentContactTemplateComponent } from '@ui/templates/content-contact/content-contact-template-component';
import type { ContentContactTemplateData } from '@ui/templates/content-contact/content-contact-template-data';
import { CountriesService } from '../../data/countries-service';
import { MobileCountriesService } from '../../data/mobile-countries-service';

/**
 * Built once and shared by all instances of the page, so it should be treated as read-only.
 */
const NOTIFY_VACATION: ContentContactTemplateData = {
  navBarDetailsData: { title: 'INDEMNITY-NOTIFY-VACATION.HEADER-TITLE' },
  title: 'INDEMNITY-NOTIFY-VACATION.TITLE',
  greyContent: true,
  contacts: [
    {
      rowsData: [
        { text: 'INDEMNITY-NOTIFY-VACATION.FIRST-BLOCK.TEXT', pictogram: './assets/icons/icon_voyage_accent.svg' },
      ],
    },
    {
      title: 'INDEMNITY-NOTIFY-VACATION.SECOND-BLOCK.TITLE',
      rowsData: [
        { text: 'INDEMNITY-NOTIFY-VACATION.SECOND-BLOCK.TEXT', pictogram: './assets/icons/icon_info_accent.svg' },
      ],
    },
    {
      title: 'INDEMNITY-NOTIFY-VACATION.THIRD-BLOCK.TITLE',
      rowsData: [
        { text: 'INDEMNITY-NOTIFY-VACATION.THIRD-BLOCK.TEXT', pictogram: './assets/icons/icon_info_accent.svg' },
      ],
    },
  ],
  primaryButtonText: 'INDEMNITY-NOTIFY-VACATION.PRIMARY-BUTTON',
  secondaryButtonText: 'INDEMNITY-NOTIFY-VACATION.SECONDARY-BUTTON',
};

/** Explains that a stay away from home during an incapacity has to be declared. */
@Component({
  selector: 'app-indemnity-notify-vacation',
  imports: [ContentContactTemplateComponent],
  template: `
    <app-content-contact-template
      [data]="templateData"
      (primaryButtonClickedEvent)="clickOnPrimaryButton()"
      (secondaryButtonClickedEvent)="clickOnSecondaryButton()"
    />
  `,
})
export class IndemnityNotifyVacationPage extends BasePage {
  private readonly countriesService = inject(CountriesService);
  private readonly mobileAnalyticsService = inject(MobileAnalyticsService);
  private readonly mobileCountriesService = inject(MobileCountriesService);
  private readonly track = injectTracker({
    ToolName: GtmToolName.HOLIDAY,
    ToolFunctionality: GtmToolFunctionality.LEAVING_DURING_INCAPACITY,
    ToolCategory: GtmToolCategory.SEND,
  });

  protected readonly templateData = NOTIFY_VACATION;

  constructor() {
    super('abroad-vacation/indemnity-notify-vacation');
  }

  /**
   * Records where the visit came from, then reports the first step. The later steps of a
   * declaration are tracked under the same tool and functionality by the stay form, which reports
   * the end once the fund has taken the notice.
   */
  override init(): void {
    this.mobileAnalyticsService.setOriginClick(GtmOriginClick.LIFE_EVENT_TILE);
    this.track({ ToolStep: GtmToolStep.START });
  }

  protected clickOnPrimaryButton(): void {
    // Set before the navigation, since pages further on read it from the service. The stay form
    // looks at the flow flag at its construction: with `true` it sends the days to the fund,
    // otherwise it would prepare an order of documents.
    this.countriesService.setIsIndemnityFlow(true);
    this.countriesService.setBypassCountryDetails(true);
    void this.navigateForward('/abroad-vacation/list-countries');
  }

  /**
   * Sets neither of the two flags here, unlike the primary button, so this handler doesn't itself
   * mark the visit as a declaration.
   */
  protected clickOnSecondaryButton(): void {
    void this.mobileCountriesService.goToSelectCountriesPage();
  }
}
