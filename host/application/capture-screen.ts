import type { FileStore } from '../files/file-store';

/** A file with what the page shows now. The browser's own capture would ask the user every time. */
export async function captureScreen(files: FileStore): Promise<string> {
  const { domToBlob } = await import('modern-screenshot');
  const picture = await domToBlob(document.body, {
    type: 'image/jpeg',
    quality: 0.85,
    scale: 1,
    // All the rest would hold up the user for seconds.
    filter: isSeen,
  });
  const path = `${files.cacheDirectory}/screen-${crypto.randomUUID()}`;
  await files.write(path, picture);
  return path;
}

/** What has no size of its own may still hold something that has. */
function isSeen(node: Node): boolean {
  if (!(node instanceof HTMLElement)) return true;
  if (!node.checkVisibility()) return false;
  const { left, top, right, bottom, width, height } = node.getBoundingClientRect();
  const isInWindow = right > 0 && bottom > 0 && left < innerWidth && top < innerHeight;
  return isInWindow || width === 0 || height === 0;
}
