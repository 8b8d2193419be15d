import { ButtonAction } from '@core/model/app/button-action';
import { TestTemplate } from '@testing/test-template';
import type { SystemLvlTwoData } from './system-lvl-two-data';
import { SystemLvlTwoTemplateComponent } from './system-lvl-two-template-component';

describe('SystemLvlTwoTemplateComponent', () => {
  const FOOTER = { footerText: 'Version 7', secondaryButtonText: 'B', primaryButtonText: 'A' };

  it.each<[what: string, data: SystemLvlTwoData | undefined, serviceIsLoading: boolean, canBeTapped: string[]]>([
    ['there is no record', undefined, false, []],
    ['the page still fetches', FOOTER, true, []],
    ['all is there', FOOTER, false, ['Version 7', 'B', 'A']],
    ['an action runs', { ...FOOTER, isLoading: true }, false, ['Version 7']],
    ['the primary button must wait', { ...FOOTER, primaryButtonIsDisabled: true }, false, ['Version 7', 'B']],
    ['the small text is empty', { ...FOOTER, footerText: '' }, false, ['B', 'A']],
  ])('shows the right footer when %s', (_what, systemLvlTwoData, serviceIsLoading, canBeTapped) => {
    const page = new TestTemplate(SystemLvlTwoTemplateComponent, { systemLvlTwoData, serviceIsLoading });
    const buttons = page
      .find<HTMLButtonElement>('ion-footer :is(button, ion-button)')
      .filter(({ disabled }) => !disabled);
    expect(buttons.map(({ textContent }) => textContent.trim())).toEqual(canBeTapped);
    expect(page.find('ion-spinner')).toHaveLength(canBeTapped.length ? 0 : 1);
    expect(page.find('ion-progress-bar')).toHaveLength(systemLvlTwoData?.isLoading ? 1 : 0);
  });

  it('emits the action of a row once, wherever it is tapped', () => {
    const [open, leave] = [{ action: ButtonAction.OTHER }, { action: ButtonAction.DISCONNECT }];
    const systemLvlTwoData: SystemLvlTwoData = {
      listsRowsWithArrowGroup: [null, { rowsDataWithArrow: [{ content: 'Apparence', buttonActionData: open }] }],
      rowsCallToActionData: [{ text: 'Anne Dupont', button: 'Se déconnecter', buttonAction: leave }],
    };
    const page = new TestTemplate(SystemLvlTwoTemplateComponent, { systemLvlTwoData });
    const taps: unknown[] = [];
    page.component.rowTableViewClickedEvent.subscribe(value => taps.push(value));
    page.component.rowCallToActionClickedEvent.subscribe(value => taps.push(value));
    page.find('p.C05AL, ion-button').forEach(part => part.click());
    expect(taps).toEqual([open, leave, leave]);
  });

  it('shows the label of a section that has no rows, and no section without both', () => {
    const systemLvlTwoData: SystemLvlTwoData = {
      listsRowsWithArrowGroup: [{ title: 'A', rowsDataWithArrow: [] }],
      rowsIonToggleLabel: 'B',
      rowsIonToggle: [],
      rowsCallToActionData: [],
    };
    const page = new TestTemplate(SystemLvlTwoTemplateComponent, { systemLvlTwoData });
    expect(page.find('app-row-group').map(({ textContent }) => textContent.trim())).toEqual(['A', 'B']);
  });
});
