/*
 * Renders help items in list order, choosing the markup by the `type` of each item, with one
 * optional button in the footer. Texts are interpolated, so Angular writes them as plain text and
 * any tags in them show as characters. A type without a case renders nothing and does not disturb
 * the items around it. The header data has an input of its own, apart from the items.
 */
import { Component, input, output } from '@angular/core';
import { ButtonComponent } from '../../components/button-component';
import { ContentSectionComponent } from '../../components/content-section-component';
import type { NavBarDetailsData } from '../../components/nav-bar-details/nav-bar-details-data';
import { PageComponent } from '../../components/page-component';
import type { HelpTemplateData } from './help-template-data';

/** Explanations in paragraphs, pictures and sections. */
@Component({
  selector: 'app-help-template',
  imports: [ButtonComponent, ContentSectionComponent, PageComponent],
  template: `
    <app-page [header]="navBarDetailsData()" [isWaiting]="!data()">
      <div class="items">
        @for (item of data()?.items; track item) {
          @switch (item.type) {
            @case ('Text') {
              <p class="C05AC">{{ item.value }}</p>
            }
            @case ('Image') {
              <img alt="" [src]="item.value" />
            }
            @case ('Section') {
              @let section = item.value;
              <app-content-section
                [pictogram]="section.pictogram"
                [pictoClass]="section.pictoClass"
                [label]="section.label"
                [required]="section.required"
                [description]="section.description"
              >
                <p class="C05AC content">{{ section.content }}</p>
              </app-content-section>
            }
          }
        }
      </div>
      <div footer>
        <app-button [text]="buttonText()" (tapped)="primaryButtonClickedEvent.emit()" />
      </div>
    </app-page>
  `,
  styles: `
    .items {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--vl-gap);
      padding: var(--vl-gap);
    }
    img {
      justify-self: center;
    }
    .content {
      padding-inline: 0.5rem;
    }
  `,
  host: { class: 'ion-page' },
})
export class HelpTemplateComponent {
  readonly navBarDetailsData = input<NavBarDetailsData | null>();
  /**
   * When the input is not bound it holds an empty list, so the page does not wait. Only an
   * explicit null or undefined makes `!data()` true, so a parent that is still loading must bind
   * one of these to get the waiting state.
   */
  readonly data = input<HelpTemplateData | null | undefined>({ items: [] });
  readonly primaryButtonClickedEvent = output();

  protected buttonText(): string | undefined {
    const text = this.data()?.primaryFooterBtnText;
    // An undefined or empty label is returned as it is and gives no button. Blanks alone are
    // truthy, so they reach the trim, become empty there and fall through to the default key; '
    // SHARED.OK ' gives 'SHARED.OK'.
    return text && (text.trim() || 'SHARED.UNDERSTOOD');
  }
}
