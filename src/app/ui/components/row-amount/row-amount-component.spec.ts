/*
 * Renders RowAmountComponent through TestBed and reads the resulting DOM, so AmountPartsPipe is
 * tested together with the template branch that picks it. The local helper creates a fresh
 * component for each call. No translations are loaded, so a key such as SHARED.RUNNING comes out
 * as itself.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { RowAmountComponent } from './row-amount-component';
import type { RowAmountData } from './row-amount-data';

describe('RowAmountComponent', () => {
  beforeEach(() => TestBed.configureTestingModule({ providers: [provideTranslateService()] }));

  function show(rowAmountData?: RowAmountData) {
    const fixture = TestBed.createComponent(RowAmountComponent);
    fixture.componentRef.setInput('rowAmountData', rowAmountData);
    fixture.detectChanges();
    return { fixture, row: fixture.nativeElement as HTMLElement };
  }

  // The third column is the small span alone. "-0.00" loses its sign because Number gives -0,
  // which is not below zero. "5.5e-17" has a dot but fails the pattern, so both parts stay empty.
  // "0" is still shown, as a non-empty string is truthy.
  it.each<[amount: string, shown: string, cents: string]>([
    ['12.5', '12,50 €', '50 €'],
    ['-3.456', '-3,456 €', '456 €'],
    ['12.345', '12,345 €', '345 €'],
    ['12.', '12,00 €', '00 €'],
    ['.5', ',50 €', '50 €'],
    ['-0.00', '0,00 €', '00 €'],
    ['12', '12 €', ''],
    ['0', '0 €', ''],
    ['SHARED.STATUS', '', ''],
    ['1.5.2', '', ''],
    ['5.5e-17', '', ''],
  ])('shows %j as "%s"', (amount, shown, cents) => {
    const { row } = show({ amount });
    expect(row.querySelector('.C05AP')?.textContent.trim()).toBe(shown);
    expect(row.querySelector('.C05BC')?.textContent).toBe(cents);
  });

  // "a.b" would come out blank from the amount pipe, so seeing it proves the flag bypasses the
  // pipe. With both flags set, grey wins because the template asks for it first.
  it.each<[what: string, data: RowAmountData, shown: string, look: string]>([
    ['a status', { amount: 'SHARED.RUNNING', amountIsBlueText: true }, 'SHARED.RUNNING', '.C05AP'],
    ['a word', { amount: 'a.b', amountIsGreyText: true, amountIsBlueText: true }, 'a.b', '.C05AT'],
  ])('shows %s as it is', (_what, data, shown, look) => {
    expect(show(data).row.querySelector(`.end${look}`)?.textContent.trim()).toBe(shown);
  });

  it('shows a pictogram in place of the amount, and with grey text neither', () => {
    const pictogram = 'icon.svg';
    expect(show({ amount: '1.00', pictogram }).row.querySelectorAll('.end, button')).toHaveLength(1);
    // The pictogram suppresses the amount and the grey flag suppresses the button, so the end of
    // the row stays empty.
    expect(show({ amount: '1.00', pictogram, amountIsGreyText: true }).row.querySelector('.end, button')).toBeNull();
  });

  it('is a placeholder until its record comes', () => {
    const { fixture, row } = show();
    // One bar stands for the amount, the other two come from the skeleton lines.
    expect(row.querySelectorAll('ion-skeleton-text')).toHaveLength(3);
    // An empty textParams object is truthy, which is enough to switch the title to title case.
    fixture.componentRef.setInput('rowAmountData', { text: 'ANNE-SOPHIE', textParams: {}, amount: '40' });
    fixture.detectChanges();
    expect(row.textContent.trim().split(/\s{2,}/)).toEqual(['Anne-Sophie', '40 €']);
  });
});
