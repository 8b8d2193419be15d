/*
 * Checks which headings a movement of money shows and which taps it reports. The first test varies
 * the record and reads the headings; the second clicks every amount row and compares what reaches
 * the listener.
 */
import { TestTemplate } from '@testing/test-template';
import type { RefundDetailsTemplateData } from './refund-details-template-data';
import { RefundDetailsTemplateComponent } from './refund-details-template-component';

describe('RefundDetailsTemplateComponent', () => {
  // Both lists are required in the record, so having no rows means empty arrays. The amounts keep
  // their label 'Montants' even then; the advantages lose theirs.
  const NO_ROWS = { rowsAmount: [], rowsAdvantage: [] };
  const TITLES = { title: 'Dentiste', listAmountsDescription: 'Montants', listAdvantagesTitle: 'Avantages' };
  const rows = [{ text: 'Payé', amount: '12.50' }];

  it.each<[what: string, data: RefundDetailsTemplateData, titles: string[]]>([
    ['nothing before the detail is there', { ...TITLES, rowsAmount: rows, rowsAdvantage: rows }, []],
    ['no label of advantages without any', { ...TITLES, ...NO_ROWS, detailIsLoaded: true }, ['Dentiste', 'Montants']],
    [
      'each list under its label',
      { ...TITLES, rowsAmount: rows, rowsAdvantage: rows, detailIsLoaded: true },
      ['Dentiste', 'Montants', 'Avantages'],
    ],
  ])('shows %s', (_what, refundDetailsTemplateData, titles) => {
    const page = new TestTemplate(RefundDetailsTemplateComponent, { refundDetailsTemplateData });
    // An empty heading becomes an empty array, which flatMap drops, so only headings with text are
    // compared.
    expect(page.find('h2, h3').flatMap(title => title.textContent || [])).toEqual(titles);
  });

  it('reports taps only on the last lists, and none on a loading button', () => {
    const buttonActionData = { redirection: '/refunds' };
    const tappable = [{ text: 'Pharmacie', buttonActionData }, { text: 'Hôpital' }];
    const page = new TestTemplate(RefundDetailsTemplateComponent, {
      refundDetailsTemplateData: {
        detailIsLoaded: true,
        rowsAmount: [{ ...tappable[0] }],
        rowsAdvantage: [{ ...tappable[0] }],
        amountLists: [{ amountsListRows: tappable }],
        footerbuttonText: 'Obtenir la quittance',
        footerButtonIsLoading: true,
        footerLink: 'Signaler une erreur',
      },
    });
    const taps: unknown[] = [];
    page.component.amountListsClickEvent.subscribe(action => taps.push(action));
    // Four rows are clicked, one in each fixed list and two in the last. Only the last two report,
    // and the row without an action reports undefined.
    page.find('app-row-amount').forEach(row => row.click());
    expect(taps).toEqual([buttonActionData, undefined]);
    expect(page.enabledButtons()).toEqual(['Signaler une erreur']);
  });
});
