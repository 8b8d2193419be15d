/*
 * Exercises the rules that decide which warnings are announced, going on or closing the app, with
 * a frozen clock and a database answered by hand. Each read of the collection leaves its
 * subscriber in `reads`. A test first puts its questions with `ask`, whose lists stay empty until
 * `answer` feeds the latest read, and then compares the titles. Dates are given in hours from the
 * frozen moment, so the cases read as positions on a time line.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/standalone';
import { Observable, type Subscriber } from 'rxjs';
import { FirebaseService } from '@core/database/firebase-service';
import { Logger } from '@core/logging/logger';
import type { Dto } from '@core/model/readers';
import { Channel } from '@core/model/sign-in/channel';
import type { MaintenanceWarning } from '@core/model/warning/maintenance-warning';
import { MobileWarningService } from './mobile-warning-service';
import { WarningService } from './warning-service';

/**
 * Months count from zero in this constructor, so 2 means March.
 */
const NOW = new Date(2024, 2, 5, 12).getTime();
const hours = (count: number) => NOW + count * 3_600_000;
/** The three dates, in hours from now. */
const dates = (...counts: (number | undefined)[]) => {
  // A missing count must stay undefined, since adding it would give NaN. Counts left out at the
  // end act the same way: `dates(-1, 1)` has no end.
  const [startWarning, startMaintenance, endMaintenance] = counts.map(count =>
    count === undefined ? count : hours(count),
  );
  return { startWarning, startMaintenance, endMaintenance };
};
/**
 * Announced two hours ago, begun one hour ago and over in one hour.
 */
const ACTIVE = dates(-2, -1, 1);

describe('WarningService', () => {
  /** The reads of the collection, each still to be answered. */
  let reads: Subscriber<Dto[]>[];
  let service: WarningService;
  // Created once for the whole suite, which is why its calls are cleared before each test. What
  // the service reports through `Logger.failure` is expected to arrive here.
  const logError = vi.spyOn(Logger, 'error').mockImplementation(() => undefined);

  beforeEach(() => {
    // The clock must be replaced before anything subscribes, because the time limit of a read
    // starts a timer at that moment.
    vi.useFakeTimers({ now: NOW });
    logError.mockClear();
    reads = [];
    // Runs anew for each subscription that reaches the database, so the length of `reads` counts
    // real reads and not callers.
    const collection = new Observable<Dto[]>(read => void reads.push(read));
    TestBed.configureTestingModule({
      providers: [{ provide: FirebaseService, useValue: { getAllDocumentsFromACollection: () => collection } }],
    });
    // Injected after the provider is set, because the service asks for the collection while it is
    // being constructed.
    service = TestBed.inject(WarningService);
  });

  afterEach(() => vi.useRealTimers());

  function answer(...documents: Dto[]): void {
    const read = reads.at(-1);
    read?.next(documents);
    // Completion ends the shared read. Without it, a later caller would join the old one and get
    // its replayed answer.
    read?.complete();
  }

  /** The lists that a question is answered with, as their titles. */
  function ask(question: Observable<MaintenanceWarning[]>): (string | null)[][] {
    // One entry per emission: `[]` means no answer yet, `[[]]` an answer without warnings, and
    // `[['a']]` an answer with one.
    const lists: (string | null)[][] = [];
    question.subscribe(warnings => lists.push(warnings.map(({ customTitle }) => customTitle)));
    return lists;
  }

  describe('reading', () => {
    const page = (name: string) => service.getActiveWarningsPage('7.2.0', Channel.MOBILE, name);

    it('is shared by simultaneous callers, and repeated for later ones', () => {
      const first = ask(page('home'));
      const second = ask(service.isAppDisabled('7.2.0', Channel.MOBILE, 'device'));
      answer({ ...ACTIVE, customTitle: 'a', disabledPages: ['HOME'] });
      const later = ask(page('home'));
      answer();

      expect(reads).toHaveLength(2);
      // The second question gets an empty list from the same document because that one closes a
      // page and not the app. The third opens a new read, which is answered with nothing.
      expect([first, second, later]).toEqual([[['a']], [[]], [[]]]);
    });

    it('serves a caller who asks while the previous answer is being delivered', () => {
      let next: unknown;
      // The inner question is put inside the delivery, before the read completes. It joins the
      // shared read and depends on the replay, as the value has already been sent.
      page('home').subscribe(() => (next = ask(page('refunds'))));
      answer({ ...ACTIVE, customTitle: 'a', disabledPages: ['refunds'] });

      expect(next).toEqual([['a']]);
    });

    it('counts as failed after three seconds, and a failure closes nothing', () => {
      const questions = [
        ask(service.getActiveWarnings('', Channel.MOBILE)),
        ask(service.getScheduledWarnings('', Channel.MOBILE)),
        ask(service.isAppDisabled('', Channel.MOBILE, '')),
      ];
      // One millisecond short of the limit nobody has an answer; the next one fails the shared
      // read, and each question turns that into its own empty list and log line.
      vi.advanceTimersByTime(2999);
      expect(questions).toEqual([[], [], []]);

      vi.advanceTimersByTime(1);
      expect(questions).toEqual([[[]], [[]], [[]]]);
      expect(logError.mock.calls.map(([line]) => line)).toEqual([
        'WarningService - getActiveWarnings() - err => ',
        'WarningService - getScheduledWarnings() - err => ',
        'WarningService - isAppDisabled() - err => ',
      ]);
    });

    it('compares with the time of the call', () => {
      // The clock moves after the service was created. At two hours, the maintenance that ended at
      // one is over, and the one from one to three has begun. A time remembered from the start
      // would give the opposite result.
      vi.setSystemTime(hours(2));
      const questions = [
        ask(service.getActiveWarnings('', Channel.MOBILE)),
        ask(service.getScheduledWarnings('', Channel.MOBILE)),
      ];
      answer({ ...ACTIVE, customTitle: 'over' }, { ...dates(-1, 1, 3), customTitle: 'begun' });

      expect(questions).toEqual([[['begun']], [[]]]);
    });
  });

  // The borders are strict around the present: a start at exactly this instant is neither past nor
  // to come. Announcement and start may coincide, but an end must lie after its start.
  it.each([
    ['active', dates(-2, -1, 1)],
    ['active', dates(-1, -1, 1)],
    ['scheduled', dates(-1, 1, 2)],
    ['neither: not yet announced', dates(1, 2, 3)],
    ['neither: starting at this instant', dates(-1, 0, 1)],
    ['neither: over', dates(-3, -2, -1)],
    ['neither: announced after its start', dates(-1, -2, 1)],
    ['neither: ends before it starts', dates(-1, 2, 1)],
    ['neither: never announced', dates(undefined, -1, 1)],
    ['neither: without an end', dates(-1, 1)],
  ])('%s %o', (expected, document) => {
    const active = ask(service.getActiveWarnings('', Channel.MOBILE));
    const scheduled = ask(service.getScheduledWarnings('', Channel.MOBILE));
    answer(document);

    // The unary plus turns each comparison into 1 or 0, so every "neither" row expects two empty
    // lists.
    expect([active[0].length, scheduled[0].length]).toEqual([+(expected === 'active'), +(expected === 'scheduled')]);
  });

  // Versions are compared as whole texts, so "3.1" isn't "3.1.0", while platform names ignore case
  // and blanks. A missing version or platform skips its check, which is why the last row is true
  // although the same lists exclude every version.
  it.each<[boolean, Dto, string?, Channel?]>([
    [true, {}, 'BROWSER', Channel.MOBILE],
    [true, { platforms: [' Mobile'] }, '3.1.0', Channel.MOBILE],
    [false, { platforms: ['WEB'] }, '3.1.0', Channel.MOBILE],
    [true, { platforms: ['WEB'] }],
    [true, { affectedVersions: ['3.1.0'] }, '3.1.0'],
    [false, { affectedVersions: ['3.1.0'] }, '3.1'],
    [false, { unaffectedVersions: ['3.1.0', '3.2.0'] }, '3.2.0'],
    [true, { unaffectedVersions: ['3.1.0', '3.2.0'] }, '3.3.0'],
    [false, { affectedVersions: ['3.1.0'], unaffectedVersions: ['3.2.0'] }, '3.1.0'],
    [true, { affectedVersions: ['3.1.0'], unaffectedVersions: ['3.2.0'] }],
  ])('concerns: %s for %o, version %s, %s', (expected, document, version, platform) => {
    expect(service.checkConditions(document, version, platform)).toBe(expected);
  });

  // The back door needs the flag, a listed device and an identifier that isn't empty; the last row
  // shows that a listed empty text lets nobody in.
  it.each([
    [true, { isDisabled: true }, 'phone'],
    [false, {}, 'phone'],
    [false, { isDisabled: true, backDoorIsEnabled: true, uuids: ['phone'] }, 'phone'],
    [true, { isDisabled: true, backDoorIsEnabled: true, uuids: ['phone'] }, 'other'],
    [true, { isDisabled: true, backDoorIsEnabled: false, uuids: ['phone'] }, 'phone'],
    [true, { isDisabled: true, backDoorIsEnabled: true, uuids: [''] }, ''],
  ])('closes the app: %s for %o on "%s"', (expected, document, device) => {
    const disabled = ask(service.isAppDisabled('', Channel.MOBILE, device));
    // The second document carries the same fields but hasn't begun, so it must not add to the
    // count: one warning at most closes the app.
    answer({ ...ACTIVE, ...document }, { ...dates(-1, 1, 2), ...document });

    expect(disabled[0]).toHaveLength(Number(expected));
  });

  // The portal passes no version, platform or device, so those restrictions aren't applied and the
  // listed empty identifier opens nothing. The document titled "one page" is active but lacks
  // `isDisabled`, so it appears in neither list.
  it('answers the portal whatever the platforms, the versions and the back door', () => {
    const general = { isDisabled: true, platforms: ['MOBILE'], affectedVersions: ['1'], unaffectedVersions: ['2'] };
    const documents = [
      { ...general, ...ACTIVE, backDoorIsEnabled: true, uuids: [''], customTitle: 'now' },
      { ...general, ...dates(-1, 1, 2), customTitle: 'soon' },
      { ...ACTIVE, customTitle: 'one page' },
    ];

    expect(service.isPortalDisabled(documents)).toMatchObject([{ customTitle: 'now' }]);
    expect(service.isPortalSoonDisabled(documents)).toMatchObject([{ customTitle: 'soon' }]);
  });

  it('opens the warnings page with its warning and no way back', async () => {
    const navigateRoot = vi.spyOn(TestBed.inject(NavController), 'navigateRoot').mockResolvedValue(true);
    const [warning] = service.checkWarningsAndMapWarningsDto([ACTIVE]);

    expect(await TestBed.inject(MobileWarningService).navigateRootToWarningPage(warning)).toBe(true);
    // The very same object must come back, which also shows that both services share one
    // `WarningService`.
    expect(service.getWarning()).toBe(warning);
    expect(navigateRoot).toHaveBeenCalledWith('/warnings');
  });
});
