import { FileBusinessService } from './file-business-service';
import { PdfBusinessService } from './pdf-business-service';

describe('FileBusinessService', () => {
  it.each([
    ['Scan.PDF', undefined, 'Scan.pdf'],
    ['photo.final.jpeg', undefined, 'photo_final.jpeg'],
    ['notes', undefined, 'notes'],
    ['a.pdf.PNG.txt', undefined, 'a_pdf.png'],
    ['../<b>`é`', undefined, '____b__é_'],
    [`${'a'.repeat(60)}.pdf`, 50, `${'a'.repeat(49)}.pdf`],
  ])('cleans the name %s', (name, maxLength, expected) => {
    expect(new FileBusinessService().getCleanFileName(name, maxLength)).toBe(expected);
  });
});

describe('PdfBusinessService', () => {
  const service = new PdfBusinessService();

  it('names a file after its content and the current time', () => {
    vi.useFakeTimers({ now: new Date(2024, 2, 5, 9, 5, 7) });
    expect(service.getFileName('attest.2024')).toBe('attest_2024-05032024090507.pdf');
    expect(service.getFileName('')).toBe('document-05032024090507.pdf');
    vi.useRealTimers();
  });

  it('turns a file into base64 text and back', async () => {
    const file = service.convertBase64StringToBlobForPDF('JVBE\n Ri3/');
    expect(file.type).toBe('application/pdf');
    expect(await service.blobFileToBase64(file)).toBe('JVBERi3/');
    expect(await service.blobFileToBase64(new Blob(['%PDF']))).toBe('JVBERg==');
    expect(() => service.convertBase64StringToBlobForPDF('é')).toThrow();
  });
});
