/*
 * Checks which buttons of the content-text template are enabled while an action runs or a period
 * lacks a day, and that none exist while the page loads. Each case spreads its own data over three
 * labelled buttons and compares the enabled labels in order.
 */
import { TestTemplate } from '@testing/test-template';
import type { ContentTextData } from './content-text-data';
import { ContentTextTemplateComponent } from './content-text-template-component';

const BUTTONS = { tertiaryButton: 'C', secondaryButton: 'B', primaryButton: 'A' };

describe('ContentTextTemplateComponent', () => {
  it.each<[what: string, data: ContentTextData, enabled: string[]]>([
    ['nothing is under way', {}, ['C', 'B', 'A']],
    ['the primary action runs', { primaryButtonIsLoading: true }, []],
    ['the secondary action runs', { secondaryButtonIsLoading: true }, ['C']],
    ['the tertiary action runs', { tertiaryButtonIsLoading: true }, ['B', 'A']],
    ['a day of the period is missing', { selectLengthPeriod: {} }, ['C']],
  ])('enables the right buttons while %s', (_what, data, enabled) => {
    const page = new TestTemplate(ContentTextTemplateComponent, { contentTextData: { ...BUTTONS, ...data } });
    expect(page.enabledButtons()).toEqual(enabled);
    // Only the period case goes on. Its `{}` has neither day, so the list stays ['C'] after the
    // first choice and becomes ['C', 'B', 'A'] after the second.
    if (data.selectLengthPeriod) {
      page.chooseDay(true);
      expect(page.enabledButtons()).toEqual(enabled);
      page.chooseDay(false);
      expect(page.enabledButtons()).toEqual(['C', 'B', 'A']);
    }
  });

  it('shows no button while the page loads', () => {
    const page = new TestTemplate(ContentTextTemplateComponent, {
      contentTextData: { ...BUTTONS, showSkeleton: true },
    });
    // The labels are set, so the empty list means that loading removes the buttons instead of
    // disabling them.
    expect(page.find('ion-button')).toEqual([]);
    expect(page.find('ion-spinner')).toHaveLength(1);
  });
});
