import { Directive, ElementRef, NgZone, inject, input } from '@angular/core';
import { defineCustomElement } from '@ionic/core/components/ion-datetime.js?apart';
import { format } from 'date-fns';
import { belgianNow } from '@core/rules/belgian-time';
import { IonicElement } from '../ionic/ionic-element';

defineCustomElement();

/** Ionic gives these elements of `ion-datetime` English ARIA labels, whatever the locale. */
const NAMES = {
  '[part~=previous-button]': 'Mois précédent',
  '[part~=next-button]': 'Mois suivant',
  '.month-column': 'Mois',
  '.year-column': 'Année',
};

/** Without a last day, Ionic's wheel of years ends in the current year. */
const LAST_DAY = `${belgianNow().getFullYear() + 100}-12-31`;

/**
 * Configures `ion-datetime` the same way for every screen. Ionic has no options for the ARIA labels, states and sizes
 * inside its shadow DOM, so these are corrected after each render.
 */
@Directive({
  selector: 'ion-datetime[appDayPicker]',
  host: { presentation: 'date', color: 'secondary', locale: 'fr-BE', 'first-day-of-week': '1', size: 'cover' },
})
export class DayPickerDirective extends IonicElement {
  readonly min = input<string>();
  readonly max = input(LAST_DAY, { transform: (day: string | undefined) => day ?? LAST_DAY });
  readonly value = input<string | null>();

  constructor() {
    super();
    const calendar = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.shadowRoot!;
    inject(NgZone).runOutsideAngular(() => {
      const drawn = new MutationObserver(() =>
        // New Ionic elements start observing their attributes only a moment after they are rendered.
        requestAnimationFrame(() => {
          correct(calendar);
          // The observer must not be triggered again by the corrections themselves.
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
    // ARIA allows `aria-pressed` on a button, but not `aria-selected`.
    day.removeAttribute('aria-selected');
    day.setAttribute('aria-pressed', `${day.classList.contains('calendar-day-active')}`);
    // In iOS mode Ionic lets a week shrink below its 40 px buttons, which then overlap. It adds 8 px of padding.
    day.parentElement!.style.minHeight = '32px';
  }
  // On a short screen the calendar scrolls under its buttons, which stay in sight.
  const buttons = calendar.querySelector<HTMLElement>('.datetime-footer');
  Object.assign(buttons?.style ?? {}, { position: 'sticky', bottom: '0', zIndex: '1', background: 'inherit' });

  // Ionic marks the day of the phone's clock, and calls it "Today".
  for (const day of calendar.querySelectorAll('.calendar-day-today')) {
    day.classList.remove('calendar-day-today');
    day.ariaLabel = day.ariaLabel!.replace(/^.*, /, '');
  }
  const [year, month, date] = format(belgianNow(), 'y-M-d').split('-');
  const today = calendar.querySelector(`[data-year="${year}"][data-month="${month}"][data-day="${date}"]`);
  today?.classList.add('calendar-day-today');
  today?.setAttribute('aria-label', `Aujourd'hui, ${today.ariaLabel}`);

  // This button's text is the visible month, and an `aria-label` would hide it from screen readers.
  const months = calendar.querySelector('.calendar-month-year-toggle[aria-label]');
  months?.setAttribute('aria-expanded', `${months.ariaLabel!.startsWith('Hide')}`);
  months?.removeAttribute('aria-label');
}
