import { type AbstractControl, FormGroup } from '@angular/forms';
import type { FormlyExtension, FormlyFieldConfig } from '@ngx-formly/core';

/**
 * All fields of a form lie in the group "ef", and each time Formly builds the form it validates that whole group again
 * for each of them. With 300 fields that is half the time of a change of section. Here the group waits until the end.
 */
export const validateGroupsOnce: FormlyExtension = {
  prePopulate(field) {
    for (const group of groupsOfRoot(field)) {
      group.updateValueAndValidity = () => undefined;
    }
  },
  postPopulate(field) {
    for (const group of groupsOfRoot(field)) {
      Reflect.deleteProperty(group, 'updateValueAndValidity');
      group.updateValueAndValidity();
    }
  },
};

function groupsOfRoot({ parent, form }: FormlyFieldConfig): AbstractControl[] {
  return parent ? [] : Object.values(form?.controls ?? {}).filter(control => control instanceof FormGroup);
}
