/*
 * Turns a text into a short raw video showing a QR code: the symbol is drawn into one greyscale
 * frame, which is written three times after a stream header.
 */
import { mkdtempSync, readFileSync, writeFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer';

const WIDTH = 640;
const HEIGHT = 480;
const CELL = 10;

const writer = createRequire(import.meta.url).resolve('zxing-wasm/writer/zxing_writer.wasm');

/** Makes a video of a label with a code, which a browser can use as its camera. Returns the file's name. */
export const filmOf = async (text: string): Promise<string> => {
  // Copying into a new Uint8Array gives a buffer with exactly the file's bytes; a Node Buffer may
  // be a view into a larger one.
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(readFileSync(writer)).buffer } });
  const { symbol } = await writeBarcode(text, { format: 'QRCode' });
  // Centres the symbol: 21 cells take 210 pixels, so left is 215 and top is 135. More than 48
  // cells would not fit the height.
  const left = (WIDTH - symbol.width * CELL) / 2;
  const top = (HEIGHT - symbol.height * CELL) / 2;
  const light = Buffer.alloc(WIDTH * HEIGHT, 235);
  symbol.data.forEach((shade, index) => {
    if (shade > 0) return;
    const x = left + (index % symbol.width) * CELL;
    const y = top + Math.floor(index / symbol.width) * CELL;
    for (let line = y; line < y + CELL; line += 1) light.fill(16, line * WIDTH + x, line * WIDTH + x + CELL);
  });
  // Two colour planes at a quarter of the size make 153600 bytes; 128 means no colour.
  const colour = Buffer.alloc((WIDTH * HEIGHT) / 2, 128);
  const frame = Buffer.concat([Buffer.from('FRAME\n'), light, colour]);
  const file = join(mkdtempSync(join(tmpdir(), 'film-')), 'label.y4m');
  const head = Buffer.from(`YUV4MPEG2 W${WIDTH} H${HEIGHT} F10:1 Ip A1:1 C420jpeg\n`);
  writeFileSync(file, Buffer.concat([head, frame, frame, frame]));
  return file;
};
