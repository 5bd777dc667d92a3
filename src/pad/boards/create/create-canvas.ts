/*
 * Turns a chosen option into a new board. `createCanvas` closes the dialog, starts the work that
 * fits the option's type and sends the choice to the service as a recent one. Blank boards and
 * images go through `makeNewBoard`, templates through `makeFromTemplate`, while a PDF is uploaded
 * first and then handed to a saga. None of this is awaited by the caller. The only state kept here
 * is the set of PDF blobs already sent.
 */
import { askFor } from '#common/ask-for';
import {
  type AnyBlob,
  type AskedPlace,
  actions,
  type ChannelInfo,
  Constants,
  CreateCanvas,
  getActiveChannel,
  getApi,
  getAskedPlace,
  isPlimSource,
  isSmartChannels,
  type LFile,
  Log,
  makePerformer,
  type NewBoardOptions,
  type Performing,
  SmartChannels,
} from '#core';
import { openingAtRest } from '../../accessors';
import { T } from '../../i18n';
import { showToast } from '../../kit';
import { guestRefusal } from '../actions/guest-refusal';
import { makeFromTemplate } from '../actions/make-board';
import { makeNewBoard } from '../actions/new-board';
import { keepPhotos } from '../files/photos-for-board';
import { uploadPdfFile } from '../files/upload-pdf-file';
import { confirmUpload } from '../notices';

type BlankOption = CreateCanvas.InfiniteOption | CreateCanvas.FixedOption;

/**
 * Infinite means no restriction at all, so the result is empty. Other types that aren't fixed are
 * their own restriction, and only a fixed board needs its `fixedType` beside it.
 */
function restrictionOf(option: BlankOption): NewBoardOptions {
  if (option.blankType === 'infinite') return {};
  if (option.blankType !== 'fixed') return { restrictedType: option.blankType };
  return { restrictedType: 'fixed', fixedType: option.fixedType };
}

/** Where the user is; lists that only gather boards take none. */
function placeFor({ getState }: Performing): ChannelInfo {
  const channel = getActiveChannel(getState());
  return channel && !isSmartChannels(channel) ? channel : SmartChannels.PRIVATE_BOARDS;
}

/** Only the service makes boards from a PDF, which others don't expect to leave their place. */
function createFromPdf(store: Performing, file: LFile): void {
  // Read once, before any question, so that the place that decides about asking is also the one
  // sent with the request.
  const place = getAskedPlace(store.getState());
  const create = () => void uploadAndCreate(store, file, place);
  if (isPlimSource(place.source)) create();
  else confirmUpload(create);
}

/** Each makes one canvas, however often it was tapped. */
const sent = new WeakSet<AnyBlob>();

async function uploadAndCreate(
  store: Performing,
  { blob, name }: LFile,
  place: AskedPlace,
): Promise<void> {
  // Check and mark both run before the first await, so a second tap finds the blob marked however
  // soon it comes.
  if (sent.has(blob)) return;
  sent.add(blob);
  // Channel and permission to open are taken before the upload, as the user may have moved
  // elsewhere when it ends.
  const channel = placeFor(store);
  const mayOpen = openingAtRest(store);
  showToast(T('white-board', { id: 'upload-files' }));
  try {
    const { fileId, pdfMeta } = await uploadPdfFile(blob);
    // The page count is known only from the upload's answer. A PDF with exactly the greatest
    // number of pages still passes.
    if (pdfMeta.pages > Constants.MAX_PAGES_PER_BOARD) {
      showToast(T('white-board', { id: 'pdf-page-exceed' }));
      return;
    }
    const { sagaNewBoardFromPdf } = actions.channel;
    askFor(store, sagaNewBoardFromPdf(channel, fileId, name, {}, undefined, place, mayOpen), {
      failed: () => guestRefusal(store.getState()) ?? T('menu-toast-new-board-failed'),
    });
  } catch (error) {
    // Unmarked after an exception, so that the same file can be tried again.
    sent.delete(blob);
    showToast(T('upload-file-failed'));
    Log.errorNR('create canvas failed:', error);
  }
}

/** The canvas puts the images on the new board once it shows it. */
function createFromImages(store: Performing, files: readonly LFile[]): void {
  makeNewBoard(store, undefined, (result) => {
    // Without a board there is no id under which the images could wait.
    if (result.errMsg !== 'success' || !result.data) return;
    const { boardId } = result.data;
    store.dispatch(
      actions.channel.addDelayedTask(boardId, new CreateCanvas.DelayedAddImages(files)),
    );
    const { userId = '' } = store.getState().auth.result?.user ?? {};
    void keepPhotos(userId, boardId, files);
  });
}

function start(store: Performing, option: CreateCanvas.CreateOption): void {
  if (option.type === 'blank') makeNewBoard(store, restrictionOf(option));
  else if (option.type === 'template')
    void makeFromTemplate(store, option.template.boardId, placeFor(store));
  else if (option.imported?.type === 'pdf') createFromPdf(store, option.imported.file);
  else if (option.imported) createFromImages(store, option.imported.files);
  else Log.error('Create canvas option: import file error');
}

/**
 * An option without request data isn't remembered. A failure is only logged, because the canvas is
 * made independently of it.
 */
async function remember(option: CreateCanvas.CreateOption): Promise<void> {
  const data = option.toRequestData();
  if (!data) return;
  try {
    await getApi().updateCreateCanvasOption(data);
  } catch (error) {
    Log.error('Create canvas modal failed to update recent options', error);
  }
}

/** Makes a canvas in the way that was chosen, and remembers the choice. */
export function createCanvas(store: Performing, option: CreateCanvas.CreateOption): void {
  store.dispatch(actions.ui.setNewCanvasModal(false));
  start(store, option);
  void remember(option);
}

export const useCreateCanvasWithOption = makePerformer(createCanvas);
