/*
 * Checks the texts of the detail page, the explanation pages and the history against real French
 * translations. Each table feeds a situation or a list of files to the builders and compares the
 * resulting titles, cards, blocks or steps. The timeline and the advice on extending get the fixed
 * `NOW`, while the detail page reads the current time by itself and so needs dates counted from
 * today.
 */
import { addHours } from 'date-fns';
import { useFrench } from '@testing/test-texts';
import { DmgStatus } from '@core/model/member/dmg-status';
import { type Dmg, type MemberData, Sex } from '@core/model/member/member-data';
import { daysLeft } from './dmg-days';
import { type DmgSituation, dmgDetails } from './dmg-details';
import { howToActivateDmg, howToExtendDmg } from './dmg-explanations';
import { sortAndFormatDmgsAsTimelines } from './dmg-history';

const { inOrder, soonExpired, expired, under3Years } = DmgStatus;
/**
 * Noon leaves room on both sides: a file that ended at midnight of the same day is in the past by
 * the clock, yet still runs until the day is over.
 */
const NOW = new Date('2026-06-15T12:00:00');
/**
 * Counts in hours so that part of a day can be given, such as 12.6 days.
 */
const inDays = (days: number, from = NOW) => addHours(from, days * 24);

describe('The screens of the global medical file', () => {
  const translate = useFrench();
  // By default a dependant with contributions in order, and one cover for each case: free, tied to
  // contributions, and tied to the file. A test changes only what it is about.
  const details = (changes: Partial<DmgSituation>) =>
    dmgDetails(
      {
        member: { sex: Sex.Male } as MemberData,
        isSelf: false,
        firstName: 'Hugo',
        AOStatusIsInOrder: true,
        advantages: [{ title: 'free' }, { title: 'AO', condition_AO: true }, { title: 'DMG', condition_DMG: true }],
        ...changes,
      },
      translate,
    );

  // Each row holds the status, whether contributions are in order, the start of the title and the
  // blocks in their order. The last row shows an unknown status: the title for a member in order,
  // but no blocks.
  it.each([
    [under3Years, true, /^Les couvertures/, ['Hugo est couvert pour: free,AO,DMG']],
    [soonExpired, true, /^Hugo va bientôt/, ['sur le point de perdre: DMG', 'couvert pour: free,AO']],
    [expired, true, /^Hugo ne dispose pas/, ['Hugo a perdu: DMG', 'couvert pour: free,AO']],
    [inOrder, false, /^Hugo ne dispose pas/, ['Hugo a perdu: AO', 'couvert pour: free,DMG']],
    [undefined, true, /^Les couvertures/, []],
  ])(
    'sort the covers for the status %s with contributions in order: %s',
    (status, AOStatusIsInOrder, heading, expected) => {
      const { title, cards, blocks } = details({ DMGOrder: status, AOStatusIsInOrder });
      expect(title).toMatch(heading);
      // The advice to stay in order and the card about the file are there in each row; the third
      // card appears when contributions are not in order.
      expect(cards).toHaveLength(AOStatusIsInOrder ? 2 : 3);
      expect(blocks.map(({ header, covers }) => `${header}: ${covers?.map(cover => cover?.text)}`)).toEqual(
        expected.map(block => expect.stringContaining(block)),
      );
    },
  );

  it.each([true, false])('describe the file in each status, but not an unknown end (own file: %s)', isSelf => {
    const descriptions = (endDate?: Date) =>
      [inOrder, soonExpired, expired, under3Years].map(
        status => details({ DMGOrder: status, isSelf, endOfLastDmgDate: endDate }).cards[1].description,
      );
    // Counted from the real time, since `dmgDetails` takes no `now`. The 0.6 of a day is a margin:
    // the moments that pass during the test cannot bring the count below 12.
    expect(descriptions(inDays(12.6, new Date()))).toEqual(
      [/<br>\d\d\/\d\d\/\d{4}$/, /reste 12 jours/, /perdu/, /3 ans/].map(words => expect.stringMatching(words)),
    );
    expect(descriptions().slice(0, 2)).toEqual([undefined, undefined]);
  });

  it('escape a first name in the markup of a card', () => {
    expect(details({ DMGOrder: expired, firstName: '<b>' }).cards[1].description).toMatch(/^&lt;b&gt; a perdu/);
  });

  // Less than a full day left counts as 0, and a past date is held at 0, so both lead to "as soon
  // as possible".
  it.each([
    [12.6, /dans les 12 jours$/],
    [0.4, /au plus vite$/],
    [-5, /au plus vite$/],
  ])('tell when to extend a file that ends in %s days', (days, expected) => {
    const { timelinesData } = howToExtendDmg(false, daysLeft(inDays(days), NOW), translate);
    expect(translate(timelinesData?.[0].text)).toMatch(expected);
  });

  it('offer the history only to a member who has had a file', () => {
    expect([true, false].map(has => !!howToActivateDmg(true, has).secondaryBottomBtnContent)).toEqual([true, false]);
  });

  const beginDate = new Date('2025-01-10T00:00:00');
  const providerName = 'DR <B>';
  // The rows stand on the edges: 29.9 days left warns and 30 does not, a successor silences the
  // warning for a file with 5 days left, and a file that ends today is active with 0 days left. In
  // the last row two files give three steps, because the gap between them is a step too.
  it.each<[Dmg[], string[]]>([
    [
      [{ beginDate, endDate: inDays(29.9) }],
      ['Rendez-vous chez votre médecin généraliste dans les 29 jours afin de le prolonger'],
    ],
    [
      [{ beginDate, endDate: inDays(30), providerName }],
      ["Depuis le 10/01/2025 par Dr &lt;b&gt;<br>Jusqu'au 15/07/2026"],
    ],
    [
      [{ beginDate }, { endDate: inDays(-1, beginDate) }],
      ['Depuis le 10/01/2025', "Jusqu'au 09/01/2025"],
    ],
    [
      [
        { beginDate: inDays(6), endDate: inDays(370) },
        { beginDate, endDate: inDays(5) },
      ],
      ['À partir du 21/06/2026', "Depuis le 10/01/2025<br>Jusqu'au 20/06/2026"],
    ],
    [
      [{ beginDate, endDate: new Date('2026-06-15T00:00:00') }],
      ['Rendez-vous chez votre médecin généraliste au plus vite'],
    ],
    [
      [{ beginDate, endDate: inDays(-1) }, { endDate: inDays(-2, beginDate) }],
      ['Ouvert du 10/01/2025 au 14/06/2026', 'Du 08/01/2025 au 10/01/2025', "Jusqu'au 08/01/2025"],
    ],
  ])('write the history %#', (files, expected) => {
    const steps = sortAndFormatDmgsAsTimelines(files, translate, NOW);
    expect(steps.map(({ description }) => description)).toEqual(expected);
    // A single step gets the style 'solo'; in a longer timeline the last one gets 'end'.
    expect(steps.at(-1)?.pictoStyle).toBe(expected.length === 1 ? 'solo' : 'end');
  });
});
