/*
 * Draws a European card as an SVG from a table of slots, each of which knows its box, its label
 * and how to read its value. `slots` joins that table with the card given as input and works out a
 * letter size for each text; the template then draws one group per slot. It is recomputed when the
 * card changes.
 */
import { Component, computed, input } from '@angular/core';
import { DateUtils } from '@core/rules/date-utils';
import { TextPipe } from '@ui/components/text-pipe';
import type { CardValues } from '../data/abroad/european-card';

interface Slot {
  id: string;
  label: string;
  /** The upper left corner and the width of the white box. */
  box: { x: number; y: number; width: number };
  placeholder: string;
  /**
   * Has to return a string, if need be an empty one, because `slots` divides by its length.
   */
  read(card: CardValues): string;
}

/**
 * Places are in units of the 355 by 340 view box, and only these numbers keep the boxes apart: the
 * birth date ends at 14 + 122 = 136 and the personal number starts at 144. An `id` serves as the
 * loop's key and as the id of the drawn text, so it must be unique.
 */
const SLOTS: readonly Slot[] = [
  {
    id: 'LASTNAME',
    label: 'EUROPEAN-CARD.FACE.NAME',
    box: { x: 14, y: 98, width: 327 },
    placeholder: 'XXXXXXXX',
    read: card => card.name,
  },
  {
    id: 'FIRSTNAME',
    label: 'EUROPEAN-CARD.FACE.FIRST-NAMES',
    box: { x: 14, y: 148, width: 327 },
    placeholder: 'XXXXXXXX',
    read: card => card.firstName,
  },
  {
    id: 'BIRTHDATE',
    label: 'EUROPEAN-CARD.FACE.BIRTH-DATE',
    box: { x: 14, y: 198, width: 122 },
    placeholder: 'XX/XX/XXXX',
    read: card => DateUtils.toNumericDate(card.birthDate),
  },
  {
    id: 'NISS',
    label: 'EUROPEAN-CARD.FACE.PERSONAL-NUMBER',
    box: { x: 144, y: 198, width: 197 },
    placeholder: 'XXXXXXXXXXX',
    read: card => card.niss,
  },
  {
    id: 'INSTITUTION_NUMBER',
    label: 'EUROPEAN-CARD.FACE.INSTITUTION',
    box: { x: 14, y: 248, width: 327 },
    placeholder: 'XXXX - XXXX',
    // An empty number or name gives an empty text, so that the dash never stands beside a single
    // half.
    read: ({ instituteNumber, institutionName }) =>
      instituteNumber && institutionName && `${instituteNumber} - ${institutionName}`,
  },
  {
    id: 'CARD_NUMBER',
    label: 'EUROPEAN-CARD.FACE.CARD-NUMBER',
    box: { x: 14, y: 298, width: 205 },
    placeholder: 'XXXXXXXXXXXXXXXXXXXX',
    read: card => card.cardNumber,
  },
  {
    id: 'EXP_DATE_CARD',
    label: 'EUROPEAN-CARD.FACE.END-DATE',
    box: { x: 227, y: 298, width: 114 },
    placeholder: 'XX/XX/XXXX',
    read: card => DateUtils.toNumericDate(card.endDateCard),
  },
];

const FONT_SIZE = 16;
/**
 * Used for the start of the text in the template and, twice, for the room left in the box, so both
 * stay in step.
 */
const BOX_PADDING = 6;
/** The width of a capital or a digit, as a share of the font size. */
const LETTER_WIDTH = 0.66;

/** A picture of the face of a European card. Like the card itself, it has the same colours in both themes. */
@Component({
  selector: 'app-european-card',
  imports: [TextPipe],
  template: `
    <svg viewBox="0 0 355 340" role="group" [attr.aria-label]="'EUROPEAN-CARD.TITLE' | text">
      <rect width="355" height="340" rx="18" fill="#dbe6f6" />
      <path d="M0 72V18A18 18 0 0 1 18 0H337A18 18 0 0 1 355 18V72Z" fill="#1f3f8f" />
      <g class="heading" fill="#fff">
        <text x="14" y="32">{{ 'EUROPEAN-CARD.FACE.HEADING-1' | text }}</text>
        <text x="14" y="53">{{ 'EUROPEAN-CARD.FACE.HEADING-2' | text }}</text>
        <text x="311" y="42" text-anchor="middle">BE</text>
      </g>
      <g transform="translate(311 36)" fill="#ffd43b">
        @for (angle of stars; track angle) {
          <path
            d="M0-4 .9-1.2H3.8L1.5.5 2.4 3.2 0 1.5-2.4 3.2-1.5.5-3.8-1.2H-.9Z"
            [attr.transform]="'rotate(' + angle + ') translate(0 -25) rotate(' + -angle + ')'"
          />
        }
      </g>
      @for (slot of slots(); track slot.id) {
        <g fill="#16233f" [attr.transform]="'translate(' + slot.box.x + ' ' + slot.box.y + ')'">
          <text class="label" y="-5">{{ slot.label | text }}</text>
          <rect height="28" rx="5" fill="#fff" [attr.width]="slot.box.width" />
          <text class="value" y="19.5" [attr.x]="padding" [attr.id]="slot.id" [attr.font-size]="slot.fontSize">
            {{ slot.text }}
          </text>
        </g>
      }
    </svg>
  `,
  styles: `
    svg {
      display: block;
      width: 100%;
    }
    .heading {
      font-size: 17px;
      font-weight: 700;
    }
    .label {
      font-size: 11.5px;
    }
    .value {
      font-weight: 650;
    }
  `,
})
export class EuropeanCardComponent {
  /** Without it the boxes hold placeholders. */
  readonly card = input<CardValues>();

  protected readonly padding = BOX_PADDING;
  /**
   * Twelve angles from 0 to 330 degrees. The template turns by the angle, moves 25 units outwards
   * and turns back, which keeps each star upright on the circle.
   */
  protected readonly stars = Array.from({ length: 12 }, (_, star) => star * 30);

  /** A text in a drawing cannot wrap, so a long one gets smaller letters. */
  protected readonly slots = computed(() => {
    const card = this.card();
    return SLOTS.map(slot => {
      const text = card ? slot.read(card) : slot.placeholder;
      // The largest size at which the text fits. In the box of 327, 315 units remain: 40 letters
      // give 315 / 26.4, about 11.9, while 29 letters would allow 16.5 and are held at 16. An
      // empty text divides by zero, which gives Infinity and therefore also 16.
      const fitting = (slot.box.width - 2 * BOX_PADDING) / (text.length * LETTER_WIDTH);
      return { ...slot, text, fontSize: Math.min(FONT_SIZE, fitting) };
    });
  });
}
