import type { FileStore } from '../files/file-store';

/** A file with what the page shows now. The browser's own capture would ask the user every time. */
export async function captureScreen(files: FileStore): Promise<string> {
  const { domToBlob } = await import('modern-screenshot');
  const picture = await domToBlob(document.body, { type: 'image/jpeg', quality: 0.85, scale: 1 });
  const path = `${files.cacheDirectory}/screen-${crypto.randomUUID()}`;
  await files.write(path, picture);
  return path;
}
