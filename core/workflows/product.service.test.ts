/*
 * Runs clients against one service started for these tests and checks that what one client changes
 * shows up in the state of another. The first test signs one user in on two devices, the second
 * puts two users in one workspace. Workflows are dispatched through `done`, which waits for their
 * callback, while `list` and `goTo` poll the state until live events have arrived. Within a test
 * the steps build on each other: boards, folders and the open page carry over from one step to the
 * next, so their order matters.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { type RunningService, startService } from '../../service';
import { cookieFetch } from '../../service/testing/cookie-fetch';
import { devTool } from '../../service/testing/dev-tool';
import type { Annotation } from '../model/annotations/annotation';
import { annotationType } from '../model/annotations/kinds';
import type { BoardInfo } from '../model/boards/board-info';
import type { ChannelInfo } from '../model/channels/channel-info';
import { SmartChannels } from '../model/channels/smart-channels';
import { EditFrame } from '../model/frames/page-frame';
import { createOfflineAvatarFromUser } from '../model/guests/create-avatar';
import { actions, type NewBoard } from '../store/actions';
import { type Client, startClient } from '../testing/client';
import { WebSocket } from '../testing/web-socket';
import type { Start } from './testing';

const { annotation, channel, quill, team, thread } = actions;
const { ALL_BOARDS, PRIVATE_BOARDS, STARRED_BOARDS, DELETED_BOARDS } = SmartChannels;

let service: RunningService;
const clients: Client[] = [];
beforeAll(async () => {
  vi.stubGlobal('fetch', cookieFetch());
  vi.stubGlobal('WebSocket', WebSocket);
  vi.spyOn(console, 'info').mockImplementation(() => {});
  service = await startService({ port: 0, quiet: true });
});
afterAll(async () => {
  // The clients stop first, so that none is still running when the service closes.
  for (const client of clients) client.stop();
  await service.close();
  vi.unstubAllGlobals();
});

async function start(email: string, device: string): Promise<Client> {
  const client = await startClient(service, email, { device, hasWorkflows: true });
  // Kept at once, so that `afterAll` stops the client even if its test fails halfway.
  clients.push(client);
  return client;
}

/** Events of a burst reach a state up to half a second late. */
const soon = { timeout: 5000 };

/** Both come to list these boards. */
async function list(clients: Client[], ...expected: Partial<BoardInfo>[]): Promise<void> {
  // An array in `toMatchObject` must also have the same length, so the expected boards are the
  // whole list, though each may name only some fields. Called without any, this waits until the
  // list is empty.
  for (const client of clients) {
    await expect.poll(() => client.state.channel.boards, soon).toMatchObject(expected);
  }
}

async function goTo(channelId: string, ...clients: Client[]): Promise<void> {
  for (const client of clients) {
    client.dispatch(channel.setActiveChannelId(channelId));
    await expect.poll(() => client.state.channel.boardsState, soon).toBe('DONE');
  }
}

/** Starts a workflow and waits until it has succeeded. */
async function done<Data>({ dispatch }: Client, start: Start): Promise<Data> {
  // The promise resolves on failure too, so a failed workflow shows in the check of `errMsg` below
  // instead of hanging until the test times out.
  const outcome = await new Promise<{ errMsg: string; data?: unknown }>((resolve) =>
    dispatch(start((result) => resolve(result as { errMsg: string }))),
  );
  expect(outcome.errMsg).toBe('success');
  return outcome.data as Data;
}

// Each poll may take up to five seconds, so the test as a whole gets a minute.
test('what is done on one device shows on the other', { timeout: 60_000 }, async () => {
  // The same address with two device names gives two clients of one user.
  const tablet = await start('maya@test.example', 'pad');
  const phone = await start('maya@test.example', 'mobile');
  // The phone's own copy of this module, which remembers the identifiers that it gave.
  const { StickerAnnotation } = await import('../model/annotations/sticker-annotation');

  const both = [tablet, phone];

  // Both lists begin empty, so the single board expected further down is all there is.
  await list(both);
  const { boardId } = await done<NewBoard>(tablet, (callback) =>
    channel.sagaNewBoard(PRIVATE_BOARDS, 'Garden', {}, callback),
  );
  await list(both, { boardId, boardName: 'Garden' });
  // A function, so that each later step passes the open board as it is by then, with its new name
  // or star, and not the record from its creation.
  const board = () => tablet.state.channel.activeBoard;
  expect(board()).toMatchObject({ boardId, isOwner: true });
  await done(tablet, (callback) => channel.sagaRenameBoard(board(), 'Rose garden', callback));
  await list(both, { boardName: 'Rose garden', isStarred: false });
  // The phone opens the starred boards before there is one, so the board has to enter a list that
  // is already loaded. The tablet stays where it was and sees only the star change.
  await goTo(STARRED_BOARDS.channelId, phone);
  await done(tablet, (callback) => channel.sagaToggleStarOfBoard(board(), callback));
  await list(both, { boardId, isStarred: true });

  // This time the phone acts and the tablet has to hear of it.
  const folder = await done<ChannelInfo>(phone, (callback) =>
    channel.sagaAddFolder('Plans', '', 'private', callback),
  );
  const { channelId: folderId } = folder;
  await expect
    .poll(() => tablet.state.channel.channels.at(-1), soon)
    .toMatchObject({ name: 'Plans' });
  await goTo(folderId, phone);
  await done(tablet, (callback) => channel.sagaAddBoardsToFolderByIds(folder, [boardId], callback));
  await list(both, { boardId, folderId });

  await done(tablet, (callback) => channel.sagaDeleteBoards(folder, [board()], callback));
  await list(both);
  // The deleted board leaves the lists but stays open on the tablet, now marked as deleted.
  expect(board().isDeleted).toBe(true);
  await goTo(DELETED_BOARDS.channelId, ...both);
  await list(both, { boardId, isDeleted: true });
  await done(phone, (callback) => channel.sagaUndeleteBoards(phone.state.channel.boards, callback));
  await list(both);
  await goTo(folderId, ...both);
  // Name, star and folder have to survive the deletion and the return.
  await list(both, {
    boardId,
    boardName: 'Rose garden',
    isStarred: true,
    isDeleted: false,
    folderId,
  });
  // The phone restored the board, so the tablet's open record changes only when the news arrives,
  // hence the poll.
  await expect.poll(() => board().isDeleted, soon).toBe(false);

  // On the board.
  phone.dispatch(channel.setActiveBoard(phone.state.channel.boards[0]));
  // Reduces a client's state to plain values that can be compared in one go: a frame stands for
  // its right edge, and a thread for its message with those of its comments.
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
  // A new board already has one page, whose name is empty.
  await expect.poll(() => content(phone), soon).toMatchObject({ pages: [''] });
  await done(tablet, (callback) => quill.sagaLoadBoardFrames(callback));
  await done(phone, (callback) => quill.sagaLoadBoardFrames(callback));

  await done(phone, (callback) => quill.sagaCreatePage(boardId, '', true, callback));
  // Creating the page has made it the active one on the phone, which is how its identifier is
  // found here.
  const pageId = phone.state.quill.activePageId;
  const frame = new EditFrame(boardId, pageId, { right: 10, bottom: 10 });
  await done(phone, (callback) => quill.sagaAddPageFrame(frame, callback));
  // The tablet has to know the second page before it renames it.
  await expect.poll(() => tablet.state.quill.pages, soon).toHaveLength(2);
  await done(tablet, (callback) => quill.sagaSetPageName(boardId, pageId, 'Beds', callback));

  const me = createOfflineAvatarFromUser(tablet.user);
  const say = (message: string) => ({ boardId, pageId, body: { message, x: 1, y: 2 } });
  const { CommentThread, Sticker } = annotationType;
  const question = { type: CommentThread, ...say('Where do the roses go?') };
  const { id: threadId } = await done<Annotation>(tablet, (callback) =>
    annotation.sagaAddAnnotation(question, me, null, callback),
  );
  // The reply keeps the type and place of the question, but has its own body and names the thread
  // by the identifier that came back for the question.
  const reply = { ...question, threadId, body: { message: 'South' } };
  await done(phone, (callback) => thread.sagaAddComment(reply, me, callback));
  const rose = { type: Sticker, ...say('🌹') };
  const sticker = StickerAnnotation.fromLocalCreation(rose, me);
  // The phone shows the sticker before the service knows of it, then hands the same object to the
  // workflow. The check below expects one rose, so the saved sticker must not appear beside the
  // local one.
  phone.dispatch(annotation.add(sticker, true));
  await done(phone, (callback) => annotation.sagaAddAnnotation(rose, me, sticker, callback));

  for (const client of both) {
    // `toEqual` allows nothing extra, so a doubled page, comment or sticker fails. Of the right
    // edges 0, 0 and 10, the last belongs to the frame added above; the test added neither of the
    // others.
    await expect
      .poll(() => content(client), soon)
      .toEqual({
        pages: ['', 'Beds'],
        frames: [0, 0, 10],
        threads: [['Where do the roses go?', ['South']]],
        stickers: ['🌹'],
        pageCount: 2,
      });
  }
});

test('a workspace is the same for its members', { timeout: 60_000 }, async () => {
  const { team_id: teamId } = await devTool(service, 'workspaces', {
    name: 'Park',
    email: 'ada@test.example',
  });
  await devTool(service, `workspaces/${teamId}/members`, { email: 'ben@test.example' });
  const ada = await start('ada@test.example', 'pad');
  const ben = await start('ben@test.example', 'pad');
  const both = [ada, ben];
  const make = (name: string) =>
    done<NewBoard>(ada, (callback) =>
      channel.sagaNewBoard(ALL_BOARDS, name, { shareType: 'team_edit' }, callback),
    );

  await goTo(ALL_BOARDS.channelId, ...both);
  // Made before a workspace is active, so only Ada is expected to list it.
  await make('Fence');
  await list([ada], { boardName: 'Fence' });
  const [personal] = ada.state.channel.boards;
  for (const { dispatch, session } of both) {
    dispatch(team.setActiveTeamId(teamId));
    // Each client opens its live session anew after choosing the workspace, and is welcomed before
    // anything is made there that the other must hear of.
    session.disconnect(false);
    session.connect();
    await expect.poll(() => session.welcomed, soon).toBe(true);
  }
  // The first board is not part of the workspace, so even Ada's list is empty now.
  await list(both);

  await make('Pond');
  await list(both, { boardName: 'Pond', teamId });
  const [shared] = ada.state.channel.boards;
  const folder = await done<ChannelInfo>(ada, (callback) =>
    channel.sagaAddFolder('Plans', teamId, 'team_edit', callback),
  );
  await expect.poll(() => ben.state.channel.channels.at(-1), soon).toMatchObject({ name: 'Plans' });
  await goTo(folder.channelId, ben);
  // Drops a board that is undefined, which also satisfies the type: `[shared, undefined]` becomes
  // `[shared]`.
  const boards = [shared, personal].flatMap((board) => board ?? []);
  await done(ada, (callback) => channel.sagaAddBoardsToFolder(folder, boards, callback));
  // Both boards are expected to carry the team of the folder, even the one that was made outside
  // the workspace.
  const filed = { teamId, folderId: folder.channelId };
  // Who asks for the list again may have another order.
  for (const client of both) {
    // `toSorted` gives a copy and leaves the state alone. By name, the order is Fence, Pond for
    // either client.
    const inOrder = () =>
      client.state.channel.boards.toSorted(({ boardName: one = '' }, { boardName: other = '' }) =>
        one.localeCompare(other),
      );
    await expect
      .poll(inOrder, soon)
      .toMatchObject(['Fence', 'Pond'].map((boardName) => ({ boardName, ...filed })));
  }

  // Copies appear where they are, and the one who made them is told wherever she is.
  await goTo(STARRED_BOARDS.channelId, ada);
  const copied = [personal?.boardId ?? ''];
  await done(ada, (callback) => channel.sagaCloneBoards(folder, copied, callback));
  // The two filed boards and the copy make three. Ada looks at her starred boards, where the copy
  // must not turn up.
  await expect.poll(() => ben.state.channel.boards, soon).toHaveLength(3);
  await list([ada]);
});
