/*
 * Checks that a household's amounts arrive as numbers and can be looked up by person, and that a
 * failed request still carries its gateway code.
 */
import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { ANNE, JEAN, LEA } from '@local/national-numbers';
import { firstGatewayDetail } from '@core/gateway/gateway-error';
import { useSignedInApp } from '@testing/test-session';
import { MafService } from './maf-service';

describe('MafService', () => {
  useSignedInApp();
  const service = () => TestBed.inject(MafService);

  it("finds a person in this year's household, with the amounts as numbers", async () => {
    const details = await lastValueFrom(service().getMafDetails(ANNE, new Date().getFullYear()));
    expect(service().getSelectedMafPerson(details, LEA)).toMatchObject({ counter: 52.9, actualSubtotal: 312.5 });
    // Looking up somebody outside the household gives undefined and does not throw.
    expect(service().getSelectedMafPerson(details, JEAN)).toBeUndefined();
  });

  it('lets the caller see that a year has no ceiling', async () => {
    // The catch turns the rejection into an ordinary value, so that the code can be read from it.
    const failure = await lastValueFrom(service().getMafDetails(ANNE, 1999)).catch(error => error);
    expect(firstGatewayDetail(failure)?.errorCode).toBe('NO_DATA');
  });
});
