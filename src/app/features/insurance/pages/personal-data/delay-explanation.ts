import { inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { BasePage } from '@shell/page/base-page';
import { injectTranslate } from '@ui/translate';
import { type SmaStageQueryParams, questionParameters, readDelayQueryParams } from '../../data/delay-pages';
import { SmaContactService } from '../../data/sma-contact-service';

/** What a screen says about a delay, all of which comes from its URL. `build` gives nothing when a value is missing. */
export class DelayExplanation<Data> {
  private readonly query = readDelayQueryParams(inject(ActivatedRoute).snapshot.queryParams);
  private readonly smaContactService = inject(SmaContactService);
  private readonly translate = injectTranslate();

  record?: Data;

  constructor(
    private readonly page: BasePage,
    private readonly build: (query: SmaStageQueryParams) => Data | undefined,
  ) {}

  show(): void {
    this.record = this.build(this.query);
    if (!this.record) {
      void this.page.navigateRoot('/home');
    }
  }

  contactVelora(question: string): void {
    void this.smaContactService.openQuestion(question, questionParameters(this.query, this.translate));
  }
}
