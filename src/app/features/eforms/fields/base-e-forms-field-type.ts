import { ChangeDetectorRef, Directive, inject } from '@angular/core';
import { FieldType, type FieldTypeConfig } from '@ngx-formly/core';

/** The base of the field types that hold a value. Formly creates one spare instance of each: keep constructors idle. */
@Directive()
export abstract class BaseEFormsFieldType extends FieldType<FieldTypeConfig> {
  private readonly fieldDrawing = inject(ChangeDetectorRef);

  /** A box without a `pattern` would get that of the definition, which the browser reads by stricter rules than Angular. */
  protected readonly anyText = '.*';

  /** No field is marked in a section that the member sees for the first time. */
  get isInvalid(): boolean {
    return this.formControl.status === 'INVALID' && !this.formState.hideEmptyRequiredFieldMesssage;
  }

  /**
   * The answer is drawn before the form hears of it. A script may take it back at once: Angular would then find the
   * value of before, draw nothing, and leave the refused answer on the screen.
   */
  protected storeAnswer(value: unknown): void {
    this.formControl.markAsDirty();
    this.formControl.setValue(value, { emitEvent: false, onlySelf: true });
    this.fieldDrawing.detectChanges();
    this.formControl.setValue(value);
  }
}
