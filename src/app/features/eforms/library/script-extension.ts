import { Component, Injectable, type Provider, inject } from '@angular/core';
import {
  type ConfigOption,
  FieldType,
  FormlyConfig,
  type FormlyExtension,
  type FormlyFieldConfig,
  provideFormlyCore,
} from '@ngx-formly/core';
import { MODEL_PREFIX, reporter, wrapValidators, writeResult } from './field-scripts';
import { checkWhatIsCopied, trimForm } from './form-size';
import { countWithoutPause } from './interpreter/budget';
import { OpenForm } from './open-form';
import { type ValidationExtension, withBoundedPatterns } from './pattern-validator';
import { secureControl, secureField, secureRoot } from './secured-field';

/** The forms library's own extension. It offers no public way to take over the writing of a result. */
interface ExpressionExtension extends FormlyExtension {
  evalExpr(this: ExpressionExtension, field: FormlyFieldConfig, path: string, value: unknown): void;
}

/** For these the forms library does more than write: it also tells the controls. */
const DISABLING_PATHS = ['props.disabled', 'templateOptions.disabled'];
/** Each write to the model runs all expressions again, so one that gives the time, say, would go on for ever. */
const MAX_WRITES_WITHOUT_PAUSE = 50;
/** The forms library's first extension has -250, and must meet no field that is not secured. */
const FIRST = -1000;

/** Replaces the forms library's own, which passes over Angular's sanitiser for a field with `props.safeHtml`. */
@Component({ selector: 'app-e-forms-sanitized-template', template: '<div [innerHTML]="markup"></div>' })
class SanitizedTemplateType extends FieldType {
  protected get markup(): string {
    return String(this.field.template ?? '');
  }
}

function prePopulate(field: FormlyFieldConfig): void {
  secureField(field);
  if (!field.parent) {
    secureRoot(field);
    trimForm(field);
  }
  wrapValidators(field);
}

function onPopulate({ parent, options }: FormlyFieldConfig): void {
  if (!parent && options) {
    checkWhatIsCopied(options);
  }
}

function postPopulate(field: FormlyFieldConfig): void {
  secureControl(field.formControl);
}

const scriptExtensionConfig: ConfigOption = {
  extensions: [{ name: 'e-forms-scripts', extension: { prePopulate, onPopulate, postPopulate }, priority: FIRST }],
  types: [{ name: 'formly-template', component: SanitizedTemplateType }],
};

/** A write that throws would keep the forms library's lock, and no condition of the form would run any more. */
function withGuardedWrites(original: ExpressionExtension): ExpressionExtension {
  const extension: ExpressionExtension = Object.create(original);
  extension.evalExpr = (field, path, value) => {
    try {
      if (path.startsWith(MODEL_PREFIX) && countWithoutPause(`${field.id} ${path}`) > MAX_WRITES_WITHOUT_PAUSE) {
        throw new RangeError('The expression gives another result each time.');
      }
      if (path.startsWith(MODEL_PREFIX) || DISABLING_PATHS.includes(path)) {
        original.evalExpr(field, path, value);
      } else {
        writeResult(field, path, value);
        field.options?.fieldChanges?.next({ field, type: 'expressionChanges', property: path, value });
      }
    } catch (failure) {
      reporter(field, `expressions.${path}`)(failure);
    }
  };
  return extension;
}

function guarded(name: string, extension: FormlyExtension): FormlyExtension {
  if (name === 'field-validation') {
    return withBoundedPatterns(extension as ValidationExtension);
  }
  return name === 'field-expression' ? withGuardedWrites(extension as ExpressionExtension) : extension;
}

@Injectable()
class GuardedFormlyConfig extends FormlyConfig {
  /** In an ordinary record the name "constructor" finds `Object`, and the forms library writes to what it finds. */
  override validators = Object.create(null);

  constructor() {
    super();
    inject(OpenForm);
  }

  override addConfig(config: ConfigOption | ConfigOption[]): void {
    if (Array.isArray(config)) {
      super.addConfig(config);
      return;
    }
    const extensions = config.extensions?.map(option => ({
      ...option,
      extension: guarded(option.name, option.extension),
    }));
    super.addConfig({ ...config, extensions });
  }
}

/** In place of `provideFormlyCore`, for a page that shows a definition of the gateway. */
export function provideFormlyForScripts(configs: ConfigOption[]): Provider[] {
  return [
    provideFormlyCore([...configs, scriptExtensionConfig]),
    { provide: FormlyConfig, useClass: GuardedFormlyConfig },
    OpenForm,
  ];
}
