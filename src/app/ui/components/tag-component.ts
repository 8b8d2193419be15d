import { Component, input } from '@angular/core';
import { TextPipe } from './text-pipe';

/** A word in a pill, such as a status. */
@Component({
  selector: 'app-tag',
  imports: [TextPipe],
  template: `{{ description() | text }}`,
  host: { '[class]': "!color() || color() === 'dark' ? 'C16A' : 'C16A-' + color()" },
})
export class TagComponent {
  readonly description = input<string>();
  /** "dark" or "accent". */
  readonly color = input<string | undefined>('dark');
}
