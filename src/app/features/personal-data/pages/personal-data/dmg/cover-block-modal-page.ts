/*
 * Passes the blocks it is given to the cover template and goes back in the modal when the button
 * is pressed. It reads no data itself, so the opener must supply them.
 */
import { Component, inject, input } from '@angular/core';
import { BasePage } from '@shell/page/base-page';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { CoverBlockTemplateComponent } from '@ui/templates/cover-block/cover-block-template-component';
import type { CoveredData } from '@ui/templates/cover-block/covered-data';

/** A modal step with blocks of covers and a button that closes it. */
@Component({
  selector: 'app-cover-block-modal',
  imports: [CoverBlockTemplateComponent],
  template: `<app-cover-block-template
    [coveredData]="dataToShow()"
    (primaryButtonEventEmitter)="clickOnFooterButton()"
  />`,
})
export class CoverBlockModalPage extends BasePage {
  /**
   * An optional input: it is undefined until the opener sets it, and the template receives that
   * value as it is.
   */
  readonly dataToShow = input<CoveredData>();
  private readonly multiModalBaseService = inject(MultiModalBaseService);

  constructor() {
    super('modals/cover-block');
  }

  protected clickOnFooterButton(): void {
    this.multiModalBaseService.goBack();
  }
}
