/*
 * Checks the radio group through real clicks on its rendered inputs, looking at both the caller's
 * record, which the component changes in place, and the values it emits. Most cases share a helper
 * that renders and collects emissions; the last one drives change detection by hand.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { RadioComponent } from './radio-component';
import type { RadioData } from './radio-data';

/**
 * Shared so that one case can tap this exact object among lookalikes. The emitted value is
 * compared by content, so it is the marked positions that prove the comparison by identity.
 */
const EMPTY_RECORD = {};

describe('RadioComponent', () => {
  let reported: unknown[];

  function show(radioData: RadioData): HTMLInputElement[] {
    const fixture = TestBed.createComponent(RadioComponent);
    fixture.componentRef.setInput('radioData', radioData);
    fixture.componentInstance.radioGroupChangeEvent.subscribe(value => reported.push(value));
    fixture.autoDetectChanges();
    return [...fixture.nativeElement.querySelectorAll('input')];
  }

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideTranslateService()] });
    reported = [];
  });

  // Tapped and marked are positions in the values list. The 0 case guards against a truthiness
  // test, which would disable that choice as if it had no value.
  it.each<[what: string, values: unknown[], tapped: number, marked: number[], reported: unknown[]]>([
    ['the tapped choice alone', ['a', 'b', 'c'], 1, [1], ['b']],
    ['the marked choice again', ['a', 'b'], 0, [0], ['a']],
    ['a choice that stands for 0', ['a', 0], 1, [1], [0]],
    ['a record, and none that only looks like it', [{}, EMPTY_RECORD, {}], 1, [1], [EMPTY_RECORD]],
    ['every choice of the same value, once', ['a', 'b', 'b'], 2, [1, 2], ['b']],
    ['no choice without a value', ['a', null], 1, [0], []],
  ])('marks and reports %s', (_what, values, tapped, marked, expected) => {
    // The first choice starts checked, so a tap elsewhere must also clear it.
    const selectItemsData = values.map((value, index) => ({ value, text: `${index}`, isChecked: index === 0 }));
    show({ selectItemsData })[tapped].click();
    // Turns the flags into positions: tapping the last of a, b, b leaves false, true, true, which
    // gives 1 and 2.
    expect(selectItemsData.flatMap(({ isChecked }, index) => (isChecked ? index : []))).toEqual(marked);
    expect(reported).toEqual(expected);
  });

  it('reacts to nothing while it loads', () => {
    show({ isLoading: true, selectItemsData: [{ value: 'a' }] })[0].click();
    expect(reported).toEqual([]);
  });

  it('follows the record, also when the caller reverts a choice', async () => {
    const [yes, no] = [
      { value: 'yes', isChecked: true },
      { value: 'no', isChecked: false },
    ];
    const fixture = TestBed.createComponent(RadioComponent);
    fixture.componentRef.setInput('radioData', { selectItemsData: [yes, no] });
    // Plays a caller that refuses the change: the record goes back to "yes" during the emission,
    // after the component has already marked "no".
    fixture.componentInstance.radioGroupChangeEvent.subscribe(() => {
      yes.isChecked = true;
      no.isChecked = false;
    });
    fixture.detectChanges();
    const controls: HTMLInputElement[] = [...fixture.nativeElement.querySelectorAll('input')];
    controls[1].click();
    fixture.detectChanges();
    expect(controls.map(({ checked }) => checked)).toEqual([true, false]);
    expect(fixture.componentInstance.selectedValue).toBe('yes');
  });
});
