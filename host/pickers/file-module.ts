/*
 * Lets the user choose one file and keeps a copy whose path the application gets. All selections
 * share one chooser, which offers a sample document where PDF is allowed. A PDF is kept as it is,
 * while a picture is either placed on the open board or kept as a JPEG.
 */
import type { FileModule, FileTypeIdentifier } from '#native/file';
import { note } from '../log';
import { AVATAR_SIDE, type PlaceImages } from './photo-module';
import { choosePhotos } from './photos';
import type { PickedFiles } from './picked-files';
import { sampleSlides } from './slides';
import { texts } from './texts';

const contentTypes: Readonly<Record<FileTypeIdentifier, string>> = {
  'com.adobe.pdf': 'application/pdf',
  'public.jpeg': 'image/jpeg',
  'public.png': 'image/png',
  'com.compuserve.gif': 'image/gif',
};

/**
 * A file may come with an empty type, so its name counts as well; a plain `Blob` has none.
 */
const isPdf = (file: Blob) =>
  file.type === 'application/pdf' || (file instanceof File && /\.pdf$/i.test(file.name));

async function chooseOne(types: readonly FileTypeIdentifier[]): Promise<Blob> {
  // PDF and PNG, for instance, give the accept string `application/pdf,image/png`.
  const [file] = await choosePhotos({
    title: texts().deviceFiles,
    accept: types.map((type) => contentTypes[type]).join(),
    documents: types.includes('com.adobe.pdf') ? [sampleSlides()] : [],
  });
  if (!file) throw new Error('The browser gave no file.');
  return file;
}

export function fileModule(picked: PickedFiles, placeImages: PlaceImages): FileModule {
  return {
    async selectFile(types) {
      const file = await chooseOne(types);
      if (isPdf(file)) return { path: await picked.keep(file) };
      // A picture goes straight onto the board, so the answer carries no path.
      await placeImages([file]);
      return {};
    },
    async selectFileToCreate(types) {
      const file = await chooseOne(types);
      if (isPdf(file)) return { type: 'pdf', path: await picked.keep(file) };
      return { type: 'image', path: await picked.keepPicture(file) };
    },
    async selectAvatarFromFile() {
      const file = await chooseOne(['public.jpeg', 'public.png', 'com.compuserve.gif']);
      return { path: await picked.keepPicture(file, AVATAR_SIDE), mime: 'image/jpeg' };
    },
    deleteUsedFileAt(path) {
      picked.delete(path).catch(note('FileModule'));
    },
  };
}
