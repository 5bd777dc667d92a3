import { paint } from '../ink/ink';
import type { PictureOrder } from '../messages';
import { paintBackground } from './background';
import { areLettersMissing } from './fonts';
import type { Images } from './images';
import type { Scene } from './scene';

/** Paints a part of a page on a canvas of its size, and tells whether images or fonts are missing in it. */
export function paintPicture(
  context: OffscreenCanvasRenderingContext2D,
  scene: Scene,
  images: Images,
  order: PictureOrder,
): boolean {
  let isUnfinished = false;
  const take = (uri: string, width: number) => {
    const image = images.take(uri, width);
    isUnfinished ||= images.isAwaited(uri);
    return image;
  };
  // The canvas may have served for another picture.
  context.resetTransform();
  context.clearRect(0, 0, order.width, order.height);
  if (order.background) paintBackground(context, order.background, order);
  context.setTransform(order.scale, 0, 0, order.scale, -order.left, -order.top);
  for (const { marks } of scene.within(order)) {
    isUnfinished ||= areLettersMissing() && marks.some(({ kind }) => kind === 'text');
    try {
      paint(context, marks, order.scale, take);
    } catch {
      // One damaged item must not take the others with it.
    }
  }
  // The canvas may put off its work until it is read, and then it would be done on the page.
  context.getImageData(0, 0, 1, 1);
  return isUnfinished;
}
