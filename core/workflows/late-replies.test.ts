import { afterEach, expect, test, vi } from 'vitest';
import { getApi } from '../api/current-api';
import { annotationType } from '../model/annotations/kinds';
import { StickerAnnotation } from '../model/annotations/sticker-annotation';
import { mockPage } from '../model/boards/page-info';
import { EditFrame, PageFrame, PageFrames } from '../model/frames/page-frame';
import { Avatar } from '../model/guests/avatar';
import { type AppAction, actions } from '../store/actions';
import { makeBoard } from '../store/testing';
import { outcomeOf, type Start, startStore } from './testing';

const { quill, annotation } = actions;

const page = { ...mockPage, pageId: 'late' };
const onPage = { page_id: 'late', x: 1, y: 2, message: '', order: 1, created_at: 1, update_at: 1 };
const creation = { boardId: 'left', pageId: 'late', body: { message: '', x: 1, y: 2 } };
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

afterEach(() => void vi.restoreAllMocks());

test.each(cases)(
  'what %s brings stays out of the board opened since',
  async (name, start, pageCount) => {
    const left = makeBoard('left', { pageCount: 3 });
    const next = makeBoard('next', { pageCount: 7 });
    const store = startStore(actions.channel.setBoards([left, next], 'left'));
    let answer = () => {};
    const reply = new Promise((resolve) => {
      answer = () => resolve(replies[name]);
    });
    vi.spyOn(getApi(), name).mockReturnValue(reply as never);

    const outcome = outcomeOf(store, start);
    store.dispatch(actions.channel.setActiveBoard(next));
    const { quill: canvas, annotation: annotations } = store.getState();
    answer();
    expect(await outcome).toMatchObject({ errMsg: 'success' });

    const state = store.getState();
    expect(state.quill).toBe(canvas);
    expect(state.annotation).toBe(annotations);
    expect(state.channel.activeBoard).toBe(next);
    expect(state.channel.boards.map((board) => board.pageCount)).toEqual([pageCount, 7]);
  },
);

test('what changes while a list is on its way is not undone by the older list', async () => {
  const { channel } = actions;
  const old = ['kept', 'deleted'].map((boardId) => makeBoard(boardId));
  const frames = [new PageFrames('late', [new PageFrame({ frameId: 'deleted' })])];
  const store = startStore(
    channel.setActiveChannelId('smart.ALL_BOARDS'),
    channel.setBoards(old, 'kept'),
    quill.setFrames(frames),
  );
  const replyAfter =
    <Reply>(reply: Reply, ...changes: AppAction[]) =>
    async () => {
      // Like events of the live session, after the step that sent the request.
      await undefined;
      for (const change of changes) store.dispatch(change);
      return reply;
    };
  vi.spyOn(getApi(), 'listUserBoardRecords').mockResolvedValue([]);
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
  vi.spyOn(getApi(), 'getBoardFrames').mockImplementation(
    replyAfter(
      frames,
      quill.addPageFrame(new PageFrame({ frameId: 'new', index: 0 }), 'late'),
      quill.deletePageFrame('deleted', 'late'),
    ),
  );

  await new Promise<void>((resolve) => store.dispatch(channel.sagaLoadBoards(resolve)));
  const { boards } = store.getState().channel;
  expect(boards.map(({ boardName }) => boardName).sort()).toEqual(['new', 'renamed']);

  await outcomeOf(store, quill.sagaLoadBoardFrames);
  expect(store.getState().quill.frames).toMatchObject([{ frames: [{ frameId: 'new' }] }]);
});
