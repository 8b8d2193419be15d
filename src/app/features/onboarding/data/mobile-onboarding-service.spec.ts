import { TestBed } from '@angular/core/testing';
import { MemberState } from '@core/store/member-state';
import { signInWithItsme, useApp } from '@testing/test-session';
import { MobileOnboardingService } from './mobile-onboarding-service';

describe('MobileOnboardingService', () => {
  const gateway = useApp();
  let service: MobileOnboardingService;

  const questions = async () => (await gateway.requests()).filter(({ address }) => address.endsWith('/onboarding'));

  beforeEach(async () => {
    service = TestBed.inject(MobileOnboardingService);
    await signInWithItsme(gateway);
  });

  it('asks the gateway until the onboarding is done; a failure counts as done for that call only', async () => {
    await gateway.answer({ match: 'onboarding', times: 1, status: 400 });
    await gateway.answer({ match: 'onboarding', times: 1, body: { onboardingDate: '' } });
    const answers = [];
    for (let visit = 0; visit < 4; visit++) {
      answers.push(await service.getOnBoarding());
    }
    expect(answers).toEqual([true, false, true, true]);
    expect(await questions()).toHaveLength(3);
  });

  it('forgets at sign-off that the onboarding was done', async () => {
    await gateway.answer({ match: 'GET .*onboarding', body: {} });
    await service.setOnBoarding();
    expect(await service.getOnBoarding()).toBe(true);
    TestBed.inject(MemberState).clearAll();
    await signInWithItsme(gateway);
    expect(await service.getOnBoarding()).toBe(false);
  });
});
