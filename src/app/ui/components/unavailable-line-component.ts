import { Component } from '@angular/core';
import { PictoComponent } from './picto-component';
import { TextPipe } from './text-pipe';

/** Takes the place of the placeholders or the spinner when a read has failed. It stands outside any `ion-list`. */
@Component({
  selector: 'app-unavailable-line',
  imports: [PictoComponent, TextPipe],
  template: `
    <app-picto icon="./assets/icons/icon_info_dark.svg" />
    <p class="C05AF">{{ 'SHARED.INFORMATION-UNAVAILABLE' | text }}</p>
  `,
  styles: `
    :host {
      display: flex;
      gap: 0.75rem;
      align-items: center;
      margin: var(--vl-gap);
      padding: var(--vl-gap);
      border-radius: var(--vl-radius);
      background: var(--vl-card);
    }
    p {
      min-width: 0;
      overflow-wrap: anywhere;
    }
  `,
  host: { role: 'status' },
})
export class UnavailableLineComponent {}
