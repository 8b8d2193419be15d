import { Component, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { NavigationEnd } from '@angular/router';
import { IonContent, IonModalToken, IonNav, ModalController } from '@ionic/angular/standalone';
import { Subject, firstValueFrom, skip, take } from 'rxjs';
import { MobileDataService } from '@core/device/mobile-data-service';
import { Logger } from '@core/logging/logger';
import { LockState, OPENS_WHILE_LOCKED } from '@core/store/lock-state';
import { isRecordWith } from './is-record-with';
import type { ModalStep } from './modal-step';
import { MultiModalBaseComponent } from './multi-modal-base-component';
import { MultiModalBaseService } from './multi-modal-base-service';

type Change = 'create' | 'present' | 'push' | 'pop';

/**
 * A fake of Ionic's modals that records the step names in each container. Every change is asynchronous and can be made
 * to fail.
 */
class Screen {
  readonly containers: string[][] = [];
  readonly options: Record<string, unknown>[] = [];
  failing: Change | null = null;

  async change(kind: Change | 'dismiss'): Promise<void> {
    // A container slides away slowly enough for a next one to come up beside it.
    await new Promise(resolve => setTimeout(resolve, kind === 'dismiss' ? 20 : 2));
    if (this.failing === kind) {
      this.failing = null;
      throw new Error(kind);
    }
  }

  async create(options: Record<string, unknown>): Promise<unknown> {
    await this.change('create');
    this.options.push(options);
    const steps: string[] = [];
    const willDismiss = new Subject<{ data: unknown }>();
    const didDismiss = new Subject<void>();
    const container = document.body.appendChild(document.createElement('div'));
    return Object.assign(container, {
      onWillDismiss: () => firstValueFrom(willDismiss),
      onDidDismiss: () => firstValueFrom(didDismiss),
      present: async () => {
        this.containers.push(steps);
        TestBed.createComponent(MultiModalBaseComponent).detectChanges();
        await this.change('present');
      },
      dismiss: async (data?: unknown) => {
        willDismiss.next({ data });
        await this.change('dismiss');
        this.containers.splice(this.containers.indexOf(steps), 1);
        didDismiss.next();
        container.remove();
        return true;
      },
    });
  }
}

@Component({ selector: 'app-fake-nav', template: '', providers: [{ provide: IonNav, useExisting: FakeNav }] })
class FakeNav {
  private readonly screen = inject(Screen);
  private readonly steps = this.screen.containers.at(-1) ?? [];

  async push(_component: unknown, { name }: { name: string }): Promise<boolean> {
    await this.screen.change('push');
    this.steps.push(name);
    return true;
  }

  async canGoBack(): Promise<boolean> {
    return this.steps.length > 1;
  }

  async pop(): Promise<boolean> {
    await this.screen.change('pop');
    this.steps.pop();
    return true;
  }
}

describe('MultiModalBaseService', () => {
  let screen: Screen;
  let service: MultiModalBaseService;
  let isIOS: boolean;
  const logError = vi.spyOn(Logger, 'error').mockImplementation(() => undefined);

  const step = (name: string, more: Partial<ModalStep> = {}): ModalStep => ({
    component: class {},
    componentProps: { name },
    ...more,
  });
  const settled = () => vi.advanceTimersByTimeAsync(100);
  const open = async (...names: string[]) => {
    const opening = names.map(name => service.openModalStep(step(name)));
    await settled();
    return Promise.all(opening);
  };
  const swipeAway = () => void service.getModalContainer()?.dismiss();

  beforeEach(() => {
    vi.useFakeTimers();
    logError.mockClear();
    isIOS = false;
    TestBed.configureTestingModule({
      providers: [
        Screen,
        { provide: ModalController, useExisting: Screen },
        { provide: IonModalToken, useFactory: () => document.createElement('div') },
        {
          provide: MobileDataService,
          useValue: { platformIsIOS: () => isIOS, checkIfWeAreOnARealDevice: () => false },
        },
      ],
    }).overrideComponent(MultiModalBaseComponent, {
      remove: { imports: [IonContent, IonNav] },
      add: { imports: [FakeNav], template: '<app-fake-nav />' } as never,
    });
    screen = TestBed.inject(Screen);
    service = TestBed.inject(MultiModalBaseService);
  });

  afterEach(() => vi.useRealTimers());

  it('opens a screen once for a double tap, and again after it has left', async () => {
    const help = step('help');
    const tap = () => service.openStepOnTap({ ...help }, value => value === true);
    const answers = Promise.all([tap(), tap()]);
    await settled();
    expect(screen.containers).toEqual([['help']]);
    service.goBack(true);
    await settled();
    expect(await answers).toEqual([true, undefined]);

    void tap();
    await settled();
    expect(screen.containers).toEqual([['help']]);
  });

  it('opens only the steps that are allowed to while the app is locked', async () => {
    TestBed.inject(LockState).lock();
    expect(await service.openStepAndWait(step('late'), value => value === true)).toBeUndefined();
    expect(service.getIsModalContainerOpened()).toBe(false);

    void service.openModalStep(step('error card', { opensWhileLocked: true }));
    await settled();
    expect(await service.openModalStep(step('late'))).toBeUndefined();
    expect(service.getIsModalContainerOpened()).toBe(true);
    expect(screen.options).toMatchObject([{ cssClass: OPENS_WHILE_LOCKED }]);
  });

  it.each<[what: string, end: () => void, answer: unknown]>([
    ['its own value', () => service.goBack(true), true],
    ['a value of another kind', () => service.goBack({ action: 'GO_BACK' }), undefined],
    ['a close without a value', () => service.closeAllModals(), undefined],
    ['a close with a value', () => service.closeAllModals(true), true],
    ['a swipe', swipeAway, undefined],
  ])('answers an opener after %s, once the step has left the screen', async (_what, end, expected) => {
    const answer = service.openStepAndWait(step('question'), value => value === true);
    const screenAtAnswer = answer.then(() => screen.containers.length);
    await settled();
    end();
    await settled();
    expect(await answer).toBe(expected);
    expect(await screenAtAnswer).toBe(0);
  });

  it('does not mistake another step’s answer or a navigation for its own answer', async () => {
    const answered = vi.fn();
    void service.openStepAndWait(step('below'), isRecordWith<NavigationEnd>('url')).then(answered);
    await open('above');
    service.goBack({ url: '/other' });
    await settled();
    expect(answered).not.toHaveBeenCalled();

    service.closeAllModals(new NavigationEnd(1, '/home', '/home'));
    await settled();
    expect(answered).toHaveBeenCalledExactlyOnceWith(undefined);
  });

  it.each<[what: string, opened: string[], end: () => void, shown: string[][]]>([
    ['a step that goes back', ['one', 'two'], () => service.goBack(), [['one', 'next']]],
    ['the last step', ['one'], () => service.goBack(), [['next']]],
    ['all steps', ['one', 'two'], () => service.closeAllModals(), [['next']]],
    ['a swipe', ['one', 'two'], swipeAway, [['next']]],
  ])('keeps the step that a listener opens at once on the leave value of %s', async (_what, opened, end, shown) => {
    await open(...opened);
    let mostContainers = 0;
    const subscription = service.modalLeaveSubscription.subscribe(() => {
      subscription.unsubscribe();
      void open('next');
    });
    service.modalEnterSubscription.subscribe(() => (mostContainers = screen.containers.length));
    end();
    await settled();
    expect(screen.containers).toEqual(shown);
    expect(mostContainers).toBe(1);
    expect(service.getIsModalContainerOpened()).toBe(true);

    service.closeAllModals();
    await settled();
    expect(screen.containers).toEqual([]);
  });

  it('closes only one step, however often its button is tapped', async () => {
    await open('one', 'two');
    service.goBack();
    service.goBack();
    await settled();
    expect(screen.containers).toEqual([['one']]);
  });

  it('does not close the next container while the previous one is closing', async () => {
    await open('one');
    service.modalLeaveSubscription.pipe(skip(1), take(1)).subscribe(() => void open('next'));
    service.goBack();
    await vi.advanceTimersByTimeAsync(10);
    expect(screen.containers).toEqual([['one']]);
    expect(service.getIsModalContainerOpened()).toBe(true);
    await settled();
    expect(screen.containers).toEqual([['next']]);

    service.closeAllModals();
    void open('last');
    service.goBack();
    await settled();
    expect(screen.containers).toEqual([['last']]);
  });

  it('opens a second step in a container that is still opening, even if a close is requested meanwhile', async () => {
    const values: unknown[] = [];
    service.modalLeaveSubscription.subscribe(value => values.push(value));
    const opening = open('one', 'two');
    expect(service.getIsModalContainerOpened()).toBe(true);
    service.goBack('early');
    service.closeAllModals('too');
    const [first, second] = await opening;
    expect(first).toBeDefined();
    expect(second).toBe(first);
    expect(values).toEqual(['early', 'too']);
    expect(screen.containers).toEqual([['one', 'two']]);
  });

  it('closes a step that is still opening when the page changes, but not one of the next page', async () => {
    const answer = service.openStepAndWait(step('late'), value => value === true);
    service.closeWithPage(new NavigationEnd(1, '/home', '/home'));
    void open('next');
    await settled();
    expect(await answer).toBeUndefined();
    expect(screen.containers).toEqual([['next']]);
  });

  it('publishes a leave value at once, and again when the container starts to close', async () => {
    await open('one', 'two');
    const values: unknown[] = [];
    service.modalLeaveSubscription.subscribe(value => values.push([value, service.getIsModalContainerOpened()]));
    service.goBack('a');
    expect(values).toEqual([['a', true]]);
    await settled();
    service.goBack('b');
    await settled();
    service.closeAllModals('nothing open');
    expect(values.slice(1)).toEqual([
      ['b', true],
      ['b', false],
      ['nothing open', false],
    ]);
  });

  it('emits when each step opens and closes, closing the top one first', async () => {
    const story: string[] = [];
    service.modalEnterSubscription.subscribe(({ componentProps }) => story.push(`+${componentProps?.['name']}`));
    service.stepLeaveSubscription.subscribe(left => story.push(`-${left.step.componentProps?.['name']}`));
    await open('one', 'two');
    screen.failing = 'push';
    await open('broken');
    service.closeAllModals();
    await settled();
    expect(story).toEqual(['+one', '+two', '+broken', '-broken', '-two', '-one']);
  });

  it.each<[Change, opened: string[], act: () => unknown, shown: string[][]]>([
    ['create', [], () => service.openStepAndWait(step('lost'), value => value === true), []],
    ['present', [], () => service.openStepAndWait(step('lost'), value => value === true), []],
    ['push', [], () => service.openStepAndWait(step('lost'), value => value === true), []],
    ['push', ['one'], () => service.openStepAndWait(step('lost'), value => value === true), [['one']]],
    ['pop', ['one', 'two'], () => service.goBack(), []],
  ])('logs a failed %s over %j and opens the next step', async (failing, opened, act, shown) => {
    await open(...opened);
    screen.failing = failing;
    const answer = act();
    await settled();
    expect(await answer).toBeUndefined();
    expect(logError).toHaveBeenCalledOnce();
    expect(service.getIsModalContainerOpened()).toBe(shown.length > 0);

    await open('next');
    expect(screen.containers.at(-1)).toEqual([...(shown[0] ?? []), 'next']);
  });

  it.each<[what: string, Partial<ModalStep>, ios: boolean, options: Record<string, unknown>]>([
    ['a sheet', { breakpoints: [0, 0.5, 1], initialBreakpoint: 0.5 }, true, { cssClass: 'background-opacity' }],
    ['full without a first height', { breakpoints: [0, 1], initialBreakpoint: 0 }, false, {}],
    ['full without heights', { initialBreakpoint: 0.5 }, false, {}],
    ['a card over the page on iOS', {}, true, { presentingElement: 'ion-router-outlet-content' }],
  ])('opens the container as %s', async (_what, more, ios, expected) => {
    const outlet = document.body.appendChild(document.createElement('div'));
    outlet.id = 'ion-router-outlet-content';
    isIOS = ios;
    void service.openModalStep(step('first', more));
    await settled();
    const [{ cssClass, presentingElement, breakpoints }] = screen.options;
    expect({ cssClass, presentingElement: (presentingElement as HTMLElement | undefined)?.id }).toEqual(expected);
    expect(breakpoints).toEqual(cssClass && more.breakpoints);
    outlet.remove();
  });
});
