/*
 * Checks the cover block through the DOM it renders: when its rows are buttons, what it shows
 * while loading, and how it starts in each show-all mode. Each case renders a fresh component
 * through one helper. No translations are provided, so the expected button label is the
 * translation key itself.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/standalone';
import { provideTranslateService } from '@ngx-translate/core';
import { CoverBlockComponent } from './cover-block-component';
import type { CoverBlockData } from './cover-block-data';

describe('CoverBlockComponent', () => {
  // The null in the middle must leave no row behind, so the second row on screen belongs to the
  // third entry.
  const covers = [{ text: 'Soins' }, null, { text: 'Transport' }];

  beforeEach(() => TestBed.configureTestingModule({ providers: [provideIonicAngular(), provideTranslateService()] }));

  // The listener subscribes before the first change detection, because the template reads
  // `rowTaps.observed` while it renders the rows.
  function show(data: CoverBlockData, listener?: (cover: unknown) => void): HTMLElement {
    const fixture = TestBed.createComponent(CoverBlockComponent);
    if (listener) {
      fixture.componentInstance.rowClickedEvent.subscribe(listener);
    }
    fixture.componentRef.setInput('data', data);
    fixture.detectChanges();
    return fixture.nativeElement;
  }

  it('makes its rows buttons only when the host subscribes to their output', () => {
    expect(show({ covers }).querySelector('[role=button]')).toBeNull();
    const listener = vi.fn();
    const rows = show({ covers }, listener).querySelectorAll<HTMLElement>('[role=button]');
    expect(rows).toHaveLength(2);
    rows[1].click();
    expect(listener).toHaveBeenCalledExactlyOnceWith(covers[2]);
  });

  it('shows placeholders alone while it loads', () => {
    // Covers and a button text are both given, so the case proves that loading hides them. The
    // four placeholders don't depend on the two covers.
    const block = show({ covers, textButton: 'Voir', showSkeleton: true });
    expect(block.querySelectorAll('ion-skeleton-text')).toHaveLength(4);
    expect(block.querySelector('app-cover-row, app-button')).toBeNull();
  });

  it.each([
    [4, 'when-needed', 4, undefined],
    [5, 'when-needed', 4, 'SHARED.SHOW-ALL'],
    [3, 'always', 3, 'SHARED.SHOW-ALL'],
    [5, undefined, 5, undefined],
  ] as const)('of %i rows with the show-all button %s, starts with %i', (length, showAllButton, rows, label) => {
    // The leading null must not count: with a length of 4 the list has five entries but four real
    // rows, so "when-needed" still gives no button.
    const block = show({ covers: [null, ...Array.from({ length }, () => ({ text: 'Soins' }))], showAllButton });
    expect(block.querySelectorAll('app-cover-row')).toHaveLength(rows);
    // Without a button the optional chain gives undefined, which is the label expected in the
    // first and last cases.
    expect(block.querySelector('app-button')?.textContent?.trim()).toBe(label);
  });
});
