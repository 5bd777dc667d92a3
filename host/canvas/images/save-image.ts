import { FILE_LIMIT } from '#drawing';
import { sendEvent } from '../../events';
import { note } from '../../log';
import { fetchWhole } from '../../network/fetch-whole';

/** Milliseconds without a byte. */
const PATIENCE = 60_000;
/** Files are read from their address for a while after the link was followed. */
const READING = 60_000;
/** In which a second tap may follow the first. */
const SETTLING = 400;

const underWay = new Set<string>();

/** Puts a picture where the browser keeps what it downloads, in place of the photo library. */
export async function saveImage(uri: string): Promise<void> {
  // Nobody wants the same picture twice who taps twice.
  if (underWay.has(uri)) return;
  underWay.add(uri);
  try {
    const { reply, content } = await fetchWhole(uri, {}, PATIENCE, FILE_LIMIT);
    if (!reply.ok) throw new Error(`The picture came with status ${reply.status}.`);
    const [, kind = 'png'] = content.type.split(/[/+;]/);
    const link = document.createElement('a');
    link.href = URL.createObjectURL(content);
    link.download = `Plim.${kind}`;
    link.click();
    setTimeout(() => URL.revokeObjectURL(link.href), READING);
    sendEvent('saveImageResult', 'success');
  } catch (error) {
    note('canvas')(error);
    sendEvent('saveImageResult', 'error');
  }
  setTimeout(() => underWay.delete(uri), SETTLING);
}
