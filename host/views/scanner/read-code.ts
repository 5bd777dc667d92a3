import decodeQR from 'qr/decode.js';

interface Care {
  /** Milliseconds that may go into it; a film shows the next picture soon. */
  readonly timeLimit?: number;
  readonly effort?: number;
}

/** Larger pictures take longer without showing more of a code. */
const LONGEST_SIDE = 1600;

/** The text of the QR code that an image or a film shows now, if there is one. */
export function codeIn(
  source: CanvasImageSource,
  [width, height]: readonly [number, number],
  care?: Care,
): string | undefined {
  const scale = Math.min(1, LONGEST_SIDE / Math.max(width, height));
  const canvas = new OffscreenCanvas(Math.ceil(width * scale), Math.ceil(height * scale));
  const context = canvas.getContext('2d');
  if (!context) return undefined;
  // Codes are dark on light, also where a picture leaves out what is light.
  context.fillStyle = '#ffffff';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(source, 0, 0, canvas.width, canvas.height);
  try {
    return decodeQR(context.getImageData(0, 0, canvas.width, canvas.height), care);
  } catch {
    // So it tells that there is none.
    return undefined;
  }
}

/** The text of the QR code in a file that holds a picture. */
export async function codeInFile(file: Blob): Promise<string | undefined> {
  const picture = await createImageBitmap(file);
  const care = { effort: Number.POSITIVE_INFINITY, timeLimit: 2000 };
  const text = codeIn(picture, [picture.width, picture.height], care);
  picture.close();
  return text;
}
