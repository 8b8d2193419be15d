import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { ANNOUNCED_GATEWAY_ERROR } from '@core/gateway/gateway-error';
import { TimeoutEventsService } from '@core/gateway/timeout-events-service';
import { eventually } from '@testing/eventually';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { useApp } from '@testing/test-session';
import { AppService } from '../page/app-service';
import { ErrorCardsService } from './error-cards-service';

describe('ErrorCardsService', () => {
  useApp();

  afterEach(() => vi.restoreAllMocks());

  // A card that cannot be shown must answer too, because requests wait for it.
  it.each([
    ['retry', 'the member wants to try again', () => Promise.resolve(true)],
    ['cancel', 'the card goes in any other way', () => Promise.resolve(undefined)],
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
