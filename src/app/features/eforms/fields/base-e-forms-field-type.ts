import { ChangeDetectorRef, Directive, type OnDestroy, type OnInit, inject } from '@angular/core';
import { FieldType, type FieldTypeConfig } from '@ngx-formly/core';
import { type Subscription, merge } from 'rxjs';
import { hasOutdatedAnswer, rememberWhereGiven } from '../data/field-options';
import { FormFieldTreeService } from './form-field-tree-service';
import { isFieldValueWritten, silentChangesOf, writeFieldValue } from './write-field-value';

/** The base of the field types that hold a value. Formly creates one spare instance of each: keep constructors idle. */
@Directive()
export abstract class BaseEFormsFieldType extends FieldType<FieldTypeConfig> implements OnInit, OnDestroy {
  private readonly tree = inject(FormFieldTreeService);
  private readonly fieldDrawing = inject(ChangeDetectorRef);
  private changes?: Subscription;

  /** A box without a `pattern` would get that of the definition, which the browser reads by stricter rules than Angular. */
  protected readonly anyText = '.*';

  ngOnInit(): void {
    this.changes = merge(this.formControl.valueChanges, silentChangesOf(this.formControl)).subscribe(() =>
      queueMicrotask(() => this.sendWhatIsShown()),
    );
  }

  ngOnDestroy(): void {
    this.changes?.unsubscribe();
  }

  /** No field is marked in a section that the member sees for the first time. */
  get isInvalid(): boolean {
    return this.tree.errorNamesOf(this.field).length > 0 && !this.formState.hideEmptyRequiredFieldMesssage;
  }

  /** Nothing while the control still holds the answer of another question with the same key. */
  protected get answer(): unknown {
    return hasOutdatedAnswer(this.field) ? undefined : this.formControl.value;
  }

  protected storeAnswer(value: unknown): void {
    this.showAnswer(value);
    this.formControl.setValue(value);
  }

  /**
   * The answer is drawn before the form hears of it. A script may take it back at once: Angular would then find the
   * value of before, draw nothing, and leave the refused answer on the screen.
   */
  protected showAnswer(value: unknown): void {
    rememberWhereGiven(this.field, value);
    this.formControl.markAsDirty();
    this.formControl.setValue(value, { emitEvent: false, onlySelf: true });
    this.fieldDrawing.detectChanges();
  }

  /** Formly misses a value that a script sets with `emitEvent: false`, and then also the member's next answer if it is the one before. */
  private sendWhatIsShown(): void {
    if (!this.changes?.closed && !isFieldValueWritten(this.field)) {
      writeFieldValue(this.field, this.formControl.value, { emitEvent: false });
    }
  }
}
