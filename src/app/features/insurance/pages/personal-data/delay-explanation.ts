import { inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { BasePage } from '@shell/page/base-page';
import { injectTranslate } from '@features/personal-data/data/translate';
import { type SmaStageQueryParams, questionParameters, readDelayQueryParams } from '../../data/delay-pages';
import { SmaContactService } from '../../data/sma-contact-service';

/** What a screen says about a delay, all of which comes from its URL. `build` gives nothing when a value is missing. */
export class DelayExplanation<Data> {
  private readonly route = inject(ActivatedRoute);
  private readonly smaContactService = inject(SmaContactService);
  private readonly translate = injectTranslate();

  record?: Data;
  private query: SmaStageQueryParams = {};

  constructor(
    private readonly page: BasePage,
    private readonly build: (query: SmaStageQueryParams) => Data | undefined,
  ) {}

  followUrl(): void {
    this.page.load(this.route.queryParams, {
      label: 'DelayExplanation - followUrl() - err',
      next: query => {
        this.query = readDelayQueryParams(query);
        this.record = this.build(this.query);
        return this.record ?? this.page.navigateRoot('/home');
      },
    });
  }

  contactVelora(question: string): void {
    void this.smaContactService.openQuestion(question, questionParameters(this.query, this.translate));
  }
}
