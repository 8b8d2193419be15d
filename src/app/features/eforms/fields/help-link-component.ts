import { Component, computed, input, output } from '@angular/core';
import { PictoComponent } from '@ui/components/picto-component';
import { TextPipe } from '@ui/components/text-pipe';
import { computePictogramFullName } from '../data/pictogram-path';

@Component({
  selector: 'app-help-link',
  imports: [PictoComponent, TextPipe],
  template: `
    <button
      type="button"
      class="C05AR"
      [attr.aria-label]="label() ? null : ('SHARED.NEED-HELP' | text)"
      (click)="onClick($event)"
    >
      <app-picto [icon]="picto()" />
      <span>{{ label() }}</span>
    </button>
  `,
  styles: `
    button {
      display: flex;
      gap: 0.5rem;
      align-items: center;
      min-width: 2.75rem;
    }
    span {
      min-width: 0;
      overflow-wrap: anywhere;
    }
  `,
})
export class HelpLinkComponent {
  readonly label = input<string>();
  readonly pictogram = input<string>();
  readonly tapped = output();

  protected readonly picto = computed(
    () => computePictogramFullName(this.pictogram(), 'primary') ?? computePictogramFullName('help', 'primary'),
  );

  protected onClick(event: Event): void {
    event.stopPropagation();
    this.tapped.emit();
  }
}
