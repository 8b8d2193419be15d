/*
 * Checks that the timetable of the information template disappears as a whole when its week has no
 * days, and that each tap on a large row emits that row once, whichever part is hit.
 */
import { TestTemplate } from '@testing/test-template';
import type { InformationTimetable } from './information-template-data';
import { InformationTemplateComponent } from './information-template-component';

describe('InformationTemplateComponent', () => {
  const timetable: InformationTimetable = {
    title: 'Horaires',
    subtitle: 'Fermeture',
    informationComponents: [{ text: 'Congé' }],
    schedule: { days: [{ id: 1, name: 'Lundi' }] },
  };

  it('hides closures too when the week has no days', () => {
    const page = new TestTemplate(InformationTemplateComponent, { informationTemplateData: { timetable } });
    const tapped = vi.fn();
    page.component.subtitleClickedEvent.subscribe(tapped);
    page.find('section button')[0].click();
    expect(tapped).toHaveBeenCalledTimes(1);

    // Title, subtitle and closure stay set and only the days are emptied, so blank content shows
    // that they all depend on the days. The object is changed in place, hence the explicit
    // refresh.
    timetable.schedule = { days: [] };
    page.refresh();
    expect(page.find('ion-content')[0].textContent.trim()).toBe('');
  });

  it('emits the row once for a tap on its text or on its arrow', () => {
    const row = { label: 'Rue des Tanneurs', rightButtonPictogram: 'arrow.svg', buttonAction: {} };
    const informationTemplateData = { rowsLargeData: [row], primaryButton: { buttonAction: {} } };
    const page = new TestTemplate(InformationTemplateComponent, { informationTemplateData });
    const taps: unknown[] = [];
    page.component.rowLargeDataClickedEvent.subscribe(value => taps.push(value));
    page.find('app-row-large :is(p, button)').forEach(part => part.click());
    // One tap on the text and one on the arrow give two entries. If a click on the arrow were also
    // counted by the row around it, there would be three.
    expect(taps).toEqual([row, row]);
    // `primaryButton` has an action but no label, and that is not enough to render it.
    expect(page.find('ion-button')).toEqual([]);
  });
});
