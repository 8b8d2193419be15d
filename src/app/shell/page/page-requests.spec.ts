import { EnvironmentInjector, createEnvironmentInjector, runInInjectionContext } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EMPTY, Subject, of, throwError } from 'rxjs';
import { Logger } from '@core/logging/logger';
import { LockState } from '@core/store/lock-state';
import { MemberState } from '@core/store/member-state';
import { useApp } from '@testing/test-session';
import { DialogService } from '../modal-pages/dialog-service';
import { ErrorCardsService } from '../modal-pages/error-cards-service';
import { AppService } from './app-service';
import { LateWrites } from './late-writes';
import { type LoadOptions, type PageRequest, PageRequests, type SubmitOptions } from './page-requests';

describe('PageRequests', () => {
  useApp();
  let page: EnvironmentInjector;
  let requests: PageRequests;
  let events: string[];
  let isPageOnScreen: boolean;

  const settle = () => new Promise(resolve => setTimeout(resolve));
  const signOff = () => TestBed.inject(MemberState).clearAll();
  const fail = () => {
    throw 'bug';
  };
  const options: LoadOptions<string> = {
    label: 'label',
    setLoading: isLoading => events.push(isLoading ? 'busy' : 'free'),
    next: answer => events.push(answer),
    error: failure => events.push(`shown ${failure}`),
  };

  beforeEach(() => {
    events = [];
    isPageOnScreen = true;
    page = createEnvironmentInjector([], TestBed.inject(EnvironmentInjector));
    requests = runInInjectionContext(page, () => new PageRequests(() => isPageOnScreen));
    vi.spyOn(Logger, 'failure').mockImplementation((label, failure) => void events.push(`${label} ${failure}`));
  });
  afterEach(() => vi.restoreAllMocks());

  describe.each(['load', 'submit'])('%s', method => {
    it.each<[string, () => PageRequest<string>, Partial<LoadOptions<string>>, string[]]>([
      ['an answer', () => of('a'), {}, ['a']],
      ['a promised answer', () => Promise.resolve('a'), {}, ['a']],
      ['no answer', () => EMPTY, {}, []],
      ['a failure', () => throwError(() => '500'), {}, ['label 500', 'shown 500']],
      ['a failure of the error handler', () => Promise.reject('500'), { error: fail }, ['label 500', 'label bug']],
    ])('ends the loading state after %s', async (_, send, changes, expected) => {
      if (method === 'load') {
        requests.load(send(), { ...options, ...changes });
      } else {
        requests.submit(send, { ...options, ...changes });
      }
      await settle();
      expect(events).toEqual(['busy', ...expected, 'free']);
    });
  });

  describe('load', () => {
    it('treats an answer that the page cannot show as a failure', async () => {
      requests.load(of('a'), { ...options, next: fail });
      await settle();
      expect(events).toEqual(['busy', 'label bug', 'shown bug', 'free']);
    });

    it.each([
      ['a sign-off', signOff],
      ['the end of the page', () => page.destroy()],
    ])('is dropped by %s', (_, end) => {
      const request = new Subject<string>();
      requests.load(request, options);
      end();
      request.next('late');
      expect(events).toEqual(['busy', 'free']);
    });

    it('replaces an older load of the same label only, and stays in the loading state', () => {
      const [older, newer, other] = [1, 2, 3].map(() => new Subject<string>());
      requests.load(other, { label: 'other', next: options.next });
      requests.load(older, options);
      requests.load(newer, options);
      older.next('older');
      newer.next('newer');
      other.next('other');
      expect(events).toEqual(['busy', 'free', 'busy', 'newer', 'other']);
    });
  });

  describe('loadOnTap', () => {
    it('ignores a tap with the same label until the read has ended or is dropped', async () => {
      const [first, second, third] = [1, 2, 3].map(() => new Subject<string>());
      const ignored = vi.fn(() => of('ignored'));
      requests.loadOnTap(() => first, options);
      requests.loadOnTap(ignored, options);
      requests.loadOnTap(() => of('other'), { label: 'other', next: options.next });
      first.complete();
      requests.loadOnTap(() => second, options);
      requests.dropLoad('label');
      second.next('dropped');
      requests.loadOnTap(() => third, options);
      third.next('third');
      await settle();
      expect(ignored).not.toHaveBeenCalled();
      expect(events).toEqual(['busy', 'other', 'free', 'busy', 'free', 'busy', 'third']);
    });
  });

  describe('submit', () => {
    it('ignores other writes until the dialog that follows the answer is closed, except independent ones', async () => {
      let closeDialog!: () => void;
      const send = vi.fn(() => of('sent'));
      requests.submit(send, { label: 'first', next: () => new Promise<void>(resolve => (closeDialog = resolve)) });
      await settle();
      requests.submit(send, { label: 'second' });
      expect(send).toHaveBeenCalledTimes(1);

      requests.submit(send, { label: 'toggle', isIndependent: true });
      await settle();
      expect([send.mock.calls.length, requests.isSubmitting]).toEqual([2, true]);

      closeDialog();
      await settle();
      requests.submit(send, { label: 'second' });
      expect(send).toHaveBeenCalledTimes(3);
    });

    it('outlives its page', () => {
      const request = new Subject<string>();
      requests.submit(() => request, options);
      page.destroy();
      request.next('saved');
      expect(events).toEqual(['busy', 'saved']);
    });

    it('does not report a successful write as failed when `next` throws', async () => {
      requests.submit(() => of('a'), { ...options, next: fail });
      await settle();
      expect(events).toEqual(['busy', 'label bug', 'free']);
    });

    it('frees the button when the request cannot even be built', async () => {
      requests.submit(fail, options);
      await settle();
      expect([events, requests.isSubmitting]).toEqual([['busy', 'label bug', 'shown bug', 'free'], false]);
    });

    it.each<[string, () => PageRequest<string>, string[]]>([
      ['an unfinished chain', () => new Subject(), []],
      ['an answer', () => Promise.resolve('late'), []],
      ['a failure', () => Promise.reject('401'), ['label 401']],
    ])('shows nothing of %s after a sign-off', async (_, send, logged) => {
      requests.submit(send, options);
      signOff();
      await settle();
      expect(events).toEqual(['busy', ...logged, 'free']);
    });
  });

  describe('a failure that its page cannot explain', () => {
    const CARD = 'CONNECTION-PROBLEM.TITLE';
    let read: (string | undefined)[];
    let isLocking: boolean;

    beforeEach(() => {
      read = [];
      isLocking = false;
      vi.spyOn(TestBed.inject(DialogService), 'openValidationModal').mockImplementation(async ({ title }) => {
        read.push(title);
        if (isLocking) {
          TestBed.inject(LockState).lock();
        }
        return undefined;
      });
    });

    const change = { ...options, receipt: () => undefined, refusal: () => ({ title: 'refused' }) };
    const refuse = () => throwError(() => 'reworded');
    const announceAndRefuse = () => {
      TestBed.inject(ErrorCardsService).showNoConnection();
      return refuse();
    };

    it.each([
      ['nowhere else while the page is on screen', true, change, refuse, []],
      ['where they are', false, change, refuse, ['refused']],
      ['only on the card that has announced it', false, change, announceAndRefuse, [CARD]],
      ['not at all when nothing was to change', false, options, refuse, []],
    ])('is read %s', async (_, isOnScreen, submitted, send, expected) => {
      isPageOnScreen = isOnScreen;
      requests.submit(send, submitted);
      await settle();
      expect(read).toEqual(expected);
    });

    it.each([
      ['explanation', refuse, ['refused', 'refused']],
      ['card', announceAndRefuse, [CARD, 'refused']],
    ])('is told after the unlock when the lock has closed its %s', async (_, send, expected) => {
      isPageOnScreen = false;
      isLocking = true;
      requests.submit(send, change);
      await settle();
      isLocking = false;
      TestBed.inject(LockState).unlock();
      await TestBed.inject(LateWrites).showResults();
      expect(read).toEqual(expected);
    });
  });

  describe('a write that the lock overtakes', () => {
    it.each<[string, () => Promise<string>, Partial<SubmitOptions<string>>, boolean, string[], string | null]>([
      ['leaves its receipt in place of its page', () => Promise.resolve('taken'), {}, false, ['taken'], null],
      ['leaves its page and a card when it fails', () => Promise.reject('500'), {}, false, ['card'], 'form'],
      [
        'can word its refusal',
        () => Promise.reject('500'),
        { refusal: failure => ({ title: `refused ${failure}` }) },
        false,
        ['refused 500'],
        'form',
      ],
      ['leaves nothing after a sign-off', () => Promise.resolve('taken'), {}, true, [], null],
    ])('%s', async (_, answer, changes, signsOff, shown, pageOnPause) => {
      const lateWrites = TestBed.inject(LateWrites);
      const told: (string | undefined)[] = [];
      vi.spyOn(TestBed.inject(DialogService), 'openValidationModal').mockImplementation(
        async ({ title }) => void told.push(title),
      );
      vi.spyOn(TestBed.inject(ErrorCardsService), 'showGeneralError').mockImplementation(
        async () => void told.push('card'),
      );
      const receipt = (title: string) => ({ result: { title } });
      requests.submit(() => settle().then(answer), { ...options, receipt, ...changes });
      TestBed.inject(AppService).setAddress('form');
      TestBed.inject(LockState).lock();

      await lateWrites.untilEnded();
      if (signsOff) {
        signOff();
      }
      TestBed.inject(LockState).unlock();
      await lateWrites.showResults();
      await lateWrites.showResults();
      expect(told).toEqual(shown);
      expect(TestBed.inject(AppService).getPageOnPause()).toBe(pageOnPause);
    });
  });
});
