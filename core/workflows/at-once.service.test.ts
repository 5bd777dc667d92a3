/*
 * Runs two clients, maya and sam, against one started service and checks what their stores hold
 * after both change the same things, or after one changes them behind the other's back. The
 * service, the clients and the workspace in teamId are made once and shared, so what one test
 * leaves behind is there for the next. Tests dispatch to a client's store to run a workflow, or
 * call its api directly to act as another device would, and then poll the state until the news has
 * come. The last test resets the service and stops sam's session, so tests that need him belong
 * before it.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { RunningService } from '../../service';
import { devTool } from '../../service/testing/dev-tool';
import { annotationType } from '../model/annotations/kinds';
import { SmartChannels } from '../model/channels/smart-channels';
import { EditFrame } from '../model/frames/page-frame';
import { actions } from '../store/actions';
import { getActiveBoardPermission } from '../store/permissions';
import type { Client } from '../testing/client';
import { startTwoClients } from '../testing/two-clients';
import type { Start } from './testing';

const { annotation, channel, quill, team, thread } = actions;
const { CommentThread, Sticker } = annotationType;
const { ALL_BOARDS, DELETED_BOARDS, SHARED_WITH_ME, TEMPLATES } = SmartChannels;

let service: RunningService;
let maya: Client;
let sam: Client;
let teamId: string;
let stop: () => Promise<void>;
beforeAll(async () => {
  ({ maya, sam, stop } = await startTwoClients(async (started) => {
    // Has to be set before makeWorkspace runs, because devTool is handed this variable.
    service = started;
    teamId = await makeWorkspace();
  }));
}, 60_000);
afterAll(() => stop());

/**
 * Resolves with whatever the workflow reports and does not reject on a failure, so a test that
 * depends on success has to look at errMsg. A callback that is not called leaves the promise open
 * until the test times out.
 */
const outcome = ({ dispatch }: Client, start: Start) =>
  new Promise<{ errMsg: string }>((resolve) =>
    dispatch(start((result) => resolve(result as { errMsg: string }))),
  );

/**
 * Each call makes another workspace with maya and sam in it. Tests in which sam leaves one make
 * their own, so that teamId keeps both members for the tests that follow.
 */
async function makeWorkspace(): Promise<string> {
  const park = await devTool(service, 'workspaces', { name: 'Park', email: 'maya@test.example' });
  await devTool(service, `workspaces/${park.team_id}/members`, { email: 'sam@test.example' });
  return park.team_id;
}

/** A canvas of the workspace with a second page, which both may change. */
async function makeBoard() {
  const board = await maya.api.createBoard({ teamId, boardName: 'Garden', shareType: 'team_edit' });
  const { boardId } = board;
  // The tests act on this added page, so deleting it still leaves the canvas its first one.
  const { pageId } = await maya.api.createPage({ boardId });
  return { board, place: { boardId, pageId } };
}

/**
 * Without a place the folder belongs to no workspace. The place is spread last, so it may also
 * replace the name.
 */
const makeFolder = (place: Partial<Parameters<Client['api']['createFolder']>[0]>) =>
  maya.api.createFolder({ folderName: 'Plans', ...place });

const body = { message: 'Why?', x: 1, y: 2 };

/** What two can take away in the same moment, and how; each row makes a thing of its own. */
const deletions: Record<string, () => Promise<Start>> = {
  async 'a comment'() {
    const { place } = await makeBoard();
    const { thread } = await maya.api.addAnnotationThread({ ...place, body });
    // Without a commentId the selection means the thread as a whole; the next row adds one to mean
    // a single reply.
    const select = { type: CommentThread, ...place, threadId: thread.thread_id, body: {} };
    return (callback) => annotation.sagaDeleteAnnotation(select, callback);
  },
  async 'a reply'() {
    const { place } = await makeBoard();
    const made = await maya.api.addAnnotationThread({ ...place, body });
    const inThread = { ...place, threadId: made.thread.thread_id };
    const { comment } = await maya.api.addThreadComment({ ...inThread, body });
    const select = { type: CommentThread, ...inThread, commentId: comment.comment_id, body: {} };
    return (callback) => thread.sagaDeleteComment(select, callback);
  },
  async 'a sticker'() {
    const { place } = await makeBoard();
    const { sticker } = await maya.api.addAnnotationSticker({ ...place, body });
    const select = { type: Sticker, ...place, stickerId: sticker.sticker_id, body: {} };
    return (callback) => annotation.sagaDeleteAnnotation(select, callback);
  },
  async 'a frame'() {
    const { place } = await makeBoard();
    const rect = { left: 0, top: 0, right: 9, bottom: 9 };
    const { frameId } = await maya.api.addFrame({ ...place, ...rect, index: -1 });
    const frame = new EditFrame(place.boardId, place.pageId, { frameId });
    return (callback) => quill.sagaDeletePageFrame(frame, callback);
  },
  async 'a page'() {
    const { place } = await makeBoard();
    return (callback) => quill.sagaDeletePages(place.boardId, [place.pageId], callback);
  },
  async 'a canvas'() {
    const { board } = await makeBoard();
    return (callback) => channel.sagaDeleteBoards(ALL_BOARDS, [board], callback);
  },
  async 'a canvas in the trash'() {
    const { board } = await makeBoard();
    return (callback) => channel.sagaDeleteBoards(DELETED_BOARDS, [board], callback);
  },
  async 'a template'() {
    const template = { teamId, channelId: TEMPLATES.channelId, shareType: 'team_edit' } as const;
    const board = await maya.api.createBoard(template);
    return (callback) => channel.sagaDeleteBoards(TEMPLATES, [board], callback);
  },
  async 'a folder'() {
    const { channelId } = await makeFolder({ teamId, shareType: 'team_edit' });
    return (callback) => channel.sagaDeleteFolder([channelId], teamId, callback);
  },
  async 'the share of a canvas'() {
    const board = await maya.api.createBoard({ boardName: 'Garden' });
    // The canvas is maya's and sam only holds this grant, so it is sam who gives the share up, on
    // both sides of the race.
    await maya.api.grantUsersBoards({ boardIds: [board.boardId], userIds: [sam.user.userId] });
    return (callback) => channel.sagaDeleteBoards(SHARED_WITH_ME, [board], callback);
  },
  async 'the share of a folder'() {
    const { channelId } = await makeFolder({});
    const share = { folderId: channelId, userIds: [sam.user.userId], permission: 'read' } as const;
    await maya.api.shareFolderToUsers(share);
    return (callback) => channel.sagaLeaveFolder(channelId, '', callback);
  },
  async 'the place in a workspace'() {
    // The shared workspace would lose sam for the tests further down, hence one that only this row
    // uses.
    const park = await makeWorkspace();
    return (callback) => team.sagaLeaveTeam(park, callback);
  },
};

test.each(Object.keys(deletions))('%s goes for both who take it away at once', async (name) => {
  // Made once and before either side starts, so that both deletions name the same thing.
  const start = await deletions[name]?.();
  if (!start) throw new Error(`Nothing makes ${name}.`);
  // On two devices of one user where it is theirs.
  const first = /share|place/.test(name) ? sam : maya;
  // Both actions are dispatched before any answer is awaited, and the one that comes too late has
  // to report success as well. For "a frame" maya and sam each send one; for "the share of a
  // folder" the pattern picks sam, who then sends both. The pattern looks at the whole name, so a
  // new row with "share" or "place" anywhere in it runs for sam alone.
  const outcomes = await Promise.all([outcome(first, start), outcome(sam, start)]);
  expect(outcomes.map(({ errMsg }) => errMsg)).toEqual(['success', 'success']);
});

test('what others have deleted for good keeps nothing else from being restored or deleted', async () => {
  const boards = [(await makeBoard()).board, (await makeBoard()).board];
  const boardIds = boards.map(({ boardId }) => boardId);
  await maya.api.deleteBoards({ teamId, channelId: ALL_BOARDS.channelId, boardIds });
  // Both canvases are in the trash by now, and this erases the first for good. Of the ids [a, b],
  // a no longer exists and b can still be restored.
  const gone = { teamId, channelId: DELETED_BOARDS.channelId, boardIds: boardIds.slice(0, 1) };
  await maya.api.deleteBoards(gone);

  const restore: Start = (callback) => channel.sagaUndeleteBoards(boards, callback);
  // The request names the erased canvas too. That one is passed over, and the lookup below finds
  // only the second, out of the trash again.
  expect(await outcome(sam, restore)).toMatchObject({ errMsg: 'success' });
  const found = await maya.api.getBoardByIds({ boardIds });
  expect(found.boards).toMatchObject([{ boardId: boardIds[1], isDeleted: false }]);
  // Only their maker erases them.
  const remove: Start = (callback) => channel.sagaDeleteBoards(DELETED_BOARDS, boards, callback);
  // The records here date from the making of the canvases, not from a listing of the trash as in
  // the next test, and the canvas that sam restored is erased with them. The erased one is named
  // again and must not make this fail.
  expect(await outcome(maya, remove)).toMatchObject({ errMsg: 'success' });
  expect(await maya.api.getBoardByIds({ boardIds })).toEqual({ boards: [] });
});

test.each(['a workspace', 'their own'])(
  'what somebody has restored outlives a trash of %s that was listed before',
  async (name) => {
    const isShared = name === 'a workspace';
    // Empty for the personal space, so that the spreads below add neither a team nor a share type
    // to the requests.
    const space = isShared ? ({ teamId, shareType: 'team_edit' } as const) : {};
    const [restored, erased] = [
      await maya.api.createBoard(space),
      await maya.api.createBoard(space),
    ];
    const boardIds = [restored.boardId, erased.boardId];
    await maya.api.deleteBoards({ ...space, channelId: ALL_BOARDS.channelId, boardIds });
    // What follows happens on another device of the same user.
    const { boards } = await maya.api.listBoards({
      ...space,
      channelId: DELETED_BOARDS.channelId,
    });
    // The trash may also hold what earlier tests deleted, so the list is cut down to these two. It
    // has to be read before the next line restores one of them: the test is about clearing a trash
    // from a list that is out of date.
    const trash = boards.filter(({ boardId }) => boardIds.includes(boardId));
    await maya.api.undeleteBoards({ ...space, boardIds: [restored.boardId] });
    const clear: Start = (callback) => channel.sagaDeleteBoards(DELETED_BOARDS, trash, callback);
    expect(await outcome(maya, clear)).toMatchObject({ errMsg: 'success' });
    const found = await maya.api.getBoardByIds({ boardIds });
    // Only the restored canvas is found, although the stale list named both for erasing.
    expect(found.boards).toMatchObject([{ boardId: restored.boardId, isDeleted: false }]);
  },
);

test('what a quick user changes anew is not undone by news of the change before', async () => {
  const { channelId: folderId } = await makeFolder({});
  const { place } = await makeBoard();
  // The canvas has to be open at maya's, since the look below reads its frames and stickers from
  // her store. The two entries awaited next are its two pages.
  await outcome(maya, (callback) => channel.sagaOpenBoardByBoardId(place.boardId, '', callback));
  await expect.poll(() => maya.state.quill.frames).toHaveLength(2);
  await sam.api.addFrame({ ...place, left: 0, top: 0, right: 9, bottom: 9, index: -1 });
  const { sticker } = await sam.api.addAnnotationSticker({ ...place, body });
  // Puts all that the five changes touch into one string, so that a set can collect the different
  // states the store goes through. "false,false kNone 0 of 2,1" means a folder without star, an
  // overview that is not skipped, has the effect kNone and is at index 0 of two frames, and a
  // sticker at x 1. What has not arrived yet reads as undefined or -1 and does not throw, so
  // polling can go on.
  const look = () => {
    const { annotation, channel, quill } = maya.state;
    const frames = quill.frames.find(({ pageId }) => pageId === place.pageId)?.frames ?? [];
    const overview = frames.findIndex((frame) => frame.isOverview());
    return [
      channel.channels.find(({ channelId }) => channelId === folderId)?.isStarred,
      `${frames[overview]?.skip} ${frames[overview]?.effect} ${overview} of ${frames.length}`,
      annotation.sticker.annotations[0]?.position.worldX,
    ].join();
  };
  // Waits until sam's frame and sticker have arrived, or their news would be counted among the
  // states that are collected later.
  await expect.poll(look).toBe('false,false kNone 0 of 2,1');

  // Starts five changes at once and gives the next call opposite values to undo them with. The
  // skip in the frame is the one before the toggle: the second call passes true, and the overview
  // ends up not skipped. The index goes to 1 and then back to 0, and x goes from 1 to 5 to 7.
  const change = (isOn: boolean, effect: 'kPush' | 'kDissolve', x: number) => {
    const { boardId, pageId } = place;
    const edit = (fields: Partial<EditFrame>) =>
      new EditFrame(boardId, pageId, { frameId: 'overview', ...fields });
    const move = { type: Sticker, ...place, stickerId: sticker.sticker_id, body: { ...body, x } };
    const changes: Start[] = [
      (callback) => channel.sagaToggleFolderStar(folderId, isOn, callback),
      (callback) => quill.sagaToggleFrameSkip(edit({ skip: !isOn }), callback),
      (callback) => quill.sagaSetFrameEffect(edit({ effect }), callback),
      (callback) => quill.sagaReorderFrame(edit({ index: isOn ? 1 : 0 }), callback),
      (callback) => annotation.sagaMoveAnnotation(move, callback),
    ];
    return Promise.all(changes.map((start) => outcome(maya, start)));
  };
  const first = change(true, 'kPush', 5);
  // Starts without waiting for the first round, so answers and news of the first come in when the
  // second is already shown.
  const second = change(false, 'kDissolve', 7);
  const seen = new Set<string>();
  // Subscribed only after both rounds were dispatched, so the values of the second are expected
  // from the first look on. A single step back to kPush or x 5 would add another string to the
  // set, and a store that reported nothing would leave it empty; both fail the comparison.
  const stopLooking = maya.store.subscribe(() => seen.add(look()));
  await Promise.all([first, second]);
  // The service tells of it, too.
  await new Promise((resolve) => setTimeout(resolve, 1500));
  stopLooking();
  expect([...seen]).toEqual(['false,false kDissolve 0 of 2,7']);
});

test('a canvas that is moved out of their sight allows nothing to those who have it open', async () => {
  const { channelId: folderId } = await makeFolder({ teamId, shareType: 'team_edit' });
  const closed = await makeFolder({ teamId, shareType: 'private' });
  const { boardId } = await maya.api.createBoard({ teamId, folderId, shareType: 'private' });
  const boardIds = [boardId];
  // Read through sam's own api, so that the record carries what the service tells him and not what
  // it tells maya.
  const [board] = (await sam.api.getBoardByIds({ boardIds })).boards;
  sam.dispatch(channel.setActiveBoard(board));
  const right = () => getActiveBoardPermission(sam.state);
  await expect.poll(right).toBe('write');
  // Sam could write through the folder that the workspace may edit. The new folder is private to
  // maya, and his open canvas has to learn of it from the news alone.
  await maya.api.addBoardsToFolder({ teamId, folderId: closed.channelId, boardIds });
  await expect.poll(right, { timeout: 5000 }).toBe('none');
});

test('whoever is taken out of a workspace keeps the canvas before their eyes, and may do nothing there', async () => {
  const park = await makeWorkspace();
  // Sam's store has to know the new workspace before it is made the active one below.
  await outcome(sam, team.sagaListTeams);
  const { channelId: folderId } = await makeFolder({ teamId: park, shareType: 'private' });
  await maya.api.shareFolderToUsers({ folderId, userIds: [sam.user.userId], permission: 'write' });
  // The canvas itself is only team_view, while its folder is shared with sam for writing. The poll
  // below expects the stronger right to count.
  const made = { teamId: park, folderId, shareType: 'team_view' } as const;
  const { boardId } = await maya.api.createBoard(made);
  sam.dispatch(team.setActiveTeamId(park));
  sam.dispatch(actions.ui.setHomeVisible(false));
  await outcome(sam, (callback) => channel.sagaOpenBoardByBoardId(boardId, '', callback));
  await expect.poll(() => getActiveBoardPermission(sam.state)).toBe('write');
  // Goes past the store, so sam's client learns of it only from the service, as if somebody else
  // had removed him.
  await sam.api.leaveTeam({ teamId: park });
  await expect.poll(() => getActiveBoardPermission(sam.state), { timeout: 5000 }).toBe('none');
  // The live session comes back for the personal space, and looks at all that is open.
  const open = () => sam.state.channel.activeBoard;
  // The canvas was made as team_view, so "private" shows that the record was fetched again after
  // the removal and is not the one opened before.
  await expect.poll(open, { timeout: 15_000 }).toMatchObject({ boardId, shareType: 'private' });
  expect([sam.state.ui.homeVisible, getActiveBoardPermission(sam.state)]).toEqual([false, 'none']);
});

test('whoever was taken out of a workspace while away comes back to their own space', async () => {
  const park = await makeWorkspace();
  await outcome(sam, team.sagaListTeams);
  sam.dispatch(team.setActiveTeamId(park));
  // Disconnected first, so that no news of the removal reaches the client and only the return can
  // reveal it.
  sam.session.disconnect();
  await sam.api.leaveTeam({ teamId: park });
  sam.session.connect();
  // The check of the active team below looks once and does not poll, so it has to wait for the
  // welcome.
  await expect.poll(() => sam.session.welcomed, { timeout: 15_000 }).toBe(true);
  expect(sam.state.team.activeTeamId).toBe(sam.state.team.teams[0]?.teamId);
}, 20_000);

test('whoever was taken into a workspace while away finds it when the live session is back', async () => {
  sam.session.disconnect();
  const park = await makeWorkspace();
  sam.session.connect();
  // The test asks for no list of teams itself; the new workspace has to come in with the
  // reconnection.
  await expect.poll(() => sam.state.team.teams.map(({ teamId }) => teamId)).toContain(park);
});

test('a session that has run out is not asked for teams, which would end the sign-in', async () => {
  // The spy still lets requests through to the service. Clearing it drops calls noted before this
  // test.
  const asked = vi.spyOn(globalThis, 'fetch').mockClear();
  const paths = () => asked.mock.calls.map(([address]) => new URL(String(address)).pathname);
  await fetch(`${service.url}/dev-tools/reset`, { method: 'POST' });
  await expect.poll(() => sam.session.stage, { timeout: 15_000 }).toBe('STOPPED');
  await expect.poll(paths).toContain('/v1/ping');
  // Leaves time for a request for teams that would follow the ping, since its absence cannot be
  // polled for.
  await new Promise((resolve) => setTimeout(resolve, 100));
  // Before it, lists of the former test may still have been on their way.
  const pingAt = paths().indexOf('/v1/ping');
  expect(paths().slice(pingAt)).not.toContain('/v1/teams/teams');
}, 20_000);
