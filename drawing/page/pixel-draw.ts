import * as pb from '#protocol';

/** Some canvases send what was drawn as pixels. Here it is a picture like any other. */
export function asPicture(step: pb.PageEvent, pixels: pb.PixelDraw): pb.Magnet {
  const bounds = pixels.getBounds() ?? new pb.IRect();
  const [left, top] = [bounds.getLeft(), bounds.getTop()];
  const [width, height] = [bounds.getRight() - left, bounds.getBottom() - top];
  const uri = `data:image/png;base64,${pixels.getImage_asB64()}`;
  return new pb.Magnet()
    .setMagnetId(idOf(step))
    .setLayerId(pixels.getLayerId())
    .setPositionX(left + width / 2)
    .setPositionY(top + height / 2)
    .setScale(1)
    .setImage(new pb.Image().setUri(uri).setWidth(width).setHeight(height));
}

/** It comes without an identifier, which must be the same for everybody. */
function idOf(step: pb.PageEvent): string {
  let hash = 0xcbf29ce484222325n;
  for (const letter of `${step.getGuestId()} ${step.getMessageId()}`) {
    hash = BigInt.asUintN(62, (hash ^ BigInt(letter.codePointAt(0) ?? 0)) * 0x100000001b3n);
  }
  return String(hash);
}
