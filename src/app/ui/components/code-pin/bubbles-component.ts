import { Component, booleanAttribute, computed, input } from '@angular/core';
import { TextPipe } from '../text-pipe';

/** One dot for each digit of a PIN, filled as the digits are typed. Screen readers announce how many are filled. */
@Component({
  selector: 'app-bubbles',
  imports: [TextPipe],
  template: `
    @for (bubble of maxBubbles(); track $index) {
      <i [class.full]="$index < typedDigits()"></i>
    }
    <span role="status">{{
      (typedDigits() > 1 ? 'CODE-PIN.DIGITS-N' : 'CODE-PIN.DIGITS-1')
        | text: { typed: typedDigits(), total: maxBubbles().length }
    }}</span>
  `,
  host: { '[class.disabled]': 'isDisabled()' },
  styleUrl: './bubbles-component.scss',
})
export class BubblesComponent {
  readonly maxBubbles = input.required<readonly unknown[]>();
  readonly pinCode = input.required<string>();
  readonly isDisabled = input(false, { transform: booleanAttribute });

  protected readonly typedDigits = computed(() => Math.min(this.pinCode().length, this.maxBubbles().length));
}
