/*
 * Checks the requests of BimService and its treatment of an empty answer, against the gateway of a
 * signed-in test session.
 */
import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { ANNE } from '@local/national-numbers';
import { useSignedInApp } from '@testing/test-session';
import { BimService } from './bim-service';

describe('BimService', () => {
  const gateway = useSignedInApp();
  const service = () => TestBed.inject(BimService);

  // Leaving the years out asks for the default of 3, whereas 0 drops the parameter from the
  // address altogether.
  it.each([
    [undefined, '?lastYears=3', true],
    [1, '?lastYears=1', false],
    [0, '', true],
  ])('asks for the status of the last %s years with "%s"', async (years, query, hadBIM) => {
    expect(await lastValueFrom(service().getOldBimData(ANNE, years))).toMatchObject({ hasBIM: false, hadBIM });
    const [{ address }] = await gateway.requests(/Bim/);
    expect(address).toBe(`/gateway-wal/kelo/v4/account/${ANNE}/hadBim${query}`);
  });

  it('does not take an empty answer for "no BIM"', async () => {
    // The dollar sign limits the empty body to addresses that end in "hasBim".
    await gateway.answer({ match: 'hasBim$', body: '' });
    await expect(lastValueFrom(service().getActualBimData(ANNE))).rejects.toBe('NO-BIM-DATA-FOUND');
  });
});
