/*
 * Checks whose cards the family call yields in a signed-in test app, and that answers without a
 * usable card give an empty list rather than a failure.
 */
import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { ANNE, HUGO, LEA } from '@local/national-numbers';
import { useSignedInApp } from '@testing/test-session';
import { IsiService } from './isi-service';

describe('IsiService', () => {
  const gateway = useSignedInApp();
  const holders = async () =>
    (await lastValueFrom(TestBed.inject(IsiService).getFamilyIsiCards(ANNE))).map(({ niss }) => niss);

  it("lists the cards of the family's children", async () => {
    expect(await holders()).toEqual([LEA, HUGO]);
  });

  // The last body does have a list, but its card names no holder, so that entry must drop out just
  // like the null beside it.
  it.each(['', {}, { cardsList: [{ cardNumber: '1' }, null] }])('finds no card in the answer %j', async body => {
    await gateway.answer({ match: 'isipluscards', body });
    expect(await holders()).toEqual([]);
  });
});
