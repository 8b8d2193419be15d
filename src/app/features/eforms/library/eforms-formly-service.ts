import { Injectable } from '@angular/core';
import type { FormGroup } from '@angular/forms';
import { isObject } from './interpreter/guard';

@Injectable({ providedIn: 'root' })
export class EFormsFormlyService {
  /** Validates the direct controls of the holder's `form` again. A script passes its `this`. */
  forceAllFieldsValidation(holder: unknown): void {
    if (!isObject(holder)) {
      throw new TypeError('The holder of a form is expected.');
    }
    const { form } = holder as { form?: FormGroup };
    Object.values(form?.controls ?? {}).forEach(control => control.updateValueAndValidity());
  }
}
