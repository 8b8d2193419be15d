import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import type { SwitchButtonData } from './switch-button-data';
import { SwitchButtonsComponent } from './switch-buttons-component';

describe('SwitchButtonsComponent', () => {
  function show(switchButtons: (SwitchButtonData | null)[]) {
    TestBed.configureTestingModule({ providers: [provideTranslateService()] });
    const fixture = TestBed.createComponent(SwitchButtonsComponent);
    const reported: unknown[] = [];
    fixture.componentInstance.clickOnSwitchButtonEvent.subscribe(button => reported.push(button));
    fixture.componentRef.setInput('switchButtons', switchButtons);
    fixture.detectChanges();
    const bar: HTMLElement | null = fixture.nativeElement.querySelector('div');
    return { bar, buttons: [...(bar?.querySelectorAll('button') ?? [])], reported };
  }

  it('marks the tapped record and reports it, also when it was active already', () => {
    const records: SwitchButtonData[] = [{ text: 'a', isActive: true }, { text: 'b' }, { text: 'c', isDisabled: true }];
    const { buttons, reported } = show(records);
    [1, 1, 2].forEach(position => buttons[position].click());
    expect(records.map(({ isActive }) => isActive)).toEqual([false, true, false]);
    expect(reported).toEqual([records[1], records[1]]);
  });

  it.each([
    [1, '2'],
    [2, '2'],
    [3, '3'],
    [5, '5'],
    [6, '2'],
  ])('gives one button among %i entries a place in %s columns', (count, columns) => {
    const { bar, buttons } = show([{ text: 'a' }, ...Array<null>(count - 1).fill(null)]);
    expect(buttons).toHaveLength(1);
    expect(bar!.style.getPropertyValue('--columns')).toBe(columns);
  });

  it('draws nothing without entries', () => expect(show([]).bar).toBeNull());
});
