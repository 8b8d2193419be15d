import { Component, input, output } from '@angular/core';
import { TextPipe } from '../text-pipe';
import type { SwitchButtonData } from './switch-button-data';

/** Buttons of which one is active. The choice is written into the caller's own records, so it lives as long as they do. */
@Component({
  selector: 'app-switch-buttons',
  imports: [TextPipe],
  template: `
    @if (switchButtons()?.length) {
      <div role="group" [style.--columns]="columns()">
        @for (button of switchButtons(); track $index) {
          @if (button) {
            <button
              type="button"
              [disabled]="button.isDisabled"
              [attr.aria-pressed]="!!button.isActive"
              [innerHTML]="button.text | text"
              (click)="clickOnSwitchButton(button)"
            ></button>
          }
        }
      </div>
    }
  `,
  styleUrl: './switch-buttons-component.scss',
})
export class SwitchButtonsComponent {
  readonly switchButtons = input<(SwitchButtonData | null | undefined)[] | null>();
  readonly clickOnSwitchButtonEvent = output<SwitchButtonData>();

  /** Empty entries count too; beyond five the buttons take several lines. */
  protected columns(): number {
    const count = this.switchButtons()?.length ?? 0;
    return count >= 3 && count <= 5 ? count : 2;
  }

  protected clickOnSwitchButton(tapped: SwitchButtonData): void {
    this.switchButtons()?.forEach(button => button && (button.isActive = button === tapped));
    this.clickOnSwitchButtonEvent.emit(tapped);
  }
}
