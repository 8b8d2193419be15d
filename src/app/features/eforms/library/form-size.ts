/*
 * The forms library walks over all fields and copies or watches all data, and a form on which it has to be interrupted
 * is closed. So what is too large for that, or contains itself, is taken out first, and the rest of the form goes on.
 */
import { Logger } from '@core/logging/logger';
import type { FormlyFieldConfig, FormlyFormOptions } from '@ngx-formly/core';
import { checkData, createDataScale, isObject } from './interpreter/guard';

const MAX_FIELDS = 5000;

const watchedOptions = new WeakSet<object>();

export function checkWhatIsCopied(options: FormlyFormOptions): void {
  // The library makes these two anew at each build.
  const { resetModel, updateInitialValue } = options;
  options.resetModel = model => resetModel?.(checkData(model));
  options.updateInitialValue = model => updateInitialValue?.(checkData(model));
  if (!watchedOptions.has(options)) {
    trimAfterEachPass(options);
    watchedOptions.add(options);
  }
}

/**
 * The library copies the model after each pass over the form's expressions, so at each key. The tables, which are most
 * of it, are left to the next build. The library sets its function later.
 */
function trimAfterEachPass(options: FormlyFormOptions): void {
  type Pass = (field: FormlyFieldConfig, ignoreCache?: boolean) => void;
  let pass: Pass | undefined = options.checkExpressions;
  const passAndTrim: Pass = (field, ignoreCache) => {
    pass?.(field, ignoreCache);
    if (field && !field.parent) {
      trimMembers(field, 'model', createDataScale(), 'tables');
    }
  };
  Object.defineProperty(options, 'checkExpressions', {
    enumerable: true,
    configurable: false,
    get: () => pass && passAndTrim,
    set: (given: Pass) => void (pass ??= given),
  });
}

export function trimForm(root: FormlyFieldConfig): void {
  const fits = createDataScale();
  trimMembers(root, 'model', fits);
  trimMembers(root.options ?? {}, 'formState', fits);
  // The loop also meets the fields that it adds.
  const fields = new Set([root]);
  for (const field of fields) {
    trimMembers(field, 'props', fits);
    if (!fits(field.defaultValue)) {
      field.defaultValue = undefined;
      report('defaultValue');
    }
    trimGroup(field, fields);
  }
}

function trimGroup(field: FormlyFieldConfig, met: Set<FormlyFieldConfig>): void {
  const group = field.fieldGroup ?? [];
  const kept = group.filter(child => !child || (!met.has(child) && met.size < MAX_FIELDS && met.add(child)));
  if (kept.length < group.length) {
    field.fieldGroup = kept;
    report('fieldGroup');
  }
}

function trimMembers(holder: object, name: string, fits: (value: unknown) => boolean, except?: string): void {
  const record: unknown = Reflect.get(holder, name);
  if (!isObject(record)) {
    return;
  }
  const excess = Object.keys(record).filter(key => key !== except && !fits(Reflect.get(record, key)));
  if (excess.length > 0) {
    report(name);
  }
  if (!excess.every(key => Reflect.deleteProperty(record, key))) {
    Reflect.set(holder, name, {});
  }
}

function report(place: string): void {
  Logger.error(`E-forms script - ${place}`, 'A part is dropped: it is too large, or stands in too many places.');
}
