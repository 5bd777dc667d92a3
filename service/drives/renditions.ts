import { PDFDocument } from '@napi-rs/canvas';
import { Reply } from '../http/reply';
import { smallCopy } from '../pictures/small-copy';
import type { DriveItem } from '../records/drive-files';
import { open } from './host';

const SHEET = { width: 595, height: 842 };

export const isPicture = ({ name }: Pick<DriveItem, 'name'>) =>
  /\.(jpe?g|png|tiff?|gif|webp|ppm|bmp)$/i.test(name);

/** Nothing when the file is no picture that can be read. */
export async function thumbnail(
  { bytes }: DriveItem,
  type: 'png' | 'jpeg',
  side = 128,
): Promise<Uint8Array | undefined> {
  const copy = bytes && (await smallCopy(bytes, side));
  return type === 'png' ? copy?.encode('png') : copy?.encode('jpeg');
}

/** A document as a drive would print it: here one sheet with its name. */
export function asPdf({ name }: Pick<DriveItem, 'name'>): Uint8Array {
  const pdf = new PDFDocument({ title: name });
  const sheet = pdf.beginPage(SHEET.width, SHEET.height);
  sheet.font = '28px sans-serif';
  sheet.fillText(name, 56, 96);
  pdf.endPage();
  return pdf.close();
}

/** Where the drives lead to for what they don't send themselves. */
export const contentRoutes = [
  open('GET /contents/{id}', ({ files, at }) => found(files.find(at.id ?? '')?.bytes)),
  open('GET /pdf/{id}', ({ files, at }) => {
    const item = files.find(at.id ?? '');
    return found(item && asPdf(item), 'application/pdf');
  }),
  open('GET /thumbnails/{id}', async ({ files, at }) => {
    const item = files.find(at.id ?? '');
    return found(item && (await thumbnail(item, 'png')), 'image/png');
  }),
];

const found = (bytes: Uint8Array | undefined, type = 'application/octet-stream') =>
  bytes ? new Reply(200, { 'content-type': type }, bytes) : new Reply(404, {});
