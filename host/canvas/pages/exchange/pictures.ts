import { imagesIn, partsIn } from '#drawing';
import * as pb from '#protocol';

/** Gives a picture to the service, and resolves with the address at which everybody finds it. */
export type PictureUpload = (picture: Blob) => Promise<string>;

/** The service will not take the picture, however often it is tried. */
export class UnusablePicture extends Error {
  override name = 'UnusablePicture';
}

const isHere = (image: pb.Image) => image.getUri().startsWith('data:');

/** Whether the step brings pictures along that the service should have first. */
export const hasPictures = (step: pb.PageEvent) => imagesIn(step).some(isHere);

/**
 * The step with empty frames for pictures that the service should have first, and one more for each
 * that puts it there. Those can come at any time: nothing else has to wait for an upload.
 */
export function withPicturesApart(step: pb.PageEvent): pb.PageEvent[] {
  if (!hasPictures(step)) return [step];
  const framed = step.clone();
  const added = partsIn([framed.getAddLasso(), framed.getAddMagnet()], pb.Magnet);
  const pictures = added.flatMap((magnet) => {
    const image = magnet.getImage();
    if (!image || !isHere(image)) return [];
    magnet.setImage(image.clone().setUri(''));
    return framing(magnet.getMagnetId(), image);
  });
  return [framed, ...pictures];
}

/** The step that puts a picture where its frame is already. It is not for its user to take back. */
export const framing = (magnetId: string, image: pb.Image): pb.PageEvent =>
  new pb.PageEvent().setUpdateMagnet(
    new pb.PageEventUpdateMagnet().setMagnetId(magnetId).setImage(image).setSkipUndoRedo(true),
  );

/** The object whose picture a step brings that was set apart. */
export function framedBy(step: pb.PageEvent): string | undefined {
  const update = step.getUpdateMagnet();
  return update?.getSkipUndoRedo() && update.getImage() ? update.getMagnetId() : undefined;
}

export async function withUploaded(
  step: pb.PageEvent,
  upload: PictureUpload,
): Promise<pb.PageEvent> {
  const uploaded = step.clone();
  const addresses = new Map<string, Promise<string>>();
  for (const image of imagesIn(uploaded).filter(isHere)) {
    const address = addresses.get(image.getUri()) ?? read(image.getUri()).then(upload);
    addresses.set(image.getUri(), address);
    image.setUri(await address);
  }
  return uploaded;
}

async function read(uri: string): Promise<Blob> {
  try {
    return await (await fetch(uri)).blob();
  } catch (cause) {
    throw new UnusablePicture('The picture cannot be read.', { cause });
  }
}
