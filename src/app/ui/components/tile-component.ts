import { Component, input } from '@angular/core';
import { PictoComponent } from './picto-component';

/** A piece of information beside a pictogram: paragraphs of plain text, then a text with markup. */
@Component({
  selector: 'app-tile',
  imports: [PictoComponent],
  template: `
    <app-picto [icon]="type() === 'info' ? './assets/icons/icon_info_dark.svg' : type()" />
    <div>
      @for (paragraph of paragraphs(); track $index) {
        <p>{{ paragraph }}</p>
      }
      @if (htmlContent()) {
        <div [innerHTML]="htmlContent()"></div>
      }
    </div>
  `,
  styles: `
    :host {
      display: flex;
      gap: 0.75rem;
    }
    :host(.info) {
      padding: var(--vl-gap);
      border: 1px solid var(--vl-line);
      border-radius: var(--vl-radius-small);
      background: var(--vl-page);
      color: var(--vl-soft);
      font-size: 0.875rem;
    }
    app-picto {
      width: 2rem;
      height: 2rem;
    }
    app-picto + div {
      display: grid;
      flex: 1;
      grid-template-columns: minmax(0, 1fr);
      gap: 1rem;
      align-content: start;
      min-width: 0;
    }
    p {
      margin: 0;
    }
  `,
  host: { class: 'tile-container', '[class.info]': "type() === 'info'" },
})
export class TileComponent {
  /** "info", or the path of another pictogram; the tile then has no frame. */
  readonly type = input('info');
  readonly content = input<string | string[] | null>();
  readonly htmlContent = input<string | null>();

  protected paragraphs(): string[] {
    const content = this.content() || [];
    return Array.isArray(content) ? content : [String(content)];
  }
}
