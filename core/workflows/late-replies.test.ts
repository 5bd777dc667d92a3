/*
 * Runs the sagas against a store while replies of the spied API are held back, so that other
 * actions land between a request and its answer. Two tables pair an API operation with the saga
 * that calls it; their tests start the saga, dispatch a competing change, release the answer and
 * compare the state with what it was just before. Later tests cover requests that queue behind one
 * another, and stickers that are moved, deleted or reported before the service has answered their
 * creation. Most replies resolve by hand, so the order of dispatching and answering is the
 * substance of each test.
 */
import { afterEach, describe, expect, test, vi } from 'vitest';
import { addLocalOrDriveApi, getApi, setBoardSource } from '../api/current-api';
import type { ApiDispatcher } from '../api/dispatch/api-dispatcher';
import { AnnotationMapController } from '../live/controllers/annotation-map';
import { annotationType } from '../model/annotations/kinds';
import { clearIdMaps } from '../model/annotations/local-ids';
import { StickerAnnotation } from '../model/annotations/sticker-annotation';
import { ThreadAnnotation } from '../model/annotations/thread-annotation';
import { ThreadComment } from '../model/annotations/thread-comment';
import { mockPage } from '../model/boards/page-info';
import { Comment, CommentThread } from '../model/comments/comment-thread';
import { EditComment } from '../model/comments/edit-records';
import { EditFrame, PageFrame, PageFrames } from '../model/frames/page-frame';
import { Rect } from '../model/geometry/rect';
import { Avatar } from '../model/guests/avatar';
import { type AppAction, actions } from '../store/actions';
import type { AppState } from '../store/state';
import { makeBoard } from '../store/testing';
import { holdAnswers } from '../testing/hold-answers';
import { outcomeOf, type Start, startStore } from './testing';

const { quill, annotation, channel, thread, comment } = actions;

const page = { ...mockPage, pageId: 'late' };
/**
 * The fields that the thread, sticker and comment records of the mocked replies have in common.
 * Its x of 1 matters below: it is the place a creation's reply claims for a sticker that was moved
 * meanwhile.
 */
const onPage = { page_id: 'late', x: 1, y: 2, message: '', order: 1, created_at: 1, update_at: 1 };
/**
 * Addressed to the board on the left; tests that open board b override the boardId when they
 * spread this.
 */
const creation = { boardId: 'left', pageId: 'late', body: { message: '', x: 1, y: 2 } };
/**
 * Passed as the sticker already shown for the request. The thread row passes null in the same
 * position.
 */
const local = new StickerAnnotation({ id: 'local' });

/** What the service answers, by operation. */
const replies = {
  createPage: page,
  clonePages: { pages: [page] },
  undeletePages: { pages: [page] },
  listPages: { pages: [page] },
  getBoardFrames: [new PageFrames('late')],
  addFrame: new PageFrame({ frameId: 'f' }),
  addAnnotationThread: { thread: { ...onPage, thread_id: 't', edit_at: 1, resolved: false } },
  addAnnotationSticker: { sticker: { ...onPage, sticker_id: 's' } },
  setThreadsAlwaysShow: undefined,
};

/**
 * Each row gives the operation to hold back, how to start its saga, and the page count expected of
 * the left board afterwards. That board starts with 3 pages, so the three operations whose reply
 * brings one page must end at 4 and the others at 3.
 */
const cases: [keyof typeof replies, Start, pageCount: number][] = [
  ['createPage', (callback) => quill.sagaCreatePage('left', '', true, callback), 4],
  ['clonePages', (callback) => quill.sagaClonePages('left', ['p'], callback), 4],
  ['undeletePages', (callback) => quill.sagaUndeletePages('left', ['p'], callback), 4],
  ['getBoardFrames', quill.sagaLoadBoardFrames, 3],
  ['addFrame', (callback) => quill.sagaAddPageFrame(new EditFrame('left', 'late'), callback), 3],
  [
    'addAnnotationThread',
    (callback) =>
      annotation.sagaAddAnnotation(
        { ...creation, type: annotationType.CommentThread },
        new Avatar(),
        null,
        callback,
      ),
    3,
  ],
  [
    'addAnnotationSticker',
    (callback) =>
      annotation.sagaAddAnnotation(
        { ...creation, type: annotationType.Sticker },
        new Avatar(),
        local,
        callback,
      ),
    3,
  ],
  [
    'setThreadsAlwaysShow',
    (callback) =>
      annotation.sagaAnnotationAlwaysShow('left', annotationType.CommentThread, true, callback),
    3,
  ],
];

// The spies sit on an API object that all tests share, and the id maps outlive a store. Without
// this reset a mocked answer or a link between a local id and a service id would reach the next
// test.
afterEach(() => {
  vi.restoreAllMocks();
  clearIdMaps();
});

test.each(cases)(
  'what %s brings stays out of the board opened since',
  async (name, start, pageCount) => {
    const left = makeBoard('left', { pageCount: 3 });
    const next = makeBoard('next', { pageCount: 7 });
    const store = startStore(channel.setBoards([left, next], 'left'));
    // The promise runs its executor at once, so the real resolver has replaced this empty function
    // before it can be called.
    let answer = () => {};
    const reply = new Promise((resolve) => {
      answer = () => resolve(replies[name]);
    });
    // The operation differs from row to row and no single reply type fits them all, hence the
    // cast.
    vi.spyOn(getApi(), name).mockReturnValue(reply as never);

    // The saga must start while the left board is still active. Swapping this with the next
    // statement would make the request belong to a board that is already closed, and the reply
    // would no longer be late.
    const outcome = outcomeOf(store, start);
    store.dispatch(channel.setActiveBoard(next));
    // Taken after the switch and before the answer. The checks with toBe compare identity, so even
    // a reply that wrote equal content into the open board's state would fail them.
    const { quill: canvas, annotation: annotations } = store.getState();
    answer();
    expect(await outcome).toMatchObject({ errMsg: 'success' });

    const state = store.getState();
    expect(state.quill).toBe(canvas);
    expect(state.annotation).toBe(annotations);
    expect(state.channel.activeBoard).toBe(next);
    // The count belongs to the list of boards and not to the open canvas, so it still has to
    // follow the reply: createPage takes the left board from 3 to 4 while the next one keeps its
    // 7.
    expect(state.channel.boards.map((board) => board.pageCount)).toEqual([pageCount, 7]);
  },
);

// Both lists answer with what was true when they were asked for. The changes dispatched before the
// answer have to be merged over them.
test('what changes while a list is on its way is not undone by the older list', async () => {
  const old = ['kept', 'deleted'].map((boardId) => makeBoard(boardId));
  const frames = [new PageFrames('late', [new PageFrame({ frameId: 'deleted' })])];
  const store = startStore(
    channel.setActiveChannelId('smart.ALL_BOARDS'),
    channel.setBoards(old, 'kept'),
    quill.setFrames(frames),
  );
  // Builds a mock that dispatches the given changes when it is called and returns its reply only
  // afterwards, so that each change falls between the request and the answer.
  const replyAfter =
    <Reply>(reply: Reply, ...changes: AppAction[]) =>
    async () => {
      // Like events of the live session, after the step that sent the request.
      await undefined;
      for (const change of changes) store.dispatch(change);
      return reply;
    };
  vi.spyOn(getApi(), 'listUserBoardRecords').mockResolvedValue([]);
  // The reply still lists the boards kept and deleted under their first names. With the changes
  // applied, kept is renamed, deleted is gone and new has joined.
  vi.spyOn(getApi(), 'listBoards').mockImplementation(
    replyAfter(
      { boards: old },
      channel.addBoards([makeBoard('new')]),
      channel.deleteBoards(['deleted']),
      channel.updateBoardFields('kept', { boardName: 'renamed' }),
      // A visit to another channel, whose boards are not to follow the user back.
      channel.setActiveChannelId('smart.TEMPLATES'),
      channel.addBoards([makeBoard('template')]),
      channel.setActiveChannelId('smart.ALL_BOARDS'),
    ),
  );
  // The old list holds the frame called deleted and lacks the one called new, so taking the reply
  // as it is would be wrong on both counts.
  vi.spyOn(getApi(), 'getBoardFrames').mockImplementation(
    replyAfter(
      frames,
      quill.addPageFrame(new PageFrame({ frameId: 'new', index: 0 }), 'late'),
      quill.deletePageFrame('deleted', 'late'),
    ),
  );

  // The saga's callback resolves this promise, so the state is read only once the saga has
  // reported back.
  await new Promise<void>((resolve) => store.dispatch(channel.sagaLoadBoards(resolve)));
  const { boards } = store.getState().channel;
  // Sorting keeps the check independent of the order in which the merge leaves the boards. That no
  // template appears shows that boards added during the visit to the other channel are left out
  // too.
  expect(boards.map(({ boardName }) => boardName).sort()).toEqual(['new', 'renamed']);

  await outcomeOf(store, quill.sagaLoadBoardFrames);
  expect(store.getState().quill.frames).toMatchObject([{ frames: [{ frameId: 'new' }] }]);
});

/**
 * These rectangles and the frames below differ only in their right edge, so one number tells the
 * values apart: 0 at the start, 1 for the late request and 2 for the newer change.
 */
const rectOf = (right: number) => new Rect(0, 0, right, 1);
const framed = (right: number) => new EditFrame('b', 'late', { frameId: 'f', right });
const inThread = {
  type: annotationType.CommentThread,
  boardId: 'b',
  pageId: 'late',
  threadId: 't',
};
/**
 * One object for the whole module: the editCommentMessage row writes its message into it when it
 * starts, so another row that used it would see that message.
 */
const inOldThread = Object.assign(new EditComment('b', 'late'), { threadId: 't', commentId: 'c' });

/** Each reply comes after somebody else's newer change, in a state that shows no value of its own. */
const overtaken: [
  keyof ApiDispatcher,
  Start,
  news: AppAction,
  shown: (state: AppState) => unknown,
][] = [
  [
    'setPageName',
    (callback) => quill.sagaSetPageName('b', 'late', 'older', callback),
    quill.setPageName('late', 'newer'),
    ({ quill }) => quill.pages[0]?.name,
  ],
  [
    'setPageLandingRect',
    (callback) => quill.sagaSetPageLandingRect('b', 'late', rectOf(1), callback),
    quill.setPageLandingRect('late', rectOf(2)),
    ({ quill }) => quill.pages[0]?.landingRect,
  ],
  [
    'createPage',
    (callback) => quill.sagaCreatePage('b', '', true, callback),
    channel.updateBoardFields('b', { pageCount: 2 }),
    ({ channel }) => channel.activeBoard.pageCount,
  ],
  [
    'updateFrameRect',
    (callback) => quill.sagaUpdateFrameRect(framed(1), callback),
    quill.updatePageFrameRect(framed(2), 'late'),
    ({ quill }) => quill.frames[0]?.frames[0]?.right,
  ],
  [
    'setBoardName',
    (callback) => channel.sagaRenameBoard(makeBoard('b'), 'older', callback),
    channel.updateBoardFields('b', { boardName: 'newer' }),
    ({ channel }) => channel.activeBoard.boardName,
  ],
  [
    'addAnnotationThread',
    (callback) =>
      annotation.sagaAddAnnotation(
        { ...creation, boardId: 'b', type: annotationType.CommentThread },
        new Avatar(),
        null,
        callback,
      ),
    annotation.delete(annotationType.CommentThread, 'new'),
    ({ annotation }) => annotation.thread.annotations.map(({ id }) => id),
  ],
  [
    'editAnnotationThread',
    (callback) => thread.sagaEditMessage({ ...inThread, body: { message: 'older' } }, callback),
    thread.editMessage('t', 'newer'),
    ({ annotation }) => annotation.thread.annotations[0]?.message,
  ],
  [
    'resolveAnnotationThread',
    (callback) => thread.sagaSetResolved({ ...inThread, body: {} }, true, callback),
    thread.resolve('t', false),
    ({ annotation }) => annotation.thread.annotations[0]?.resolved,
  ],
  [
    'addThreadComment',
    (callback) =>
      thread.sagaAddComment({ ...inThread, body: { message: '' } }, new Avatar(), callback),
    thread.deleteComment('t', 'new'),
    ({ annotation }) => annotation.thread.annotations[0]?.comments.length,
  ],
  [
    'editThreadComment',
    (callback) =>
      thread.sagaEditCommentMessage(
        { ...inThread, commentId: 'c', body: { message: 'older' } },
        callback,
      ),
    thread.editCommentMessage('t', 'c', 'newer'),
    ({ annotation }) => annotation.thread.annotations[0]?.comments[0]?.message,
  ],
  [
    'editCommentMessage',
    (callback) =>
      comment.sagaEditCommentMessage(Object.assign(inOldThread, { message: 'older' }), callback),
    comment.editCommentMessage('t', 'c', 'newer'),
    ({ comment }) => comment.commentThreads[0]?.comments[0]?.message,
  ],
];

// The last element of a row selects the value at stake. For setPageName the request asks for the
// name older, the news sets newer, and the answer that comes last must leave newer in place.
test.each(overtaken)(
  'a late reply to %s leaves newer news alone',
  async (name, start, news, shown) => {
    // One starting state serves all rows: board b with one page, a frame whose right edge is 0,
    // and thread t with comment c, held both as an annotation and as a comment thread.
    const store = startStore(
      channel.setBoards([makeBoard('b', { pageCount: 1 })], 'b'),
      quill.setPages([page]),
      quill.setFrames([new PageFrames('late', [framed(0)])]),
      annotation.setAnnotations(annotationType.CommentThread, [
        new ThreadAnnotation({
          id: 't',
          comments: [new ThreadComment({ threadId: 't', commentId: 'c' })],
        }),
      ]),
      comment.setCommentThreads([
        new CommentThread({
          thread_id: 't',
          comments: [new Comment({ thread_id: 't', comment_id: 'c' })],
        }),
      ]),
    );
    let answer = () => {};
    const reply = new Promise((resolve) => {
      // One reply carries what the different operations bring: the page, a thread with the id new,
      // and a comment with the id new inside thread t. Two rows have deleted that id before the
      // reply arrives, so it must not be added afterwards.
      const made = { ...onPage, edit_at: 1, resolved: false, thread_id: 'new', comment_id: 'new' };
      answer = () => resolve({ ...page, thread: made, comment: { ...made, thread_id: 't' } });
    });
    // The cast only gives spyOn one definite method to type; at run time the operation of the row
    // is replaced.
    vi.spyOn(getApi(), name as 'createPage').mockReturnValue(reply as never);

    const outcome = outcomeOf(store, start);
    store.dispatch(news);
    // The expected value is read after the news and before the answer. In the createPage row it is
    // 2, a count that already includes the new page, so the reply must not raise it to 3.
    const newest = shown(store.getState());
    answer();
    expect(await outcome).toMatchObject({ errMsg: 'success' });
    // Equality by content is needed here, because the selector that maps annotations to their ids
    // builds a new array on each call.
    expect(shown(store.getState())).toEqual(newest);
  },
);

test('of replies that overtake each other, the one to the last request counts', async () => {
  const store = startStore(channel.setBoards([makeBoard('b')], 'b'), quill.setPages([page]));
  const answers: (() => void)[] = [];
  // Each call leaves its own resolver in the list, so the test can choose which request is
  // answered first.
  vi.spyOn(getApi(), 'setPageName').mockImplementation(
    () => new Promise((resolve) => answers.push(() => resolve(undefined))),
  );
  const outcomes = ['first', 'last'].map((name) =>
    outcomeOf(store, (callback) => quill.sagaSetPageName('b', 'late', name, callback)),
  );
  // Taking from the end answers the latest request first. The timer lets the sagas run on, so a
  // request that goes out only after an earlier answer has added its resolver before the length is
  // checked again.
  while (answers.length > 0) {
    answers.pop()?.();
    await new Promise((resolve) => setTimeout(resolve));
  }
  // Both sagas have to finish before the name is read; an unanswered request would keep the test
  // waiting here until it times out.
  await Promise.all(outcomes);
  expect(store.getState().quill.pages[0]?.name).toBe('last');
});

// The saga for resolving takes a second argument, so its row wraps it to fit the call with a
// single record that the test makes for all rows.
test.each([
  ['editCommentThread', comment.sagaEditThreadMessage],
  ['editCommentMessage', comment.sagaEditCommentMessage],
  ['moveThread', comment.sagaMoveThread],
  ['resolveThread', (asked: EditComment) => comment.sagaResolveThread(asked, false)],
] as const)('%s waits for what was asked before', async (name, start) => {
  const store = startStore();
  const asking = holdAnswers(getApi(), name);
  for (const message of ['first', 'last']) {
    // A fresh record for each message, since Object.assign writes into its target. With a shared
    // one both requests would read last and the order could not be checked.
    store.dispatch(start(Object.assign(new EditComment('b', 'p'), { message }) as never));
  }
  // Both actions have been dispatched by now, yet only the first request may have gone out. The
  // second has to follow the first one's answer.
  expect(asking.asked).toMatchObject([{ message: 'first' }]);
  await asking.answer({ thread: {} } as never);
  expect(asking.asked).toMatchObject([{ message: 'first' }, { message: 'last' }]);
  await asking.answer({ thread: {} } as never);
});

test('what waits for its turn reaches the board it is for, though one of the device is open', async () => {
  const store = startStore(channel.setBoards([makeBoard('b')], 'b'), quill.setPages([page]));
  const onDevice = { setPageName: vi.fn() };
  addLocalOrDriveApi('local', onDevice as never);
  let answer = () => {};
  // The first call waits for the test and later calls resolve at once. The source is named
  // explicitly because the current one changes during the test.
  const setPageName = vi
    .spyOn(getApi('plim'), 'setPageName')
    .mockReturnValueOnce(new Promise((resolve) => (answer = () => resolve(undefined as never))))
    .mockResolvedValue(undefined as never);
  const rename = (name: string) =>
    outcomeOf(store, (callback) => quill.sagaSetPageName('b', 'late', name, callback));
  const outcomes = [rename('first'), rename('last')];
  // The switch happens while the second rename still waits for the first. When its turn comes the
  // device is the current source, but the request must go where it was meant to go when it was
  // asked.
  setBoardSource('local', 'd');
  answer();
  await Promise.all(outcomes);
  // The source is module state that the cleanup after each test does not touch. It is put back
  // before the checks, so that a failing one cannot leave the device selected for later tests.
  setBoardSource('plim', '');
  expect(setPageName).toHaveBeenLastCalledWith({ boardId: 'b', pageId: 'late', name: 'last' });
  expect(onDevice.setPageName).not.toHaveBeenCalled();
});

test('a move that somebody else undid for a moment is shown when the service tells of it', async () => {
  const at = (x: number) => ({ x, y: 0, magnet_id: '0', offset_x: 0, offset_y: 0 });
  // What the service tells of a move: the place and the stamp that orders it among other updates.
  const told = (x: number, update_at: number) =>
    annotation.updatePositionAndMagnet({
      type: annotationType.Sticker,
      id: 's',
      update_at,
      position: at(x),
    });
  // Dated before the stamps 1 and 2, so that both reports below are newer than the sticker itself.
  const store = startStore(
    annotation.add(new StickerAnnotation({ id: 's', updateAt: new Date(0) })),
  );
  vi.spyOn(getApi(), 'moveAnnotationSticker').mockImplementation(async () => {
    // Dispatched inside the mock, so the other user's move to 1 lands after the request for 2 was
    // sent and before its reply.
    store.dispatch(told(1, 1));
    return { sticker: { ...onPage, ...at(2), sticker_id: 's', update_at: 2 } };
  });
  const move = { ...creation, type: annotationType.Sticker, stickerId: 's', body: at(2) };
  await outcomeOf(store, (callback) => annotation.sagaMoveAnnotation(move, callback));
  // This report repeats the place and the stamp of the reply. It must still end with 2 on the
  // screen and not be passed over in favour of the 1 shown in between.
  store.dispatch(told(2, 2));
  // The state holds the sticker both in the list and as the last one updated, and the two have to
  // agree.
  expect(store.getState().annotation.sticker).toMatchObject({
    annotations: [{ position: { worldX: 2 } }],
    lastUpdated: { position: { worldX: 2 } },
  });
});

/** A board with a sticker that the service doesn't know yet. */
function startWithSticker() {
  const store = startStore(channel.setBoards([makeBoard('b')], 'b'));
  const links = new AnnotationMapController();
  // The controller sees the state once before the sticker exists and then after each change of the
  // store. The subscription has to precede the add below, or that change would go by unseen.
  const update = () => links.onUpdate(store.dispatch, store.getState());
  update();
  store.subscribe(update);
  const request = { ...creation, boardId: 'b', type: annotationType.Sticker };
  // The sticker has an id of its own before any request is sent. Tests address it by shown.id,
  // while the service will call it s.
  const shown = StickerAnnotation.fromLocalCreation(request, new Avatar());
  store.dispatch(annotation.add(shown));
  return { store, request, shown };
}

test('a sticker that is moved before the service knows of it stays where it was put', async () => {
  const { store, request, shown } = startWithSticker();
  let answer = () => {};
  vi.spyOn(getApi(), 'addAnnotationSticker').mockReturnValue(
    new Promise((resolve) => {
      answer = () => resolve(replies.addAnnotationSticker);
    }),
  );
  // The mock echoes the place it was asked for, so a request with a wrong body would show in the
  // final position.
  const move = vi.spyOn(getApi(), 'moveAnnotationSticker').mockImplementation(async ({ body }) => ({
    sticker: { ...onPage, ...body, sticker_id: 's', update_at: 2 },
  }));
  const made = outcomeOf(store, (callback) =>
    annotation.sagaAddAnnotation(request, new Avatar(), shown, callback),
  );
  const body = { x: 9, y: 2, magnet_id: '0', offset_x: 0, offset_y: 0 };
  const moved = outcomeOf(store, (callback) =>
    annotation.sagaMoveAnnotation({ ...request, stickerId: shown.id, body }, callback),
  );
  answer();
  await made;
  const place = () => store.getState().annotation.sticker.annotations[0]?.position.worldX;
  // The reply to the creation says x is 1, but the move to 9 is already asked for and must stay on
  // the screen.
  expect(place()).toBe(9);
  expect(await moved).toMatchObject({ errMsg: 'success' });
  // The move was dispatched with the local id. It can only be sent with the service's id, which is
  // known once the creation is answered.
  expect(move).toHaveBeenCalledWith(expect.objectContaining({ stickerId: 's' }));
  expect(place()).toBe(9);
});

test('a sticker that is deleted before the service knows of it goes once it does', async () => {
  const { store, request, shown } = startWithSticker();
  const making = holdAnswers(getApi(), 'addAnnotationSticker');
  const remove = vi.spyOn(getApi(), 'deleteAnnotationSticker').mockResolvedValue({ status: 200 });
  store.dispatch(annotation.sagaAddAnnotation(request, new Avatar(), shown));
  const deleted = outcomeOf(store, (callback) =>
    annotation.sagaDeleteAnnotation({ ...request, stickerId: shown.id, body: {} }, callback),
  );
  // This reply ties the local id to s, which the waiting deletion needs before it can be sent.
  await making.answer(replies.addAnnotationSticker as never);
  expect(await deleted).toMatchObject({ errMsg: 'success' });
  expect(remove).toHaveBeenCalledWith(expect.objectContaining({ stickerId: 's' }));
  // The reply to the creation must not bring the deleted sticker back into the list.
  expect(store.getState().annotation.sticker.annotations).toEqual([]);
});

// The flag tells whether the creation is answered before the moves are asked for or only after the
// board has been left.
test.each([
  ['its making is answered', false],
  ['an earlier move is answered', true],
])('a sticker gets its last place though its board is left before %s', async (_, isMade) => {
  const { store, request, shown } = startWithSticker();
  const making = holdAnswers(getApi(), 'addAnnotationSticker');
  const moving = holdAnswers(getApi(), 'moveAnnotationSticker');
  const answerMaking = () => making.answer(replies.addAnnotationSticker as never);
  store.dispatch(annotation.sagaAddAnnotation(request, new Avatar(), shown));
  if (isMade) await answerMaking();
  for (const x of [5, 9]) {
    const body = { x, y: 2, magnet_id: '0', offset_x: 0, offset_y: 0 };
    store.dispatch(annotation.sagaMoveAnnotation({ ...request, stickerId: shown.id, body }));
  }
  // In both rows the board is left before the first move is answered, so the move to 9 is sent
  // while another board is open.
  store.dispatch(channel.setActiveBoard(makeBoard('next')));
  if (!isMade) await answerMaking();
  // Only the first move needs an answer, as that is what lets the second one go out; the test
  // looks at what was asked, not at the final state.
  await moving.answer({ sticker: { update_at: 2 } });
  expect(moving.asked).toMatchObject([
    { boardId: 'b', stickerId: 's', body: { x: 5 } },
    { boardId: 'b', stickerId: 's', body: { x: 9 } },
  ]);
});

describe('a sticker whose maker gets no answer', () => {
  // Starts a creation whose request the test can reject, and hands out the means to report the
  // sticker as the service would, before or after that failure.
  const make = () => {
    const { store, request, shown } = startWithSticker();
    let fail = () => {};
    vi.spyOn(getApi(), 'addAnnotationSticker').mockReturnValue(
      new Promise((_resolve, reject) => {
        fail = () => reject(new Error('lost'));
      }),
    );
    vi.spyOn(console, 'error').mockImplementation(() => {});
    const outcome = outcomeOf(store, (callback) =>
      annotation.sagaAddAnnotation(request, new Avatar(), shown, callback),
    );
    // The report carries the service's id s together with the local id, by which the sticker on
    // the screen can be recognised as the same one.
    const report = () =>
      store.dispatch(annotation.add(new StickerAnnotation({ id: 's' }), false, shown.id));
    const listed = () => store.getState().annotation.sticker.annotations.map(({ id }) => id);
    return { outcome, fail: () => fail(), report, listed, shown };
  };

  test('stays when the service has told of it', async () => {
    const { outcome, fail, report, listed, shown } = make();
    report();
    fail();
    // The request was lost, but the report shows that the sticker was made, so the creation counts
    // as a success and keeps its local id.
    expect(await outcome).toMatchObject({ errMsg: 'success', data: { id: shown.id } });
    expect(listed()).toEqual([shown.id]);
  });

  test('comes back when the service tells of it later', async () => {
    const { outcome, fail, report, listed, shown } = make();
    fail();
    expect(await outcome).toMatchObject({ errMsg: 'failed' });
    expect(listed()).toEqual([]);
    report();
    // The sticker returns under its local id and not as s, so whatever still refers to that id
    // finds it.
    expect(listed()).toEqual([shown.id]);
  });
});
