import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { type RunningService, startService } from '../../service';
import type { Annotation } from '../model/annotations/annotation';
import { annotationType } from '../model/annotations/kinds';
import { StickerAnnotation } from '../model/annotations/sticker-annotation';
import type { BoardInfo } from '../model/boards/board-info';
import type { ChannelInfo } from '../model/channels/channel-info';
import { SmartChannels } from '../model/channels/smart-channels';
import { EditFrame } from '../model/frames/page-frame';
import { createOfflineAvatarFromUser } from '../model/guests/create-avatar';
import { actions, type NewBoard } from '../store/actions';
import { type Client, startClient } from '../testing/client';
import { cookieFetch } from '../testing/cookie-fetch';
import { WebSocket } from '../testing/web-socket';
import type { Start } from './testing';

const { annotation, channel, quill, thread } = actions;

let service: RunningService;
beforeAll(async () => {
  vi.stubGlobal('fetch', cookieFetch());
  vi.stubGlobal('WebSocket', WebSocket);
  vi.spyOn(console, 'info').mockImplementation(() => {});
  service = await startService({ port: 0, quiet: true });
});
afterAll(async () => {
  await service.close();
  vi.unstubAllGlobals();
});

/** Starts a workflow and waits until it has succeeded. */
async function done<Data>({ dispatch }: Client, start: Start): Promise<Data> {
  const outcome = await new Promise<{ errMsg: string; data?: unknown }>((resolve) =>
    dispatch(start((result) => resolve(result as { errMsg: string }))),
  );
  expect(outcome.errMsg).toBe('success');
  return outcome.data as Data;
}

test('what is done on one device shows on the other', { timeout: 30_000 }, async () => {
  const start = (device: string) =>
    startClient(service, 'maya@test.example', { device, hasWorkflows: true });
  const [tablet, phone] = [await start('pad'), await start('mobile')];

  /** Both come to list the same boards, among them the one that the test is about. */
  const list = async (...expected: Partial<BoardInfo>[]) => {
    const boards = ({ state }: Client) => state.channel.boards;
    await expect.poll(() => boards(tablet)).toMatchObject(expected);
    await expect.poll(() => boards(phone), { timeout: 3000 }).toMatchObject(expected);
  };
  const goTo = (channelId: string, ...clients: Client[]) => {
    for (const { dispatch } of clients) dispatch(channel.setActiveChannelId(channelId));
  };

  await list();
  const { PRIVATE_BOARDS, STARRED_BOARDS, DELETED_BOARDS } = SmartChannels;
  const { boardId } = await done<NewBoard>(tablet, (callback) =>
    channel.sagaNewBoard(PRIVATE_BOARDS, 'Garden', {}, callback),
  );
  await list({ boardId, boardName: 'Garden' });
  const board = () => tablet.state.channel.activeBoard;
  expect(board()).toMatchObject({ boardId, isOwner: true });
  await done(tablet, (callback) => channel.sagaRenameBoard(board(), 'Rose garden', callback));
  await list({ boardName: 'Rose garden', isStarred: false });
  goTo(STARRED_BOARDS.channelId, phone);
  await done(tablet, (callback) => channel.sagaToggleStarOfBoard(board(), callback));
  await list({ boardId, isStarred: true });

  const folder = await done<ChannelInfo>(phone, (callback) =>
    channel.sagaAddFolder('Plans', '', 'private', callback),
  );
  const { channelId: folderId } = folder;
  await expect.poll(() => tablet.state.channel.channels.at(-1)).toMatchObject({ name: 'Plans' });
  goTo(folderId, phone);
  await done(tablet, (callback) => channel.sagaAddBoardsToFolderByIds(folder, [boardId], callback));
  await list({ boardId, folderId });

  await done(tablet, (callback) => channel.sagaDeleteBoards(folder, [board()], callback));
  await list();
  expect(board().isDeleted).toBe(true);
  goTo(DELETED_BOARDS.channelId, tablet, phone);
  await list({ boardId, isDeleted: true });
  await done(phone, (callback) => channel.sagaUndeleteBoards(phone.state.channel.boards, callback));
  await list();
  goTo(folderId, tablet, phone);
  await list({ boardId, boardName: 'Rose garden', isStarred: true, isDeleted: false, folderId });
  await expect.poll(() => board().isDeleted).toBe(false);

  // On the board.
  phone.dispatch(channel.setActiveBoard(phone.state.channel.boards[0]));
  const content = ({ state }: Client) => ({
    pages: state.quill.pages.map(({ name }) => name),
    frames: state.quill.frames.flatMap(({ frames }) => frames.map(({ right }) => right)),
    threads: state.annotation.thread.annotations.map(({ message, comments }) => [
      message,
      comments.map((comment) => comment.message),
    ]),
    stickers: state.annotation.sticker.annotations.map(({ message }) => message),
    pageCount: state.channel.activeBoard.pageCount,
  });
  await expect.poll(() => content(phone)).toMatchObject({ pages: [''] });
  await done(tablet, (callback) => quill.sagaLoadBoardFrames(callback));
  await done(phone, (callback) => quill.sagaLoadBoardFrames(callback));

  await done(phone, (callback) => quill.sagaCreatePage(boardId, '', true, callback));
  const pageId = phone.state.quill.activePageId;
  await done(tablet, (callback) => quill.sagaSetPageName(boardId, pageId, 'Beds', callback));
  const frame = new EditFrame(boardId, pageId, { right: 10, bottom: 10 });
  await done(phone, (callback) => quill.sagaAddPageFrame(frame, callback));

  const me = createOfflineAvatarFromUser(tablet.user);
  const say = (message: string) => ({ boardId, pageId, body: { message, x: 1, y: 2 } });
  const { CommentThread, Sticker } = annotationType;
  const question = { type: CommentThread, ...say('Where do the roses go?') };
  const { id: threadId } = await done<Annotation>(tablet, (callback) =>
    annotation.sagaAddAnnotation(question, me, null, callback),
  );
  const reply = { ...question, threadId, body: { message: 'South' } };
  await done(phone, (callback) => thread.sagaAddComment(reply, me, callback));
  const rose = { type: Sticker, ...say('🌹') };
  const sticker = StickerAnnotation.fromLocalCreation(rose, me);
  phone.dispatch(annotation.add(sticker, true));
  await done(phone, (callback) => annotation.sagaAddAnnotation(rose, me, sticker, callback));

  for (const client of [tablet, phone]) {
    await expect
      .poll(() => content(client), { timeout: 3000 })
      .toEqual({
        pages: ['', 'Beds'],
        frames: [0, 0, 10],
        threads: [['Where do the roses go?', ['South']]],
        stickers: ['🌹'],
        pageCount: 2,
      });
  }
  tablet.stop();
  phone.stop();
});
