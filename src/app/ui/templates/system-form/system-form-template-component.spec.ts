/*
 * Checks when the form lets the member go on, given its choices and its period. The tests tick
 * rows and choose days, then read the enabled buttons. Ticks are kept in the page's record,
 * whereas chosen days are remembered apart from it, and the last test depends on that difference.
 */
import { TestTemplate } from '@testing/test-template';
import { SystemFormTemplateComponent } from './system-form-template-component';

/**
 * The days inside are empty: being present is enough to make the form ask for a period.
 */
const PERIOD = { startDate: {}, endDate: {} };
const START = true;
const END = false;

describe('SystemFormTemplateComponent', () => {
  // Each boolean makes one choice, so the length of the array also decides whether the list is
  // shown.
  const show = (ticks: boolean[], period?: object) => {
    const selectChoices = ticks.map((isChecked, index) => ({ text: `MEMBRE ${index}`, isChecked }));
    return new TestTemplate(SystemFormTemplateComponent, {
      systemFormData: {
        title: 'Pour qui ?',
        selectChoices,
        selectLengthPeriod: period,
        primaryButtonText: 'Continuer',
      },
    });
  };

  // Choosing the end twice does not make up for a missing start, and the two days may come in
  // either order.
  it.each<[what: string, ticks: boolean[], period: object | undefined, days: boolean[], goesOn: boolean]>([
    ['a single choice needs no tick', [false], undefined, [], true],
    ['nobody is ticked', [false, false], undefined, [], false],
    ['somebody is ticked', [false, true], undefined, [], true],
    ['the period lacks its end', [false, true], PERIOD, [START], false],
    ['the period lacks its start', [false], PERIOD, [END, END], false],
    ['the period is whole', [false], PERIOD, [END, START], true],
    ['the period is whole, but nobody is ticked', [false, false], PERIOD, [START, END], false],
  ])('%s', (_what, ticks, period, days, goesOn) => {
    const page = show(ticks, period);
    days.forEach(day => page.chooseDay(day));
    expect(page.enabledButtons()).toEqual(goesOn ? ['Continuer'] : []);
    expect(page.find('app-choices')).toHaveLength(ticks.length > 1 ? 1 : 0);
  });

  it('writes each tick into the page’s own record, once for a tap', () => {
    const selectChoices = [{ text: 'ANNE-SOPHIE D’HONDT' }, { text: 'LÉA' }];
    const page = new TestTemplate(SystemFormTemplateComponent, {
      systemFormData: { selectChoices, primaryButtonText: 'Continuer' },
    });
    const [row] = page.find('label');
    // The name arrives in capitals. A letter after a hyphen keeps its capital, one after an
    // apostrophe does not.
    expect(row.textContent.trim()).toBe('Anne-Sophie D’hondt');
    // Clicking a label also clicks its control. If both clicks counted, the second would undo the
    // tick.
    row.click();
    page.refresh();
    expect(selectChoices[0]).toHaveProperty('isChecked', true);
    expect(page.enabledButtons()).toEqual(['Continuer']);
    row.click();
    page.refresh();
    expect(selectChoices[0]).toHaveProperty('isChecked', false);
    expect(page.enabledButtons()).toEqual([]);
  });

  it('shows a name as plain text, even when it looks like HTML', () => {
    const selectChoices = [{ text: 'LÉA <b>&amp;' }, { text: 'TOM' }];
    const page = new TestTemplate(SystemFormTemplateComponent, { systemFormData: { selectChoices } });
    // The entity must stay as the five characters typed, not turn into an ampersand.
    expect(page.find('label')[0].textContent.trim()).toBe('Léa <b>&amp;');
  });

  it('remembers the chosen days when the page replaces its record', () => {
    const page = show([true], PERIOD);
    page.chooseDay(START);
    page.chooseDay(END);
    // The period is a fresh copy and the choices are gone, so only remembered days can enable the
    // button.
    page.set({ systemFormData: { selectLengthPeriod: { ...PERIOD }, primaryButtonText: 'Suivant' } });
    expect(page.enabledButtons()).toEqual(['Suivant']);
  });
});
