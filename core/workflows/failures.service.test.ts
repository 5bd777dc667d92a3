/*
 * Starts many workflows at once against a running service that is told to fail, and checks that
 * each callback hears of the failure exactly once. The starters form two lists, split by whether
 * the workflow also logs its failure, and the number of logged errors must match the first list.
 * Fixtures, seeded state and starters share ids, so that edits and deletions meet existing
 * records. Once the fault is lifted, the state is compared with the one before, and a further
 * workflow must succeed on the same store.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { type RunningService, startService } from '../../service';
import { cookieFetch } from '../../service/testing/cookie-fetch';
import { devTool } from '../../service/testing/dev-tool';
import { setApiOptions } from '../api/current-api';
import { annotationType } from '../model/annotations/kinds';
import { createMove, createSelect } from '../model/annotations/requests';
import { StickerAnnotation } from '../model/annotations/sticker-annotation';
import { ThreadAnnotation } from '../model/annotations/thread-annotation';
import { mockPage } from '../model/boards/page-info';
import { CommentThread as OlderThread } from '../model/comments/comment-thread';
import { EditComment, EditThread, ReadThread } from '../model/comments/edit-records';
import { EditFrame, PageFrames } from '../model/frames/page-frame';
import { Rect } from '../model/geometry/rect';
import { Avatar } from '../model/guests/avatar';
import { actions } from '../store/actions';
import { makeBoard } from '../store/testing';
import { outcomeOf, type Start, signInStores, startStore } from './testing';

const { CommentThread, Sticker } = annotationType;
const { annotation, auth, channel, comment, quill, source, sticker, team, thread } = actions;

const user = new Avatar();
const board = makeBoard('b', { pageCount: 1 });
const folder = { channelId: 'f', name: 'Drafts', type: 'folder' } as const;
/**
 * The test seeds this page id, as well as thread t and the older thread o. Starters that use other
 * ids would find nothing to change or to put back.
 */
const page = { boardId: 'b', pageId: 'p' };
const frame = new EditFrame('b', 'p', { frameId: 'f', index: 0 });
const message = { message: 'Hi' };
const creation = { ...page, body: { ...message, x: 1, y: 2 } };
const inThread = { type: CommentThread, ...page, threadId: 't' };
const inComment = { ...inThread, commentId: 'c' };
/**
 * The final check expects the thread at this place, because a move stays in the state even when
 * the request fails.
 */
const place = { worldX: 5, worldY: 6, magnetId: '', offsetX: 0, offsetY: 0 };
/**
 * The same object is seeded and handed to sagaAddAnnotation, so the failed creation takes the
 * seeded sticker out of the list.
 */
const localSticker = new StickerAnnotation({ id: 'local' });
/**
 * The constructor takes the board and the page; the rest is assigned. The x of 5 is what the final
 * check finds after sagaMoveThread.
 */
const olderThread = Object.assign(new EditThread('b', 'p'), { threadId: 'o', x: 5 });
const olderComment = Object.assign(new EditComment('b', 'p'), { threadId: 'o', commentId: 'c' });

/**
 * A starter takes the callback and returns the action to dispatch. Those in this list log one
 * error each, so a workflow put in the wrong list makes the count of logged errors differ by one.
 */
const loud: Start[] = [
  (callback) => channel.sagaNewBoard(folder, 'Garden', {}, callback),
  (callback) => channel.sagaNewBoardFromTemplate('t', folder, callback),
  (callback) => channel.sagaNewBoardFromPdf(folder, 'f', 'Garden', {}, callback),
  (callback) => channel.sagaCloneBoards(folder, ['b'], callback),
  (callback) => channel.sagaUndeleteBoards([board], callback),
  (callback) => channel.sagaRenameBoard(board, 'Garden', callback),
  (callback) => channel.sagaDeleteFolder(['f'], '', callback),
  (callback) => channel.sagaLeaveFolder('f', '', callback),
  (callback) => channel.sagaUpdateFolderShareType('f', 'team_view', callback),
  (callback) => channel.sagaLoadPages(board, callback),
  (callback) => channel.sagaLoadLocalPages(board, callback),
  (callback) => quill.sagaCreatePage('b', '', true, callback),
  (callback) => quill.sagaClonePages('b', ['p'], callback),
  (callback) => quill.sagaDeletePages('b', ['p'], callback),
  (callback) => quill.sagaUndeletePages('b', ['p'], callback),
  (callback) => quill.sagaSetPageName('b', 'p', 'Name', callback),
  (callback) => quill.sagaSetPageLandingRect('b', 'p', Rect.createEmpty(), callback),
  (callback) => quill.sagaLoadBoardFrames(callback),
  (callback) => quill.sagaAddPageFrame(frame, callback),
  (callback) => quill.sagaDeletePageFrame(frame, callback),
  (callback) => quill.sagaDeleteFrames([frame, frame], callback),
  (callback) => quill.sagaUpdateFrameRect(frame, callback),
  (callback) => quill.sagaReorderFrame(frame, callback),
  (callback) => quill.sagaToggleFrameSkip(frame, callback),
  (callback) => quill.sagaToggleFramesSkip([frame, frame], callback),
  (callback) => quill.sagaSetFrameEffect(frame, callback),
  (callback) =>
    annotation.sagaAddAnnotation({ ...creation, type: CommentThread }, user, null, callback),
  (callback) =>
    annotation.sagaAddAnnotation({ ...creation, type: Sticker }, user, localSticker, callback),
  (callback) =>
    annotation.sagaDeleteAnnotation(createSelect(CommentThread, 'b', 'p', 't'), callback),
  (callback) =>
    annotation.sagaMoveAnnotation(createMove(CommentThread, 'b', 'p', 't', place), callback),
  (callback) => annotation.sagaAnnotationAlwaysShow('b', Sticker, true, callback),
  (callback) => sticker.sagaRead({ boardId: 'b', body: { read_until: 3 } }, callback),
  (callback) => thread.sagaEditMessage({ ...inThread, body: message }, callback),
  (callback) => thread.sagaSetResolved({ ...inThread, body: {} }, true, callback),
  (callback) => thread.sagaRead({ ...inThread, body: { read_until: 3 } }, callback),
  (callback) => thread.sagaAddComment({ ...inThread, body: message }, user, callback),
  (callback) => thread.sagaDeleteComment({ ...inComment, body: {} }, callback),
  (callback) => thread.sagaEditCommentMessage({ ...inComment, body: message }, callback),
  (callback) => comment.sagaAddThread(olderThread, user, callback),
  (callback) => comment.sagaAddComment(olderComment, user, callback),
  (callback) => comment.sagaDeleteThread(olderThread, callback),
  (callback) => comment.sagaEditThreadMessage(olderThread, callback),
  (callback) => comment.sagaResolveThread(olderThread, false, callback),
  (callback) => comment.sagaDeleteComment(olderComment, callback),
  (callback) => comment.sagaEditCommentMessage(olderComment, callback),
  (callback) =>
    comment.sagaReadThread(
      Object.assign(new ReadThread('b', 'p'), { threadId: 'o', readUntil: 3 }),
      callback,
    ),
  (callback) => comment.sagaMoveThread(olderThread, callback),
];
/** Their callers show the failure. */
const silent: Start[] = [
  (callback) => channel.sagaDeleteBoards(folder, [board], callback),
  (callback) => channel.sagaOnDeleteBoards(['b'], 'f', callback),
  (callback) => channel.sagaMoveOutFromFolder([{ ...board, folderId: 'f' }], callback),
  (callback) => channel.sagaAddFolder('Plans', '', 'private', callback),
  (callback) => channel.sagaRenameFolder(folder, 'Plans', callback),
  (callback) => channel.sagaToggleFolderStar('f', true, callback),
  (callback) => channel.sagaListFolderUsers('f', callback),
  (callback) => channel.sagaShareFolder('f', ['ada@test.example'], callback),
  (callback) => source.sagaDisconnectSource('google', callback),
  (callback) => channel.sagaJoinBoard({ code: '123' }, callback),
  (callback) => channel.sagaOpenBoardByBoardId('other', 'p', callback),
  (callback) => auth.sagaRenameUser('Maya', callback),
  (callback) => auth.sagaUploadAvatarFile(new Blob(['x']), callback),
  (callback) => team.sagaListTeams(callback),
  (callback) => team.sagaLeaveTeam('t', callback),
];

let service: RunningService;
let accessToken: string;
// The order matters: the service has to run before anybody can sign in, and fetch is replaced
// first so that signing in already goes through the replacement.
beforeAll(async () => {
  vi.stubGlobal('fetch', cookieFetch());
  // Port 0 lets the system choose a free port, so the test does not depend on a fixed one;
  // service.url gives the address.
  service = await startService({ port: 0, quiet: true });
  ({ accessToken } = await signInStores(service, 'maya@test.example'));
  // A request that gets no answer fails when its timeout is up. A short one keeps such failures
  // well inside the five seconds that the test waits.
  setApiOptions({ requestTimeout: 200 });
});
// The options and the global fetch reach beyond this file's own variables, so they are reset along
// with closing the service.
afterAll(async () => {
  setApiOptions({});
  await service.close();
  vi.unstubAllGlobals();
});

test.each(['error', 'cut', 'silent'])(
  'on "%s", callers are told once and work goes on',
  async (fault) => {
    // Keeps the expected errors off the console and counts them. The spy is made anew in each of
    // the three runs and restored at the end, so the counts do not add up.
    const logged = vi.spyOn(console, 'error').mockImplementation(() => {});
    const store = startStore(
      channel.setBoards([board], 'b'),
      quill.setPages([{ ...mockPage, pageId: 'p' }], ''),
      quill.setFrames([new PageFrames('p', [frame])]),
      annotation.setAnnotations(CommentThread, [new ThreadAnnotation({ id: 't' })]),
      annotation.setAnnotations(Sticker, [localSticker]),
      comment.setCommentThreads([new OlderThread({ thread_id: 'o' })]),
    );
    // Taken after seeding and before the first starter. The toBe checks below compare references,
    // so a slice rebuilt with equal values would fail them too.
    const before = store.getState();

    // The pattern covers paths under /v1/, so the request to /dev-tools/faults that lifts the
    // fault still gets through.
    await devTool(service, 'faults', { kind: fault, path: '/v1/*' });
    // Nothing is awaited between the dispatches, so workflows on the same board, page and thread
    // overlap while they fail.
    const callbacks = [...loud, ...silent].map((start) => {
      const callback = vi.fn();
      store.dispatch(start(callback));
      return callback;
    });
    await vi.waitFor(() => {
      for (const callback of callbacks) expect(callback).toHaveBeenCalled();
    }, 5000);
    await fetch(`${service.url}/dev-tools/faults`, { method: 'DELETE' });

    for (const callback of callbacks) {
      // Demands one call with one argument. Further keys are allowed, since workflows with errorAs
      // add the error itself to the answer.
      expect(callback.mock.calls).toEqual([[expect.objectContaining({ errMsg: 'failed' })]]);
    }
    expect(logged).toHaveBeenCalledTimes(loud.length);
    // Joining turns the logged arguments into one text, in which the token of the signed-in user
    // must not appear.
    expect(logged.mock.calls.join()).not.toContain(accessToken);
    logged.mockRestore();

    const state = store.getState();
    // No folder f is seeded, so even renameFolder and toggleFolderStar, which show their change
    // before asking, leave this slice as it was.
    expect(state.channel).toBe(before.channel);
    expect(state.auth).toBe(before.auth);
    expect(state.quill.pages).toBe(before.quill.pages);
    expect(state.annotation.sticker.annotations).toEqual([]);
    // What the user has moved or read stays so.
    expect(state.annotation.thread.annotations).toMatchObject([
      { message: '', resolved: false, comments: [], position: place, readRecord: { readUntil: 3 } },
    ]);
    // The thread is still listed although its deletion was started, and its message is empty again
    // after the failed edit. The position and the read mark stay, like those of the other thread.
    expect(state.comment.commentThreads).toMatchObject([
      { message: '', resolved: true, comments: [], x: 5, readRecord: { read_until: 3 } },
    ]);
    // An error that escaped from a workflow could have stopped the sagas of this store. A success
    // on the same store shows that they still run.
    expect(await outcomeOf(store, team.sagaListTeams)).toMatchObject({ errMsg: 'success' });
  },
);
