/*
 * Sends what the user does with the frames of a page as requests of the open board. Most functions
 * build an `EditFrame` with the fields that matter and pass it to `askFor` with the text for a
 * failure; an optional callback hears the result. Two go further: adding beside an overview also
 * hides that overview, and deleting an overview deletes its page. The hooks at the end wrap these
 * functions for components.
 */
import { askFor } from '#common/ask-for';
import {
  type ActionCallback,
  type AppState,
  actions,
  EditFrame,
  EventBus,
  type FrameDirection,
  type FrameEffect,
  type FrameRef,
  makePerformer,
  type PageFrame,
  type Performing,
  pauseFollow,
  type Rect,
} from '#core';
import { PadEventNames } from '../../accessors';
import { T } from '../../i18n';
import { deletePages, openPage } from './page-actions';

const { quill } = actions;

type Edges = Pick<Rect, 'left' | 'top' | 'right' | 'bottom'>;

const words = (id: 'add' | 'change' | 'delete') => ({ failed: T('toast-frame-failed', { id }) });

/**
 * Frames are kept in groups by page. A page without a group gives a new empty array at each call,
 * so the result shouldn't be compared by identity.
 */
export const framesOf = ({ quill }: AppState, id: string): readonly PageFrame[] =>
  quill.frames.find(({ pageId }) => pageId === id)?.frames ?? [];

/** A frame of the open board, as requests name it. */
const frameOf = (
  { getState }: Performing,
  pageId: string,
  fields: ConstructorParameters<typeof EditFrame>[2],
) => new EditFrame(getState().channel.activeBoard.boardId, pageId, fields);

/** Without an index the frame goes where the user chose to add the next one. */
export function addPageFrame(
  store: Performing,
  pageId: string,
  { left, top, right, bottom, index }: Edges & { index?: number },
  callback?: ActionCallback,
): void {
  const frame = frameOf(store, pageId, { left, top, right, bottom, index });
  askFor(store, quill.sagaAddPageFrame(frame), words('add'), callback);
}

/** A presentation passes over the overview of a page once the page has a frame of its own. */
export function addFrameBesideOverview(store: Performing, pageId: string, edges: Edges): void {
  const frames = framesOf(store.getState(), pageId);
  // Holds when the page has exactly one frame, an overview that isn't skipped yet. With other
  // frames, or an overview that is hidden already, its state is left as it is.
  const [only, ...others] = frames;
  const isAlone = only?.isOverview() && !only.skip && others.length === 0;
  // Read once, before anything is sent: the answer may come after the user has opened another
  // board, and taking the change back must still name this one.
  const { boardId } = store.getState().channel.activeBoard;
  const toggleOverview = (skip: boolean) => {
    if (!isAlone) return;
    const overview = new EditFrame(boardId, pageId, { frameId: only?.frameId, skip });
    askFor(store, quill.sagaToggleFrameSkip(overview), words('change'));
  };
  // The request carries the present state and brings about the opposite, so `false` hides the
  // overview here and `true` shows it again below.
  toggleOverview(false);
  // The count taken before the addition serves as the index, which puts the frame last: beside a
  // lone overview it is 1.
  addPageFrame(store, pageId, { ...edges, index: frames.length }, ({ errMsg }) => {
    // Else the presentation would pass over the whole page.
    if (errMsg !== 'success') toggleOverview(true);
  });
}

export function updateFrameRect(
  store: Performing,
  pageId: string,
  { frameId, left, top, right, bottom }: Edges & Pick<PageFrame, 'frameId'>,
  callback?: ActionCallback,
): void {
  const frame = frameOf(store, pageId, { frameId, left, top, right, bottom });
  askFor(store, quill.sagaUpdateFrameRect(frame), words('change'), callback);
}

/** `skip` is what the frame has now: it gets the opposite. */
export function toggleSkipFrame(
  store: Performing,
  pageId: string,
  frameId: string,
  skip: boolean,
  callback?: ActionCallback,
): void {
  askFor(
    store,
    quill.sagaToggleFrameSkip(frameOf(store, pageId, { frameId, skip })),
    words('change'),
    callback,
  );
}

/** Shows a frame on the canvas, also one of another page. */
export function showFrame(store: Performing, { pageId, frameId }: FrameRef): void {
  // Needed although `openPage` pauses too: that returns early when the page is already open, and
  // following would go on.
  pauseFollow(store, true);
  openPage(store, pageId);
  // The event carries no identifier, so the store must name the frame before it is emitted.
  store.dispatch(quill.setActiveFrameId(frameId));
  EventBus.default.emit(PadEventNames.SHOW_ACTIVE_FRAME);
}

/** A page whose overview is deleted goes whole, with its other frames. */
function deleteFrames(store: Performing, frames: FrameRef[], callback?: ActionCallback): void {
  // A reference holds no more than the identifiers, so a frame is built from it to find out
  // whether it is an overview.
  const isOverview = (frame: FrameRef) => frameOf(store, frame.pageId, frame).isOverview();
  // The set keeps a page from being named twice. Given the overview of A, another frame of A and
  // one of B, page A is deleted, and just the frame of B is left for the request below. Without an
  // overview the list is empty and `deletePages` does nothing.
  const pageIds = [...new Set(frames.filter(isOverview).map(({ pageId }) => pageId))];
  deletePages(store, pageIds);
  const others = frames
    .filter(({ pageId }) => !pageIds.includes(pageId))
    .map(({ pageId, frameId }) => frameOf(store, pageId, { frameId }));
  // The callback goes with this request alone; how the deletion of whole pages went is told by the
  // toasts of `deletePages`.
  askFor(store, quill.sagaDeleteFrames(others), words('delete'), callback);
}

/**
 * These hooks give the function without its `store` argument, which `makePerformer` supplies.
 */
export const useAddPageFrame = makePerformer(addPageFrame);
export const useUpdateFrameRect = makePerformer(updateFrameRect);
export const useToggleSkipFrame = makePerformer(toggleSkipFrame);
export const useDeleteFrames = makePerformer(deleteFrames);

/** `skip` is what those frames have that are to change; the others are that way already. */
export const useToggleSkipFrames = makePerformer(
  (store, frames: (FrameRef & Pick<PageFrame, 'skip'>)[], callback?: ActionCallback) => {
    // The request turns each frame's state round, so one that already has the wanted state must be
    // left out, or it would turn back. To hide frames, `skip` is false: one stored as false is
    // sent, one stored as true is dropped. A frame that isn't in the store gives undefined,
    // matches neither and is dropped too.
    const groups = store.getState().quill.frames;
    const isHidden = ({ pageId, frameId }: FrameRef) =>
      groups
        .find((group) => group.pageId === pageId)
        ?.frames.find((frame) => frame.frameId === frameId)?.skip;
    const edited = frames
      .filter((frame) => isHidden(frame) === frame.skip)
      .map(({ pageId, frameId, skip }) => frameOf(store, pageId, { frameId, skip }));
    askFor(store, quill.sagaToggleFramesSkip(edited), words('change'), callback);
  },
);
/**
 * Asks for this one frame without looking whether it is an overview, unlike `deleteFrames`, which
 * then deletes the page.
 */
export const useDeletePageFrame = makePerformer(
  (store, pageId: string, frameId: string, callback?: ActionCallback) => {
    askFor(
      store,
      quill.sagaDeletePageFrame(frameOf(store, pageId, { frameId })),
      words('delete'),
      callback,
    );
  },
);
export const useReorderFrame = makePerformer(
  (store, pageId: string, frameId: string, index: number, callback?: ActionCallback) => {
    askFor(
      store,
      quill.sagaReorderFrame(frameOf(store, pageId, { frameId, index })),
      words('change'),
      callback,
    );
  },
);
export const useSetFrameEffect = makePerformer(
  (
    store,
    pageId: string,
    frameId: string,
    effect: FrameEffect,
    direction: FrameDirection,
    callback?: ActionCallback,
  ) => {
    const frame = frameOf(store, pageId, { frameId, effect, direction });
    askFor(store, quill.sagaSetFrameEffect(frame), words('change'), callback);
  },
);
