import type { PickedAttachment } from '#native/photo';
import { jpegOf, pictureOf } from './jpeg';
import type { PickedFiles } from './picked-files';

/** In bytes. Larger ones would take too long on their way. */
const LARGEST = 50 * 1024 * 1024;

/** Makes an attachment of an image or a film; a film is shown by one of its pictures. */
export async function attachmentOf(file: Blob, picked: PickedFiles): Promise<PickedAttachment> {
  const { size } = file;
  // The application knows this word.
  if (size > LARGEST) throw new Error('exceeded');
  const isVideo = file.type.startsWith('video/');
  const picture = isVideo ? await firstPictureOf(file) : await jpegOf(file);
  return {
    isVideo,
    imagePath: await picked.keep(picture),
    videoPath: isVideo ? await picked.keep(file) : '',
    size: isVideo ? size : picture.size,
  };
}

async function firstPictureOf(film: Blob): Promise<Blob> {
  const address = URL.createObjectURL(film);
  const video = Object.assign(document.createElement('video'), { muted: true, preload: 'auto' });
  try {
    await new Promise((resolve, reject) => {
      video.addEventListener('seeked', resolve);
      video.addEventListener('error', () => reject(new Error('The film cannot be read.')));
      // Many films begin in the dark.
      video.addEventListener('loadeddata', () => {
        video.currentTime = Math.min(0.5, video.duration / 2);
      });
      video.src = address;
    });
    return await pictureOf(video, [video.videoWidth, video.videoHeight]);
  } finally {
    video.removeAttribute('src');
    URL.revokeObjectURL(address);
  }
}
