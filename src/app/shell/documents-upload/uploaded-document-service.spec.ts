/*
 * Checks the request that an upload sends to a test gateway: its address, its headers and its
 * body, and that the gateway's answer comes back unchanged.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { useGateway } from '@testing/test-gateway';
import { UploadedDocumentService } from './uploaded-document-service';

describe('UploadedDocumentService', () => {
  const gateway = useGateway();

  // `transaction` is the opposite of `commit`. Half past midnight at +01:00 is 23:30 UTC the day
  // before, hence February 28. The slash in "a/b" becomes "%2F" and then "%252F", as it is encoded
  // twice.
  it.each([
    [{ commit: true }, 'transaction=false'],
    [
      { commit: false, expiryDate: new Date('2026-03-01T00:30+01:00'), page: { page: 1, totalPage: 3 } },
      'transaction=true&expirydate=2026-02-28&page=1-3',
    ],
    [{ commit: false, fileReference: 'a/b' }, 'transaction=true&filereference=a%252Fb'],
  ])('sends the file itself, and %o as %s', async (definition, query) => {
    await gateway.connect();
    const answer = { uploadedDocument: { id: '1', fileReference: 'a' } };
    await gateway.answer({ match: 'uploadeddocuments', body: answer });

    const file = new Blob(['scan'], { type: 'application/pdf' });
    const upload = { memberId: '85031500293', type: '05-000123', ...definition };
    expect(await firstValueFrom(TestBed.inject(UploadedDocumentService).uploadDocument(file, upload))).toEqual(answer);

    // The 4 bytes are the length of "scan", and the content type is the blob's own: the file
    // travels as the body itself, not inside a form.
    expect(await gateway.requests()).toMatchObject([
      {
        method: 'POST',
        address: `/gateway-files/v1/members/85031500293/uploadeddocuments?type=05-000123&${query}`,
        headers: { accept: 'application/json', 'content-type': 'application/pdf' },
        body: { bytes: 4 },
      },
    ]);
  });
});
