/*
 * Draws the two ends of a period from one input, turning each date into text before deciding what
 * to show. An end whose text is empty disappears together with its label, and the arrow needs both
 * ends, so a period with only a start shows one date and no arrow. The arrow is a template of its
 * own because the placeholder uses it too.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, input } from '@angular/core';
import { DateUtils } from '@core/rules/date-utils';
import { SkeletonLinesComponent } from '@ui/components/skeleton-lines-component';
import { TextPipe } from '@ui/components/text-pipe';
import type { PeriodData } from './period-data';

/** The first and the last day of a period, side by side. Without its record it is a placeholder. */
@Component({
  selector: 'app-period',
  imports: [NgTemplateOutlet, SkeletonLinesComponent, TextPipe],
  template: `
    <ng-template #arrow>
      <svg viewBox="0 0 24 24" aria-hidden="true"><path d="M4 12h15M13 6l6 6-6 6" /></svg>
    </ng-template>
    @if (periodData(); as period) {
      @let start = toText(period.startDate);
      @let end = toText(period.endDate);
      @if (start) {
        <div>
          <p class="C05AF">{{ period.startText | text }}</p>
          <p class="C05AL">{{ start }}</p>
        </div>
      }
      @if (start && end) {
        <ng-container [ngTemplateOutlet]="arrow" />
      }
      @if (end) {
        <div>
          <p class="C05AF">{{ period.endText | text }}</p>
          <p class="C05AL">{{ end }}</p>
        </div>
      }
    } @else {
      <app-skeleton-lines [widths]="[40, 80]" />
      <ng-container [ngTemplateOutlet]="arrow" />
      <app-skeleton-lines [widths]="[40, 80]" />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: end;
      width: 100%;
    }
    svg {
      width: 1.5rem;
      height: 1.5rem;
      margin-inline: 0.5rem;
      fill: none;
      stroke: var(--vl-accent);
      stroke-linecap: round;
      stroke-linejoin: round;
      stroke-width: 2;
    }
  `,
})
export class PeriodComponent {
  readonly periodData = input<PeriodData | null>();

  /**
   * Gives the template access to the function. It is called on this component, so as a method it
   * would not find `DateUtils` through `this`.
   */
  protected readonly toText = DateUtils.toNumericDate;
}
