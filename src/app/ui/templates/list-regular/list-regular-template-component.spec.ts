/*
 * Checks what the regular list reports for taps and searches, what it draws while data is missing,
 * and how a long list grows and shrinks again. Two helpers carry the tests: one draws the template
 * from a record, the other writes the events of six outputs into one array, so that their order
 * can be compared as well. Listening has an effect of its own, because a subscription to the
 * whole-row output makes rows tappable.
 */
import { TestTemplate } from '@testing/test-template';
import type { ListRegularData, ListRegularGroup } from './list-regular-data';
import { ListRegularTemplateComponent } from './list-regular-template-component';

describe('ListRegularTemplateComponent', () => {
  const show = (listRegularData?: ListRegularData, isLoading = false) =>
    new TestTemplate(ListRegularTemplateComponent, { listRegularData, isLoading });

  /** Records the emitted events, in order. */
  const listenTo = ({ component }: TestTemplate<ListRegularTemplateComponent>) => {
    // One shared array, with a name before each value, keeps the order across outputs. Separate
    // arrays would lose it.
    const heard: unknown[] = [];
    component.rowClickedEvent.subscribe(id => heard.push(['id', id]));
    component.rowClickedEventButtonAction.subscribe(action => heard.push(['action', action]));
    component.rowClickedReturnAllEvent.subscribe(row => heard.push(['row', row]));
    component.amountClickEvent.subscribe(action => heard.push(['amount', action]));
    component.inputEvent.subscribe(text => heard.push(['text', text]));
    component.navBarRightBtnClickedEvent.subscribe(() => heard.push(['header']));
    return heard;
  };

  const action = { redirection: '/refunds' };
  // A row with everything emits its identifier, then its action, then itself. The identifier 0 is
  // falsy and counts as none, so only the row itself is reported, and a row still loading reports
  // nothing.
  it.each([
    ['all three', { rowId: 7, buttonAction: action }, ['id', 'action', 'row']],
    ['no action', { rowId: 'Léa' }, ['id', 'row']],
    ['an empty identifier', { rowId: 0 }, ['row']],
    ['data still to come', { rowId: 7, dataAreLoading: true }, []],
  ])('reports a tap on a row with %s', (_what, row, expected) => {
    const page = show({ listRegularGroups: [{ rowsRegularData: [row] }] });
    const heard = listenTo(page);
    page.find('ion-list > *')[0].click();
    expect(heard.map(event => (event as string[])[0])).toEqual(expected);
  });

  it('reports a tap on an amount, with its action where it has one', () => {
    const page = show({
      listRegularGroups: [{ rowsAmountData: [{ text: 'A', buttonActionData: action }, 'no row', { text: 'B' }] }],
    });
    // The record has three entries but only two taps are expected, because the text entry gets no
    // amount row.
    const heard = listenTo(page);
    page.find('app-row-amount').forEach(row => row.click());
    expect(heard).toEqual([
      ['amount', action],
      ['amount', undefined],
    ]);
  });

  // With three regular rows and one amount the total is 4, so the number is known and three
  // placeholders stand for the regular rows. With one amount the total is 1 and the regular count
  // 0, so there are none. Only a total of 0 gives the five.
  it.each<[what: string, group: ListRegularGroup, placeholders: number]>([
    ['the number of rows is unknown', { rowsRegularData: [] }, 5],
    ['three regular rows come', { rowsRegularData: [{}, {}, {}], rowsAmountData: [{}] }, 3],
    ['only amounts come', { rowsAmountData: [{}] }, 0],
  ])('while it loads and %s', (_what, group, placeholders) => {
    const page = show({ listRegularGroups: [{ ...group, dataAreLoading: true }] });
    const heard = listenTo(page);
    const rows = page.find('ion-list > *');
    rows.forEach(row => row.click());
    expect([rows.length, heard]).toEqual([placeholders, []]);
  });

  it.each([
    ['there is no group', [], true],
    ['a group is empty', [{}], false],
  ])('shows the empty-list message only without groups: %s', (_what, listRegularGroups, isSaid) => {
    // An empty group still counts as a group: the message depends on the number of groups, not of
    // rows.
    const page = show({ emptyListMsg: 'Aucun remboursement', listRegularGroups });
    expect(page.element.textContent.includes('Aucun remboursement')).toBe(isSaid);
  });

  it('shows the description of a group only under its title', () => {
    const page = show({
      listRegularGroups: [{ dividerTitle: 'Mars', dividerDescription: 'Payé' }, { dividerDescription: 'Refusé' }],
    });
    // The second group has a description but no title, so its paragraph stays empty.
    expect(page.find('app-row-group .caption p').map(({ textContent }) => textContent)).toEqual(['Payé', '']);
  });

  it('shows the bottom description above the message of an empty list', () => {
    const page = show({ bottomDescription: 'Depuis 2024', emptyListMsg: 'Aucun document' });
    // The `s` flag lets the dot match line breaks, which may stand between the two texts.
    expect(page.element.textContent).toMatch(/Depuis 2024.*Aucun document/s);
  });

  it('reports what is searched, and nothing once the field is cleared', () => {
    const page = show({ showSearchBarText: true });
    const heard = listenTo(page);
    const [field] = page.find<HTMLInputElement>('input');
    field.value = 'den';
    // Setting `value` from code fires no event, so the typing has to be announced by hand.
    field.dispatchEvent(new Event('input'));
    page.find('[aria-label="Effacer la recherche"]')[0].click();
    expect(heard).toEqual([
      ['text', 'den'],
      ['text', undefined],
    ]);
    expect(field.value).toBe('');
  });

  it('ignores the header’s button while the page loads', () => {
    const page = show({ navBarDetailsData: { rightBtnText: 'Filtrer' } }, true);
    const heard = listenTo(page);
    const [button] = page.find('ion-buttons[slot=end] ion-button');
    button.click();
    // The same button is tapped before and after loading. The single entry below can only come
    // from the second tap, since an event held back during loading is dropped and not sent later.
    page.set({ isLoading: false });
    button.click();
    expect(heard).toEqual([['header']]);
  });

  it('draws the rest of a long list when the member comes near it, across its groups', () => {
    // Each call makes its own array. The two lists of the first group have equal contents, but
    // `LongList` tells them apart by identity.
    const rows = (count: number) => Array.from({ length: count }, () => ({ text: 'Dentiste' }));
    const page = show({
      showSearchBarText: true,
      listRegularGroups: [{ rowsRegularData: rows(30), rowsAmountData: rows(30) }, { rowsRegularData: rows(30) }],
    });
    const drawn = () => page.find('ion-list').map(list => list.childElementCount);
    const [more] = page.find<HTMLIonInfiniteScrollElement>('ion-infinite-scroll');
    // `LongList.grow` calls `complete()` on the target of the event, so the element gets a version
    // that does nothing.
    more.complete = async () => undefined;
    const first = drawn();
    // The list has exactly one entry, so the second group is not drawn at all while the first,
    // with 60 rows, is still incomplete.
    expect(first).toEqual([expect.toSatisfy(count => count < 60)]);
    // From a first batch of 20, say, the limit goes 40, 60, 80, 100 and the 90 rows are whole
    // after four events. At 60 the second group is still left out; at 80 it shows 20 rows. The
    // count only stops the loop if the scroll element never becomes disabled.
    for (let count = 0; count < 90 && !more.disabled; count++) {
      more.dispatchEvent(new CustomEvent('ionInfinite'));
      page.refresh();
    }
    expect(drawn()).toEqual([60, 30]);

    // Any input in the search field goes back to the first batch, even though the rows themselves
    // have not changed here.
    page.find('input')[0].dispatchEvent(new Event('input'));
    page.refresh();
    expect(drawn()).toEqual(first);
  });
});
