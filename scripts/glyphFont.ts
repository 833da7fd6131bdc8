// Writes the app's own glyph font from its outlines: npx tsx scripts/glyphFont.ts
import { writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { selection } from '../libs/korrin/src/images/fonts/selection';

const { metadata, metrics } = selection.preferences.fontPref;
const em = metrics.emSize;
/**
 * The baseline is a percentage of the em, measured from the bottom: an em of 1000 with a baseline
 * of 10 gives a descent of 100 and an ascent of 900.
 */
const descent = Math.round((em * metrics.baseline) / 100);
const ascent = em - descent;

interface Point {
  x: number;
  y: number;
  isOnCurve: boolean;
}

/** The closed outlines of path data made of M, h, v, l, q and z. */
const contoursOf = (data: string): Point[][] => {
  const contours: Point[][] = [];
  let [x, y] = [0, 0];
  // Turns the y axis round, because path data counts downwards from the top and fonts count
  // upwards from the baseline. With an ascent of 900, a y of 100 becomes 800.
  const add = (toX: number, toY: number, isOnCurve = true) =>
    contours.at(-1)?.push({ x: toX, y: ascent - toY, isOnCurve });
  for (const [, command, text] of data.matchAll(/([a-z])([^a-z]*)/gi)) {
    // Coordinates must be whole numbers, as the pattern knows no decimal point. Each letter must
    // carry a single set of numbers, because only the first four are read.
    const numbers = (text.match(/-?\d+/g) ?? []).map(Number);
    const [a = 0, b = 0, c = 0, d = 0] = numbers;
    if (command === 'z') continue;
    if (command === 'M') {
      contours.push([]);
      [x, y] = [a, b];
    } else if (command === 'h') x += a;
    else if (command === 'v') y += a;
    else if (command === 'l') [x, y] = [x + a, y + b];
    else if (command === 'q') {
      // Both points are relative to the point before the command. From 10, 10, "q5 0 5 5" adds the
      // control point 15, 10, off the curve, and the end 15, 15.
      add(x + a, y + b, false);
      [x, y] = [x + c, y + d];
    } else throw new Error(`Path data with "${command}" can't be written`);
    add(x, y);
  }
  // A font closes its contours itself, so a last point that repeats the first is dropped.
  return contours.map((points) => {
    const [first, last] = [points[0], points[points.length - 1]];
    return first.x === last.x && first.y === last.y ? points.slice(0, -1) : points;
  });
};

/**
 * Keeping the low eight bits writes negative numbers as two's complement: u16(-2) gives the bytes
 * ff fe.
 */
const u8 = (...values: number[]) => Buffer.from(values.map((value) => value & 0xff));
const u16 = (...values: number[]) => u8(...values.flatMap((value) => [value >> 8, value]));
const u32 = (...values: number[]) => u16(...values.flatMap((value) => [value >>> 16, value]));
/**
 * The outer remainder keeps data that already fits unchanged: to a multiple of 4, 6 bytes get 2
 * more and 8 bytes get none.
 */
const padded = (data: Buffer, to: number) =>
  Buffer.concat([data, Buffer.alloc((to - (data.length % to)) % to)]);

const glyphs = selection.icons.map(({ icon, properties }) => {
  const contours = icon.paths.flatMap(contoursOf);
  const points = contours.flat();
  const [xs, ys] = [points.map(({ x }) => x), points.map(({ y }) => y)];
  const box = { left: Math.min(...xs), right: Math.max(...xs), low: Math.min(...ys), high: Math.max(...ys) };
  // The format wants the index of each contour's last point, counted through the whole glyph:
  // contours of 4 and 3 points give 3 and 6.
  let end = -1;
  const ends = contours.map((contour) => {
    end += contour.length;
    return end;
  });
  // Stores each coordinate as the difference from the point before, also across contours: 5, 9, 7
  // becomes 5, 4, -2.
  const steps = (values: number[]) => u16(...values.map((value, i) => value - (values[i - 1] ?? 0)));
  // The zero after the contour ends is the length of the instructions, of which there are none. A
  // point's flag only says whether it is on the curve, so every coordinate takes two bytes.
  const outline = Buffer.concat([
    u16(contours.length, box.left, box.low, box.right, box.high, ...ends, 0),
    u8(...points.map(({ isOnCurve }) => Number(isOnCurve))),
    steps(xs),
    steps(ys),
  ]);
  return {
    code: properties.code,
    box,
    outline: padded(outline, 4),
    points: points.length,
    contours: contours.length,
  };
});

// The first glyph of a font is shown for every character that the font lacks. Here it is empty.
const outlines = [Buffer.alloc(0), ...glyphs.map(({ outline }) => outline)];
/**
 * Has one entry more than there are glyphs, as a glyph's length is the difference to the next
 * offset. The empty first glyph gives 0 and 0.
 */
const offsets = [0];
for (const { length } of outlines) offsets.push(offsets[offsets.length - 1] + length);
const most = (of: (glyph: (typeof glyphs)[number]) => number) => Math.max(...glyphs.map(of));
const least = (of: (glyph: (typeof glyphs)[number]) => number) => Math.min(...glyphs.map(of));
const box = {
  left: least((g) => g.box.left),
  low: least((g) => g.box.low),
  right: most((g) => g.box.right),
  high: most((g) => g.box.high),
};
const firstCode = glyphs[0].code;
const lastCode = glyphs[glyphs.length - 1].code;

/**
 * Maps one range of codes, followed by the closing range at 0xffff that the format demands. Adding
 * 1 - firstCode gives the glyph's index, so firstCode + 2 is glyph 3. This needs icons whose codes
 * rise by one in the order of the list.
 */
const characterMap = () => {
  const segments = u16(
    ...[4, 32, 0, 4, 4, 1, 0],
    ...[lastCode, 0xffff, 0, firstCode, 0xffff],
    ...[1 - firstCode, 1, 0, 0],
  );
  return Buffer.concat([u16(0, 1, 3, 1), u32(12), segments]);
};

const names = () => {
  const { fontFamily, majorVersion, minorVersion } = metadata;
  const texts: [id: number, text: string][] = [
    [1, fontFamily],
    [2, 'Regular'],
    [3, fontFamily],
    [4, fontFamily],
    [5, `Version ${majorVersion}.${minorVersion}`],
    [6, fontFamily],
  ];
  const data = texts.map(([, text]) => u16(...[...text].map((letter) => letter.charCodeAt(0))));
  let offset = 0;
  const records = texts.map(([id], i) => {
    const record = u16(3, 1, 0x409, id, data[i].length, offset);
    offset += data[i].length;
    return record;
  });
  // The texts start after a header of 6 bytes and 12 bytes for each record, so at 78 for six
  // texts.
  return Buffer.concat([u16(0, texts.length, 6 + 12 * texts.length), ...records, ...data]);
};

/**
 * The keys stand in the order of their bytes, capitals first, because the font's directory must be
 * sorted by tag. The times in head are zero, so equal outlines always give equal bytes, which the
 * test relies on.
 */
const tables: Record<string, Buffer> = {
  'OS/2': Buffer.concat([
    u16(4, em, 400, 5, 0, 650, 700, 0, 140, 650, 700, 0, 480, 50, 258, 0),
    Buffer.alloc(10),
    u32(0, 1 << 28, 0, 0),
    Buffer.from('TAVR'),
    u16(0x40, firstCode, lastCode, ascent, -descent, 0, ascent, descent),
    u32(1, 0),
    u16(0, 0, 0, 0x20, 0),
  ]),
  cmap: characterMap(),
  glyf: Buffer.concat(outlines),
  head: Buffer.concat([
    u16(metadata.majorVersion, metadata.minorVersion),
    u32(0x10000, 0, 0x5f0f3cf5),
    u16(3, em),
    u32(0, 0, 0, 0),
    u16(box.left, box.low, box.right, box.high, 0, 8, 2, 1, 0),
  ]),
  hhea: u16(
    ...[1, 0, ascent, -descent, 0, em, box.left, em - box.right, box.right],
    ...[1, 0, 0, 0, 0, 0, 0, 0, outlines.length],
  ),
  hmtx: u16(...[0, ...glyphs.map((glyph) => glyph.box.left)].flatMap((bearing) => [em, bearing])),
  loca: u32(...offsets),
  maxp: u16(
    ...[1, 0, outlines.length, most((g) => g.points), most((g) => g.contours)],
    ...[0, 0, 2, 0, 0, 0, 0, 0, 0, 0, 0],
  ),
  name: names(),
  post: Buffer.concat([u32(0x30000, 0), u16(0, 0), u32(1, 0, 0, 0, 0)]),
};

/**
 * Adds the data as 32-bit numbers and wraps at 2^32. The length must be a multiple of 4, or the
 * last read throws.
 */
const sumOf = (data: Buffer) => {
  let sum = 0;
  for (let at = 0; at < data.length; at += 4) sum = (sum + data.readUInt32BE(at)) >>> 0;
  return sum;
};

const entries = Object.entries(tables);
/**
 * The search fields suit 8 to 15 tables: 128 is 16 bytes times 8, the largest power of two within
 * the count, and 3 is its exponent. Ten tables leave 32 for the last field.
 */
const folder: Buffer[] = [u32(0x10000), u16(entries.length, 128, 3, entries.length * 16 - 128)];
const bodies: Buffer[] = [];
let at = 12 + 16 * entries.length;
let headAt = 0;
for (const [tag, data] of entries) {
  if (tag === 'head') headAt = at;
  const body = padded(data, 4);
  // The checksum covers the padded data, but the length is that without padding.
  folder.push(Buffer.from(tag), u32(sumOf(body), at, data.length));
  bodies.push(body);
  at += body.length;
}
export const font = Buffer.concat([...folder, ...bodies]);
// Must come last, since it depends on every other byte. The field is still zero while the sum is
// taken, and afterwards the whole font adds up to the constant.
font.writeUInt32BE((0xb1b0afba - sumOf(font)) >>> 0, headAt + 8);

export const fontFile = fileURLToPath(
  new URL('../libs/korrin/src/images/fonts/tavicons.ttf', import.meta.url),
);
// Writes the file only when run as a script, so the test can import the font without changing what
// it compares with.
if (process.argv[1] === fileURLToPath(import.meta.url)) {
  writeFileSync(fontFile, font);
  console.log(`${glyphs.length} glyphs, ${font.length} bytes`);
}
