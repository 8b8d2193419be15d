import { Component, inject, input } from '@angular/core';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { HelpTemplateComponent } from '@ui/templates/help/help-template-component';
import type { HelpTemplateData } from '@ui/templates/help/help-template-data';
import { BasePage } from '../page/base-page';

export interface HelpModalData {
  /** A translation key. */
  title?: string;
  templateData: HelpTemplateData;
  /** Some callers set it, but the modal does not show it. */
  pictogram?: string;
}

@Component({
  selector: 'app-help-modal',
  imports: [HelpTemplateComponent],
  template: `
    <app-help-template
      [navBarDetailsData]="{ title: data()?.title, hasToManagedCloseModalInsteadOfBack: true }"
      [data]="data()?.templateData"
      (primaryButtonClickedEvent)="onPrimaryButtonClicked()"
    />
  `,
})
export class HelpModalPage extends BasePage {
  override readonly data = input<HelpModalData>();
  private readonly multiModalBaseService = inject(MultiModalBaseService);

  constructor() {
    super('modals/help/help-modal');
  }

  protected onPrimaryButtonClicked(): void {
    this.multiModalBaseService.goBack();
  }
}
