/** With 7 bits for a colour, every code of the image data is one byte. */
const COLOUR_BITS = 7;
const CLEAR = 128;
const END = 129;
/** A decoder switches to longer codes unless its table is cleared this often. */
const PIXELS_PER_BLOCK = 100;

/** An uncompressed GIF in black and white. */
export function makeGif(width: number, height: number, isBlack: (x: number, y: number) => boolean): Buffer {
  const size = [width % 256, width >> 8, height % 256, height >> 8];
  const whiteAndBlack = [255, 255, 255, 0, 0, 0];
  const pixels = Array.from({ length: width * height }, (_, at) => Number(isBlack(at % width, Math.floor(at / width))));
  const blocks: number[] = [];
  for (let start = 0; start < pixels.length; start += PIXELS_PER_BLOCK) {
    const codes = [CLEAR, ...pixels.slice(start, start + PIXELS_PER_BLOCK)];
    blocks.push(codes.length, ...codes);
  }
  const screen = [...Buffer.from('GIF87a'), ...size, 0x80, 0, 0, ...whiteAndBlack];
  const image = [0x2c, 0, 0, 0, 0, ...size, 0, COLOUR_BITS, ...blocks, 1, END, 0];
  return Buffer.from([...screen, ...image, 0x3b]);
}
