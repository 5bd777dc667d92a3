import { sendEvent } from '../../events';
import { note } from '../../log';

/** Files are read from their address for a while after the link was followed. */
const READING = 60_000;

/** Puts a picture where the browser keeps what it downloads, in place of the photo library. */
export async function saveImage(uri: string): Promise<void> {
  try {
    const response = await fetch(uri);
    if (!response.ok) throw new Error(`The picture came with status ${response.status}.`);
    const picture = await response.blob();
    const [, kind = 'png'] = picture.type.split(/[/+;]/);
    const link = document.createElement('a');
    link.href = URL.createObjectURL(picture);
    link.download = `Plim.${kind}`;
    link.click();
    setTimeout(() => URL.revokeObjectURL(link.href), READING);
    sendEvent('saveImageResult', 'success');
  } catch (error) {
    note('canvas')(error);
    sendEvent('saveImageResult', 'error');
  }
}
