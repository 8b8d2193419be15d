import { inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { FlowName } from '@core/model/app/flow-name';
import { NavigationService } from '@core/store/navigation-service';
import { BasePage } from '@shell/page/base-page';
import { keepMember } from '@shell/page/keep-member';
import { takeBackButton } from '@shell/page/take-back-button';
import type { Hospitalization } from '../../data/declaration-draft';
import { SUMMARY_ROUTE } from '../../data/declaration-steps';
import { HospitalizationDeclarationService } from '../../data/hospitalization-declaration-service';
import { SMAService } from '../../data/sma-service';

/** The base of the two form steps. Each answer goes into the draft at once, and the screen is drawn from the draft. */
export abstract class DeclarationStepPage extends BasePage {
  protected readonly declarationService = inject(HospitalizationDeclarationService);
  protected readonly smaService = inject(SMAService);
  private readonly navigationService = inject(NavigationService);

  /** The choices of the step's radio group; missing while they are being read. */
  protected choices?: string[];

  constructor(pageName: string) {
    super(pageName);
    // A reload loses the flow name, without which the contact step before this one would book an appointment.
    this.navigationService.setFlowName(FlowName.hospitalizationDeclaration);
    keepMember(this);
    takeBackButton(
      this,
      () => this.isFromSummary,
      () => this.goToSummary(),
    );
  }

  protected abstract refresh(): void;

  protected get isFromSummary(): boolean {
    return !!this.navigationService.getIsFromSummarizedDatasPage();
  }

  protected change(answers: Partial<Hospitalization>): void {
    this.declarationService.changeStay(answers);
    this.refresh();
  }

  /** A forward navigation, because Ionic has dropped the summary from its stack. */
  protected goToSummary(): void {
    void this.navigateForward(SUMMARY_ROUTE);
  }

  protected loadChoices(read: Observable<string[]>, label: string): void {
    const show = (choices: string[]) => {
      this.choices = choices;
      this.refresh();
    };
    this.load(read, {
      label,
      next: show,
      error: failure => {
        show([]);
        return this.showFailure(failure);
      },
    });
  }
}
