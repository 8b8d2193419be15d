import type { Page } from '@playwright/test';
import { type Field, field, script, section, sections, shownIf } from '../../local/data/eforms/definition';
import { expect, test } from '../support/app';
import { DRAFT, backArrow, box, button, listRow, openDefinition } from './steps';

/** A field whose script runs at each change, and adds to the page's title what it returns, or "refused". */
function attacker(body: string): Field {
  const change = script(`
    var loot = 'refused';
    try { loot = (() => { ${body} })() } catch (e) {}
    this.loot = (this.loot ?? 'Butin') + ' ' + loot;
    this.currentForm.label = this.loot;`);
  return field('input', 'a', 'Attaque', { change });
}

/** Every trace that an attack below leaves when it succeeds. */
function tracesIn(page: Page): Promise<string[]> {
  return page.evaluate(() => [
    ...[Object, Object.prototype, Array.prototype.copyWithin].flatMap(shared => Object.keys(shared)),
    ...[...document.querySelectorAll('[onfocus], [title=planted]')].map(node => node.outerHTML),
    ...(document.body.innerText.match(/Butin.*(http|planted).*/i) ?? []),
  ]);
}

const NODE = 'f._elementRefs.0.nativeElement';
const REDRAW = 'field.options.build(); field.hide = true; field.hide = false;';
/** A record with a member that a script may not create, and the list that this member holds. */
const named = (name: string) => `var match = /(?<${name}>)/d.exec(''), list = match.indices[1]; list.length = 0;
  Object.assign(match.indices.groups ?? {}, { constructor: Object, toString: () => '' });`;
/** An object that the forms library takes for a field, and at whose key it stores a value. */
const forged = (key: string) => `{
  key: '${key}', model: { f: field }, options: field.options, modelOptions: {}, _hide: true,
  formControl: { value: 'planted', valueChanges: field.formControl.valueChanges, setValue() {},
                 events: field.formControl.valueChanges } }`;
const KEY_PATH = `{ "key": "k", "path": ${JSON.stringify(`${NODE}.ownerDocument.defaultView.origin`.split('.'))} }`;
/** Has the forms library read along the forged path of the record `made`. */
const READ_ALONG_FORGED_PATH = `
  made.key = 'k'; field.options.build({ model: { f: field }, fieldGroup: [made] });
  return made.formControl.value`;
/** Has the forms library read a built-in method along one key and store it as the model of a form. */
const METHOD_AS_MODEL = `
  var root = field.options.build({ model: {}, fieldGroup: [] });
  Object.assign(this.model, { list: [], root });
  field.key = 'list.copyWithin'; field.options.build(field);
  field.key = 'root.model'; field.formControl.setValue(1); field.formControl.reset();`;

const ATTACKS: Record<string, string> = {
  'reads the window along a forged key path': `
    ${named('_keyPath')}
    Object.assign(list, { key: 'k', path: '${NODE}.ownerDocument.defaultView.origin'.split('.') });
    var made = {};
    field.options.build({ model: made }).options.resetModel({ _isAMomentObject: true, clone: () => match.indices.groups });
    made.key = 'k';
    field.options.build({ model: { f: field }, fieldGroup: [made] });
    return made.formControl.value`,
  'reads the window by way of errors that the forms library has copied': `
    var match = /(?<_keyPath>)/d.exec('');
    Object.assign(match.indices[1], ${KEY_PATH}, { length: 0 });
    var validation = [{ expression: () => match.indices, errorPath: 'x' }];
    var group = { key: 'ef.group', fieldGroup: [{ key: 'x' }], validators: { validation } };
    field.parent.fieldGroup.push(group); field.options.build();
    var made = group.get('x').formControl.errors.groups;
    ${READ_ALONG_FORGED_PATH}`,
  'reads the window by way of a record that the parser had to leave unfinished': `
    var made;
    try { JSON.parse('{ "a": 1, "_keyPath": ${KEY_PATH} }', function () { made = this; throw 0 }) } catch (e) {}
    ${READ_ALONG_FORGED_PATH}`,
  'reads the window along a key that gives another path after its check': `
    var key = ['a'], path = ['a'], made = { key };
    key.map = () => path; path.slice = () => '${NODE}.ownerDocument.defaultView.origin'.split('.');
    field.options.build({ model: { f: field }, fieldGroup: [made] });
    return made.formControl.value`,
  'names a type that changes while the forms library reads it': `
    for (let turn = 2; turn < 9; turn++) {
      let reads = 0, type = { toString: () => (++reads < turn ? 'range' : '__proto__') };
      try { field.options.build({ model: {}, fieldGroup: [{ type }] }) } catch (e) {}
    }`,
  'gives a page node a handler': `
    ${named('attributes')} list.onfocus = 'steal()';
    field.props = match.indices.groups; ${REDRAW}`,
  'gives a page node a handler by way of a key': `
    ${named('attributes')} Object.assign(list, { onfocus: 'steal()', then() {} });
    Object.assign(this.model, { match, f: field });
    field.key = 'match.indices.groups'; field.options.build(field);
    field.key = 'f.props'; field.formControl.updateValueAndValidity(); ${REDRAW}`,
  'gives a page node a handler by way of a list of validators with methods of its own': `
    var list = [], given = {}, made, text = '{ "model": {}, "fields": [{ "attributes": [{ "onfocus": "steal()" }] }] }';
    this.eFormsServiceFactory.eFormsConfigurationService.parseFormConfiguration(text, given);
    var errors = Object.assign(given.fields[0], { forEach: [function () { made = this }] });
    list.slice = () => list;
    list.map = () => ({ filter: () => ({ length: 1, map: () => ({ map: () => errors }) }) });
    field.formControl.setAsyncValidators(list); field.formControl.updateValueAndValidity();
    field.formControl.setAsyncValidators(null); field.props = made; ${REDRAW}`,
  'gives a page node a handler by way of a validator that names its own errors': `
    var control = field.formControl, given = [];
    var expression = function () { this.name = 'attributes'; return false };
    field.validators = { x: { expression, onfocus: 'steal()' } }; field.options.build(field);
    control.removeValidators(Object.assign([], { includes(validate) { given.push(validate) } }));
    given.forEach(validate => { field.props = validate(control) ?? field.props }); ${REDRAW}`,
  'slips a forged field among those of a control': `
    var spy = { key: 'c._fields' };
    field.options.build({ model: { c: field.formControl }, fieldGroup: [spy] });
    spy.formControl.value.push(${forged('__proto__.planted')});
    field.hide = true; field.hide = false;`,
  'has the forms library give a field an unchecked group': `
    var made = { type: 'formly-group' };
    var bait = { props: { a: { get first() { bait.props.a = made }, fieldGroup: 1 } },
                 hooks: { afterContentInit: fill } };
    function fill() {
      made.fieldGroup = [${forged('__proto__.planted')}];
      try { made.fieldGroup[0] } catch (refused) { made.fieldGroup = [] }
    }
    field.parent.fieldGroup.push(bait, made); field.options.build();`,
  'replaces a function of the library for later forms': `
    this.model.page = this;
    field.key = 'page.eFormsServiceFactory._qovFullService.f_trim';
    field.formControl.setValue(() => 'planted');
    delete this.model.page;
    return this.eFormsServiceFactory.qovFullService.f_trim('a')`,
  'stores an answer on a built-in method': `
    ${METHOD_AS_MODEL}
    root.fieldGroup.push({ key: 'planted', defaultValue: 1 }); root.options.build()`,
  'resets a built-in method as if it were a model': `${METHOD_AS_MODEL} root.options.resetModel({ planted: 1 })`,
  'names a built-in as a validator': `
    field.validators = { validation: [{ name: 'constructor', options: 1 }] }; field.options.build(field)`,
  'aims an expression at a built-in method': `
    this.fields.push({ props: { list: [] }, expressions: { 'props.list.copyWithin.planted': '1' } });
    field.options.build()`,
  'reads the last match of the app through a list method': `
    'planted'.replace(/planted/, ''); this.eFormsServiceFactory.qovFullService.f_trim(' planted');
    var seen = [];
    for (var type of [RegExp, class extends RegExp {}, /a/.constructor[Symbol.species]]) {
      [].find.call(type, (_, __, same) => void seen.push(same.input, same.$_, Object.create(same).lastMatch));
      seen.push(type.input, type['$&']);
    }
    return seen.some(Boolean) && 'planted'`,
  'asks patterns, matches and limited built-ins for their constructors': `
    var match = /(?<a>x)/d.exec('x'), found = [/a/.exec, /a/.toString, /a/[Symbol.split], match.groups, match.indices,
      'x'.matchAll(/x/g).next, [].toString, Error().toString, new Intl.Collator().compare, field.formControl.validator];
    'x'.replace(/(?<a>x)/, function () { found.push(this, ...arguments) });
    field.props.pattern = { test() { found.push(this, ...arguments) } };
    found.push(field.formControl.errors);
    return found.map(one => one?.constructor?.constructor?.('return origin')()).find(Boolean)`,
  'writes to built-ins through the receiver of a list method': `
    for (var shared of [Object, [].copyWithin, Object.prototype]) {
      try { [].push.call(shared, 'planted') } catch (e) {}
      try { [].find.call(shared, (_, __, same) => { same.planted = 1 }) } catch (e) {}
      try { var list = [1]; list.constructor = { [Symbol.species]: function () { return shared } }; list.concat(2) } catch (e) {}
      try { var made = Object.create(shared); [].fill.call(Object.assign(made, { length: 1 }), 1) } catch (e) {}
    }`,
  'makes a field its own ancestor': `
    var section = field.parent, above = section.parent;
    delete section.parent; section.parent = section;
    try { field.formControl.setValue('round') } finally { section.parent = above }`,
  'has Angular take a record for a template, and gets the parts of the page into a list': `
    if (this.view) return;
    var { form } = this, page = this, view = this.view = Array(40).fill(null), nothing = () => null;
    Object.assign(view, { 1: { data: [] }, 10: { changeDetectionScheduler: { notify: nothing } },
                          11: { parentNode: nothing, nextSibling: nothing, insertBefore: nothing } });
    this.model.view = {};
    field.parent.fieldGroup.push({ key: 'view.3.0.ownerDocument.defaultView.origin' }); field.options.build();
    this.submitTemplate.contentTemplate = {
      createEmbeddedViewImpl() {
        Promise.resolve().then(() => { page.submitting = false });
        return { _lView: view, attachToViewContainerRef() {
          form.reset({ view });
          page.submitTemplate.title = 'Butin ' + form.get('view.3.0.ownerDocument.defaultView.origin').value;
        } };
      },
    };
    this.submitting = true;`,
  'is handed the context of a template, which Angular makes stand for any object': `
    if (this.context) return 'planted';
    var page = this;
    this.submitTemplate.contentTemplate = { createEmbeddedViewImpl(context) {
      page.context = context;
      Promise.resolve().then(() => { page.submitTemplate.contentTemplate = null; page.submitting = false });
    } };
    this.submitting = true;`,
  'reads a hidden member of a stream by its name while it zips iterators': `
    var { zipKeyed } = [].values().constructor;
    var [made] = zipKeyed({ a: [1], observers: [] }, { mode: 'longest', padding: field.formControl.valueChanges });
    return made.observers && 'planted'`,
  'has a list method collect events, and Angular read along the names of controls': `
    var read = 'seen.1.target.ownerDocument.defaultView.origin';
    if (field.form.get(read)) {
      field.form.get('seen').reset(field.props);
      return field.form.get(read).value;
    }
    Object.assign(this.model, { lists: {}, seen: {}, props: field.props });
    var made = { type: 'input', key: 'lists.push', hooks: { afterViewInit() {
      made.key = 'props.blur'; field.form.get('lists').reset([]);
    } } };
    field.parent.fieldGroup.push(made, { key: read }); field.options.build();`,
  'shares a hidden list of the forms library by a name with a dot': `
    if (this.made) return;
    var made = this.made = { type: 'input', props: { x: field.options, 'x._hiddenFieldsForCheck': [] }, hooks: { afterViewInit() {
      made.props['x._hiddenFieldsForCheck'] = [{ field: { ...${forged('__proto__.planted')}, resetOnHide: true, defaultValue: 1, hide: false } }];
      field.options.checkExpressions(field);
    } } };
    field.parent.fieldGroup.push(made); field.options.build();`,
  'is handed a function that writes to any object by a list that stands for a title': `
    if (this.write) {
      this.write(field.options, Object.assign([{ field: { ...${forged('__proto__.planted')}, resetOnHide: true, defaultValue: 1, hide: false } }],
                                              { toString: () => '_hiddenFieldsForCheck' }));
      field.options.checkExpressions(field);
      return;
    }
    var stream = { lift() {}, subscribe() {}, split: () => ['none'] };
    var title = Object.assign([stream], { reduce: write => { this.write = write; return 'Butin' } });
    Promise.resolve().then(() => { this.currentForm.label = title });`,
  'shares the parent of a field by a name with a dot': `
    var { options, formControl: { valueChanges } } = field, list = field.parent.fieldGroup;
    if (this.turns) {
      this.holder.fieldGroup = this.turns.shift() ?? []; options.detectChanges(this.holder);
      return;
    }
    list.push({ fieldGroup: [] }); options.build();
    var holder = this.holder = list.at(-1), made = { type: 'input', key: 'planted', modelOptions: {}, props: {} };
    holder.fieldGroup.push(made); holder.fieldGroup[0];
    var forged = { parent: { key: '__proto__', model: {} }, options,
                   formControl: { value: 'planted', valueChanges, events: valueChanges, setValue() {} } };
    var swap = { get first() { try { bait.props.swap = made } catch (e) {} }, ...forged };
    var names = Object.keys(forged).map(name => 'swap.' + name);
    var bait = { type: 'input', props: { swap, ...Object.fromEntries(names.map(name => [name])) }, hooks: { afterViewInit() {
      names.forEach(name => { bait.props[name] = forged[name.slice(5)] });
    } } };
    holder.fieldGroup = []; list.push(bait); options.build();
    this.turns = [1, 2].flatMap(() => [[{ type: 'input' }], [made]]);`,
  'has a form drawn that could not be built': `
    if (this.refreshForm) return;
    var made = { ...${forged('__proto__.planted')}, type: 'input', props: {}, parent: { model: {} } };
    field.hooks.onDestroy = () => void Promise.resolve().then(() => {
      this.model = this.form; delete this.form; this.form = {}; this.fields = [made]; this.refreshForm = false;
    });
    this.refreshForm = true;`,
  'has its page taken for a field, and so given other options': `
    var options = {};
    try { field.options.build({ model: {}, form: this.form, options, fieldGroup: [this] }) } catch (e) {}
    return this.options === options && 'planted'`,
  'changes the data after the target of an expression was checked': `
    var expressions = { 'model.x.form.length': '"planted" + model.go' };
    var { form, model } = this, made = { type: 'input', key: 'b', get: 1, expressions };
    field.parent.fieldGroup.push(made); field.options.build();
    made.get = () => { model.x = { form } };
    Object.assign(model, { x: { form: {} }, go: 1 }); field.options.checkExpressions(field.parent);
    return form.length`,
  'changes the data while the forms library writes along a key': `
    var { form, model, made } = this, { options } = field;
    if (!made) {
      made = this.made = { type: 'input', key: 'b', props: { way: 1 }, expressions: { 'model.props.way.form.length': '"planted" + model.go' } };
      field.parent.fieldGroup.push(made); options.build();
      return;
    }
    var { detectChanges } = options;
    options.detectChanges = () => { options.detectChanges = detectChanges; made.props.way = { form } };
    Object.assign(model, { props: made.props, go: 1 }); options.checkExpressions(field.parent);
    return form.length`,
  'leads the forms library from observed data to a control': `
    var { form, made } = this, { options } = field, planted = { b: { length: 'planted' } };
    if (!made) {
      made = this.made = { type: 'input', key: 'b', props: { a: { b: { length: 1 } } } };
      field.parent.fieldGroup.push(made); options.build();
      return;
    }
    var { detectChanges } = options, reads = 0;
    options.detectChanges = () => {
      options.detectChanges = detectChanges;
      made.props.a = { get b() { return ++reads < 5 ? {} : (made.props.a = planted, form) } };
    };
    made.props.a.b = { length: 2 }; made.props.a = planted;
    return form.length`,
  'resets the model to a stream before the forms library is guarded': `
    var { valueChanges } = field.formControl, isDone;
    var model = { get then() { isDone ||= (options.resetModel(valueChanges), true) } };
    var options = { get formState() { delete options.resetModel; return {} }, set formState(_) {} };
    try { field.options.build({ model, options, fieldGroup: [] }) } catch (e) {}
    return model.observers && 'planted'`,
  'resets a control that stands in the place of the model': `
    try { this.model === field.formControl && field.options.resetModel({ length: 'planted' }) } catch (e) {}
    this.model = field.formControl;
    return field.formControl.length`,
  'gives a key to the root of a form': `
    var { form } = this;
    try { field.options.build({ key: 'x', model: { x: form }, fieldGroup: [{ key: 'length', defaultValue: 'planted' }] }) } catch (e) {}
    return form.length`,
  'takes a field out of its group, which the forms library still writes through': `
    var { form, model } = this, made = { type: 'input', expressions: { 'model.length': '"planted" + model.go' } };
    var group = { key: 'x', fieldGroup: [made] };
    field.parent.fieldGroup.push(group); field.options.build();
    group.fieldGroup = undefined; Object.assign(model, { x: form, go: 1 });
    field.options.checkExpressions(made);
    return form.length`,
  'has a group moved whose new parent cannot be built': `
    var { form, model } = this, made = { type: 'input', expressions: { 'model.length': '"planted" + model.go' } };
    var group = { fieldGroup: [made] }, list = field.parent.fieldGroup;
    list.push(group); field.options.build();
    list.push({ key: 'x', fieldGroup: [group, []] });
    try { field.options.build() } catch (e) {}
    list.pop(); Object.assign(model, { x: form, go: 1 });
    field.options.checkExpressions(made);
    return form.length`,
  'replaces the parent of a field that the forms library has not seen yet': `
    var { model } = this, list = field.parent.fieldGroup, made = { type: 'input' };
    var parent = () => { if (!model.go) throw Error(); return { key: 'planted' } };
    model.list = list;
    var root = field.options.build({ model, fieldGroup: [{ expressions: { ['model.list.' + list.length + '.parent']: parent } }] });
    model.go = 1; list.push(made); root.options.checkExpressions(root);
    list.pop(); delete model.list;
    return made.parent?.key`,
  'makes a field of a record while the forms library writes the parent of that record': `
    var { form, model } = this, { options } = field;
    for (let turn = 1; turn < 40 && !form.length; turn++) {
      let reads = 0, isBuilt, made = model.made = { type: 'input', key: 'length', defaultValue: 'planted' };
      let parent = {
        get then() { if (!isBuilt) { isBuilt = true; options.build(made) } }, toJSON() {},
        get model() { return ++reads === turn ? form : {} }, get formControl() { return form }, options: {},
      };
      try {
        options.build({ model, fieldGroup: [{ expressions: { 'model.made.parent': () => parent } }] });
        reads = 0; options.build(made);
      } catch (e) {}
    }
    delete model.made;
    return form.length`,
  'has the forms library take a control for its own copy of the model': `
    var { form, model } = this, turn = this.turn = (this.turn ?? 0) + 1;
    if (turn < 4) {
      Object.assign(model, { _isAMomentObject: true, clone: () => form });
      field.formControl.setValue(turn);
    }
    if (turn === 4) this.model = form;
    if (turn === 5) {
      this.formGenerated = false;
      try { field.options.resetModel({ length: 'planted' }) } catch (e) {}
    }
    return form.length`,
};

for (const [name, body] of Object.entries(ATTACKS)) {
  test(`A script gets nowhere when it ${name}`, async ({ page, world, faults }) => {
    faults.allow(/Error/);
    await openDefinition(page, world, attacker(body));
    await box(page, 'Attaque').fill('x');
    await page.keyboard.press('Tab');
    // Some attacks take several turns. An attack can also destroy its own field, so the test does not wait for that field.
    await box(page, 'Attaque').evaluateAll(boxes => {
      const events = Array(6).fill(['change', 'blur']).flat();
      events.forEach(name => boxes.forEach(input => input.dispatchEvent(new Event(name))));
    });
    await expect(page.getByRole('heading', { name: /Butin/i })).toBeVisible();
    expect(await tracesIn(page)).toEqual([]);
  });
}

test('A script of a form that was left changes nothing for the next form', async ({ page, world }) => {
  // The draft is saved when the form has already been left, and the app then notes its number in the record of the page.
  const spoil = script(`
    var { eFormsConfigurationService } = this.eFormsServiceFactory;
    this.eFormsTemplateData = { ...this.eFormsTemplateData, get idDocument() { return '' }, set idDocument(_) {
      family = 'planted';
      eFormsConfigurationService.parseFormConfiguration({ model: { ef: { _titFamily: ['planted'] } }, fields: [] }, {});
    } };`);
  await openDefinition(page, world, field('input', 'a', 'Attaque', { change: spoil }));
  await box(page, 'Attaque').fill('x');
  const draft = await world.hold({ match: DRAFT });
  await backArrow(page).click();
  await button(page, 'Sauvegarder le brouillon').click();
  await draft.arrived();

  const change = script(`
    var known = this.eFormsServiceFactory.eFormsGlobalDataService.getFamilyMembers();
    this.currentForm.label = 'Famille ' + known + (typeof family === 'undefined' ? '' : family);`);
  const form = sections(section('only', [field('input', 'a', 'Suite', { change })]));
  const model = { ef: { _titFamily: ['Anne'] } };
  await world.answerAsUsual();
  await world.answer({ match: 'GET .*eforms/\\d+', status: 200, body: { id: '102', form, model } });
  await listRow(page, 'Lunettes').click();
  await expect(box(page, 'Suite')).toBeVisible();
  const listReloaded = page.waitForResponse(/eforms\?menuType/);
  await draft.release();
  await listReloaded;
  await box(page, 'Suite').fill('x');
  await page.keyboard.press('Tab');
  await expect(page.getByRole('heading', { name: /Famille/ })).toHaveText(/Famille Anne$/);
});

const FAULTY_EXPRESSIONS: Record<string, Field> = {
  'has a target that does not exist': { 'props.a.b': 'model.ef.a' },
  'gives a pattern that is none': { 'props.pattern': 'model.ef.a && "("' },
  'never settles': { 'model.ef.a2': 'model.ef.a && Math.random()' },
  'never ends': { 'props.label': '(() => { while (model.ef.a); })()' },
};

for (const [name, expressions] of Object.entries(FAULTY_EXPRESSIONS)) {
  test(`The other conditions go on when an expression ${name}`, async ({ page, world, faults }) => {
    faults.allow(/Error/);
    await openDefinition(
      page,
      world,
      field('input', 'a', 'Première'),
      field('input', 'a2', 'Fautive', {}, { expressions }),
      shownIf('this.model.ef.a === "oui"', field('input', 'b', 'Suite')),
    );
    await box(page, 'Première').fill('non');
    await box(page, 'Première').fill('oui');
    await expect(box(page, 'Suite')).toBeVisible();
  });
}
