/*
 * Turns a posted JSON text into image records and drops what does not fit instead of throwing:
 * text that is no JSON or no array gives an empty list, and an entry without a url is skipped.
 */
import { type GoogleSearch, NetDrive, uuidv4 } from '#core';

const { DEFAULT_IMAGE_HEIGHT, DEFAULT_IMAGE_WIDTH, RImageFile } = NetDrive;

const parse = (text: string): unknown => {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
};

/**
 * Anything but a number of at least 1 gives the default: 640.7 becomes 640, while 0.5 and '640'
 * are replaced.
 */
const wholePart = (value: unknown, otherwise: number) =>
  typeof value === 'number' && value >= 1 ? Math.floor(value) : otherwise;

/** The images that were chosen on the page of the image search, out of the text that it posts. */
export function readFoundImages(text: string, api: GoogleSearch): NetDrive.RImageFile[] {
  const entries = parse(text);
  if (!Array.isArray(entries)) return [];
  return entries.flatMap((entry: Partial<Record<string, unknown>> | null) => {
    if (typeof entry?.url !== 'string' || !entry.url) return [];
    return new RImageFile({
      api,
      id: uuidv4(),
      name: '',
      contentType: typeof entry.type === 'string' ? entry.type : '',
      size: 0,
      url: entry.url,
      width: wholePart(entry.width, DEFAULT_IMAGE_WIDTH),
      height: wholePart(entry.height, DEFAULT_IMAGE_HEIGHT),
    });
  });
}
