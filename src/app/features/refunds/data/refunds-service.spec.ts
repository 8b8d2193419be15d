/*
 * Drives RefundsService and MyMutService over HTTP requests that a test gateway answers and
 * records. A test that sets no answer reads the gateway's ready-made data; the others first
 * replace the answer for matching addresses, then subscribe, then compare the result or the
 * recorded requests. The order matters, because a read sends its request on subscription and takes
 * whatever answer is set by then. The cases cover paging, duplicates, filtering by amount and
 * status, receipts and empty answers.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, lastValueFrom } from 'rxjs';
import { ANNE, LEA } from '@local/national-numbers';
import { firstGatewayDetail } from '@core/gateway/gateway-error';
import { RefundCategory } from '@core/model/refund/refund-category';
import { useSignedInApp } from '@testing/test-session';
import { MyMutService } from './my-mut-service';
import { RefundsService } from './refunds-service';

describe('RefundsService', () => {
  const gateway = useSignedInApp();
  // Looked up inside each test, because the injector is not ready while the describe blocks are
  // being collected. Within one test it gives the same instance every time, which the spy on
  // getRefundsData depends on.
  const service = () => TestBed.inject(RefundsService);

  it('counts refunds and claims of a period', async () => {
    expect(
      await lastValueFrom(
        service().getAggregateRefundsCount(ANNE, RefundCategory.EAttestOngoing, '2024-01-01', '2026-03-05'),
      ),
    ).toEqual({ claimSMAInvoicesInTreatmentCount: 2, eattestCount: 3 });
    expect((await gateway.requests()).at(-1)?.address).toBe(
      `/gateway-wal/v2/health-io-family/${ANNE}/refunds/count?refundType=EAttestOngoing&begindate=2024-01-01&enddate=2026-03-05`,
    );
  });

  describe('reading refunds', () => {
    const refund = (refundId: string, amount = 10) => ({ refundId, amount, status: 'Payed' });
    // A full page holds 101 entries: 100 with the ids "0 a" to "99 a" in Base64, then the one
    // whose id becomes the next offset.
    const fullPage = (lastId: string) => [
      ...Array.from({ length: 100 }, (_, i) => refund(btoa(`${i} a`))),
      refund(lastId),
    ];
    // The query is the end of a regular expression. "All" therefore fits the first page alone,
    // whose address has no offset after the type, while an empty query fits every page and gives
    // each the same answer.
    const answerPage = (query: string, entries: object[]) =>
      gateway.answer({ match: `refunds\\?.*${query}$`, body: { refunds: { refund: entries } } });
    const pagesRead = async () => (await gateway.requests(/refunds\?/)).length;

    it('asks for the page after a full one by its encoded last id, and keeps each refund once', async () => {
      // The entry without a status cannot be mapped, but it counts towards a full page.
      await answerPage('All', [{ refundId: 'unreadable' }, ...fullPage('a+b/c=').slice(1)]);
      // In a query a bare "+" would be read as a space, so the offset has to arrive
      // percent-encoded. This page repeats the last refund of the one before: 100 readable entries
      // plus 2, less the twin, leaves 101.
      await answerPage('offset=a%2Bb%2Fc%3D', [refund('a+b/c='), refund('last')]);
      const refunds = await lastValueFrom(service().getAllRefunds(ANNE));
      expect([refunds.length, refunds.at(-1)?.refundId]).toEqual([101, 'last']);
    });

    // Every request gets the same page here. In the first case the second page ends with the
    // offset just used, and reading on would never finish. In the second, 102 entries do not equal
    // a full page, so no further page is requested.
    it.each([
      ['repeats the last id', fullPage('same'), 2],
      ['is longer than a full one', [...fullPage('same'), refund('more')], 1],
    ])('stops at a page that %s', async (_, page, expected) => {
      await answerPage('', page);
      await lastValueFrom(service().getAllRefunds(ANNE));
      expect(await pagesRead()).toBe(expected);
    });

    it('delivers nothing when a later page fails', async () => {
      await answerPage('All', fullPage('next'));
      await gateway.answer({ match: 'offset=next', status: 404 });
      // firstValueFrom would resolve if the first page were emitted before the failure, so a
      // rejection proves that nothing came out.
      await expect(firstValueFrom(service().getAllRefunds(ANNE))).rejects.toHaveProperty('httpCode');
    });

    it.each([
      [RefundCategory.All, ['paid']],
      [RefundCategory.EAttest, ['zero', 'paid']],
    ])('keeps an amount of 0 only among e-attests (category %i)', async (category, expected) => {
      await answerPage('', [refund('zero', 0), refund('paid')]);
      const refunds = await lastValueFrom(service().getAllRefunds(ANNE, category));
      expect(refunds.map(({ refundId }) => refundId)).toEqual(expected);
    });

    // Ids are compared by the decoded text before the space: "12 other" finds "12 a", yet not "123
    // a", which is listed earlier. Without a space the whole id has to match, and text that cannot
    // be decoded finds nothing instead of failing.
    it.each([
      ['the same clear identifier', btoa('12 other'), btoa('12 a')],
      ['no clear identifier', btoa('second'), btoa('second')],
      ['no clear identifier and no twin', btoa('third'), undefined],
      ['no Base64 text', '%%%', undefined],
    ])('looks for an id with %s', async (_, wanted, found) => {
      await answerPage(
        '',
        ['first', 'second', '123 a', '12 a'].map(id => refund(btoa(id))),
      );
      expect((await lastValueFrom(service().getRefund(ANNE, wanted)))?.refundId).toBe(found);
    });

    // The page is full, so a second read would follow if finding "7 a" did not end the
    // subscription.
    it('reads no page after the one that holds the refund', async () => {
      await answerPage('All', fullPage('next'));
      const readPage = vi.spyOn(service(), 'getRefundsData');
      await lastValueFrom(service().getRefund(ANNE, btoa('7 a')));
      expect(readPage).toHaveBeenCalledOnce();
    });

    it('gives the receipt of a refund as a PDF, whatever type the gateway names', async () => {
      const [{ affiliateNiss, refundId }] = await lastValueFrom(service().getAllRefunds(ANNE));
      const readReceipt = () => lastValueFrom(service().getRefundReceipt(affiliateNiss, refundId));
      expect(await (await readReceipt()).text()).toMatch(/^%PDF/);

      await gateway.answer({ match: 'receipt', body: '%PDF', contentType: 'application/octet-stream' });
      expect((await readReceipt()).type).toBe('application/pdf');
    });

    // The rejection is a plain string and not an Error, hence toBe. The id "a/b" has a slash,
    // which Base64 ids can contain too.
    it.each([
      ['nothing', '', 'application/pdf'],
      ['a web page', '<h1>Maintenance</h1>', 'text/html; charset=utf-8'],
      ['a message', '{}', 'application/json'],
    ])('fails for %s in place of a receipt', async (_, body, contentType) => {
      await gateway.answer({ match: 'receipt', body, contentType });
      await expect(lastValueFrom(service().getRefundReceipt(ANNE, 'a/b'))).rejects.toBe('NO-REFUND-RECEIPT-FOUND');
    });

    it("passes on the gateway's reason for refusing a receipt", async () => {
      await gateway.answer({ match: 'receipt', code: 'INV_TOKEN' });
      const failure = await lastValueFrom(service().getRefundReceipt(ANNE, 'a/b')).catch(error => error);
      expect(firstGatewayDetail(failure)?.errorCode).toBe('INV_TOKEN');
    });
  });

  it('keeps the refunds of the chosen members, and counts those of one', async () => {
    const refunds = await lastValueFrom(service().getRefunds(ANNE, RefundCategory.EAttest, [LEA]));
    expect(refunds.map(({ affiliateNiss }) => affiliateNiss)).toEqual([LEA]);
    expect(await lastValueFrom(service().getRefundsCount(ANNE, RefundCategory.EAttest))).toBe(1);
  });

  // The twin claim of 2 January wins over the refund of 9 January because claims are put before
  // refunds when duplicates go; otherwise "twin" would come first. Codes "05" and "WaitProb" count
  // as in progress, "02" as paid, and "refused" belongs to neither, so it shows in the full list
  // alone. An entry without a date goes last.
  it('merges refunds and claims, each once and the newest first, and tells them apart by status', async () => {
    const refund = (refundId: string, status: string, date: string) => ({ refundId, status, date, amount: 0 });
    const claim = (id: string, code: string, date: string) => ({ id, status: { code }, date });
    const refunds = [
      refund('undated', 'Payed', ''),
      refund('twin', 'Payed', '2026-01-09'),
      refund('running', 'Running', '2026-01-02'),
      refund('stuck', 'WaitProb', '2026-01-01'),
      refund('refused', 'Refused', '2026-01-05'),
    ];
    const claimInvoiceDetailNiss = [claim('twin', '05', '2026-01-02'), claim('paid', '02', '2026-01-03')];
    await gateway.answer({ match: 'aggregated', body: { refunds, claimInvoiceDetails: [{ claimInvoiceDetailNiss }] } });

    const lists = [
      service().getAllAggregateRefunds(ANNE, RefundCategory.All, '', '2026-03-05'),
      service().getPayedOrInProgressAggregateRefunds(ANNE),
      service().getInProgressAggregateRefunds(ANNE),
      service().getDoneAggregateRefunds(ANNE),
    ];
    const ids = await Promise.all(lists.map(async list => (await lastValueFrom(list)).map(({ ID }) => ID).join()));
    expect(ids).toEqual([
      'refused,paid,twin,running,stuck,undated',
      'paid,twin,running,stuck,undated',
      'twin,running,stuck',
      'paid,undated',
    ]);
    // One of the four lists has an end date, and its empty begin date must be missing from the
    // address.
    expect(await gateway.requests(/aggregatedrefunds\?refundType=All&enddate=2026-03-05$/)).toHaveLength(1);
  });

  it('takes empty answers for no failure', async () => {
    await gateway.answer({ match: 'refunds|claims|ssgz', body: '' });
    const answers = [
      service().getRefundsCount(ANNE),
      service().getRefundDetail(ANNE, 'a/b'),
      service().getAllAggregateRefunds(ANNE),
      service().getSinisterDetails('1', ANNE),
      TestBed.inject(MyMutService).getMyMutRefunds(ANNE),
    ];
    // The results follow the order of the calls above: a count falls back to 0, a detail to an
    // empty record, lists to empty ones, and a single claim to undefined.
    expect(await Promise.all(answers.map(answer => lastValueFrom<unknown>(answer)))).toEqual([
      0,
      {},
      [],
      undefined,
      [],
    ]);
  });

  describe('statements', () => {
    const myMutService = () => TestBed.inject(MyMutService);

    it('come from eFac and Carenet only', async () => {
      const statements = await lastValueFrom(myMutService().getMyMutRefunds(ANNE));
      expect(statements.map(({ source }) => source)).toEqual(['eFac', 'Carenet', 'eFac']);
    });

    // The numeric id is sent as text.
    it('have a receipt, which is asked for with the values that are known', async () => {
      expect(await (await lastValueFrom(myMutService().getMyMutReceipt(ANNE, 20481))).text()).toMatch(/^%PDF/);
      expect((await gateway.requests(/receipt-my-mut/))[0].body).toEqual({ id: '20481' });
    });

    // Neither an empty answer nor text that is not Base64 can become a PDF, so the read must fail
    // rather than deliver an empty file.
    it.each(['', '%%%'])('have no receipt when the answer is "%s"', async body => {
      await gateway.answer({ match: 'receipt-my-mut', body, contentType: 'text/plain' });
      await expect(lastValueFrom(myMutService().getMyMutReceipt(ANNE, 20481))).rejects.toThrow();
    });
  });
});
