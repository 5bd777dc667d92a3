/*
 * Runs the workflows for pages, frames, comments and stickers against a real service started for
 * this test, not against mocks. One user makes a public board, a second one joins it by its code
 * and changes it step by step, and then the first one opens it and has to find the same content.
 * Each step waits for the outcome of the one before, since later steps use identifiers and
 * positions that earlier ones have left in the store. Frames are compared with the service's own
 * list at the end.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { type RunningService, startService } from '../../../service';
import { cookieFetch } from '../../../service/testing/cookie-fetch';
import { getApi } from '../../api/current-api';
import type { Annotation } from '../../model/annotations/annotation';
import { annotationType } from '../../model/annotations/kinds';
import { toServerId } from '../../model/annotations/local-ids';
import { createMove, createSelect } from '../../model/annotations/requests';
import { StickerAnnotation } from '../../model/annotations/sticker-annotation';
import type { BoardInfo } from '../../model/boards/board-info';
import { EffectNoDirection, EffectTypes } from '../../model/frames/effects';
import { EditFrame } from '../../model/frames/page-frame';
import { createOfflineAvatarFromUser } from '../../model/guests/create-avatar';
import { actions } from '../../store/actions';
import type { AppState } from '../../store/state';
import { type Client, startClient } from '../../testing/client';
import { WebSocket } from '../../testing/web-socket';
import { outcomeOf, type Start, signInStores, startStore } from '../testing';

const { CommentThread, Sticker } = annotationType;

let service: RunningService;
let sam: Client;
beforeAll(async () => {
  // Both globals are replaced before the service and the client start, and put back only after
  // both have ended.
  vi.stubGlobal('fetch', cookieFetch());
  vi.stubGlobal('WebSocket', WebSocket);
  vi.spyOn(console, 'info').mockImplementation(() => {});
  // Port 0 lets the system choose a free port, so that runs side by side don't collide.
  service = await startService({ port: 0, quiet: true });
  sam = await startClient(service, 'sam@test.example');
});
afterAll(async () => {
  // The client stops first, so that it doesn't lose its service while it is still running.
  sam.stop();
  await service.close();
  vi.unstubAllGlobals();
});

/** What is on the open board, but for the frames. */
const contentOf = ({ quill, annotation }: AppState) => ({
  pages: quill.pages.map(({ pageId, name }) => [pageId, name]),
  threads: annotation.thread.annotations.map(({ id, message, resolved, position, comments }) => [
    id,
    message,
    resolved,
    position.worldX,
    comments.map((comment) => comment.message),
  ]),
  stickers: annotation.sticker.annotations.map(({ id, message, position }) => [
    toServerId(id),
    message,
    position.worldX,
  ]),
});

test('what one user does to a board is what the next one finds there', async () => {
  const created = await sam.api.createBoard({ boardName: 'Garden' });
  const code = await sam.api.getWorkspaceBoardShareCode(created.boardId);
  // The second user is to edit a board that is not theirs, so it is opened to the public for
  // editing before they join.
  await sam.api.updateBoard({ boardId: created.boardId, shareType: 'public_edit' });

  const { user } = await signInStores(service, 'maya@test.example');
  const maya = createOfflineAvatarFromUser(user);
  const store = startStore();
  // Runs one workflow to its end and gives back its data. A failed one throws, so the test stops
  // at the step that went wrong and not at a later comparison.
  const done = async <Data>(start: Start) => {
    const outcome = await outcomeOf<Data>(store, start);
    if (outcome.errMsg === 'failed') throw outcome.errData ?? outcome.data;
    return outcome.data as Data;
  };
  const { quill, channel, annotation, thread } = actions;

  const board = await done<BoardInfo>((callback) => channel.sagaJoinBoard({ code }, callback));
  const { boardId } = board;
  expect(store.getState().channel.activeBoard).toMatchObject({ boardId, boardName: 'Garden' });
  await done((callback) => channel.sagaLoadPages(board, callback));
  const [first = ''] = store.getState().quill.pages.map(({ pageId }) => pageId);

  // One page goes before the first one and another, with no neighbour named, goes to the end. The
  // check below shows that the active page is the one in front.
  await done((callback) => quill.sagaCreatePage(boardId, first, true, callback));
  await done((callback) => quill.sagaCreatePage(boardId, '', false, callback));
  const { activePageId: pageId, pages } = store.getState().quill;
  const last = pages.at(-1)?.pageId ?? '';
  expect(pages.map((page) => page.pageId)).toEqual([pageId, first, last]);
  await done((callback) => quill.sagaSetPageName(boardId, pageId, 'Beds', callback));
  // Only the page at the end goes, which leaves two: the new one in front and the one that the
  // board came with.
  await done((callback) => quill.sagaDeletePages(boardId, [last], callback));

  await done(quill.sagaLoadBoardFrames);
  const area = { right: 10, bottom: 10 };
  // Without an index the workflow takes the one held in the store, which is how the third frame
  // gets its place.
  const add = (index?: number) =>
    done((callback) =>
      quill.sagaAddPageFrame(
        Object.assign(new EditFrame(boardId, pageId, area), { index }),
        callback,
      ),
    );
  // Names the active frame anew at each call. Adding a frame makes it the active one, so the edits
  // below all hit the frame added last.
  const edit = (fields = {}) =>
    new EditFrame(boardId, pageId, { frameId: store.getState().quill.activeFrameId, ...fields });
  // With A and B for these two and C for the third, the page goes from overview, A, B to overview,
  // C, A, B, since C is put at index 1. Moving C to index 2 gives overview, A, C, B, so the
  // skipped frame with the effect is expected third.
  await add(-1);
  await add(-1);
  store.dispatch(quill.setAddFrameIndex(1));
  await add();
  await done((callback) => quill.sagaToggleFrameSkip(edit(), callback));
  await done((callback) => quill.sagaReorderFrame(edit({ index: 2 }), callback));
  const dissolve = { effect: EffectTypes.DISSOLVE, direction: EffectNoDirection };
  await done((callback) => quill.sagaSetFrameEffect(edit(dissolve), callback));
  await done((callback) => quill.sagaUpdateFrameRect(edit({ right: 99 }), callback));
  const framesShown = store.getState().quill.frames;
  expect(framesShown.find((page) => page.pageId === pageId)?.frames).toMatchObject([
    { frameId: 'overview' },
    { skip: false },
    { skip: true, right: 99, ...dissolve },
    { skip: false },
  ]);

  const page = { boardId, pageId };
  const body = { message: 'Where do the trees go?', x: 1, y: 2 };
  const request = { type: CommentThread, ...page, body };
  const { id: threadId } = await done<Annotation>((callback) =>
    annotation.sagaAddAnnotation(request, maya, null, callback),
  );
  // Turns the request that made the thread into one about that thread, with a body of its own.
  const inThread = <Body>(content: Body) => ({ ...request, threadId, body: content });
  await done((callback) => thread.sagaAddComment(inThread({ message: 'North' }), maya, callback));
  await done((callback) => thread.sagaSetResolved(inThread({}), true, callback));
  await done((callback) => thread.sagaEditMessage(inThread({ message: 'Trees?' }), callback));
  const place = { worldX: 50, worldY: 60, magnetId: '', offsetX: 0, offsetY: 0 };
  await done((callback) =>
    annotation.sagaMoveAnnotation(
      createMove(CommentThread, boardId, pageId, threadId, place),
      callback,
    ),
  );

  for (const message of ['🌳', '🌷']) {
    const creation = { type: Sticker, ...page, body: { message, x: 3, y: 4 } };
    // A sticker is shown under a local identifier first. The same object then goes to the
    // workflow, so that the answer can be matched with what is already shown.
    const local = StickerAnnotation.fromLocalCreation(creation, maya);
    store.dispatch(annotation.add(local, true));
    await done((callback) => annotation.sagaAddAnnotation(creation, maya, local, callback));
  }
  // The newest sticker comes first, so the tulip, added last, leads the list.
  const [tulip, tree] = store.getState().annotation.sticker.annotations;
  await done((callback) =>
    annotation.sagaMoveAnnotation(
      createMove(Sticker, boardId, pageId, tree?.id ?? '', place),
      callback,
    ),
  );
  await done((callback) =>
    annotation.sagaDeleteAnnotation(
      createSelect(Sticker, boardId, pageId, tulip?.id ?? ''),
      callback,
    ),
  );

  // Sticker identifiers are compared in the form that the service uses, because this store made
  // its stickers locally while the other user's store hears of them from the service.
  const content = contentOf(store.getState());
  expect(content).toEqual({
    pages: [
      [pageId, 'Beds'],
      [first, ''],
    ],
    threads: [[threadId, 'Trees?', true, 50, ['North']]],
    stickers: [[toServerId(tree?.id ?? ''), '🌳', 50]],
  });
  const { boards } = await sam.api.getBoardByIds({ boardIds: [boardId] });
  expect(store.getState().channel.activeBoard.pageCount).toBe(boards[0]?.pageCount);
  // The first user opens the board only now, so what their store shows has to come from the
  // service and not from having watched the changes.
  sam.dispatch(sam.actions.channel.setBoards(boards, boardId));
  // Pages, comments and stickers arrive in their own time, so the comparison is repeated until it
  // holds or three seconds are over.
  await expect.poll(() => contentOf(sam.state), { timeout: 3000 }).toEqual(content);
  // The service gives -1 as the index of each frame, while the store may hold real positions. The
  // index is therefore levelled out, and the order of the lists tells the places.
  expect(await getApi().getBoardFrames({ boardId })).toEqual(
    framesShown.map((shown) => ({
      ...shown,
      frames: shown.frames.map((frame) => ({ ...frame, index: -1 })),
    })),
  );
});
