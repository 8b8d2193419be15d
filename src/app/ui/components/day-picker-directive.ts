import { Directive, ElementRef, NgZone, inject } from '@angular/core';

/** Elements inside the calendar that the UI kit names in English, whatever the locale. */
const NAMES = {
  '[part~=previous-button]': 'Mois précédent',
  '[part~=next-button]': 'Mois suivant',
  '.month-column': 'Mois',
  '.year-column': 'Année',
};

/**
 * The UI kit's calendar as every screen shows it. The kit has no setting for the names and states of the elements inside,
 * so these are corrected each time it has drawn them.
 */
@Directive({
  selector: 'ion-datetime[appDayPicker]',
  host: { presentation: 'date', color: 'secondary', locale: 'fr-BE', 'first-day-of-week': '1', size: 'cover' },
})
export class DayPickerDirective {
  constructor() {
    const calendar = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.shadowRoot!;
    inject(NgZone).runOutsideAngular(() => {
      const drawn = new MutationObserver(() =>
        // New elements only listen to changes of their attributes a moment after they are drawn.
        requestAnimationFrame(() => {
          correct(calendar);
          // The corrections themselves are no news.
          drawn.takeRecords();
        }),
      );
      drawn.observe(calendar, { subtree: true, childList: true, attributeFilter: ['aria-label', 'class'] });
    });
  }
}

function correct(calendar: ShadowRoot): void {
  for (const [selector, name] of Object.entries(NAMES)) {
    calendar.querySelector(selector)?.setAttribute('aria-label', name);
  }
  for (const day of calendar.querySelectorAll('.calendar-day')) {
    // A button is pressed, not selected.
    day.removeAttribute('aria-selected');
    day.setAttribute('aria-pressed', `${day.classList.contains('calendar-day-active')}`);
    // In iOS mode Ionic lets a week shrink below its 40 px buttons, which then overlap. It adds 8 px of padding.
    day.parentElement!.style.minHeight = '32px';
  }
  const today = calendar.querySelector('[aria-label^=Today]');
  today?.setAttribute('aria-label', today.ariaLabel!.replace('Today', "Aujourd'hui"));

  // The text of this button is the month in sight, which its name would hide.
  const months = calendar.querySelector('.calendar-month-year-toggle[aria-label]');
  months?.setAttribute('aria-expanded', `${months.ariaLabel!.startsWith('Hide')}`);
  months?.removeAttribute('aria-label');
}
