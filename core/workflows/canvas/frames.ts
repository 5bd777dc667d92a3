/*
 * Loads the frames of the open board and carries out the user's changes to them, each as a
 * workflow that an action starts. Requests can be overtaken by the live session or by a newer
 * list, so loading, adding and resizing collect the actions that come meanwhile and decide by them
 * whether the reply may still be shown. Adding, deleting and resizing change the store after the
 * service has answered. Reordering, skipping and effects change it first and are repeated until
 * there is an answer. Calls about the same thing go through a named queue.
 */
import { all, call, put, type SagaGenerator } from 'typed-redux-saga';
import { getApi } from '../../api/current-api';
import { orMade } from '../../api/or-made';
import type { EditFrame, PageFrame, PageFrames } from '../../model/frames/page-frame';
import { type ActionOf, type AppAction, actions, type FrameToAdd } from '../../store/actions';
import type { AppState } from '../../store/state';
import { isStillOpen, putIfStillOpen } from '../steps/boards';
import { callInTurn } from '../steps/in-turn';
import { insist } from '../steps/insist';
import { readState } from '../steps/state';
import { withNews } from '../steps/with-news';
import { noAnswer, workflow } from '../workflow';

/** Made again on a list that knows of them already, these may put frames into another order. */
const orderChanges: AppAction['type'][] = [
  'ADD_PAGE_FRAME',
  'DELETE_PAGE_FRAME',
  'DELETE_FRAMES',
  'REORDER_PAGE_FRAME',
  'REORDER_FRAMES_BY_IDS',
];
/**
 * All changes that a list under way may not know of yet, and that are therefore made again on top
 * of it.
 */
const frameChanges: AppAction['type'][] = [
  ...orderChanges,
  'UPDATE_PAGE_FRAME_RECT',
  'TOGGLE_FRAME_SKIP',
  'SET_FRAME_EFFECT',
];

export const loadBoardFrames = workflow<'SAGA_LOAD_BOARD_FRAMES'>({
  *steps(action) {
    const { channel } = yield* readState();
    const { boardId } = channel.activeBoard;
    // With no board open there is nothing to ask for, and the caller is told so without a request.
    if (!boardId) return noAnswer;
    const isOpen = (now: AppState) => now.channel.activeBoard.boardId === boardId;
    const ask = () =>
      withNews(
        call(getApi().getBoardFrames, { boardId }),
        ['SET_FRAMES', ...frameChanges],
        (_change, now) => isOpen(now),
      );
    // An ordinary load takes the list as it is and makes the changes again on it. A catch-up
    // counts a rearrangement as a failure and asks again, for as long as the board stays open.
    const answer = yield* action.isCatchUp
      ? insist(() => failIfRearranged(ask()), isOpen, action)
      : ask();
    if (!answer) return noAnswer;
    // A list set meanwhile is newer than this reply, which then stays out of the store but is
    // still given to the caller.
    const isNewest = answer.news.every(({ type }) => type !== 'SET_FRAMES');
    if (isNewest && (yield* isStillOpen(boardId))) {
      // The list goes first because it replaces all that is shown. A frame resized during the
      // request would jump back to its old size if the change were not put again after it.
      yield* answer.putReply(actions.quill.setFrames(answer.reply));
      for (const change of answer.news) yield* put(change);
    }
    return answer.reply;
  },
  log: (error) => `Failed to load board frames: ${error}`,
});

/** Takes it for a failure when frames came, went or moved while their list was on its way. */
function* failIfRearranged<Answer extends { news: AppAction[] }>(request: SagaGenerator<Answer>) {
  const answer = yield* request;
  if (answer.news.some(({ type }) => orderChanges.includes(type))) {
    throw new Error('The frames have changed meanwhile.');
  }
  return answer;
}

/** Adds a frame, which the service lists if only the answer got lost. */
function makeFrame(frame: FrameToAdd, index: number, known: readonly PageFrames[]) {
  const { boardId, pageId } = frame;
  const framesIn = (lists: readonly PageFrames[]) =>
    lists.find((list) => list.pageId === pageId)?.frames ?? [];
  // Equal edges alone don't tell frames apart, since two may cover the same area. Only a frame
  // that was not known before the request can be the one just made.
  const isIt = (other: PageFrame) =>
    framesIn(known).every(({ frameId }) => frameId !== other.frameId) &&
    edges.every((edge) => other[edge] === frame[edge]);
  return orMade(
    () => getApi().addFrame({ ...frame, index }),
    async () => framesIn(await getApi().getBoardFrames({ boardId })).find(isIt),
  );
}

/**
 * The comparison is exact, so a frame that differs in a single edge is not taken for the new one.
 */
const edges = ['left', 'top', 'right', 'bottom'] as const;

export const addPageFrame = workflow<'SAGA_ADD_PAGE_FRAME'>({
  *steps({ frame }) {
    const before = yield* readState();
    // Only a missing index falls back to the one in the store: 0 and negative numbers are kept as
    // they are.
    const index = frame.index ?? before.quill.addFrameIndex;
    const { reply: added, news } = yield* withNews(
      call(makeFrame, frame, index, before.quill.frames),
      ['SET_FRAMES', 'DELETE_PAGE_FRAME'],
      () => true,
    );
    // The frame may have been deleted again before its answer came, and adding it now would bring
    // it back.
    const isDeleted = news.some(
      (told) => told.type === 'DELETE_PAGE_FRAME' && told.frameId === added.frameId,
    );
    if (isDeleted || !(yield* isStillOpen(frame.boardId))) return;

    // The service puts a frame with a negative index last and does not tell where it went.
    const { quill, ui } = yield* readState();
    // Read after the answer, so frames that came meanwhile count too. With three frames held, a
    // negative index becomes 3, just behind the last one.
    const held = quill.frames.find(({ pageId }) => pageId === frame.pageId)?.frames ?? [];
    added.index = index < 0 ? held.length : index;
    // A list that came meanwhile has the frame, or the live session will tell of it.
    const isListed = news.some(({ type }) => type === 'SET_FRAMES');
    if (!isListed) yield* put(actions.quill.addPageFrame(added, frame.pageId));
    // The next one goes behind it, but a presentation goes on from where it is.
    const isInUse = quill.activePageId !== frame.pageId || ui.presentationOn;
    // If the user has turned to another page or is presenting, the active frame stays as it was.
    if (!isInUse) yield* put(actions.quill.setActiveFrameId(added.frameId));
  },
  log: (error) => `Failed add frame: ${error}`,
});

const deleteOnService = (frame: EditFrame) =>
  callInTurn(`deletion of ${frame.frameId}`, () => getApi().deleteFrame(frame));

/**
 * The frame leaves the store only when the service has agreed. A failed call ends the steps before
 * that, so the frame stays in view.
 */
export const deletePageFrame = workflow<'SAGA_DELETE_PAGE_FRAME'>({
  *steps({ frame }) {
    yield* deleteOnService(frame);
    const { boardId, pageId, frameId } = frame;
    yield* putIfStillOpen(boardId, actions.quill.deletePageFrame(frameId, pageId));
  },
  log: (error) => `Failed to delete frame: ${error}`,
});

export const deleteFrames = workflow<'SAGA_DELETE_FRAMES'>({
  *steps({ frames }) {
    // The calls run side by side, and the store changes once all have succeeded. If one fails,
    // none of the frames is taken out here.
    yield* all(frames.map(deleteOnService));
    yield* put(actions.quill.deleteFrames(frames));
  },
  log: (error) => `Failed to delete frames: ${error}`,
});

export const updateFrameRect = workflow<'SAGA_UPDATE_FRAME_RECT'>({
  *steps({ frame }) {
    // Collects newer lists and newer places of this same frame. Changes to other frames don't
    // matter to this reply.
    const { news, putReply } = yield* withNews(
      callInTurn(`place of ${frame.frameId}`, () => getApi().updateFrameRect(frame)),
      ['SET_FRAMES', 'UPDATE_PAGE_FRAME_RECT'],
      (told) => told.type === 'SET_FRAMES' || told.frame.frameId === frame.frameId,
    );
    // After either kind of news the store holds something later than this request, so its own
    // rectangle is no longer put there.
    if (news.length > 0 || !(yield* isStillOpen(frame.boardId))) return;
    yield* putReply(actions.quill.updatePageFrameRect(frame, frame.pageId));
  },
  log: (error) => `Failed to update frame rect: ${error}`,
});

/** Every page has an overview of the same identifier. */
const nameOf = ({ pageId, frameId }: EditFrame) => `${pageId} ${frameId}`;

// The following show the change at once, and keep it when the service refuses. When there was no answer, the
// service is told again.

export const reorderFrame = workflow<'SAGA_REORDER_FRAME'>({
  *steps({ frame }) {
    yield* put(actions.quill.reorderPageFrames(frame));
    // The queue is named after the page and not the frame, because moving one frame shifts the
    // places of its neighbours.
    yield* callInTurn(`frames of ${frame.pageId}`, () => getApi().reorderFrame(frame));
  },
  log: (error) => `Failed to reorder frame: ${error}`,
  repeatsUntilAnswered: ({ frame }) => nameOf(frame),
});

const toggleSkip = ({ frame }: Pick<ActionOf<'SAGA_TOGGLE_FRAME_SKIP'>, 'frame'>) =>
  callInTurn(`skipping of ${nameOf(frame)}`, () => getApi().toggleFrameSkip(frame));

export const toggleFrameSkip = workflow<'SAGA_TOGGLE_FRAME_SKIP'>({
  *steps({ frame }) {
    // The action carries the state before the change, so skip false turns into true. As the new
    // state comes from the action and not from the store, a repeated attempt gives the same result
    // and doesn't flip the frame back.
    yield* put(actions.quill.toggleFrameSkip(frame.pageId, frame.frameId, !frame.skip));
    yield* toggleSkip({ frame });
  },
  log: (error) => `Failed to toggle frame skip: ${error}`,
  repeatsUntilAnswered: ({ frame }) => nameOf(frame),
});

export const toggleFramesSkip = workflow<'SAGA_TOGGLE_FRAMES_SKIP'>({
  *steps({ frames }) {
    yield* put(actions.quill.toggleFramesSkip(frames));
    yield* all(frames.map((frame) => toggleSkip({ frame })));
  },
  log: (error) => `Failed to toggle frames skip: ${error}`,
  // The names of all frames together stand for the whole group, such as "p f,q f", and a repeated
  // attempt tells the service of each of them again.
  repeatsUntilAnswered: ({ frames }) => frames.map(nameOf).join(),
});

export const setFrameEffect = workflow<'SAGA_SET_FRAME_EFFECT'>({
  *steps({ frame }) {
    const { pageId, frameId, effect, direction } = frame;
    // A repeated attempt sets the same effect again, which also restores it when a list loaded in
    // between had the old one.
    yield* put(actions.quill.setFrameEffect(pageId, frameId, effect, direction));
    yield* callInTurn(`effect of ${nameOf(frame)}`, () => getApi().updateFrameEffect(frame));
  },
  log: (error) => `Failed to set frame effect: ${error}`,
  repeatsUntilAnswered: ({ frame }) => nameOf(frame),
});
