/*
 * Feeds readPdf with small files written by hand, to check that sheets are drawn and that bad
 * files end in an empty list within a bounded time. The helper pdf puts a file of one sheet
 * together from the parts a test cares about. Object numbers follow from the order of the list, so
 * references such as 5 0 R in the tests depend on it.
 */
import { deflateSync } from 'node:zlib';
import { createCanvas, loadImage } from '@napi-rs/canvas';
import { expect, test } from 'vitest';
import { pdfOf } from '../testing/pdf-of';
import { readPdf } from './read-pdf';

interface Parts {
  /** What is drawn on the only sheet. */
  readonly content: string;
  readonly filter?: string;
  readonly resources?: string;
  /** Further objects, from number 5 on. */
  readonly objects?: readonly string[];
  readonly trailer?: string;
}

/**
 * Length counts characters, which equals the bytes in the file only because the file is written as
 * latin1, one byte for each character.
 */
const stream = (entries: string, content: string) =>
  `<<${entries}/Length ${content.length}>>stream\n${content}\nendstream`;

function pdf({ content, filter = '', resources = '', objects = [], trailer = '' }: Parts) {
  const all = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    `<</Type/Page/Parent 2 0 R/MediaBox[0 0 300 200]/Contents 4 0 R/Resources<<${resources}>>>>`,
    stream(filter, content),
    ...objects,
  ];
  // Objects are numbered from 1, so the four fixed ones take 1 to 4 and the first further object
  // is number 5.
  const body = all.map((object, index) => `${index + 1} 0 obj${object}\nendobj\n`).join('');
  // There is no table of object offsets, so a reader has to find the objects by searching the
  // file.
  return Buffer.from(`%PDF-1.4\n${body}trailer<</Root 1 0 R${trailer}>>\n%%EOF`, 'latin1');
}

test('text is drawn in a usual font that neither the file nor the machine has', async () => {
  const [sheet] = await readPdf(
    pdf({
      content: 'BT /F 100 Tf 0 60 Td (lil) Tj ET',
      resources: '/Font<</F<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>>>',
    }),
  );
  expect(sheet).toMatchObject({ width: 300, height: 200 });
  const picture = await loadImage(sheet?.picture?.bytes ?? '');
  const context = createCanvas(300, 200).getContext('2d');
  context.drawImage(picture, 0, 0, 300, 200);
  // The baseline lies 60 above the lower edge of a sheet 200 high, so row 100 runs about 40 above
  // it. There it crosses both letters l and the stem of the i, below its dot.
  const { data } = context.getImageData(0, 100, 300, 1);
  // Each pixel takes four values, so index 4 * x is the red one, which is enough for black on
  // white.
  const isDark = Array.from({ length: 300 }, (_, x) => (data[4 * x] ?? 0) < 128);
  // A stroke is counted where it begins, at a dark pixel with no dark one to its left. Its width
  // in pixels therefore does not matter.
  const strokes = isDark.filter((dark, x) => dark && !isDark[x - 1]);
  expect(strokes).toHaveLength(3);
});

test('as many sheets are drawn as a canvas can have pages', { timeout: 120_000 }, async () => {
  const file = pdfOf(Array.from({ length: 100 }, () => [595, 842] as const));
  const limits = { seconds: 100, bytes: 1024 ** 3 };
  const sheets = await readPdf(new Uint8Array(await file.arrayBuffer()), limits);
  expect(sheets.filter(({ picture }) => picture)).toHaveLength(100);
});

/** Each form draws the next one ten times. */
const forms = Array.from({ length: 10 }, (_, level) =>
  stream(
    `/Type/XObject/Subtype/Form/BBox[0 0 300 200]/Resources<</XObject<</F ${level + 6} 0 R>>>>`,
    (level < 9 ? '/F Do ' : '0 0 300 200 re f ').repeat(10),
  ),
);
/**
 * Spaces pack extremely well, so a short file holds 300 million bytes. It is a function so that
 * the packing is done only when its case runs.
 */
const unpacksToMuch = () => deflateSync(Buffer.alloc(300_000_000, ' ')).toString('latin1');
const key = `<${'00'.repeat(32)}>`;

// The last column replaces the usual limits where a case needs tighter ones. In the endless
// drawing, ten forms call each other ten times over, so the last one would be drawn a thousand
// million times.
test.each([
  ['is none', () => Buffer.from('This is a letter.'), {}],
  [
    'needs a password',
    () =>
      pdf({
        content: '',
        trailer: `/ID[${key}${key}]/Encrypt<</Filter/Standard/V 1/R 2/P -4/O${key}/U${key}>>`,
      }),
    {},
  ],
  [
    'draws without end',
    () => pdf({ content: '/F Do', resources: '/XObject<</F 5 0 R>>', objects: forms }),
    { seconds: 2 },
  ],
  [
    'unpacks to a thousand times its length',
    () => pdf({ content: unpacksToMuch(), filter: '/Filter/FlateDecode' }),
    { bytes: 300_000_000 },
  ],
])(
  'a file that %s shows no sheet, and is soon put away',
  async (_, file, limits) => {
    const bytes = file();
    const start = performance.now();
    expect(await readPdf(bytes, { seconds: 30, bytes: 1024 ** 3, ...limits })).toEqual([]);
    // This is half of the usual 30 seconds, so the cases without a time limit of their own cannot
    // pass by merely running into it.
    expect(performance.now() - start).toBeLessThan(15_000);
  },
  40_000,
);
