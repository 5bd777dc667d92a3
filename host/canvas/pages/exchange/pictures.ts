import { imagesIn } from '#drawing';
import type * as pb from '#protocol';

/** Gives a picture to the service, and resolves with the address at which everybody finds it. */
export type PictureUpload = (picture: Blob) => Promise<string>;

/** The service will not take the picture, however often it is tried. */
export class UnusablePicture extends Error {
  override name = 'UnusablePicture';
}

const isHere = (image: pb.Image) => image.getUri().startsWith('data:');

/** Whether the step brings pictures along that the service should have first. */
export const hasPictures = (step: pb.PageEvent) => imagesIn(step).some(isHere);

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
