// Draws the blank European card that `CeamBusinessService` fills in. Run `node tools/blank-card.mjs` after a change, and
// commit the PDF.
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { PDFDocument, PageSizes, StandardFonts, rgb } from '@cantoo/pdf-lib';

const FOLDER = 'public/assets/files';
const { FACE, TITLE } = JSON.parse(readFileSync('public/assets/translation/fr.json', 'utf8'))['EUROPEAN-CARD'];

/** The size of a bank card, in points. */
const CARD = { left: 235, top: 528, width: 243, height: 153, radius: 9, headHeight: 54 };

/** The label, the left edge and the width of each box, and the baseline of the text that will stand in it. */
const BOXES = [
  [FACE.NAME, 242, 229, 452],
  [FACE['FIRST-NAMES'], 242, 229, 435],
  [FACE['BIRTH-DATE'], 242, 99, 418],
  [FACE['PERSONAL-NUMBER'], 345, 126, 418],
  [FACE.INSTITUTION, 345, 126, 401],
  [FACE['CARD-NUMBER'], 242, 109, 384],
  [FACE['END-DATE'], 355, 116, 384],
];

const STAR = 'M0-4 .9-1.2H3.8L1.5.5 2.4 3.2 0 1.5-2.4 3.2-1.5.5-3.8-1.2H-.9Z';

const colour = hex => rgb(...hex.match(/\w\w/g).map(part => parseInt(part, 16) / 255));
const [PALE, BLUE, INK, GOLD, WHITE] = ['dbe6f6', '1f3f8f', '16233f', 'ffd43b', 'ffffff'].map(colour);

const document = await PDFDocument.create({ updateMetadata: false });
document.setTitle(TITLE);
document.setLanguage('fr-BE');
const page = document.addPage(PageSizes.A4);
const regular = await document.embedFont(StandardFonts.Helvetica);
const bold = await document.embedFont(StandardFonts.HelveticaBold);

function drawGround() {
  const { left: x, top: y, width: w, height: h, radius: r, headHeight } = CARD;
  const roundTop = `M0 ${r}Q0 0 ${r} 0H${w - r}Q${w} 0 ${w} ${r}`;
  page.drawSvgPath(`${roundTop}V${h - r}Q${w} ${h} ${w - r} ${h}H${r}Q0 ${h} 0 ${h - r}Z`, { x, y, color: PALE });
  page.drawSvgPath(`${roundTop}V${headHeight}H0Z`, { x, y, color: BLUE });
}

function drawHead() {
  const [x, y] = [CARD.left + CARD.width - 30, CARD.top - CARD.headHeight / 2];
  const style = { font: bold, size: 11, color: WHITE };
  page.drawText(FACE['HEADING-1'], { x: 242, y: y + 3, ...style });
  page.drawText(FACE['HEADING-2'], { x: 242, y: y - 11, ...style });
  page.drawText('BE', { x: x - bold.widthOfTextAtSize('BE', style.size) / 2, y: y - 4, ...style });
  for (let star = 0; star < 12; star++) {
    const angle = (star * Math.PI) / 6;
    page.drawSvgPath(STAR, { x: x + 18 * Math.cos(angle), y: y + 18 * Math.sin(angle), scale: 0.7, color: GOLD });
  }
}

function drawBoxes() {
  for (const [label, x, width, baseline] of BOXES) {
    page.drawText(label, { x, y: baseline + 9.6, font: regular, size: 4.8, color: INK });
    page.drawRectangle({ x, y: baseline - 2.4, width, height: 10.6, color: WHITE });
  }
}

/** The card's place on the page is fixed, and this column balances it. */
function drawAdvice() {
  const column = { x: 72, color: INK, maxWidth: 145 };
  page.drawText('Velora', { ...column, y: CARD.top - 16, font: bold, size: 18 });
  page.drawText(FACE.ADVICE, { ...column, y: CARD.top - 40, font: regular, size: 10, lineHeight: 14 });
}

drawGround();
drawHead();
drawBoxes();
drawAdvice();
mkdirSync(FOLDER, { recursive: true });
writeFileSync(`${FOLDER}/ceam-vierge-v1.pdf`, await document.save());
