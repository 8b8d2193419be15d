import { Component, input } from '@angular/core';
import { TextPipe } from '../text-pipe';
import type { AgencySchedule } from './agency-schedule';

/** The weekly opening hours of an agency: each day with up to two slots. */
@Component({
  selector: 'app-schedule',
  imports: [TextPipe],
  template: `
    @if (schedule()?.days?.length) {
      <dl>
        @for (day of schedule()?.days; track $index) {
          @if (day) {
            <div>
              <dt class="C05AD">{{ day.name | text }}</dt>
              <dd>
                <p class="C05AD">{{ day.startTime | text }}</p>
                <p class="C05AD">{{ day.endTime | text }}</p>
              </dd>
            </div>
          }
        }
      </dl>
    }
  `,
  styles: `
    dl {
      display: grid;
      gap: 0.75rem;
      margin: 0;
    }
    /* Day and hours side by side; with very large text the hours stand under their day. */
    div {
      display: flex;
      flex-wrap: wrap;
      column-gap: var(--vl-gap);
    }
    dt {
      flex: 0 1 7.5rem;
    }
    dd {
      flex: 1 1 9rem;
      margin: 0;
    }
  `,
})
export class ScheduleComponent {
  readonly schedule = input<AgencySchedule | null>();
}
