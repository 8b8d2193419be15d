import { Component, inject } from '@angular/core';
import { openExternal } from '@core/device/open-external';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { ContentSectionComponent } from '@ui/components/content-section-component';
import { MessageComponent } from '@ui/components/message-component';
import { PageComponent } from '@ui/components/page-component';
import { TextPipe } from '@ui/components/text-pipe';
import { EFormsCoreService } from '@features/eforms/data/e-forms-core-service';

const LIST_ROUTE = '/e-forms/refund-forms-list';

/** Opens from the list of forms, for a benefit that the fund refunds without being asked. */
@Component({
  selector: 'app-refund-auto',
  imports: [ContentSectionComponent, MessageComponent, PageComponent, TextPipe],
  template: `
    <app-page [header]="navBarDetailsData">
      <app-message class="start">
        <h2 class="C05AA">{{ 'REFUND-AUTO.CONTENT.TITLE' | text }}</h2>
        <p class="C05AFM">{{ 'REFUND-AUTO.CONTENT.SUB-TITLE' | text }}</p>
      </app-message>
      <section>
        <h3 class="C05AJ">{{ 'REFUND-AUTO.CONTENT.DIVIDER' | text }}</h3>
        @if (text) {
          <app-content-section pictogram="./assets/icons/icon_check_accent.svg">
            <div class="C05AC" [innerHTML]="text"></div>
          </app-content-section>
        }
        @if (link) {
          <button type="button" role="link" class="C05AZ" (click)="open(link)">
            {{ 'REFUND-AUTO.CONTENT.LINK-LABEL' | text }}
          </button>
        }
      </section>
    </app-page>
  `,
  styles: `
    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--vl-gap);
      padding: 2rem var(--vl-gap) var(--vl-gap);
      overflow-wrap: anywhere;
    }
    button {
      justify-self: start;
      min-height: 2.75rem;
      padding: 0;
      background: none;
      text-align: start;
    }
  `,
})
export class RefundAutoPage extends BasePage {
  private readonly eFormsCoreService = inject(EFormsCoreService);
  private readonly track = injectTracker({
    ToolName: GtmToolName.EFORMS,
    ToolFunctionality: GtmToolFunctionality.EFORMS_REFUND_AUTO,
    ToolCategory: GtmToolCategory.INFORM,
    ToolStepName: GtmToolStepName.AUTOMATIQUE,
  });

  protected readonly navBarDetailsData = { title: 'REFUND-AUTO.TITLE', defaultBackUrl: LIST_ROUTE };

  constructor() {
    super('refunds/refund-auto');
  }

  override init(): void {
    const benefit = this.eFormsCoreService.getCurrentNotRefoundableForm();
    if (benefit) {
      this.track({ ToolSubstepName: benefit.id });
    } else {
      void this.navigateBack(LIST_ROUTE);
    }
  }

  protected get text(): string | undefined {
    return this.eFormsCoreService.getCurrentNotRefoundableForm()?.extraInfos;
  }

  protected get link(): string | undefined {
    return this.eFormsCoreService.getCurrentNotRefoundableForm()?.extraLink;
  }

  protected open(address: string): void {
    openExternal(address, '_blank');
  }
}
