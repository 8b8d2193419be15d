/*
 * Checks which output each control of the large list reaches, how a long list is cut, and which
 * parts are drawn for a given record. Each test draws the template with its own data and then
 * looks at the resulting elements or at the recorded events. The last test is a table in which
 * each case names the full set of parts expected, so a part that appears without being listed
 * fails it too.
 */
import { TestBed } from '@angular/core/testing';
import { eventually } from '@testing/eventually';
import { TestTemplate } from '@testing/test-template';
import type { ListLargeData } from './list-large-data';
import { ListLargeTemplateComponent } from './list-large-template-component';

describe('ListLargeTemplateComponent', () => {
  // The map is in a `@defer` block, so the component has to be compiled asynchronously.
  beforeEach(() => TestBed.configureTestingModule({ imports: [ListLargeTemplateComponent] }).compileComponents());

  it('emits a different event for a row, its right button, its right texts and the buttons of its group', () => {
    const row = { label: 'Namur', rightButtonPictogram: 'arrow.svg', rightListMediumText: ['A.pdf', 'B.pdf'] };
    const group = {
      dividerTitle: 'Agences',
      rightDividerTitle: 'Modifier',
      rowsLargeData: [row],
      bottomListButton: 'Ajouter',
    };
    const page = new TestTemplate(ListLargeTemplateComponent, { listLargeData: { listLargeGroupItem: [group] } });
    // Nobody listens to `rowClickedEvent` yet, so the row must not present itself as a button.
    expect(page.find('app-row-large [role=button]')).toEqual([]);

    const heard: unknown[] = [];
    const { component } = page;
    component.rowClickedEvent.subscribe(value => heard.push(['row', value]));
    component.rowPictoClickedEvent.subscribe(value => heard.push(['end', value]));
    component.mediumTextClickedEvent.subscribe(value => heard.push(['text', value]));
    component.dividerClickedEvent.subscribe(value => heard.push(['label', value]));
    component.bottomListButtonClickedEvent.subscribe(value => heard.push(['button', value]));
    // The subscriptions came after the first drawing. Without drawing again, the row would not yet
    // have the button role that the selector below looks for.
    page.refresh();
    page
      .find('app-row-group .caption button, app-row-large :is([role=button], button), app-button ion-button')
      .forEach(control => control.click());
    // The controls are tapped in document order. A tap on one of the right texts also counts as a
    // tap on its row, hence a 'row' entry after each 'text', while the right button reports only
    // itself.
    expect(heard).toEqual([
      ['label', group],
      ['row', row],
      ['end', row],
      ['text', { row, index: 0 }],
      ['row', row],
      ['text', { row, index: 1 }],
      ['row', row],
      ['button', undefined],
    ]);
  });

  it('draws no heading beyond the last drawn row of a long list', () => {
    // The callback makes a new rows array for each month. `LongList` finds the place of a list by
    // identity, so one array shared by all the months would be taken for the first group each
    // time.
    const months = Array.from({ length: 36 }, () => ({ dividerTitle: 'Mars', rowsLargeData: [{}, {}, {}] }));
    const page = new TestTemplate(ListLargeTemplateComponent, { listLargeData: { listLargeGroupItem: months } });
    const rowCounts = page.find('ion-list').map(list => list.childElementCount);
    expect(rowCounts[0]).toBe(3);
    // With a limit of 20, for example, the running count goes 3, 6, up to 18, then 21, so seven
    // groups are drawn and the seventh shows 2 rows. An eighth would be a heading over an empty
    // list, which is the 0 ruled out here.
    expect(rowCounts).not.toContain(0);
  });

  const LIST = 'app-row-large';
  const NOTHING = 'app-message button';
  const FIELD = 'app-google-auto-complete-places-input';
  const MAP = 'app-google-maps';
  const SKELETON = 'ion-content > ion-skeleton-text';
  // The group has a right title but no `dividerTitle`. The caption button is among the parts
  // looked for and in no expected list, so this also checks that a right title is not drawn alone.
  const groups = [{ rightDividerTitle: 'Modifier', rowsLargeData: [{ label: 'Namur' }] }];
  const map = { showGoogleMaps: true, googleMapsData: {}, showGoogleAutoCompletePlacesInputData: true };
  it.each<[what: string, data: ListLargeData, inputs: object, shown: string[]]>([
    ['rows', { listLargeGroupItem: groups }, {}, [LIST]],
    ['rows under a spinner', { listLargeGroupItem: groups, isLoading: true }, {}, [LIST, 'ion-spinner']],
    ['no rows, also while they load', { listLargeGroupItem: [] }, { showSkeletonList: true }, [NOTHING]],
    ['hidden rows', { listLargeGroupItem: groups, hideListLarge: true }, {}, []],
    [
      'a map in their place',
      { ...map, listLargeGroupItem: groups, hideListLarge: true },
      { mapIsLoaded: true },
      [FIELD, MAP],
    ],
    ['a map that is not there yet', { ...map, listLargeGroupItem: groups }, {}, [SKELETON, LIST]],
  ])('shows %s', async (_what, data, inputs, shown) => {
    // Every case gets a link for the empty list, so its absence from the page shows that the
    // message is not drawn, not that it had nothing to tap.
    const page = new TestTemplate(ListLargeTemplateComponent, {
      listLargeData: { ...data, noListLink: 'Ajouter' },
      ...inputs,
    });
    const parts = [LIST, NOTHING, FIELD, MAP, 'ion-spinner', SKELETON, 'app-row-group .caption button'];
    // The map is in a deferred block and may come later than the first drawing, so the check is
    // repeated until it holds. Both lists are sorted, as only the presence of the parts matters.
    await eventually(() => expect(parts.filter(part => page.find(part).length > 0).sort()).toEqual([...shown].sort()));
  });
});
