import { type AbstractControl, FormGroup } from '@angular/forms';
import { copyMembers } from './interpreter/patterns';

interface Options {
  onlySelf?: boolean;
  emitEvent?: boolean;
}

const readable = <T extends object | undefined>(value: T): T => value && (copyMembers({}, value) as T);

/**
 * Angular gives each control of a group the member of its name, of whatever object the group is given, and the controls
 * get their names from the keys of a form. So from a guarded group they get only what a script could read itself.
 */
class GuardedGroup extends FormGroup {
  override setControl(name: string, control: AbstractControl, options?: Options): void {
    guardGroup(control);
    super.setControl(name, control, options);
  }

  override setValue(value: object, options?: Options): void {
    super.setValue(readable(value), options);
  }

  override patchValue(value: object, options?: Options): void {
    super.patchValue(readable(value), options);
  }

  override reset(value?: object, options?: Options): void {
    super.reset(readable(value), options);
  }
}

/** In an ordinary record, a group finds a control for the name "constructor" before it has one. */
const CONTROLS_PROTOTYPE = { __proto__: null, hasOwnProperty: Object.prototype.hasOwnProperty };

/** The forms library creates the groups itself, and offers no way to give it another class. */
export function guardGroup(control: AbstractControl | undefined): void {
  if (control instanceof FormGroup && !(control instanceof GuardedGroup)) {
    // The group itself comes last: if an error interrupts this, the next call begins again.
    Object.values(control.controls).forEach(guardGroup);
    Object.setPrototypeOf(control.controls, CONTROLS_PROTOTYPE);
    Object.setPrototypeOf(control, GuardedGroup.prototype);
  }
}
