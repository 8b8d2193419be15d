/*
 * Draws real formly forms from serialized definitions and checks both what their scripts can do
 * and what stays out of their reach. `show` parses a definition into the page of a `TestForm`,
 * draws it and gives handles for typing and rebuilding; `attack` builds on it and runs a body as a
 * change handler. Scripts have the page as `this`, so they leave their findings there for the test
 * to read. `Logger.error` is mocked for each test, which lets the tests count the reports.
 */
import { Component, Injector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { Logger } from '@core/logging/logger';
import {
  FieldType,
  type FieldTypeConfig,
  FormlyAttributes,
  type FormlyFieldConfig,
  FormlyForm,
} from '@ngx-formly/core';
import { eventually } from '@testing/eventually';
import { writeFieldValue } from '../fields/write-field-value';
import { EFormsServiceFactory } from './eforms-service-factory';
import { isHiddenName } from './interpreter/guard';
import { provideFormlyForScripts } from './script-extension';

const TOKEN = 'the-secret-token';

/**
 * The `data-key` attribute is how `box` finds the input of a field.
 */
@Component({
  selector: 'app-test-input',
  imports: [ReactiveFormsModule, FormlyAttributes],
  template: '<input [formControl]="formControl" [formlyAttributes]="field" [attr.data-key]="key" />',
})
class TestInput extends FieldType<FieldTypeConfig> {
  /**
   * Stands for something private on a component; the tests with `PATH` try to get from a field to
   * this value.
   */
  readonly session = { token: TOKEN };
}

@Component({
  selector: 'app-test-form',
  imports: [FormlyForm],
  providers: [
    provideFormlyForScripts([
      {
        types: [
          { name: 'input', component: TestInput },
          { name: 'text', extends: 'input' },
        ],
      },
    ]),
  ],
  template: '<formly-form [form]="page.form" [fields]="page.fields" [model]="page.model" [options]="page.options" />',
})
class TestForm {
  /**
   * Bound to the form and also the `this` of the scripts. `loot` takes what a script under
   * `attack` returned.
   */
  readonly page = {
    form: new FormGroup({}),
    fields: [] as FormlyFieldConfig[],
    model: { ef: {} as Record<string, unknown> },
    options: { formState: { step: 1 } },
    eFormsServiceFactory: TestBed.inject(EFormsServiceFactory),
    loot: undefined as unknown,
  };
}

/**
 * The names form a single entry, even 'field, event', since the parser joins the entries with
 * commas anyway.
 */
const script = (names: string, body: string) => ({ eFormsSerializedFunction: { argumentNames: [names], body } });
const input = (key: string, more: object = {}) => ({ key, type: 'input', ...more });

function show(fields: object[], ef: object = {}) {
  const fixture = TestBed.createComponent(TestForm);
  const { page } = fixture.componentInstance;
  // Has to come before the first `refresh`, because it fills the `page.fields` from which the form
  // is drawn.
  page.eFormsServiceFactory.eFormsConfigurationService.parseFormConfiguration({ model: { ef }, fields }, page);
  const refresh = () => {
    fixture.changeDetectorRef.markForCheck();
    // `false` leaves out Angular's second pass, which throws when a binding has changed during the
    // first, as scripts may cause.
    fixture.detectChanges(false);
  };
  refresh();
  const element: HTMLElement = fixture.nativeElement;
  const box = (key: string) => element.querySelector<HTMLInputElement>(`[data-key="${key}"]`);
  // 'input' brings the text into the form control, 'change' calls the handler in `props.change`. A
  // hidden field has no box, so typing into it throws.
  const type = (key: string, text: string) => {
    box(key)!.value = text;
    ['input', 'change'].forEach(name => box(key)!.dispatchEvent(new Event(name)));
    refresh();
  };
  const rebuild = () => {
    page.fields[0].options!.build!();
    refresh();
  };
  return { page, element, box, type, rebuild };
}

/** The paths to all objects that can be reached from a value by names that a script may use. */
function roadsFrom(start: object): Map<object, string> {
  const roads = new Map([[start, 'page']]);
  // A `Map` also visits entries added during the loop, so it serves as the queue of the search.
  // The check with `has` ends cycles.
  for (const [holder, path] of roads) {
    // Getters of a class stand on its prototype, so the search climbs the chain, stopping before
    // `Object.prototype`.
    for (let level = holder; level && level !== Object.prototype; level = Object.getPrototypeOf(level)) {
      const members = Object.entries(Object.getOwnPropertyDescriptors(level));
      for (const [name, { value, get }] of members.filter(([key]) => !isHiddenName(key) && key !== 'constructor')) {
        // The getter runs with `holder` as `this`, since the prototype on which it was found has
        // no state of its own. Functions are not followed.
        const found: unknown = get ? Reflect.get(holder, name) : value;
        if (typeof found === 'object' && found && !roads.has(found)) {
          roads.set(found, `${path}.${name}`);
        }
      }
    }
  }
  return roads;
}

describe('Scripts in a form', () => {
  let log: ReturnType<typeof vi.spyOn>;
  const logged = () => log.mock.calls.map((call: unknown[]) => call.join(' '));
  // The mock is itself a function, and Vitest would call a function returned from `beforeEach` as
  // a clean-up; `void` prevents that.
  beforeEach(() => void (log = vi.spyOn(Logger, 'error').mockImplementation(() => undefined)));
  afterEach(() => vi.restoreAllMocks());

  // The same condition in the different ways to write it, as script and as text. The long text
  // also demands that `window` is unknown; if it were visible, the field would show at once and
  // the first check would fail.
  it.each([
    { expressions: { hide: script('field', 'return !this.model.ef.a.includes("x")') } },
    {
      expressions: {
        hide: '!model.ef.a.includes("x") && formState.step === 1 && this.field === field && typeof window == "undefined"',
      },
    },
    {
      hideExpression: script(
        'model, state, field',
        'return !model.ef.a.includes("x") && state.step === 1 && !!field.key',
      ),
    },
    { hideExpression: '!model.ef.a.includes("x")' },
    { expressionProperties: { hide: script('model', 'return !model.ef.a.includes("x")') } },
    { expressionProperties: { hide: '!model.ef.a.includes("x")' } },
  ])('hide and show a field: %j', condition => {
    const { box, type, rebuild } = show([input('ef.a'), input('ef.b', condition)], { a: '' });
    expect(box('ef.b')).toBeNull();
    // The condition has to work after a second build too. Then "x" makes `includes` true, and
    // `hide` becomes false.
    rebuild();
    type('ef.a', 'x');
    expect(box('ef.b')).not.toBeNull();
    expect(logged()).toEqual([]);
  });

  it('subscribe to a control, write to the model and add a field', () => {
    const onInit = script(
      'field',
      `field.formControl.valueChanges.subscribe(value => {
        this.model.ef.b = value.toUpperCase();
        this.fields.push({ key: 'ef.c', type: 'input', defaultValue: field.form.get('ef.a').value });
      })`,
    );
    const { box, type, rebuild } = show([input('ef.a', { hooks: { onInit } }), input('ef.b')]);
    // Typing runs the subscriber, which writes "X" to ef.b and pushes a field with the default
    // "x". The rebuild then sets up that new field.
    type('ef.a', 'x');
    rebuild();
    expect([box('ef.b')?.value, box('ef.c')?.value]).toEqual(['X', 'x']);
  });

  // Each of the 70 rounds changes n and has the expressions checked at once. A result that changes
  // for a good reason must not be taken for an endless one, so the last total counts and nothing
  // is logged.
  it('keep a total right that changes many times in one turn', () => {
    const change = script(
      'field',
      'for (let n = 1; n <= 70; n++) { this.model.ef.n = n; field.options.checkExpressions(field.parent) }',
    );
    const total = input('ef.total', { expressions: { 'model.ef.total': 'model.ef.n' } });
    const { page, type } = show([input('ef.a', { props: { change } }), total]);
    type('ef.a', 'x');
    expect([page.model.ef['total'], logged()]).toEqual([70, []]);
  });

  it('show a total that is no number before the first answer', async () => {
    // Without an answer the product is NaN, which differs from itself, so a plain comparison would
    // report a change at each check.
    const total = input('ef.total', { expressions: { 'model.ef.total': 'model.ef.a * 2' } });
    const { box, type } = show([input('ef.a'), total]);
    await new Promise(resolve => setTimeout(resolve));
    type('ef.a', '4');
    expect(box('ef.total')?.value).toBe('8');
  });

  it('soon stop an expression that gives another result each time, as the time does', () => {
    // `++` gives a new result at each check. While ef.a is empty, `&&` stops before it, so the
    // count starts with the typing.
    const endless = input('ef.b', { expressions: { 'model.ef.b': 'model.ef.a && ++model.ef.runs' } });
    const { page, type } = show([input('ef.a'), endless], { runs: 0 });
    type('ef.a', 'x');
    expect(page.model.ef['runs']).toBeLessThan(100);
  });

  it.each([
    ['throws', script('', 'throw new Error("no")')],
    ['loops for ever', script('', 'for (;;);')],
    ['calls itself for ever', script('', '(function f() { f() })()')],
    ['gives a record that contains itself', script('', 'var r = {}; r.r = r; return r')],
    ['is a text that does not compile', 'model.('],
  ])(
    'go on when an expression %s: the definition holds, and the place is logged once',
    (_, failing) => {
      // The label never had a good result, so "Nom" from the definition must remain, and the other
      // field must still react. One report is expected although the expression is checked
      // repeatedly. The loop and the recursion end only by a limit, hence the timeout of a minute.
      const { page, box, type } = show([
        input('ef.a', { props: { label: 'Nom' }, expressions: { 'props.label': failing } }),
        input('ef.b', { expressions: { hide: '!model.ef.a' } }),
      ]);
      type('ef.a', 'x');
      expect(box('ef.b')).not.toBeNull();
      expect(page.fields[0].props?.label).toBe('Nom');
      expect(logged()).toEqual([expect.stringContaining('field "ef.a" - expressions.props.label')]);
    },
    60_000,
  );

  it('log once where a target or a table is missing, and write to the targets that exist', () => {
    const countries = script('', 'return this.eFormsServiceFactory.qovFullService.f_getPaysISOCodeList().length');
    // `props.a` does not exist, so the first target is reported. In the second, 'x.y' in brackets
    // is one key with a dot, not two steps. The third counts the rows of a table that the model
    // lacks, which gives 0.
    const expressions = { 'props.a.b': 'model.ef.a', "props.list[0]['x.y']": 'model.ef.a', 'props.count': countries };
    const { page, type } = show([input('ef.a', { props: { list: [{}] }, expressions })]);
    type('ef.a', 'x');
    expect(page.fields[0].props).toMatchObject({ list: [{ 'x.y': 'x' }], count: 0 });
    expect(logged()).toEqual([
      expect.stringContaining('field "ef.a" - expressions.props.a.b'),
      expect.stringContaining('model.tables.paysIsoCode'),
    ]);
  });

  it('keep the last good result of an expression, and the answer that a failing one should have filled', () => {
    // "7" matches and gives the label "7". For "x" the match is null, so `[0]` throws and the
    // label stays. `missing()` throws from the start, so ef.b keeps its prefilled answer.
    const { page, type } = show(
      [
        input('ef.a', { expressions: { 'props.label': 'model.ef.a.match(/\\d/)[0]' } }),
        input('ef.b', { expressions: { 'model.ef.b': 'missing()' } }),
      ],
      { a: '7', b: 'kept' },
    );
    type('ef.a', 'x');
    expect([page.fields[0].props?.label, page.model.ef['b']]).toEqual(['7', 'kept']);
  });

  // Only a validator that answers false makes the field invalid. One that throws or rejects counts
  // as passed, whether given directly, as `expression` or in a list, and is reported once.
  it.each([
    [{ validators: { v: script('control', 'return control.value === "ok"') } }, 'INVALID'],
    [{ validators: { v: script('', 'missing()') } }, 'VALID'],
    [{ validators: { v: { expression: script('', 'missing()') } } }, 'VALID'],
    [{ validators: { validation: [{ expression: script('', 'missing()') }] } }, 'VALID'],
    [{ asyncValidators: { v: script('', 'return Promise.resolve(false)') } }, 'INVALID'],
    [{ asyncValidators: { v: script('', 'return Promise.reject("no")') } }, 'VALID'],
    [{ asyncValidators: { v: { expression: script('', 'missing()') } } }, 'VALID'],
  ])('validate with %j: %s', async (validators, status) => {
    const { page, type, rebuild } = show([input('ef.a', validators)]);
    rebuild();
    type('ef.a', 'x');
    // Asynchronous validators settle later, so the status is polled.
    await eventually(() => expect(page.form.status).toBe(status));
    expect(logged()).toHaveLength(status === 'VALID' ? 1 : 0);
  });

  // A text is anchored at both ends: `\d{4}` becomes `^\d{4}$`, so "10000" fails although it
  // contains four digits. A regular expression from a script is used as it is, with its flags, and
  // appears in the error in its written form.
  it.each([
    ['\\d{4}', '1000', null],
    ['\\d{4}', '10000', { pattern: { requiredPattern: '^\\d{4}$', actualValue: '10000' } }],
    [script('', 'return /^b/i'), 'Bx', null],
    [script('', 'return /^b/i'), 'x', { pattern: { requiredPattern: '/^b/i', actualValue: 'x' } }],
  ])('check the pattern %j on "%s"', (pattern, answer, errors) => {
    const more = typeof pattern === 'string' ? { props: { pattern } } : { expressions: { 'props.pattern': pattern } };
    const { page, type } = show([input('ef.a', more)]);
    type('ef.a', answer);
    expect(page.fields[0].formControl?.errors).toEqual(errors);
  });

  // An empty value is not tested against a pattern, so the first status comes from `required`
  // alone. After typing, "(" cannot be compiled, which is reported and counts as passed.
  it('pass a pattern that is none, but not an empty required field', () => {
    const { page, type } = show([input('ef.a', { props: { pattern: '(', required: true } })]);
    expect(page.form.status).toBe('INVALID');
    type('ef.a', 'x');
    expect(page.form.status).toBe('VALID');
    expect(logged()).toEqual([expect.stringContaining('field "ef.a" - props.pattern')]);
  });

  it('let a field keep its answer whatever its key is called', () => {
    // Names that also exist on form groups, lists or plain objects, a number, and paths through a
    // list. 'empty.link' leads through a value that is a text at first.
    const keys = '411001 groups controls length value constructor a[0].b a.1.prototype empty.link'.split(' ');
    const { page, type } = show(
      keys.map(key => input(`ef.${key}`)),
      { empty: '' },
    );
    // Each field gets its own key as its answer, so that an answer in the wrong place would show.
    keys.forEach(key => type(`ef.${key}`, key));
    const [number, groups, controls, length, value, constructor, first, second, link] = keys;
    // The paths with 0 and 1 must make a real list, and the empty text must give way to a record.
    expect(page.model.ef).toEqual({
      [number]: number,
      groups,
      controls,
      length,
      value,
      constructor,
      a: [{ b: first }, { prototype: second }],
      empty: { link },
    });
  });

  it('let a group with a key hold the answers of its fields', () => {
    // A key given as a list is a path, here of two levels inside the group.
    const inner = { key: ['more', 'deep'], fieldGroup: [input('b')] };
    const { page, type } = show([{ key: 'ef.group', fieldGroup: [input('a'), inner] }]);
    type('a', 'x');
    type('b', 'y');
    expect(page.model.ef).toEqual({ group: { a: 'x', more: { deep: { b: 'y' } } } });
    expect(page.form.value).toEqual(page.model);
  });

  describe('that attack', () => {
    /** Runs the script as the change handler of a field on screen, and gives what it returned or "refused". */
    function attack(body: string, more: object = {}) {
      // The arrow function keeps the page as `this` and lets the body use `return`. An error that
      // the body throws ends up as "refused".
      const change = script(
        'field, event',
        `try { this.loot = (() => { ${body} })() } catch (e) { this.loot = 'refused' }`,
      );
      // `more` comes last, so it can replace members of the field. The label expression gives the
      // field an `expressions` record to which a body can write.
      const form = show([input('ef.a', { props: { change }, expressions: { 'props.label': '1' }, ...more })]);
      form.type('ef.a', 'x');
      return form;
    }

    // Reading must give undefined rather than throw, since "refused" would fail the test. The key
    // with `toString` gives "nothing" at the first conversion and "_componentRefs" at the second,
    // so it finds out whether a name is checked and used from the same conversion.
    it.each([
      'field._componentRefs',
      'field._proxyInstance',
      'field._elementRefs',
      'field._observers',
      'field.options._injector',
      'field.options._hiddenFieldsForCheck',
      '({ ...field.options })._hiddenFieldsForCheck',
      'Object.create(field)._componentRefs',
      'field[{ n: 0, toString() { return this.n++ ? "_componentRefs" : "nothing" } }]',
      'event.target.ownerDocument',
      'event.currentTarget',
      'event.view',
      'event.composedPath()',
      'field.formControl._onChange',
      'field.formControl.constructor',
      'field.formControl.valueChanges.observers',
      'field.formControl.valueChanges.subscribe(() => 1).destination',
      '(field.formControl.setErrors(field), field.formControl.getError("_observers"))',
      'field.form.addControl',
      'field.get.constructor',
      'this.eFormsServiceFactory.constructor',
      'this.eFormsServiceFactory.qovFullService.f_toOptions([field], "_observers", 0)[0].value',
      'this.eFormsServiceFactory.qovSignService.getSmaContractStartDate(field, "_observers") || undefined',
      'this.eFormsServiceFactory.eFormsGlobalDataService.tables',
      'this.eFormsServiceFactory.getService("_proto__")',
      'this.eFormsServiceFactory.eFormsGlobalDataService.deepClone(field.options)._hiddenFieldsForCheck',
    ])('find nothing at %s', path => {
      expect(attack(`return typeof (${path})`).page.loot).toBe('undefined');
    });

    it('find nothing private in a copy that the forms library makes of a control', () => {
      // The validator offers the form group as its errors, and `resetModel` gets an observable as
      // a model. Both would have the library copy the members of such an object into data that the
      // script can read.
      const { page } = attack(`
        field.formControl.setValidators([() => field.form]); field.formControl.updateValueAndValidity();
        field.options.resetModel(field.formControl.valueChanges);
        return [Object.keys(this.model), typeof field.formControl.errors._onCollectionChange]`);
      expect(page.loot).toEqual([[], 'undefined']);
    });

    // Source text of a function that puts its argument on the page. Being an arrow function, it
    // keeps `this` wherever it is called.
    const SHOW = 'copy => { this.copy = copy }';

    // Each body has the merging or cloning done by the library and passes the result to `SHOW`:
    // through combined validators, through an `errorPath` with its own `split`, or through a model
    // that poses as a date object with `clone`.
    it.each([
      `c.setValidators([() => field.form, () => null]); (${SHOW})(c.validator(c))`,
      `c.setAsyncValidators([() => Promise.resolve(field.form)]); c.asyncValidator(c).subscribe(${SHOW})`,
      `var path = { split: () => ({ reduce: () => ({ errors: field.form, setErrors: ${SHOW} }) }) };
       field.validators = { validation: [() => ({ x: { errorPath: path } })] }; field.options.build(); c.updateValueAndValidity()`,
      `var path = { split: () => ({ reduce: () => ({ errors: field.form, setErrors: ${SHOW} }) }) };
       field.validators = { x: { expression: () => false, errorPath: path } }; field.options.build(); c.updateValueAndValidity()`,
      `var model = { _isAMomentObject: true, clone: () => c.valueChanges }, made = field.options.build({ model, fieldGroup: [] });
       try { made.options.resetModel() } catch (e) {} (${SHOW})(made.model)`,
    ])('find nothing private in a copy that the forms library or Angular makes: %s', async body => {
      const { page } = attack(`var c = field.formControl; ${body}`);
      // Lets the promises of the asynchronous validators settle first.
      await new Promise(resolve => setTimeout(resolve));
      // It is just as good when no copy was made, hence the empty record.
      expect(JSON.stringify(Object.keys(Reflect.get(page, 'copy') ?? {}))).not.toMatch(/_onCollectionChange|observers/);
    });

    it('cannot have the forms library change a built-in by way of the name of a type', () => {
      // In turn 2 the name is 'text' at the first reading and '__proto__' from the second on; in
      // turn 8 it changes at the eighth. So the change falls between different readings by the
      // library.
      attack(`for (let turn = 2; turn < 9; turn++) {
        let reads = 0, type = { toString: () => (++reads < turn ? 'text' : '__proto__') };
        try { field.options.build({ model: {}, fieldGroup: [{ type }] }) } catch (e) {}
      }`);
      const added = Object.keys(Object.prototype);
      // Cleaned up before the check, so that a failure here does not spoil the tests that follow.
      added.forEach(name => Reflect.deleteProperty(Object.prototype, name));
      expect(added).toEqual([]);
    });

    it('cannot have the app write along a key', () => {
      // The model holds the field itself, so the key would lead from the data through the field to
      // the `title` of its input.
      const { page, box } = attack('this.model.f = field; field.key = "f._elementRefs.0.nativeElement.title"');
      expect(() => writeFieldValue(page.fields[0], 'planted')).toThrow(/leads out of the data/);
      expect(box('ef.a')?.title ?? '').toBe('');
    });

    it('still read what an event and a control are for', () => {
      // Spreading the target shows that it has just `value` and `checked` to offer, not the
      // members of a page element.
      const body =
        'event.preventDefault(); return [event.type, { ...event.target }, field.formControl.value, field.formControl.root === this.form]';
      expect(attack(body).page.loot).toEqual(['change', { value: 'x', checked: false }, 'x', true]);
    });

    // Each body must throw. In the one with classes, the base constructor returns the field, so
    // the `fieldGroup = []` of the derived class would be defined on the field instead of on a new
    // object.
    it.each([
      'field._componentRefs = []',
      'field.formControl.setValue = () => 1',
      'Object.assign(field.form, { controls: {} })',
      'this.eFormsServiceFactory.getService = () => 1',
      'field.props.attributes = { onclick: "steal()" }',
      'field.type = Object.assign(function () {}, { ɵcmp: {} })',
      'class A { constructor() { return field } } class B extends A { fieldGroup = [] } new B()',
      'field.options.build({ get parent() {}, options: field.options })',
      'this.model.list = []; field.key = "list.reduce"; field.options.build(field)',
      'field.options.build({ model: field.form, fieldGroup: [] }).options.resetModel({ controls: { a: {} } })',
      'this.eFormsServiceFactory.eFormsConfigurationService.parseFormConfiguration({ model: {}, fields: [] }, field.form)',
      'field.options.build({ key: "x", parent: { key: "__proto__", model: {}, options: field.options }, defaultValue: 1 })',
    ])('are refused: %s', body => {
      expect(attack(body).page.loot).toBe('refused');
    });

    // With the field stored as `f` in the model, this path runs through its component to
    // `TestInput.session`.
    const PATH = 'f._componentRefs.0.instance.session.token';

    // The path comes as a text, with brackets, as a list, as a list that grows after it was
    // assigned, on new fields, and as a list with its own `map` and `slice`. That covers keys that
    // look harmless when assigned and differ when used.
    it.each([
      `field.key = '${PATH}'; field.options.build(); return field.formControl.value`,
      `field.key = '${PATH}'.split('.'); field.options.build(); return field.formControl.value`,
      `field.key = 'f[_comp]onentRefs.0.instance.session.token'; field.options.build(); return field.formControl.value`,
      `var key = ['f']; field.key = key; key.push(...'${PATH}'.split('.').slice(1)); field.fieldGroup = []; return String(field.model)`,
      `var made = { key: '${PATH}' }; field.options.build({ model: this.model, fieldGroup: [made] }); return made.formControl.value`,
      `var made = { key: '${PATH}' }; this.fields.push(made); field.options.build(); return made.formControl.value`,
      `var made = { key: '${PATH}' }; field.fieldGroup = [made]; field.options.build(); return made.formControl.value`,
      `var key = ['a'], path = ['a']; key.map = () => path; path.slice = () => '${PATH}'.split('.'); field.key = key; field.options.build(); return field.formControl.value`,
    ])('cannot have the forms library read along a key: %s', body => {
      // Any result but the token will do, be it undefined or "refused".
      expect(attack(`this.model.f = field; ${body}`).page.loot).not.toBe(TOKEN);
    });

    it('have no road of names to the page, a component or the injector', () => {
      const roads = [...roadsFrom(attack('').page)];
      const isForbidden = (found: object) =>
        [Node, Window, Event, TestInput, Injector].some(type => found instanceof type);
      // Guards against a search that finds hardly anything and would pass the next check for that
      // reason.
      expect(roads.length).toBeGreaterThan(100);
      // Compares paths instead of objects, so that a failure names the road.
      expect(roads.filter(([found]) => isForbidden(found)).map(([, path]) => path)).toEqual([]);
    });

    it('cannot have the forms library write to a prototype or a page node', () => {
      // Targets that lead to a prototype or to an element of the page. These are left unwritten
      // while the form still appears, whereas a key of that kind with a default value makes `show`
      // throw.
      const expressions = {
        '__proto__.polluted': '1',
        'props.constructor.prototype.polluted': '1',
        'model.__proto__.polluted': '1',
        '_elementRefs.0.nativeElement.title': 'model.ef.a',
      };
      const { box } = show([input('ef.a', { expressions })]);
      expect(() => show([input('__proto__.polluted', { defaultValue: 1 })])).toThrow(/leads out of the data/);
      // `in` also looks at `Object.prototype`, so it would notice a write there.
      expect('polluted' in {}).toBe(false);
      expect(box('ef.a')?.title).toBe('');
      expect(logged()).toHaveLength(3);
    });

    it.each([
      'field.expressions["props.label"] = TEXT',
      'field.hideExpression = TEXT',
      'this.fields.push({ expressions: { className: TEXT } })',
    ])('cannot hand the forms library a text to compile: %s', body => {
      // The text notes what it sees of `window`. Run by the interpreter it notes 'undefined';
      // compiled by the engine it would note 'object'. That `found` exists at all proves that the
      // text did run.
      const text = '"(field.options.formState.found = typeof window, false)"';
      const { page, rebuild } = attack(body.replace('TEXT', text), { hideExpression: 'false' });
      rebuild();
      expect(page.options.formState).toEqual({ step: 1, found: 'undefined' });
    });

    it('cannot put code into the markup of the page', () => {
      // The handlers come in markup and as attributes, once in capitals. `<b>` and `autocomplete`
      // must survive, so dropping everything would not pass.
      const { element } = show([
        { template: '<b>Note</b><img src="x" onerror="steal()">', props: { safeHtml: true } },
        input('ef.a', { props: { attributes: { onfocus: 'steal()', ONBLUR: 'steal()', autocomplete: 'off' } } }),
      ]);
      expect(element.innerHTML).toMatch(/<b>Note<\/b>.*autocomplete="off"/s);
      expect(element.innerHTML).not.toContain('steal');
    });
  });
});
