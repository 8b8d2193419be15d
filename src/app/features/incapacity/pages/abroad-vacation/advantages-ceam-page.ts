/*
 * Shows a fixed table of translation keys: what the card covers in full, in part or not at all,
 * and the places where it is accepted. The table is built once, when the module loads, and the
 * page hands that same object to the template without changing it. Nothing is fetched and nothing
 * depends on the member. The page's one action of its own is to report a tracking step when it is
 * constructed.
 */
import { Component } from '@angular/core';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStep,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import type { CoverItem } from '@ui/components/cover-block/cover-block-data';
import { CoverBlockTemplateComponent } from '@ui/templates/cover-block/cover-block-template-component';
import type { CoveredData } from '@ui/templates/cover-block/covered-data';

/**
 * The three full covers are written as pairs because two of them share a description key that
 * doesn't follow the `-TITLE` and `-SUBTITLE` pattern of `coverRows`. The other two groups follow
 * it. `coverRows` can be called here, above its declaration, only because function declarations
 * are hoisted; as a `const` arrow function it would throw while the module loads.
 */
const ADVANTAGES: CoveredData = {
  navBarDetailsData: { title: 'ADVANTAGES-CEAM.HEADER-TITLE', defaultBackUrl: '/home' },
  covered: {
    header: 'ADVANTAGES-CEAM.COVER-TITLE',
    covers: [
      ['ADVANTAGES-CEAM.COVER-EUROPEAN-CARD.HOSPITALISATION-TITLE', 'EUROPEAN-CARD.FROM-COMPLEMENTARY_INSURANCE'],
      ['ADVANTAGES-CEAM.COVER-EUROPEAN-CARD.URGENT-CARE-TITLE', 'EUROPEAN-CARD.FROM-COMPLEMENTARY_INSURANCE'],
      [
        'ADVANTAGES-CEAM.COVER-EUROPEAN-CARD.REPATRATION-TITLE',
        'ADVANTAGES-CEAM.COVER-EUROPEAN-CARD.REPATRATION-SUBTITLE',
      ],
    ].map(([text, description]) => ({ text, description, pictogram: './assets/icons/icon_couvert-full_accent.svg' })),
  },
  partialCovered: {
    header: 'ADVANTAGES-CEAM.PARTIAL-COVER-TITLE',
    covers: coverRows('ADVANTAGES-CEAM.PARTIALLY-COVERED-EUROPEAN-CARD', './assets/icons/icon_check_accent.svg', [
      'PROSTHESIS',
      'DIALYSIS',
      'COFFIN',
      'LIVING-EXPENSES',
    ]),
  },
  unCovered: {
    header: 'ADVANTAGES-CEAM.UNCOVER-TITLE',
    covers: coverRows('ADVANTAGES-CEAM.NOT-COVERED-EUROPEAN-CARD', './assets/icons/icon_cross_primary.svg', [
      'INTENTIONAL-CARE',
      'UNCOVERED-CARE',
      'SOME-TREATMENTS',
      'NO-PRESCRIPTION',
      'PROFESSIONAL-TRIPS',
      'COUNTRY-NOT-RECOMMENDED',
      'DOMICILIED-ABROAD',
      'FUNERAL',
    ]),
  },
  ceamZoneTitle: 'ADVANTAGES-CEAM.COVER-AREA',
  countryList: [
    { text: 'ADVANTAGES-CEAM.EUROPEAN-UNION-TITLE', description: 'ADVANTAGES-CEAM.EUROPEAN-UNION-SUBTITLE' },
    { text: 'ADVANTAGES-CEAM.SWISS' },
    { text: 'ADVANTAGES-CEAM.NORWAY' },
    { text: 'ADVANTAGES-CEAM.LICHTENSTEIN' },
    { text: 'ADVANTAGES-CEAM.ICELAND' },
    { text: 'ADVANTAGES-CEAM.MACEDOINE' },
    { text: 'ADVANTAGES-CEAM.AUSTRALIA' },
  ],
};

/** What the European card covers, and where it is accepted. */
@Component({
  selector: 'app-advantages-ceam',
  imports: [CoverBlockTemplateComponent],
  template: `<app-cover-block-template [coveredData]="coveredData" />`,
})
export class AdvantagesCeamPage extends BasePage {
  private readonly track = injectTracker({
    ToolName: GtmToolName.HOLIDAY,
    ToolFunctionality: GtmToolFunctionality.COVER,
    ToolCategory: GtmToolCategory.INFORM,
  });

  protected readonly coveredData = ADVANTAGES;

  constructor() {
    super('abroad-vacation/advantages-ceam');
    // Sent from the constructor, so once for each instance of the page.
    this.track({ ToolStep: GtmToolStep.START });
  }
}

/**
 * With the group `ADVANTAGES-CEAM.NOT-COVERED-EUROPEAN-CARD`, the name `FUNERAL` gives a text key
 * that ends in `.FUNERAL-TITLE` and a description key that ends in `.FUNERAL-SUBTITLE`. A new name
 * therefore needs both keys in the translations.
 */
function coverRows(group: string, pictogram: string, names: string[]): CoverItem[] {
  return names.map(name => ({ text: `${group}.${name}-TITLE`, description: `${group}.${name}-SUBTITLE`, pictogram }));
}
