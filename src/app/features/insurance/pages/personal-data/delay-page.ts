import { inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { injectTranslate } from '@features/personal-data/data/translate';
import { BasePage } from '@shell/page/base-page';
import { type SmaStageQueryParams, questionParameters, readDelayQueryParams } from '../../data/delay-pages';
import { SmaContactService } from '../../data/sma-contact-service';

/** The base of the two screens that explain a delay. They get all that they show from their URL. */
export abstract class DelayPage<Data> extends BasePage {
  private readonly route = inject(ActivatedRoute);
  private readonly smaContactService = inject(SmaContactService);
  private readonly translate = injectTranslate();

  protected record?: Data;
  private query: SmaStageQueryParams = {};

  /** Gives nothing when a needed value is missing. */
  protected abstract build(query: SmaStageQueryParams): Data | undefined;

  override init(): void {
    this.load(this.route.queryParams, {
      label: 'DelayPage - init() - err',
      next: query => {
        this.query = readDelayQueryParams(query);
        this.record = this.build(this.query);
        return this.record ?? this.navigateRoot('/home');
      },
    });
  }

  protected understood(): void {
    void this.navigateBack();
  }

  protected contactVelora(question: string): void {
    void this.smaContactService.openQuestion(question, questionParameters(this.query, this.translate));
  }
}
