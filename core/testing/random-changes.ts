/*
 * Makes one random change on the open board of a client. `changeAnything` draws a page and a text,
 * hands them to five makers as one scene and puts their changes into a single list, from which it
 * runs one. The makers look at the state of this client alone, so another client may already have
 * removed what they choose. Changes yield an action for the store, or undefined when there is
 * nothing left to dispatch.
 */
import type { Annotation } from '../model/annotations/annotation';
import { annotationType } from '../model/annotations/kinds';
import { createMove, createSelect } from '../model/annotations/requests';
import { EffectNoDirection, EffectTypes } from '../model/frames/effects';
import { EditFrame, type PageFrame } from '../model/frames/page-frame';
import { createOfflineAvatarFromUser } from '../model/guests/create-avatar';
import { type AppAction, actions } from '../store/actions';
import type { Client } from './client';
import type { SeededRandom } from './seeded-random';

const { quill, annotation, thread, channel } = actions;
const { CommentThread, Sticker } = annotationType;
const colours = ['#FFFFFF', '#FFFDE8', '#E1FBFE'];
const grids = ['solid', 'dot', 'square'];

interface Scene {
  client: Client;
  random: SeededRandom;
  page: { boardId: string; pageId: string };
  /** What somebody writes, and where. */
  body: { message: string; x: number; y: number };
}

/** Without anything to change, nothing is done. */
type Change = () => AppAction | undefined;

/** Does one of the things that people do on a board, to something that this client shows. */
export function changeAnything(client: Client, random: SeededRandom): void {
  const { boardId } = client.state.channel.activeBoard;
  const pageId = random.pick(client.state.quill.pages)?.pageId ?? '';
  const body = { message: `Text ${random.below(1000)}`, x: random.below(1000), y: 0 };
  const scene = { client, random, page: { boardId, pageId }, body };
  const changes = [boardChanges, pageChanges, frameChanges, threadChanges, stickerChanges];
  // The choice falls among single changes, not among the five kinds, so a kind that offers more
  // entries comes up more often. The makers draw random numbers while they build their lists, so
  // reordering them gives the same seed another story.
  const change = random.pick(changes.flatMap((changesOf) => changesOf(scene)));
  const action = change?.();
  if (action) client.dispatch(action);
}

function boardChanges({ client, random, page: { boardId }, body }: Scene): Change[] {
  const { activeBoard } = client.state.channel;
  return [
    () => channel.sagaRenameBoard(activeBoard, body.message),
    () => channel.sagaUpdateBoard(boardId, { backgroundColor: random.pick(colours) }),
    () => channel.sagaUpdateBoard(boardId, { backgroundGrid: random.pick(grids) }),
  ];
}

function pageChanges({ client, random, page: { boardId, pageId }, body }: Scene): Change[] {
  const { pages } = client.state.quill;
  // The order of pages goes straight to the live session, so there is no action to return.
  const move = () => {
    client.session.setPageOrder(pageId, random.pick(pages)?.pageId ?? '');
    return undefined;
  };
  // A page goes only while this client shows at least three: with three pages one may be deleted,
  // with two none.
  return [
    () => quill.sagaCreatePage(boardId, random.isLucky(0.5) ? pageId : ''),
    () => quill.sagaClonePages(boardId, [pageId]),
    () => (pages.length > 2 ? quill.sagaDeletePages(boardId, [pageId]) : undefined),
    () => quill.sagaSetPageName(boardId, pageId, body.message),
    move,
  ];
}

function frameChanges({ client, random, page: { boardId, pageId }, body }: Scene): Change[] {
  const held = client.state.quill.frames.find((frames) => frames.pageId === pageId)?.frames ?? [];
  // Overview frames are never edited or deleted here. A page that has no other frame only offers
  // to add one.
  const frame = random.pick(held.filter((each) => !each.isOverview()));
  // A draw of 0 gives the index -1 and a draw of 3 gives 2, so the place can lie before the first
  // frame or past the end of a short list.
  const added = { right: body.x, index: random.below(4) - 1 };
  const add = () => quill.sagaAddPageFrame(new EditFrame(boardId, pageId, added));
  if (!frame) return [add];

  // Copies the frame with some fields replaced; the frame in the state stays as it is.
  const edit = (fields: Partial<PageFrame> = {}) =>
    new EditFrame(boardId, pageId, { ...frame, ...fields });
  const dissolve = () => edit({ effect: EffectTypes.DISSOLVE, direction: EffectNoDirection });
  return [
    add,
    add,
    () => quill.sagaDeletePageFrame(edit()),
    () => quill.sagaUpdateFrameRect(edit({ right: body.x })),
    () => quill.sagaReorderFrame(edit({ index: random.below(held.length) })),
    () => quill.sagaToggleFrameSkip(edit()),
    () => quill.sagaSetFrameEffect(dissolve()),
  ];
}

function threadChanges({ client, random, page, body }: Scene): Change[] {
  const me = createOfflineAvatarFromUser(client.user);
  const add = () => annotation.sagaAddAnnotation({ type: CommentThread, ...page, body }, me);
  const held = random.pick(client.state.annotation.thread.annotations);
  if (!held) return [add];

  const { boardId } = page;
  // The page is that of the thread, not the one drawn for the scene, since the thread may be on
  // any page of the board.
  const inThread = { type: CommentThread, boardId, pageId: held.pageId, threadId: held.id, body };
  const changes = [
    add,
    add,
    () => thread.sagaAddComment(inThread, me),
    () => thread.sagaEditMessage(inThread),
    () => thread.sagaSetResolved({ ...inThread, body: {} }, !held.resolved),
    ...annotationChanges(held, boardId, body.x),
  ];
  // A thread without comments offers only the changes of the thread itself.
  const commentId = random.pick(held.comments)?.commentId;
  if (!commentId) return changes;
  return [
    ...changes,
    () => thread.sagaEditCommentMessage({ ...inThread, commentId }),
    () => thread.sagaDeleteComment({ ...inThread, commentId, body: {} }),
  ];
}

function stickerChanges({ client, random, page, body }: Scene): Change[] {
  const me = createOfflineAvatarFromUser(client.user);
  // The sticker is put into the store first, and the returned action carries the same local
  // object, so that both speak of one sticker. This change therefore dispatches twice: once here
  // and once in `changeAnything`.
  const add = () => {
    const creation = { type: Sticker, ...page, body };
    const local = client.annotations.StickerAnnotation.fromLocalCreation(creation, me);
    client.dispatch(annotation.add(local, true));
    return annotation.sagaAddAnnotation(creation, me, local);
  };
  const held = random.pick(client.state.annotation.sticker.annotations);
  // Adding stands twice against one move and one deletion, so stickers do not run out quickly.
  return held ? [add, add, ...annotationChanges(held, page.boardId, body.x)] : [add];
}

function annotationChanges({ type, id, pageId }: Annotation, boardId: string, x: number): Change[] {
  const place = { worldX: x, worldY: 0, magnetId: '', offsetX: 0, offsetY: 0 };
  return [
    () => annotation.sagaMoveAnnotation(createMove(type, boardId, pageId, id, place)),
    () => annotation.sagaDeleteAnnotation(createSelect(type, boardId, pageId, id)),
  ];
}
