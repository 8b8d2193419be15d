import { Component, input, output } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { ButtonComponent, type ButtonLook } from '../button-component';
import { PictoComponent } from '../picto-component';
import { TextPipe } from '../text-pipe';
import type { TimelineData } from './timeline-data';

const BUTTON_LOOKS: Partial<Record<string, ButtonLook>> = {
  primary: 'C08A',
  alternative: 'C08C',
  'white-background': 'C08B',
  'transparent-background': 'C08D',
};

/**
 * One step of a timeline. Steps stacked without a gap join their pictogram columns into one band:
 *
 * | `pictoStyle` | column                                        |
 * | "start"      | as tall as the step, round above              |
 * | "between"    | as tall as the step                           |
 * | "end"        | only as tall as its pictogram, round below    |
 * | "solo"       | a disc                                        |
 */
@Component({
  selector: 'app-timeline',
  imports: [ButtonComponent, PictoComponent, TextPipe],
  template: `
    @if (data(); as step) {
      <div class="around {{ step.backgroundColorAroundTimeLine }}">
        <div class="column {{ step.pictoStyle }} {{ step.backgroundColor }}">
          <app-picto [icon]="step.pictogram" />
        </div>
      </div>
      <div class="texts">
        <p class="C05AD" [innerHTML]="step.title | text"></p>
        <p class="C05AC" [innerHTML]="step.text | text"></p>
        <p class="C05AF" [innerHTML]="step.description | text"></p>
        @if (step.link) {
          <button type="button" class="C05AZ" (click)="linkClickedEvent.emit(step.buttonAction)">
            {{ step.link | text }}
          </button>
        }
        <app-button
          [text]="step.buttonContent"
          [look]="lookOf(step)"
          (tapped)="buttonClickedEvent.emit(step.buttonAction)"
        />
      </div>
    }
  `,
  styleUrl: './timeline-component.scss',
})
export class TimelineComponent {
  readonly data = input<TimelineData | null>();
  readonly buttonClickedEvent = output<ButtonActionData | undefined>();
  readonly linkClickedEvent = output<ButtonActionData | undefined>();

  protected lookOf({ buttonStyle = 'primary' }: TimelineData): ButtonLook {
    return BUTTON_LOOKS[buttonStyle] ?? '';
  }
}
