import { Injectable } from '@angular/core';
import type { PDFDocument } from '@cantoo/pdf-lib';
import { toJson } from '@core/logging/to-json';
import { DateUtils } from '@core/rules/date-utils';
import type { CardValues } from './european-card';
import { withBaseLetters } from './with-base-letters';

/** `tools/blank-card.mjs` draws this file, with a box under each of the points below. */
const BLANK_CARD = './assets/files/ceam-vierge-v1.pdf';
const LABEL = 'CeamBusinessService - generatePdfBytesCEAM()';

/** Makes the PDF of a European card. The PDF library is large, so it is loaded only here. */
@Injectable({ providedIn: 'root' })
export class CeamBusinessService {
  async generatePdfBytesCEAM(card: CardValues): Promise<Uint8Array<ArrayBuffer>> {
    try {
      const [{ StandardFonts, rgb }, document] = await Promise.all([import('@cantoo/pdf-lib'), loadBlankCard()]);
      const font = await document.embedFont(StandardFonts.Helvetica);
      const showable = new Set(font.getCharacterSet());
      const [page] = document.getPages();
      for (const [text, x, y] of placeTexts(card, page.getSize())) {
        page.drawText(withBaseLetters(text, showable), { x, y, font, size: 8, color: rgb(0, 0, 0) });
      }
      return new Uint8Array(await document.save());
    } catch (cause) {
      throw new Error(`${LABEL} - err - ${toJson(cause)}`, { cause });
    }
  }
}

/** The file is the app's own, so it is fetched past the interceptors, which would report a failure as the gateway's. */
async function loadBlankCard(): Promise<PDFDocument> {
  try {
    const [{ PDFDocument }, response] = await Promise.all([import('@cantoo/pdf-lib'), fetch(BLANK_CARD)]);
    return await PDFDocument.load(new Uint8Array(await response.arrayBuffer()));
  } catch (cause) {
    throw new Error(`${LABEL} - Load a PDFDocument from the existing PDF bytes error - ${toJson(cause)}`, { cause });
  }
}

/** Each text with the start of its baseline, in points from the lower left corner of the page. */
function placeTexts(
  card: CardValues,
  { width, height }: { width: number; height: number },
): [string, number, number][] {
  const [left, middle] = [width / 2 - 53, height / 2];
  return [
    [card.name, left, middle + 31],
    [card.firstName, left, middle + 14],
    [DateUtils.toNumericDate(card.birthDate), left, middle - 3],
    [card.niss, width - 247, middle - 3],
    [`${card.instituteNumber} - ${card.institutionName}`, width - 246, middle - 20],
    [card.cardNumber, left, middle - 37],
    [DateUtils.toNumericDate(card.endDateCard), width - 237, middle - 37],
  ];
}
