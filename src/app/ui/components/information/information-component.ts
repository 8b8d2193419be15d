/*
 * Shows a pictogram beside a text and a description taken from one record. Both go through the
 * text pipe, but only the text is bound as HTML; markup in the description would appear as literal
 * characters.
 */
import { Component, input } from '@angular/core';
import { PictoComponent } from '../picto-component';
import { TextPipe } from '../text-pipe';
import type { InformationComponentData } from './information-component-data';

/** A discreet information box, for example about a closure. */
@Component({
  selector: 'app-information',
  imports: [PictoComponent, TextPipe],
  template: `
    <app-picto icon="./assets/icons/icon_info_dark.svg" />
    <div>
      <p class="C05AI" [innerHTML]="informationComponentData().text | text"></p>
      <p class="C05AF">{{ informationComponentData().description | text }}</p>
    </div>
  `,
  styles: `
    :host {
      display: flex;
      gap: 0.75rem;
      padding: var(--vl-gap);
      border-radius: var(--vl-radius-small);
      background: var(--vl-page);
    }
    /* On a grey page a grey box would vanish. */
    :host-context(.grey) {
      background: var(--vl-card);
    }
    div {
      flex: 1;
      min-width: 0;
    }
  `,
})
export class InformationComponent {
  /**
   * The template reads its fields without a null check, so a parent must bind a record from the
   * start, even an empty one.
   */
  readonly informationComponentData = input.required<InformationComponentData>();
}
