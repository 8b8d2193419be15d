/*
 * Checks DocumentsService against the gateway of the signed-in test session: most tests call the
 * real service and then look at the requests that the gateway recorded. The paging test replaces
 * the reading of one page with prepared answers, so that it controls each "Content-Range". Every
 * `service()` call gives the same root instance within a test, which is why a spy set on it also
 * catches the calls that the service makes to itself.
 */
import { HttpHeaders, HttpResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { lastValueFrom, of } from 'rxjs';
import documentsFile from '@local/data/documents.json' with { type: 'json' };
import { ANNE, LEA } from '@local/national-numbers';
import { DocumentDelivery } from '@core/model/demand/document-delivery';
import { ProfessionalStatus } from '@core/model/demand/professional-status';
import type { MemberData } from '@core/model/member/member-data';
import { useSignedInApp } from '@testing/test-session';
import { DocumentsService } from './documents-service';

describe('DocumentsService', () => {
  const gateway = useSignedInApp();
  const service = () => TestBed.inject(DocumentsService);
  // The slash before "documents" keeps the "affiliatedocuments" addresses out, so only orders are
  // found.
  const lastOrder = async () => (await gateway.requests(/\/documents\//)).at(-1);
  const members = { member: [{ niss: LEA }, { niss: ANNE }] };

  it('orders stickers and travel documents for the members in their order', async () => {
    // The cast allows members that have nothing but a `userId`, the one field that `getStickers`
    // reads.
    await lastValueFrom(service().getStickers(ANNE, [{ userId: LEA }, { userId: ANNE }] as MemberData[]));
    expect((await lastOrder())?.body).toEqual({ vignets: { members } });

    // Months count from 0 in `Date`, so 1 is February, and the expected text is '2026-02-05'. No
    // end date is given, and none is expected in the body.
    await lastValueFrom(service().getTravelDocuments(ANNE, 109, [LEA, ANNE], new Date(2026, 1, 5)));
    expect((await lastOrder())?.body).toEqual({ travelDocument: { startDate: '2026-02-05', countryId: 109, members } });
  });

  it.each([
    [ProfessionalStatus.INDEPENDENT, 'cit-self-employed'],
    [ProfessionalStatus.WORKER, 'cit'],
    [undefined, 'cit'],
  ])('downloads the certificate form for the status %s from %s', async (status, form) => {
    const pdf = await lastValueFrom(service().getCIT(ANNE, 2, DocumentDelivery.PDF, status));
    expect(await pdf?.text()).toMatch(/^%PDF/);
    expect(await lastOrder()).toMatchObject({
      address: `/gateway-wal/v1/health-io-family/${ANNE}/documents/${form}`,
      body: { cit: { niss: ANNE, addressType: 2, transferType: 'pdf' } },
    });
  });

  it('gives nothing for a certificate order that is answered without a body or with a web page', async () => {
    // The delivery by post matters here: only then does the service pass the /html/ pattern on to
    // `pdfOf`.
    const order = () => lastValueFrom(service().getCIT(ANNE, 1, DocumentDelivery.POST));
    expect(await order()).toBeDefined();
    for (const body of ['', '<h1>Maintenance</h1>']) {
      await gateway.answer({ match: 'documents/cit', body, contentType: 'text/html' });
      expect(await order()).toBeUndefined();
    }
  });

  it("lists the family's documents, and reads one anew each time it is opened", async () => {
    const documents = await lastValueFrom(service().getAllAffiliateDocuments(ANNE));
    const { id, title } = documents.find(({ niss }) => niss === LEA)!;
    expect(title).toBe(documentsFile.find(document => document.id === id)?.type);

    // Two readings of the same document must make two requests, which proves that the service
    // keeps no copy.
    await lastValueFrom(service().getAffiliateDocumentByID(LEA, id));
    expect(atob((await lastValueFrom(service().getAffiliateDocumentByID(LEA, id)))!)).toMatch(/^%PDF/);
    expect(await gateway.requests(/affiliatedocuments\//)).toHaveLength(2);
  });

  // The next offset is offset plus count, and is followed only when it is above the one asked for
  // and below the total. So 0+20 and 20+20 lead on, while 40+17 reaches 57 and ends. A missing or
  // unreadable range gives NaN, which fails both comparisons. A count of 0, or the same range sent
  // twice, does not move forward and ends too.
  it.each<[ranges: (string | undefined)[], offsets: (string | undefined)[]]>([
    [
      ['0,20/57', '20,20/57', '40,17/57'],
      [undefined, '20', '40'],
    ],
    [[undefined], [undefined]],
    [['items 0-20/57'], [undefined]],
    [['0,0/57'], [undefined]],
    [
      ['0,20/57', '0,20/57'],
      [undefined, '20'],
    ],
  ])('follows the ranges %j and leaves out documents without an id', async (ranges, offsets) => {
    const readPage = vi.spyOn(service(), 'getAffiliateFamilyDocuments');
    ranges.forEach((range, page) => {
      const headers = new HttpHeaders(range ? { 'Content-Range': range } : {});
      // Of the three documents on each page only the first has a usable id, the page's index, so
      // the expected ids are simply the indexes of `ranges`.
      readPage.mockReturnValueOnce(of(new HttpResponse({ headers, body: [{ id: `${page}` }, { id: '' }, {}] })));
    });
    const documents = await lastValueFrom(service().getAllAffiliateDocuments(ANNE));
    expect(readPage.mock.calls).toEqual(offsets.map(offset => [ANNE, '20', offset]));
    expect(documents.map(({ id }) => id)).toEqual(Object.keys(ranges));
  });
});
