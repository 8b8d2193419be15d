import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { ANNOUNCED_GATEWAY_ERROR } from '@core/gateway/gateway-error';
import { TimeoutEventsService } from '@core/gateway/timeout-events-service';
import { LockState } from '@core/store/lock-state';
import { MemberState } from '@core/store/member-state';
import { eventually } from '@testing/eventually';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { useApp } from '@testing/test-session';
import { AppService } from '../page/app-service';
import { ErrorCardsService } from './error-cards-service';

describe('ErrorCardsService', () => {
  useApp();

  afterEach(() => vi.restoreAllMocks());

  const openNextPage = async () => void (await TestBed.inject(Router).navigateByUrl('/?next'));

  // A card that cannot be shown must answer too, because requests wait for it.
  it.each<[string, string, () => Promise<unknown>]>([
    ['retry', 'the member wants to try again', async () => true],
    ['retry-reads', 'the member goes to another page', openNextPage],
    ['cancel', 'the app locks', () => (TestBed.inject(LockState).lock(), openNextPage())],
    ['cancel', 'the member signs off', () => (TestBed.inject(MemberState).clearAll(), openNextPage())],
    ['cancel', 'the card goes in any other way', async () => undefined],
    ['cancel', 'the card can’t be shown', () => Promise.reject(new Error('no modal'))],
  ])('answers the waiting requests with "%s" when %s', async (choice, _, leaveCard) => {
    const openStep = vi.spyOn(TestBed.inject(MultiModalBaseService), 'openStepAndWait').mockImplementation(leaveCard);
    const appService = TestBed.inject(AppService);
    const answer = firstValueFrom(TestBed.inject(TimeoutEventsService).getUserChoice());
    appService.showErrorConnectionModal();
    appService.showErrorConnectionModal();
    expect(await answer).toBe(choice);
    expect(openStep).toHaveBeenCalledTimes(1);

    appService.showErrorConnectionModal();
    await eventually(() => expect(openStep).toHaveBeenCalledTimes(2));
  });

  it('shows one card at a time, and lets a page that failed wait until the member has read them', async () => {
    const closings: (() => void)[] = [];
    vi.spyOn(TestBed.inject(MultiModalBaseService), 'openStepAndWait').mockImplementation(
      () => new Promise(resolve => closings.push(() => resolve(undefined))),
    );
    const errorCardsService = TestBed.inject(ErrorCardsService);
    errorCardsService.showErrorConnectionModal();
    errorCardsService.showNoConnection();
    errorCardsService.showNoConnection();
    const leavePage = vi.fn();
    void errorCardsService.showUnannouncedFailure(ANNOUNCED_GATEWAY_ERROR).then(leavePage);
    for (const cards of [1, 2]) {
      await eventually(() => expect(closings).toHaveLength(cards));
      expect(leavePage).not.toHaveBeenCalled();
      closings.at(-1)!();
    }
    await eventually(() => expect(leavePage).toHaveBeenCalled());
    expect(closings).toHaveLength(2);
  });

  const failed = (httpCode: string, details?: object[]) => ({
    httpCode: 'UNKNOWN',
    moreInformation: { httpCode, moreInformation: details },
  });

  it.each([
    ['a conflict', failed('409', [{ errorCode: 'EXISTS' }]), 1],
    ['a refusal without a detail', failed('403', []), 1],
    ['an answer without a body', { httpCode: 'ERROR' }, 1],
    ['a failed read of the cloud database', new Error('permission-denied'), 1],
    ['a refusal that has its own card', failed('403', [{ errorCode: 'INV_USER' }]), 0],
    ['a technical problem', failed('500'), 0],
    ['an answer that is not the gateway’s', failed('UNKNOWN'), 1],
    ['a retry card that the member cancelled', { httpCode: 'UNKNOWN', moreInformation: ANNOUNCED_GATEWAY_ERROR }, 0],
  ])('tells the member only of a failure that is unannounced: %s', async (_, failure, cards) => {
    const openStep = vi.spyOn(TestBed.inject(MultiModalBaseService), 'openStepAndWait').mockResolvedValue(undefined);
    await TestBed.inject(ErrorCardsService).showUnannouncedFailure(failure);
    expect(openStep).toHaveBeenCalledTimes(cards);
  });
});
