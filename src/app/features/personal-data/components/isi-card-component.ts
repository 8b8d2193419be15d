/*
 * Prints the details of one ISI+ card under a header with the holder's name. A computed list turns
 * the card into labelled lines, each with a text or a picture, and the template runs through that
 * list without knowing the single fields. The list is worked out again when the parent passes
 * another card.
 */
import { Component, computed, input } from '@angular/core';
import type { IsiCard } from '@core/model/isi/isi-card';
import { DateUtils } from '@core/rules/date-utils';
import { TextPipe } from '@ui/components/text-pipe';

/**
 * Gives the picture and its alternative text for a sex code. A code other than `M` or `F` finds
 * nothing, and the line then shows its label without a picture.
 */
const SEXES = new Map([
  ['M', { pictogram: './assets/icons/icon_gender-male.svg', text: 'ISI-DETAILS.MALE' }],
  ['F', { pictogram: './assets/icons/icon_gender-female.svg', text: 'ISI-DETAILS.FEMALE' }],
]);

/** What is printed on an ISI+ card. */
@Component({
  selector: 'app-isi-card',
  imports: [TextPipe],
  template: `
    @let holder = card();
    <header>
      <img src="./assets/logos/logo_isi.svg" alt="" />
      <div>
        <h2 class="C05AB">{{ 'ISI-DETAILS.TITLE' | text }}</h2>
        <p class="C05AC">{{ holder.firstName }} {{ holder.lastName }}</p>
      </div>
    </header>
    <dl>
      @for (line of lines(); track line.label) {
        <div [class.half]="line.isHalf">
          <dt class="C05AF">{{ line.label | text }}</dt>
          <dd class="C05AD">
            {{ line.value }}
            @if (line.picture; as picture) {
              <img class="C04C" [src]="picture.pictogram" [alt]="picture.text | text" />
            }
          </dd>
        </div>
      }
    </dl>
  `,
  styles: `
    :host {
      display: block;
      margin: var(--vl-gap) var(--vl-gap) 0;
      overflow: hidden;
      border-radius: var(--vl-radius);
      background: var(--vl-card);
      box-shadow: var(--vl-shadow);
      overflow-wrap: anywhere;
    }
    header,
    dl {
      display: flex;
      flex-wrap: wrap;
      gap: 0.625rem var(--vl-gap);
      padding: 1.25rem var(--vl-gap);
    }
    header {
      position: relative;
      align-items: center;
      padding-block: 1.625rem;
      background: var(--vl-accent-fill);
    }
    header::after {
      content: '';
      position: absolute;
      inset: 0;
      background: url('/assets/logos/leaves.svg') no-repeat right 0.5rem top 0.5rem / auto 104px;
      filter: brightness(0) invert(1);
    }
    header div {
      flex: 1 1 9rem;
    }
    header :is(h2, p) {
      color: #fff;
    }
    header img {
      height: 56px;
    }
    dl {
      margin: 0;
    }
    dl > div {
      flex: 1 1 100%;
    }
    dl > .half {
      flex-basis: 8rem;
    }
    dd {
      margin: 0;
    }
  `,
})
export class IsiCardComponent {
  /**
   * Required, so the template and `lines` read it without a fallback. Signals compare objects by
   * reference: changing a field inside the same card does not refresh the lines, a new object
   * does.
   */
  readonly card = input.required<IsiCard>();

  /**
   * The order here is the order on the card. Labels also serve as the `track` key of the loop, so
   * each must stay unique. `isHalf` lowers a line's basis from the full width to 8rem, which lets
   * the birth date and the sex share a row where there is room.
   */
  protected readonly lines = computed(() => {
    const { lastName, firstName, niss, cardNumber, birthDate, sex, startDate, expiryDate } = this.card();
    // Start comes before expiry, and two formatted dates A and B become `A - B`. The separator
    // stays whatever the dates are: `join` writes undefined as empty text, so a missing B would
    // leave `A - `.
    const period = [startDate, expiryDate].map(date => DateUtils.toNumericDate(date)).join(' - ');
    return [
      { label: 'ISI-DETAILS.LASTNAME', value: lastName },
      { label: 'ISI-DETAILS.FIRSTNAME', value: firstName },
      { label: 'ISI-DETAILS.NISS', value: niss },
      { label: 'ISI-DETAILS.CARD-NUMBER', value: cardNumber },
      { label: 'ISI-DETAILS.BIRTHDATE', value: DateUtils.toNumericDate(birthDate), isHalf: true },
      { label: 'ISI-DETAILS.SEX', picture: SEXES.get(sex), isHalf: true },
      { label: 'ISI-DETAILS.PERIOD', value: period },
    ];
  });
}
