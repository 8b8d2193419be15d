/** A PDF of one page with a title and a few lines, in place of a document of the fund. */
export async function makePdf(title: string, ...lines: string[]): Promise<Buffer> {
  // The library is large, and most runs of the server never need it.
  const { PDFDocument } = await import('@cantoo/pdf-lib');
  const document = await PDFDocument.create();
  const page = document.addPage();
  const top = page.getHeight() - 80;
  page.drawText(title, { x: 60, y: top, size: 20 });
  page.drawText(lines.join('\n'), { x: 60, y: top - 40, size: 12, lineHeight: 18 });
  return Buffer.from(await document.save());
}
