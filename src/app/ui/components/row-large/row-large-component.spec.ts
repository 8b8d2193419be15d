/*
 * Exercises RowLargeComponent through its DOM: which taps and keys are reported, to whom, and
 * which texts, bar and markup appear. A shared helper renders a record and collects both outputs
 * and the clicks that reach the host in one array, so the tests can compare order as well as
 * content.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { ButtonAction } from '@core/model/app/button-action';
import { RowLargeComponent } from './row-large-component';
import type { RowLargeData } from './row-large-data';

describe('RowLargeComponent', () => {
  const buttonAction = { action: ButtonAction.MODAL };

  beforeEach(() => TestBed.configureTestingModule({ providers: [provideTranslateService()] }));

  function show(rowLargeData: RowLargeData, isTappable = true) {
    const fixture = TestBed.createComponent(RowLargeComponent);
    const row: HTMLElement = fixture.nativeElement;
    const reported: unknown[] = [];
    fixture.componentInstance.pictoBtnClickedEvent.subscribe(action => reported.push(action));
    fixture.componentInstance.mediumTextClickedEvent.subscribe(position => reported.push(position));
    // Stands in for the list's own click binding on the row. It sees a tap only if nothing below
    // has stopped the event.
    row.addEventListener('click', () => reported.push('row'));
    // The case's data is spread last, so it can override the label and the action.
    fixture.componentRef.setInput('rowLargeData', { label: 'Namur', buttonAction, ...rowLargeData });
    fixture.componentRef.setInput('isTappable', isTappable);
    fixture.detectChanges();
    // The event has to bubble, because BaseRow listens for keydown on the host while the tests
    // dispatch it on elements inside.
    return { row, reported, press: (key: string) => new KeyboardEvent('keydown', { key, bubbles: true }) };
  }

  // The right button stops the click, so its action stands alone. A list entry lets it pass:
  // tapping "b" gives its position 1 first, then "row" once the click has bubbled to the host.
  it.each<[what: string, data: RowLargeData, tapped: string, reported: unknown[]]>([
    ['the row', {}, '[role=button] p', ['row']],
    ['the right button', { rightButtonText: 'Voir' }, 'button', [buttonAction]],
    ['its pictogram', { rightButtonPictogram: 'arrow.svg' }, 'button img', [buttonAction]],
    [
      'a text beside the right pictogram',
      { rightText: '1', rightPictogram: 'a.svg' },
      'button span span',
      [buttonAction],
    ],
    ['an entry of the list', { rightListMediumText: ['a', 'b'] }, 'button:last-child', [1, 'row']],
  ])('reports a tap on %s', (_what, data, tapped, expected) => {
    const { row, reported } = show(data);
    row.querySelector<HTMLElement>(tapped)!.click();
    expect(reported).toEqual(expected);
  });

  it('reacts to Enter and Space like a button, but not to keys pressed on a control inside it', () => {
    const { row, reported, press } = show({ rightButtonText: 'Voir' });
    row.querySelector('[role=button]')!.dispatchEvent(press('Enter'));
    row.querySelector('[role=button]')!.dispatchEvent(press(' '));
    row.querySelector('[role=button]')!.dispatchEvent(press('Tab'));
    row.querySelector('button')!.dispatchEvent(press('Enter'));
    // Enter and Space on the line make two clicks. Tab is not a button key, and the last Enter has
    // the inner button as its target, which BaseRow ignores.
    expect(reported).toEqual(['row', 'row']);
  });

  it('takes the pictogram out of the tab order in a tappable row, and labels it otherwise', () => {
    const data = { rightButtonPictogram: 'arrow.svg' };
    expect(show(data).row.querySelector('button')!.tabIndex).toBe(-1);
    const alone = show(data, false).row.querySelector('button')!;
    // No rightButtonLabel is given, so the name falls back to the row's label. The attribute is
    // read as well for a DOM that does not reflect ariaLabel as a property.
    expect([alone.tabIndex, alone.ariaLabel ?? alone.getAttribute('aria-label')]).toEqual([0, 'Namur']);
  });

  it('shows the right button before the right texts', () => {
    const { row } = show({ rightButtonText: 'Voir', rightText: '12 €' });
    expect(row.textContent).toMatch(/^\s*Namur\s*Voir\s*12 €\s*$/);
  });

  it('shows only some right texts beside a right pictogram', () => {
    const texts = {
      rightText: 'a',
      rightSmallText: 'b',
      rightNormalGreyText: 'c',
      rightMediumText: 'd',
      rightSmallRedText: 'e',
    };
    // The selector covers both layouts: spans in the end block, or nested in the button that a
    // right pictogram creates.
    const shown = (data: RowLargeData) =>
      [...show(data).row.querySelectorAll(':is(.end, button > span) > span')].map(({ textContent }) => textContent);
    expect(shown(texts)).toEqual(['a', 'b', 'c', 'd', 'e']);
    // "c" and "e" drop out, as their entries in RIGHT_TEXTS have isBesidePictogram set to false.
    expect(shown({ ...texts, rightPictogram: 'a.svg' })).toEqual(['a', 'b', 'd']);
  });

  // Zero is a real value and must draw an empty bar, so a plain truthiness check would be wrong.
  // For -1 and null there is no bar element, hence the undefined width.
  it.each([
    [48, '48%'],
    [0, '0%'],
    [-1, undefined],
    [null, undefined],
  ])('fills the bar for %j to %j', (progressBar, width) => {
    expect(show({ progressBar }).row.querySelector<HTMLElement>('.track > div')?.style.width).toBe(width);
  });

  it('keeps HTML formatting and removes event handlers', () => {
    const { row } = show({ text: '<b>Tous</b> <img src="x" onerror="alert(1)">&amp; plus' });
    // The image itself survives and loses just its onerror attribute. The ampersand reads as an
    // entity because innerHTML serialises it that way.
    expect(row.querySelector('.C05AL')!.innerHTML).toBe('<b>Tous</b> <img src="x">&amp; plus');
  });
});
