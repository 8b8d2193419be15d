import { Component, input, output } from '@angular/core';
import { ButtonComponent } from '../../components/button-component';
import { CoverBlockComponent } from '../../components/cover-block/cover-block-component';
import { ContactCardsComponent } from '../../components/ct-contact-us/contact-cards-component';
import { MessageComponent } from '../../components/message-component';
import { PageComponent } from '../../components/page-component';
import { TextPipe } from '../../components/text-pipe';
import type { CoveredData } from './covered-data';

/** Shows what is covered, partly covered and not covered, and where. The blocks and cards cannot be tapped. */
@Component({
  selector: 'app-cover-block-template',
  imports: [ButtonComponent, ContactCardsComponent, CoverBlockComponent, MessageComponent, PageComponent, TextPipe],
  template: `
    @let data = coveredData();
    <app-page isGrey [header]="data?.navBarDetailsData" [isWaiting]="!data">
      <app-message class="start">
        <h2 class="C05AA" [innerHTML]="data?.mainTitle | text"></h2>
        <p class="C05AC" [innerHTML]="data?.explanation | text"></p>
      </app-message>
      @for (block of [data?.covered, data?.partialCovered, data?.unCovered]; track $index) {
        @if (block) {
          <app-cover-block [data]="block" />
        }
      }
      @if (data?.unCovered) {
        <app-button
          class="under-block"
          look="C08B"
          [text]="data?.uncoveredButton"
          (tapped)="uncoveredButtonEventEmitter.emit()"
        />
      }
      @if (data?.countryList; as countries) {
        <app-contact-cards [title]="data?.ceamZoneTitle" [contacts]="countries" />
      }
      <div footer>
        <app-button [text]="data?.primaryButtonText" (tapped)="primaryButtonEventEmitter.emit()" />
      </div>
    </app-page>
  `,
  styles: `
    .under-block {
      margin: 0.5rem var(--vl-gap) 0;
    }
  `,
  host: { class: 'ion-page' },
})
export class CoverBlockTemplateComponent {
  /**
   * Blocks are tracked by `$index`, so a new block object updates its slot in place. The test on
   * `countryList` is for truthiness, which an empty array passes: `[]` still shows the zone title,
   * undefined hides it.
   */
  readonly coveredData = input<CoveredData | null>();
  readonly primaryButtonEventEmitter = output();
  /**
   * Can fire only while `unCovered` is set, because the button is rendered under that condition.
   */
  readonly uncoveredButtonEventEmitter = output();
}
