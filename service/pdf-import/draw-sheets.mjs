// Runs as a process of its own. It is no TypeScript: the loader would take longer than most files.
import { once } from 'node:events';
import { fileURLToPath } from 'node:url';
import { Worker } from 'node:worker_threads';
import { createCanvas } from '@napi-rs/canvas';
import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs';

/** In pixels: sharp on the whole screen of a tablet. */
const LONGEST_SIDE = 2048;
const MOST_PIXELS = 64_000_000;
/** Pictures that are still unpacked. */
const MOST_AT_ONCE = 4;

const [message] = await once(process, 'message');
/** @type {import('./read-pdf').Task} */
const { file, limits, mostPictures, previewSide } = message;

// Ends the process from a thread: nothing else has a turn while a file is unpacked or drawn.
new Worker(
  `setInterval(() => {
    const isTooMuch =
      process.memoryUsage.rss() > ${limits.bytes} || process.uptime() > ${limits.seconds};
    if (isTooMuch) process.kill(process.pid, 'SIGKILL');
  }, 20);`,
  { eval: true },
).unref();

const library = import.meta.resolve('pdfjs-dist/package.json');
/** @param {string} folder */
const assets = (folder) => fileURLToPath(new URL(`./${folder}/`, library));

const pdf = await getDocument({
  // Buffers are refused.
  data: new Uint8Array(file),
  // Files may leave out the usual fonts, and the machine may have none.
  standardFontDataUrl: assets('standard_fonts'),
  cMapUrl: assets('cmaps'),
  wasmUrl: assets('wasm'),
  iccUrl: assets('iccs'),
  isEvalSupported: false,
  maxImageSize: MOST_PIXELS,
}).promise;

/** @type {(import('./read-pdf').Sheet | Promise<import('./read-pdf').Sheet>)[]} */
const sheets = [];
for (let number = 1; number <= pdf.numPages; number += 1) {
  const page = await pdf.getPage(number);
  const { width, height } = page.getViewport({ scale: 1 });
  const size = { width, height };
  // Other threads pack a picture while the next ones are drawn: no more than there is memory for.
  sheets.push(pdf.numPages > mostPictures ? size : withPicture(size, await draw(page, size)));
  page.cleanup();
  await sheets.at(-MOST_AT_ONCE);
}
process.send?.(await Promise.all(sheets), () => process.exit());

/**
 * @param {import('pdfjs-dist').PDFPageProxy} page
 * @param {import('./read-pdf').Sheet} size
 */
async function draw(page, { width, height }) {
  const viewport = page.getViewport({ scale: LONGEST_SIDE / Math.max(width, height) });
  const canvas = createCanvas(Math.ceil(viewport.width), Math.ceil(viewport.height));
  // @ts-expect-error It asks for a browser's canvas, of which it uses what this one has.
  await page.render({ canvas, viewport }).promise;
  return canvas;
}

/**
 * @param {import('./read-pdf').Sheet} size
 * @param {import('@napi-rs/canvas').Canvas} canvas
 * @returns {Promise<import('./read-pdf').Sheet>}
 */
async function withPicture(size, canvas) {
  const scale = previewSide / LONGEST_SIDE;
  const small = createCanvas(Math.ceil(canvas.width * scale), Math.ceil(canvas.height * scale));
  const context = small.getContext('2d');
  context.imageSmoothingQuality = 'high';
  context.drawImage(canvas, 0, 0, small.width, small.height);
  const [bytes, preview] = await Promise.all([
    // WebP takes several times as long.
    canvas.encode('jpeg', 90),
    small.toDataURLAsync('image/webp', 80),
  ]);
  return { ...size, picture: { type: 'image/jpeg', bytes, preview } };
}
