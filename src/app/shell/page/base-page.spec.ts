import { Component } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/standalone';
import { NEVER, Subject } from 'rxjs';
import { eventually } from '@testing/eventually';
import { useApp } from '@testing/test-session';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { ErrorCardsService } from '../modal-pages/error-cards-service';
import { MobileWarningService } from '../warnings/mobile-warning-service';
import { BasePage } from './base-page';

@Component({ template: '' })
class TestPage extends BasePage {
  constructor() {
    super();
  }
}

describe('BasePage', () => {
  let router: Router;
  let fixture: ComponentFixture<TestPage>;
  let page: TestPage;

  useApp('browser');
  beforeEach(async () => {
    vi.spyOn(TestBed.inject(MobileWarningService), 'findWarningsOfPage').mockResolvedValue([]);
    router = TestBed.inject(Router);
    router.resetConfig([
      { path: 'slow', canActivate: [() => NEVER], children: [] },
      { path: '**', children: [] },
    ]);
    await router.navigateByUrl('/refunds?tab=1');
    fixture = TestBed.createComponent(TestPage);
    page = fixture.componentInstance;
  });

  it.each<[string, () => unknown, boolean]>([
    ['only its query changes', () => router.navigateByUrl('/refunds?tab=2'), true],
    [
      'a route is opening as a modal step',
      () => void router.navigateByUrl(Object.assign(router.parseUrl('/slow'), { queryParams: { asModal: true } })),
      true,
    ],
    ['a swipe back was given up', () => fixture.nativeElement.dispatchEvent(new Event('ionViewWillLeave')), true],
    [
      'the member has come back',
      () => router.navigateByUrl('/home').then(() => router.navigateByUrl('/refunds')),
      true,
    ],
    ['a navigation away has begun', () => void router.navigateByUrl('/slow'), false],
    ['a page with a longer path covers it', () => router.navigateByUrl('/refunds/details'), false],
    ['it is destroyed', () => fixture.destroy(), false],
  ])(
    'knows whether it is on screen when %s, and navigates or explains a failure only then',
    async (_, act, expected) => {
      const navController = TestBed.inject(NavController);
      const ways = (['navigateForward', 'navigateRoot', 'navigateBack'] as const).map(way => ({
        way,
        spy: vi.spyOn(navController, way).mockResolvedValue(true),
      }));
      const showCard = vi.spyOn(TestBed.inject(ErrorCardsService), 'showUnannouncedFailure').mockResolvedValue();
      await act();
      await page.showFailure(new Error('late'));
      expect(showCard).toHaveBeenCalledTimes(expected ? 1 : 0);
      expect(page.isOnScreen).toBe(expected);
      for (const { way, spy } of ways) {
        await page[way]('/home');
        expect(spy).toHaveBeenCalledTimes(expected ? 1 : 0);
      }
    },
  );

  it('is on screen as a modal step only while it is the top step of the open modal', () => {
    const step = fixture.nativeElement as HTMLElement;
    const modal = document.createElement('ion-modal');
    modal.append(step);
    const container = vi.spyOn(TestBed.inject(MultiModalBaseService), 'getModalContainer').mockReturnValue(modal);
    expect(page.isOnScreen).toBe(true);
    step.dispatchEvent(new Event('ionViewWillLeave'));
    expect(page.isOnScreen).toBe(false);
    step.dispatchEvent(new Event('ionViewWillEnter'));
    expect(page.isOnScreen).toBe(true);
    container.mockReturnValue(undefined);
    expect(page.isOnScreen).toBe(false);
  });

  it('closes its modal step once, and is off screen from that moment', async () => {
    const modal = document.createElement('ion-modal');
    modal.append(fixture.nativeElement);
    const modals = TestBed.inject(MultiModalBaseService);
    vi.spyOn(modals, 'getModalContainer').mockReturnValue(modal);
    const goBack = vi.spyOn(modals, 'goBack').mockReturnValue();
    await Promise.all([page.closeScreen(), page.closeScreen()]);
    expect(goBack).toHaveBeenCalledTimes(1);
    expect(page.isOnScreen).toBe(false);
  });

  it('ignores taps while the next page loads, but for a card that has opened meanwhile', () => {
    const isTapTaken = ({ nativeElement }: ComponentFixture<TestPage>) => {
      const button = document.createElement('button');
      const onTap = vi.fn();
      button.addEventListener('click', onTap);
      (nativeElement as HTMLElement).append(button);
      button.click();
      return onTap.mock.calls.length === 1;
    };
    expect(isTapTaken(fixture)).toBe(true);
    void router.navigateByUrl('/slow');
    expect(isTapTaken(fixture)).toBe(false);
    expect(isTapTaken(TestBed.createComponent(TestPage))).toBe(true);
  });

  it.each<[string, (request: Subject<string>) => void]>([
    ['of a visit', request => page.loadWhileShown(request, { label: 'label' })],
    ['of a tap', request => page.loadOnTap(() => request, { label: 'label' })],
  ])('drops the read %s when another page has covered it', (_, load) => {
    const request = new Subject<string>();
    load(request);
    fixture.nativeElement.dispatchEvent(new Event('ionViewWillLeave'));
    expect(request.observed).toBe(true);
    fixture.nativeElement.dispatchEvent(new Event('ionViewDidLeave'));
    expect(request.observed).toBe(false);
  });

  it('stops a resumable read while the page is covered, and repeats it only until it has ended', () => {
    const fire = (event: string) => fixture.nativeElement.dispatchEvent(new Event(event));
    const request = new Subject<string>();
    const events: unknown[] = [];
    // A swipe back that is given up must not hold the read.
    fire('ionViewWillLeave');
    page.loadOrResume(request, { label: 'label', setLoading: is => events.push(is), next: one => events.push(one) });
    expect(request.observed).toBe(true);
    fire('ionViewDidLeave');
    expect(request.observed).toBe(false);
    fire('ionViewWillEnter');
    request.next('answer');
    request.complete();
    return eventually(() => expect(events).toEqual([true, 'answer', false]));
  });
});
