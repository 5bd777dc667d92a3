/** More would only take room: no device shows it. */
const LONGEST_SIDE = 4096;

/** Fails for what is no picture. */
export async function jpegOf(source: Blob, longestSide = LONGEST_SIDE): Promise<Blob> {
  const address = URL.createObjectURL(source);
  const image = new Image();
  image.src = address;
  try {
    await image.decode();
    return await pictureOf(image, [image.naturalWidth, image.naturalHeight], longestSide);
  } finally {
    URL.revokeObjectURL(address);
  }
}

/** What is seen of an image or a film now. */
export async function pictureOf(
  source: CanvasImageSource,
  [width, height]: readonly [number, number],
  longestSide = LONGEST_SIDE,
): Promise<Blob> {
  const scale = Math.min(1, longestSide / Math.max(width, height));
  const canvas = Object.assign(document.createElement('canvas'), {
    width: Math.round(width * scale),
    height: Math.round(height * scale),
  });
  const context = canvas.getContext('2d');
  if (!context) throw new Error('This browser gives no canvas to paint on.');
  // What is transparent would turn black.
  context.fillStyle = '#ffffff';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(source, 0, 0, canvas.width, canvas.height);
  const blob = await new Promise<Blob | null>((resolve) =>
    canvas.toBlob(resolve, 'image/jpeg', 0.9),
  );
  canvas.width = 0;
  if (!blob) throw new Error('The picture is too large.');
  return blob;
}
