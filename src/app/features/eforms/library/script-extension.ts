import { Component, Injectable, NgZone, type Provider, inject } from '@angular/core';
import {
  type ConfigOption,
  FieldType,
  FormlyConfig,
  type FormlyExtension,
  type FormlyFieldConfig,
  provideFormlyCore,
} from '@ngx-formly/core';
import {
  type ExpressionExtension,
  type ValidationExtension,
  withForgivingValidators,
  withInterpretedExpressions,
} from './field-scripts';
import { guardGroup } from './guarded-group';
import { allow } from './interpreter/guard';
import { copyOf } from './script-values';
import { checkBuiltField, guardObservers } from './secured-field';

/** The forms library's first extension has -250, and must meet no field that is not secured. */
const FIRST = -1000;

/** Replaces the forms library's own, which passes over Angular's sanitiser for a field with `props.safeHtml`. */
@Component({ selector: 'app-e-forms-sanitized-template', template: '<div [innerHTML]="markup"></div>' })
class SanitizedTemplateType extends FieldType {
  protected get markup(): string {
    return String(this.field.template ?? '');
  }
}

type Run = (...args: unknown[]) => void;

/** What becomes of the functions that the forms library puts into the options of a form. Scripts may call these alone. */
const GUARDED_FUNCTIONS: Record<string, (run: Run, options: object) => Run> = {
  build: run => run,
  detectChanges: run => run,
  // The library copies the members of a new model, and a copy of a control would show what the control hides.
  resetModel: (run, options) => model => run(copyOf(model ?? Reflect.get(options, '_initialModel'))),
  updateInitialValue: run => model => run(copyOf(model)),
  // A condition may also change a list or a record in place, which the library does not notice.
  checkExpressions: (run, options) => (field, isForced) => {
    run(field, isForced);
    if (field) {
      Reflect.get(options, '_detectChanges')(field);
    }
  },
};

const guardedOptions = new WeakSet<object>();

/** The functions are replaced as they arrive, because a script can run before the form is built. */
function guardOptions(options: object): void {
  if (guardedOptions.has(options)) {
    return;
  }
  guardObservers(options);
  for (const [name, guarded] of Object.entries(GUARDED_FUNCTIONS)) {
    // The forms library has given the options their `build` already.
    let current: unknown = allow(Object.getOwnPropertyDescriptor(options, name)?.value);
    const set = (run: Run) => void (current = allow(guarded(run, options)));
    Object.defineProperty(options, name, { get: () => current, set, enumerable: true, configurable: false });
  }
  guardedOptions.add(options);
}

function prePopulate(field: FormlyFieldConfig): void {
  checkBuiltField(field);
  if (!field.parent && field.options) {
    guardOptions(field.options);
  }
}

/** By now the forms library has given the field its `get`. */
function onPopulate(field: FormlyFieldConfig): void {
  allow(field.get);
}

function postPopulate({ formControl }: FormlyFieldConfig): void {
  guardGroup(formControl);
}

const scriptExtensionConfig: ConfigOption = {
  extensions: [
    {
      name: 'e-forms-scripts',
      extension: { prePopulate, onPopulate, postPopulate },
      priority: FIRST,
    },
  ],
  types: [{ name: 'formly-template', component: SanitizedTemplateType }],
};

@Injectable()
class GuardedFormlyConfig extends FormlyConfig {
  /** In an ordinary record the name "constructor" finds `Object`, and the forms library writes to what it finds. */
  override types = Object.create(null);
  override validators = Object.create(null);

  private readonly zone = inject(NgZone);

  override addConfig(config: ConfigOption | ConfigOption[]): void {
    if (Array.isArray(config)) {
      super.addConfig(config);
      return;
    }
    const extensions = config.extensions?.map(({ name, extension, ...rest }) => ({
      ...rest,
      name,
      extension: this.replace(name, extension),
    }));
    super.addConfig({ ...config, extensions });
  }

  /** The forms library reads the name several times, and an object of a script could give another one each time. */
  override getType(name: FormlyFieldConfig['type'], throwIfNotFound?: boolean) {
    return super.getType(String(name), throwIfNotFound);
  }

  private replace(name: string, extension: FormlyExtension): FormlyExtension {
    if (name === 'field-validation') {
      return withForgivingValidators(extension as ValidationExtension);
    }
    // A timer within Angular's zone would have it refresh the page.
    const afterTurn = (run: () => void) => void this.zone.runOutsideAngular(() => setTimeout(run));
    return name === 'field-expression'
      ? withInterpretedExpressions(extension as ExpressionExtension, afterTurn)
      : extension;
  }
}

/** In place of `provideFormlyCore`, for a page that shows a definition of the gateway. */
export function provideFormlyForScripts(configs: ConfigOption[]): Provider[] {
  return [
    provideFormlyCore([...configs, scriptExtensionConfig]),
    { provide: FormlyConfig, useClass: GuardedFormlyConfig },
  ];
}
