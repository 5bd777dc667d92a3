/*
 * Serves the application's requests for pictures from the photos or the camera. Two methods return
 * at once and place the result on the open board later, so that a cancelled choice is merely
 * noted; the others resolve with paths of kept copies and reject when the user gives up.
 */
import type { PhotoModule, PickedAvatar } from '#native/photo';
import { note } from '../log';
import { attachmentOf } from './attachment';
import { takePhoto } from './camera';
import { choosePhotos } from './photos';
import type { PickedFiles } from './picked-files';

/** No place shows it larger. */
export const AVATAR_SIDE = 512;

/** Puts pictures on the open board, in this order. */
export type PlaceImages = (pictures: readonly Blob[]) => Promise<void>;

export function photoModule(picked: PickedFiles, placeImages: PlaceImages): PhotoModule {
  // Takes the promise rather than the pictures, so that a cancelled choice and a failed placing
  // reach the same `catch`.
  const place = async (choosing: Promise<readonly Blob[]>) => placeImages(await choosing);
  const avatarOf = async (photo: Blob): Promise<PickedAvatar> => ({
    path: await picked.keepPicture(photo, AVATAR_SIDE),
    mime: 'image/jpeg',
  });
  return {
    selectPhoto() {
      place(choosePhotos({ multiple: true })).catch(note('PhotoModule'));
    },
    selectCamera() {
      place(takePhoto().then((photo) => [photo])).catch(note('PhotoModule'));
    },
    async selectPhotoToCreate() {
      const photos = await choosePhotos({ multiple: true });
      // One unreadable picture does not spoil the rest: of three with a bad second, the paths of
      // the first and third are returned.
      const kept = await Promise.allSettled(photos.map((photo) => picked.keepPicture(photo)));
      return kept.flatMap((each) => (each.status === 'fulfilled' ? each.value : []));
    },
    async selectCameraToCreate() {
      const path = await picked.keep(await takePhoto());
      return { path, name: `${new Date().toISOString().slice(0, 10)}.jpg` };
    },
    async selectAvatarFromPhoto() {
      // An empty blob cannot be decoded, so after an empty choice `keepPicture` tells the user and
      // rejects.
      const [photo = new Blob()] = await choosePhotos();
      return avatarOf(photo);
    },
    selectAvatarFromCamera: async () => avatarOf(await takePhoto('user')),
    async selectFeedbackUpload() {
      const [file = new Blob()] = await choosePhotos({ accept: 'image/*,video/*' });
      return attachmentOf(file, picked);
    },
  };
}
