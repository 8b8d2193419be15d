import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { NavigationService } from '@core/store/navigation-service';
import type { BasePage } from '@shell/page/base-page';
import { takeBackButton } from '@shell/page/take-back-button';
import type { Hospitalization } from '../../data/declaration-draft';
import { SUMMARY_ROUTE } from '../../data/declaration-steps';
import { HospitalizationDeclarationService } from '../../data/hospitalization-declaration-service';

/** A form step of the declaration. Each answer goes into the draft at once, and `build` draws the step from the draft. */
export class DeclarationStep<Data> {
  private readonly declarationService = inject(HospitalizationDeclarationService);
  private readonly navigationService = inject(NavigationService);

  record?: Data;
  /** The choices of the step's radio group; missing while they are being read. */
  private choices?: string[];

  constructor(
    private readonly page: BasePage,
    private readonly build: (choices: string[] | undefined, isFromSummary: boolean) => Data,
  ) {
    takeBackButton(
      page,
      () => this.isFromSummary,
      () => this.goToSummary(),
    );
  }

  get isFromSummary(): boolean {
    return !!this.navigationService.getIsFromSummarizedDatasPage();
  }

  refresh(): void {
    this.record = this.build(this.choices, this.isFromSummary);
  }

  change(answers: Partial<Hospitalization>): void {
    this.declarationService.changeStay(answers);
    this.refresh();
  }

  /** A step that was opened from the summary gives its place to it, or going back would lead from one to the other. */
  goToSummary(): void {
    void this.page.navigateForward(SUMMARY_ROUTE, { replaceUrl: this.isFromSummary });
  }

  loadChoices(read: Observable<string[]>, label: string): void {
    this.page.load(read, {
      label,
      next: choices => this.showChoices(choices),
      error: failure => {
        this.showChoices([]);
        return this.page.showFailure(failure);
      },
    });
  }

  private showChoices(choices: string[]): void {
    this.choices = choices;
    this.refresh();
  }
}
