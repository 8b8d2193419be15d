/*
 * Asks up to three radio questions and collects the answers until the primary button may be used.
 * A tap in any group goes through one handler, which stores the value, reports it on that group's
 * own output and then checks whether the form is complete. The answers live in the component, not
 * in the page's record, and go out together when the primary button is tapped.
 */
import { Component, input, output } from '@angular/core';
import { ButtonComponent } from '../../components/button-component';
import { PageComponent } from '../../components/page-component';
import { RadioComponent } from '../../components/radio/radio-component';
import type { RadioGroupChoices, SystemFormRadioData } from './system-form-radio-data';

/**
 * Up to three questions with one answer each. The primary button can be tapped once the member has answered every one;
 * an answer that the page's record has ticked from the start does not count.
 */
@Component({
  selector: 'app-system-form-radio-template',
  imports: [ButtonComponent, PageComponent, RadioComponent],
  template: `
    @let data = systemFormRadioData();
    <app-page
      isGrey
      [header]="data?.navBarDetailsData"
      [showHeaderSkeleton]="data?.showSkeleton"
      [isWaiting]="!data"
      [isLoading]="data?.showSkeleton"
    >
      <div [class.unlabelled]="!data?.firstRadioData?.title" [inert]="data?.primaryButtonIsLoading">
        @for (group of groups; track group) {
          <app-radio [radioData]="data?.[group.record]" (radioGroupChangeEvent)="choose(group, $event)" />
        }
      </div>
      @if (!data?.showSkeleton) {
        <div footer>
          <app-button
            look="C08C"
            [text]="data?.secondaryButtonText"
            [isDisabled]="data?.primaryButtonIsLoading"
            (tapped)="secondaryBtnClickedEvent.emit()"
          />
          <app-button
            [text]="data?.primaryButtonText"
            [isDisabled]="!isComplete || data?.primaryButtonIsLoading"
            [isLoading]="data?.primaryButtonIsLoading"
            (tapped)="primaryBtnClickedEvent.emit(choices)"
          />
        </div>
      }
    </app-page>
  `,
  styles: `
    .unlabelled {
      padding-top: var(--vl-gap);
    }
  `,
  host: { class: 'ion-page' },
})
export class SystemFormRadioTemplateComponent {
  readonly systemFormRadioData = input<SystemFormRadioData | null>();
  readonly firstRadioGroupChangeEvent = output<unknown>();
  readonly secondRadioGroupChangeEvent = output<unknown>();
  readonly thirdRadioGroupChangeEvent = output<unknown>();
  readonly primaryBtnClickedEvent = output<RadioGroupChoices>();
  readonly secondaryBtnClickedEvent = output();

  /**
   * Ties each question in the record to its answer and its output. It must stand below the
   * outputs, because fields are initialised from top to bottom. The literal types from 'as const'
   * let the names serve as keys of the record and of the choices.
   */
  protected readonly groups = [
    { record: 'firstRadioData', choice: 'firstChoiceRadioGroup', changed: this.firstRadioGroupChangeEvent },
    { record: 'secondRadioData', choice: 'secondChoiceRadioGroup', changed: this.secondRadioGroupChangeEvent },
    { record: 'thirdRadioData', choice: 'thirdChoiceRadioGroup', changed: this.thirdRadioGroupChangeEvent },
  ] as const;

  /**
   * Replaced by a new object at each tap, so choices already handed to the page do not change
   * afterwards.
   */
  protected choices: RadioGroupChoices = {};
  /** Stays true, also when the page replaces its record. */
  protected isComplete = false;

  /**
   * The value has to be stored before the check, which reads it from the choices.
   */
  protected choose({ choice, changed }: (typeof this.groups)[number], value: unknown): void {
    this.choices = { ...this.choices, [choice]: value };
    changed.emit(value);
    this.isComplete ||= this.checkIfAllRadioGroupAreChecked();
  }

  /**
   * Questions missing from the record are skipped, but the first must exist. With a first and a
   * third question, {first: 'a1'} alone gives false, and adding 'c1' gives true. An answer counts
   * by being truthy, so false, 0 or an empty text leaves its question open.
   */
  private checkIfAllRadioGroupAreChecked(): boolean {
    const data = this.systemFormRadioData();
    return !!data?.firstRadioData && this.groups.every(({ record, choice }) => !data[record] || this.choices[choice]);
  }
}
