import { createCanvas, loadImage } from '@napi-rs/canvas';

/** Wide enough for a picture that fills a page of the lists. */
const LONGEST_SIDE = 640;

/** One at a time: together they could take all of the memory. */
let turn: Promise<unknown> = Promise.resolve();

/** A small copy of a picture, as a data URL; nothing when it cannot be read. */
export function previewOf(picture: Uint8Array): Promise<string | undefined> {
  const preview = turn.then(() => shrink(picture)).catch(() => undefined);
  turn = preview;
  return preview;
}

async function shrink(picture: Uint8Array): Promise<string> {
  const image = await loadImage(picture);
  const scale = Math.min(1, LONGEST_SIDE / Math.max(image.width, image.height));
  const canvas = createCanvas(Math.ceil(image.width * scale), Math.ceil(image.height * scale));
  const context = canvas.getContext('2d');
  context.imageSmoothingQuality = 'high';
  context.drawImage(image, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURLAsync('image/webp', 80);
}
