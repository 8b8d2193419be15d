/*
 * Checks that a form definition is compiled and installed on a page object, and that the global
 * data service then answers from the model as it was loaded. Each test calls setUp for its own
 * real services and a bare page, so no state passes from one test to the next. A definition goes
 * in through parse; the outcome is read from the page, from the definition itself, whose scripts
 * are replaced in place, or from the accessors of globalData.
 */
import { Logger } from '@core/logging/logger';
import { EFormsConfigurationService } from './eforms-configuration-service';
import { EFormsGlobalDataService } from './eforms-global-data-service';

/**
 * The body is of type unknown so that a case can pass one that is no text, which must stay
 * uncompiled.
 */
const script = (body: unknown) => ({ eFormsSerializedFunction: { argumentNames: ['x'], body } });

function setUp() {
  const globalData = new EFormsGlobalDataService();
  // The argument is given, so the default inject() of the constructor doesn't run and no injector
  // is needed.
  const service = new EFormsConfigurationService(globalData);
  const page = { name: 'page' } as { name: string; model?: object; fields?: Record<string, (x?: number) => unknown>[] };
  const parse = (definition: unknown) => service.parseFormConfiguration(definition, page);
  return { globalData, page, parse };
}

describe('Parsing a form definition', () => {
  afterEach(() => vi.restoreAllMocks());

  it.each([(definition: object) => definition, JSON.stringify])('binds its scripts to the page (%#)', write => {
    const { page, parse } = setUp();
    parse(write({ model: {}, fields: [{ run: script('return this.name + x') }] }));
    expect(page.fields?.[0]['run'](1)).toBe('page1');
  });

  it('installs the very objects, and compiles only whole functions under a key and outside the answers', () => {
    const { page, parse } = setUp();
    // A function, so that the comparison below gets a fresh copy: a shared object would equal
    // itself even after a change.
    const untouched = () => ({
      inList: [script('')],
      inInnerList: [[{ f: script('') }]],
      noText: script(1),
      noNames: { eFormsSerializedFunction: { body: '' } },
    });
    // Only the path definition.model.ef is skipped. The ef inside other is an ordinary key, so its
    // script is compiled.
    const model = { ef: { planted: script('') }, other: { ef: script('') } };
    const fields = [untouched()];
    parse({ model, fields });
    expect(page.model).toBe(model);
    expect(page.fields).toBe(fields);
    expect(fields).toEqual([untouched()]);
    expect(model).toEqual({ ef: { planted: script('') }, other: { ef: expect.any(Function) } });
  });

  it.each([null, { model: {} }, { model: {}, fields: {} }, { model: [], fields: [] }])(
    'installs the default for %j',
    definition => {
      const { page, parse } = setUp();
      parse(definition);
      const { tables, ef } = page.model as Record<string, object>;
      expect(page.fields).toEqual([]);
      expect(Object.values(tables)).toEqual(Array(8).fill([]));
      expect(Object.values(ef)).toEqual([...Array(22).fill(''), []]);
    },
  );

  it('throws on bad JSON or a syntax error, logs the place and keeps what was installed', () => {
    const log = vi.spyOn(Logger, 'error').mockImplementation(() => undefined);
    const { page, parse, globalData } = setUp();
    const model = { tables: { aff: [{ Nom: 'Dupont' }] } };
    parse({ model, fields: [] });
    expect(() => parse('{')).toThrow(SyntaxError);
    // Outside an async function, await with an operand is a syntax error. The script sits in the
    // second field, hence the index 1 in the logged place.
    expect(() => parse({ model: {}, fields: [{}, { hooks: { onInit: script('await x') } }] })).toThrow(SyntaxError);
    // One entry for two failures: bad JSON fails before the walk starts, when there is no place to
    // log yet.
    expect(log.mock.calls).toEqual([[expect.stringContaining('fields[1].hooks.onInit'), expect.any(String)]]);
    expect(page.model).toBe(model);
    expect(globalData.getMembersList()).toEqual([{ Nom: 'Dupont' }]);
  });

  it('keeps the model as loaded, whatever the member or a script changes', () => {
    const { parse, globalData } = setUp();
    const model = { tables: { aff: [{ Nom: 'Dupont' }], oa: { no: 'list' } } };
    parse({ model, fields: [] });
    model.tables.aff.pop();
    // The line above changes the loaded object, this one a copy that was handed out. Neither
    // change may reach the stored tables.
    globalData.getMembersList()[0]['Nom'] = 'changed';
    expect([globalData.getMembersList(), globalData.getOaRepository()]).toEqual([[{ Nom: 'Dupont' }], []]);
  });

  it('knows nothing more of a form when the page shows the next one', () => {
    const { parse, globalData } = setUp();
    parse({ model: { ef: { _titFamily: [{}] } }, fields: [] });
    expect(globalData.getFamilyMembers()).toHaveLength(1);
    parse({ model: {}, fields: [] });
    expect(globalData.getFamilyMembers()).toEqual([]);
  });

  it.each([
    ['9', '850315', 19850315],
    ['0', 50315, 20050315],
    ['x', '850315', null],
    // The server sends the digit as a text; the number 0 is meant to count as missing.
    [0, '050315', null],
  ])('reads the birth date from %j and %j as %j', (_popMill, _popDnai, expected) => {
    // '9' gives (10 + 9) * 1,000,000 + 850315 = 19850315, and '0' gives 20,000,000 + 50315 =
    // 20050315.
    const { parse, globalData } = setUp();
    parse({ model: { ef: { _popMill, _popDnai } }, fields: [] });
    expect(globalData.getPopBirthDateAsInt()).toBe(expected);
  });
});
