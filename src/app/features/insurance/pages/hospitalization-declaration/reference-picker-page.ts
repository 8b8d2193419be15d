/*
 * Shows a searchable list of hospitals or reasons and writes the picked entry into the shared
 * draft. The route's data select the picker object, which supplies the page name, the read, the
 * failure label and the tracking fields, so the page itself handles both lists alike. After a
 * pick, or a failed read, it goes back to the step named in `below`.
 */
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import { ListLargeTemplateComponent } from '@ui/templates/list-large/list-large-template-component';
import { DECLARATION_TOOL } from '../../data/declaration-steps';
import { HospitalizationDeclarationService } from '../../data/hospitalization-declaration-service';
import {
  HOSPITAL_PICKER,
  type PickerChoice,
  REASON_PICKER,
  type ReferencePicker,
  initListLargeTemplateData,
} from '../../data/reference-pickers';
import { SMAService } from '../../data/sma-service';

/** The member searches a list and picks one entry, which goes into the draft. The route's data say which list. */
@Component({
  selector: 'app-reference-picker',
  imports: [ListLargeTemplateComponent],
  template: `
    <app-list-large-template
      [listLargeData]="listLargeData"
      [showSkeletonList]="!choices"
      (inputEvent)="search($event)"
      (rowClickedEvent)="pick($event)"
      (rowPictoClickedEvent)="pick($event)"
    />
  `,
})
export class ReferencePickerPage extends BasePage {
  private readonly declarationService = inject(HospitalizationDeclarationService);
  private readonly smaService = inject(SMAService);
  /**
   * Has to stay above `track` and `listLargeData`, whose initializers use it.
   */
  private readonly picker = injectPicker();
  private readonly stepRoute = inject(ActivatedRoute).snapshot.data['below'] as string;
  private readonly track = injectTracker({ ...DECLARATION_TOOL, ...this.picker.step });

  protected listLargeData = initListLargeTemplateData(this.picker);
  protected choices?: PickerChoice[];

  constructor() {
    // The fields are not set until the base constructor has returned, so the picker is looked up a
    // second time here.
    super(injectPicker().pageName);
  }

  override init(): void {
    this.load(this.picker.read(this.smaService), {
      label: this.picker.failureLabel,
      next: choices => {
        this.choices = choices;
        this.search();
      },
      error: async failure => {
        // The way back waits until showFailure has finished.
        await this.showFailure(failure);
        await this.returnToStep();
      },
    });
    this.track();
  }

  protected search(text?: string): void {
    // Starts from the full choices each time and not from the last result, so a shorter text can
    // bring entries back.
    this.listLargeData = initListLargeTemplateData(this.picker, this.choices, text);
  }

  protected pick({ args: answers }: RowLargeData): void {
    // A row without args carries no answer, so a click on it changes nothing.
    if (answers) {
      this.declarationService.changeStay(answers);
      this.track();
      void this.returnToStep();
    }
  }

  /** After the browser's forward button, the page below this one in Ionic's stack may be an earlier one. */
  private returnToStep(): Promise<void> {
    return this.navigateBack(this.stepRoute);
  }
}

function injectPicker(): ReferencePicker {
  return inject(ActivatedRoute).snapshot.data['list'] === 'hospitals' ? HOSPITAL_PICKER : REASON_PICKER;
}
