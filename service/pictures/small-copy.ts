import { type Canvas, createCanvas, loadImage } from '@napi-rs/canvas';
import { readHead } from './picture-head';

/** Decoding takes four bytes for each. */
const MOST_PIXELS = 64_000_000;

/** One at a time: together they could take all of the memory. */
let turn: Promise<unknown> = Promise.resolve();

/**
 * A copy of a picture that is at most so long and wide; nothing when the picture cannot be read, or
 * would take too much for that.
 */
export function smallCopy(picture: Uint8Array, longestSide: number): Promise<Canvas | undefined> {
  const copy = turn.then(() => shrink(picture, longestSide)).catch(() => undefined);
  turn = copy;
  return copy;
}

async function shrink(picture: Uint8Array, longestSide: number): Promise<Canvas> {
  const { width, height } = readHead(picture) ?? { width: 0, height: 0 };
  if (width * height > MOST_PIXELS) throw new Error(`It has ${width} x ${height} pixels.`);
  const image = await loadImage(picture);
  const scale = Math.min(1, longestSide / Math.max(image.width, image.height));
  const canvas = createCanvas(Math.ceil(image.width * scale), Math.ceil(image.height * scale));
  const context = canvas.getContext('2d');
  context.imageSmoothingQuality = 'high';
  context.drawImage(image, 0, 0, canvas.width, canvas.height);
  return canvas;
}
