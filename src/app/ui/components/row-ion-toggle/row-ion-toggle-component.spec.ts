/*
 * Plays one toggle change through under fake timers, from the ionChange event to a listener that
 * undoes the choice.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/standalone';
import { provideTranslateService } from '@ngx-translate/core';
import type { RowIonToggleData } from './row-ion-toggle-data';
import { RowIonToggleComponent } from './row-ion-toggle-component';

it('RowIonToggleComponent writes the choice into the record, then reports it, and follows a screen that takes it back', () => {
  vi.useFakeTimers();
  TestBed.configureTestingModule({ providers: [provideIonicAngular(), provideTranslateService()] });
  const fixture = TestBed.createComponent(RowIonToggleComponent);
  const record: RowIonToggleData = { text: 'Conseils', isChecked: false };
  const reported: unknown[] = [];
  fixture.componentInstance.ionToggleChangedEvent.subscribe(row => {
    // Copies the flag at the moment of the report, because the next line changes the same record.
    reported.push([row, row.isChecked]);
    row.isChecked = false;
  });
  fixture.componentRef.setInput('rowIonToggleData', record);
  fixture.detectChanges();

  const toggle: HTMLIonToggleElement = fixture.nativeElement.querySelector('ion-toggle');
  toggle.checked = true;
  toggle.dispatchEvent(new CustomEvent('ionChange', { detail: { checked: true } }));
  vi.advanceTimersByTime(249);
  // One millisecond before the 250 ms delay ends, nothing may have been reported.
  expect(reported).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(reported).toEqual([[record, true]]);
  fixture.detectChanges();
  // This works because the component ran change detection with true before it emitted. Otherwise
  // the binding would go from false to false, and Angular would leave the moved toggle alone.
  expect(toggle.checked).toBe(false);
  vi.useRealTimers();
});
