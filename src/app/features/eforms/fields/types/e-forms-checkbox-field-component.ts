/*
 * Draws a yes-or-no answer as a switch or as a button, and keeps it in the form control as a
 * boolean. The template reads `isChecked`, and a change goes through `onChange` to `storeAnswer`
 * of the base class. In the button form nothing stores false, and the button leaves the screen
 * once the answer is true.
 */
import { Component } from '@angular/core';
import { IonButton } from '@ionic/angular/standalone';
import { ToggleDirective } from '@ui/ionic/toggle-directive';
import { BaseEFormsFieldType } from '../base-e-forms-field-type';

/** A switch, or with the `displayType` "button" a confirmation that cannot be taken back. */
@Component({
  selector: 'app-e-forms-checkbox-field',
  imports: [IonButton, ToggleDirective],
  template: `
    @if (props['displayType'] !== 'button') {
      <ion-toggle
        justify="space-between"
        [attr.aria-label]="props.label ? null : props['invisibleLabel']"
        [checked]="isChecked"
        [disabled]="props.disabled ?? false"
        (ionChange)="onChange($event.detail.checked)"
      >
        <span class="C05AU">{{ props.label }}</span>
      </ion-toggle>
    } @else if (!isChecked) {
      <ion-button class="C08C" expand="block" [disabled]="props.disabled ?? false" (click)="onChange(true)">
        <span>{{ props.label }}</span>
      </ion-button>
    }
  `,
  styles: `
    ion-toggle {
      display: block;
      padding: 0.75rem min(1rem, 4.5vw);
      border: 1.5px solid var(--vl-edge);
      border-radius: var(--vl-radius-small);
      background: var(--vl-card);
    }
    ion-button {
      margin: 0;
    }
    span {
      overflow-wrap: anywhere;
      white-space: normal;
    }
  `,
})
export class EFormsCheckboxFieldComponent extends BaseEFormsFieldType {
  /** Not a Formly hook, which the `onInit` of a definition would replace. */
  override ngOnInit(): void {
    super.ngOnInit();
    // Only the empty text is replaced. An undefined or null value stays as it is, though it too is
    // drawn as off.
    if (this.formControl.value === '') {
      this.storeAnswer(false);
    }
  }

  /**
   * Strict, so that a text such as "true" or the number 1 leaves the switch off.
   */
  protected get isChecked(): boolean {
    return this.answer === true;
  }

  protected onChange(isChecked: boolean): void {
    this.storeAnswer(isChecked);
  }
}
