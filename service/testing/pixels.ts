import { createCanvas, loadImage } from '@napi-rs/canvas';

type Color = readonly [red: number, green: number, blue: number];

/** Tells whether a picture has a point of about this colour. */
export async function hasColor(address: string, color: Color): Promise<boolean> {
  const picture = await loadImage(await (await fetch(address)).arrayBuffer());
  const { width, height } = picture;
  const context = createCanvas(width, height).getContext('2d');
  context.drawImage(picture, 0, 0);
  const { data } = context.getImageData(0, 0, width, height);
  const isAt = (at: number) =>
    color.every((part, index) => Math.abs(part - (data[at + index] ?? 0)) < TOLERANCE);
  return Array.from({ length: width * height }, (_, point) => point * 4).some(isAt);
}

/** Pictures are packed with losses. */
const TOLERANCE = 60;
