/*
 * Turns files, photos and camera shots of the device into material for a board. Picks for the open
 * board leave the placing of images to the native modules and send a PDF on as an event, whereas
 * picks for a new canvas are wrapped by localFile and handed to a callback. Picking is
 * asynchronous, so the board or the panel can change while the native picker is open.
 */
import {
  actions,
  boardTypes,
  EventBus,
  isPlimSource,
  type LFile,
  Log,
  makePerformer,
  type Performing,
  RNBuildBlob,
  uuidv4,
} from '#core';
import { type FileTypeIdentifier, fileModule } from '#native/file';
import { photoModule } from '#native/photo';
import { PadEventNames } from '../../accessors';
import { useCheckActiveLayerUnlockAndVisibleThenPerform } from '../pages/layer-actions';

const PDF = 'application/pdf';
const JPEG = 'image/jpeg';

const imageTypes: readonly FileTypeIdentifier[] = [
  'public.jpeg',
  'com.compuserve.gif',
  'public.png',
];
const pdfAndImageTypes: readonly FileTypeIdentifier[] = ['com.adobe.pdf', ...imageTypes];

async function localFile(path: string, contentType: string, name = ''): Promise<LFile> {
  return { id: uuidv4(), name, contentType, blob: await RNBuildBlob(path, contentType) };
}

/** A file of the device for a new canvas. Fails when none is picked. */
export async function pickLocalFile(types: readonly FileTypeIdentifier[]): Promise<LFile> {
  const { type, path } = await fileModule.selectFileToCreate(types);
  return localFile(path, type === 'pdf' ? PDF : JPEG);
}

/** The device places images itself; only a PDF comes back, of which the service makes pages. */
async function importFromFiles({ dispatch, getState }: Performing): Promise<void> {
  const { boardId, boardType, source } = getState().channel.activeBoard;
  // Templates, and boards of another source, are offered images alone.
  const takesPdf = boardType !== boardTypes.TEMPLATE && isPlimSource(source);
  try {
    const { path } = await fileModule.selectFile(takesPdf ? pdfAndImageTypes : imageTypes);
    dispatch(actions.ui.setImportModalVisible(false));
    // Without a path there is no PDF to add, as after picking an image; the dialog is closed by
    // then.
    if (!path) return;
    const file = await localFile(path, PDF);
    // The board can change while the person picks and the blob is built. The PDF is then not
    // added, and its file is deleted.
    const isStillOpen = getState().channel.activeBoard.boardId === boardId;
    if (isStillOpen) EventBus.default.emit(PadEventNames.PAD_ADD_PDF, file);
    else fileModule.deleteUsedFileAt(path);
  } catch (error) {
    Log.debugError('Failed to select iPad PDF: ', error);
  }
}

const useImportFromFiles = makePerformer(importFromFiles);
const useCloseImport = makePerformer(({ dispatch }) =>
  dispatch(actions.ui.setImportModalVisible(false)),
);

/** Brings files and pictures of the device onto the open board. */
export function useImportPicks() {
  const ifLayerIsOpen = useCheckActiveLayerUnlockAndVisibleThenPerform();
  const close = useCloseImport();
  // Closing happens inside the layer check, so the dialog stays open when the check does not let
  // the pick through.
  const pickWith = (choose: () => void) => () =>
    ifLayerIsOpen(() => {
      close();
      choose();
    });
  return {
    FromFiles: useImportFromFiles(),
    FromPhotos: pickWith(() => photoModule.selectPhoto()),
    UseCamera: pickWith(() => photoModule.selectCamera()),
  };
}

/** Hands over files and pictures for a new canvas, also when the panel has long gone. */
export function useCreatePicks(handOver: (files: LFile[]) => void, leave: () => void) {
  return {
    async FromFiles() {
      try {
        // Hands over before leaving, so a pick that fails keeps the panel there for another try.
        handOver([await pickLocalFile(pdfAndImageTypes)]);
        leave();
      } catch (error) {
        Log.debug('No file was picked: ', error);
      }
    },
    async FromPhotos() {
      // Leaves before the picker opens. The closure keeps handOver, which therefore still works
      // once the panel is unmounted.
      leave();
      try {
        const paths = await photoModule.selectPhotoToCreate();
        // The picker gives paths without names, so each photo gets a fresh uuid as its name. If
        // one blob fails, Promise.all rejects and none is handed over.
        const files = await Promise.all(paths.map((path) => localFile(path, JPEG, uuidv4())));
        // An empty choice begins no canvas.
        if (files.length > 0) handOver(files);
      } catch (error) {
        Log.errorNR('selectPhotoToCreate error:', error);
      }
    },
    async UseCamera() {
      leave();
      try {
        const { path, name } = await photoModule.selectCameraToCreate();
        handOver([await localFile(path, JPEG, name)]);
      } catch (error) {
        Log.errorNR('selectPhotoToCreate error:', error);
      }
    },
  };
}
