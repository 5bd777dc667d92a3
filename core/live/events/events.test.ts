/*
 * Sends live messages through a real session handler into a real store, with a fake socket and
 * fake timers in place of network and clock. Plain objects are encoded as wire messages and given
 * to the newest socket; the clock is then moved on, and the test reads the state or the recorded
 * actions. The setup signs in the user "me", opens board "b" with pages 1 to 3 and welcomes two
 * guests, and the tests build on that. Messages can wait their turn, so it matters what is
 * delivered before the clock moves.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getApi } from '../../api/current-api';
import { clearIdMaps, genLocalId } from '../../model/annotations/local-ids';
import { StickerAnnotation } from '../../model/annotations/sticker-annotation';
import { mockPage } from '../../model/boards/page-info';
import { mockChannel } from '../../model/channels/channel-info';
import { folderSorts } from '../../model/channels/folder-sorts';
import { PageFrame } from '../../model/frames/page-frame';
import { mockTeam } from '../../model/people/team-info';
import { mockUser, type UserTypes } from '../../model/people/user-profile';
import { type AppAction, actions } from '../../store/actions';
import { type AppStore, createAppStore } from '../../store/create-app-store';
import { asyncStateManager } from '../../store/optimistic-updates';
import { makeBoard } from '../../store/testing';
import { FakeSocket } from '../../testing/fake-socket';
import { encodeMessage } from '../../testing/wire-message';
import { GuestSocketHandler } from '../session/guest-socket-handler';

const { annotation, auth, channel, quill, source, team, trigger } = actions;
let store: AppStore;
let dispatched: AppAction[];
let session: GuestSocketHandler;

/**
 * The page belongs to board "b" whatever its identifier, also where a test answers for another
 * board.
 */
const page = (pageId: string) => ({ ...mockPage, boardId: 'b', pageId });
const folder = (channelId: string) => ({ ...mockChannel, channelId, type: 'folder' as const });
const signIn = (userType: UserTypes) =>
  auth.setAuthDone({
    accessToken: '',
    sessionKey: '',
    user: { ...mockUser, userId: 'me', userType },
  });

/** Delivers the messages in one burst and waits until all of it has reached the state. */
async function deliver(...messages: object[]): Promise<void> {
  // The newest socket is looked up for every message, so the helper still works after a
  // reconnection. The whole burst is handed over before the clock moves, which makes later
  // messages wait for earlier ones.
  for (const message of messages) FakeSocket.last.deliver(encodeMessage(message));
  await vi.advanceTimersByTimeAsync(500);
}

const onBoard = (event: object, boardId = 'b') => ({ composerEvent: { boardId, ...event } });
/**
 * The action's own fields are spread last and could replace the page, which is page 1 otherwise.
 */
const onPage = (event: string, action: object) => onBoard({ [event]: { pageId: '1', ...action } });
const byGuest = (guestEvent: object) => ({ guestId: 'other', guestEvent });
/**
 * Messages are for the signed-in user unless a test names another one, such as "sam", to show that
 * they are ignored.
 */
const toUser = (event: object, userId = 'me') => ({ userEvent: { userId, ...event } });
/**
 * Leaving out the user passes undefined on, and toUser then falls back to "me".
 */
const toUserBoard = (action: object, userId?: string) =>
  toUser({ userBoardAction: { boardId: 'b', ...action } }, userId);
const inTeam = (event: object) => ({ teamEvent: { teamId: 'team.1', ...event } });
const onFolder = (event: object) => ({ folderEvent: { folderId: 'f', ...event } });

beforeEach(async () => {
  vi.useFakeTimers();
  vi.stubGlobal('WebSocket', FakeSocket);
  // The handlers log as they work, for example an error for an envelope without an event.
  // Silencing both levels keeps the test output readable.
  for (const level of ['info', 'error'] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
  dispatched = [];
  // The recorder notes an action before it passes it on, so the list has the order in which
  // actions came to the store.
  store = createAppStore(() => (next) => (action) => {
    dispatched.push(action as AppAction);
    return next(action);
  });
  // This manager is shared by the module and not made with the store, so it has to be given the
  // dispatch of the new store before each test.
  asyncStateManager.init({ dispatch: store.dispatch });
  session = new GuestSocketHandler();
  // The session learns of the user, the team and the open board through this subscription, so it
  // must be in place before the dispatches that follow.
  store.subscribe(() => session.onStoreUpdate(store.dispatch, store.getState()));

  store.dispatch(signIn('normal'));
  store.dispatch(team.setTeams([{ ...mockTeam, teamId: 'team.1', isWorkspace: true }]));
  store.dispatch(team.setActiveTeamId('team.1'));
  // The edit time in 2020 matters to the sorting test: a folder made at 1.7e9 seconds, late in
  // 2023, has to come before this one.
  store.dispatch(channel.setChannels([{ ...folder('f'), lastEditAt: '2020-01-01' }], 'f'));
  // Board "b" is the open one. Board "c" is in the list as well and serves as the other board,
  // both for changes in lists and for messages that the open board must ignore.
  store.dispatch(channel.setBoards([makeBoard('b'), makeBoard('c')], 'b'));
  store.dispatch(quill.setPages(['1', '2', '3'].map(page)));

  session.canvasVersion = '2.1.0';
  session.connect();
  // Pending promises get their turn before the socket is told that it is open, and once more
  // afterwards.
  await vi.advanceTimersByTimeAsync(0);
  FakeSocket.last.onopen?.();
  await vi.advanceTimersByTimeAsync(0);
  // The first guest is this very client, as the welcome message says by naming "mine"; the second
  // belongs to "sam". Both look at board "b".
  const guests = [
    { guestId: 'mine', userId: 'me', boardId: 'b' },
    { guestId: 'other', userId: 'sam', boardId: 'b' },
  ];
  await deliver(byGuest({ welcome: { guestId: 'mine', guests } }));
  // Actions of the setup are dropped, so that a test can compare the whole list with what its own
  // messages caused.
  dispatched.length = 0;
});
// The session is closed first, then the remaining timers run while console and socket are still
// replaced. The identifier maps outlive a test unless they are cleared.
afterEach(() => {
  session.disconnect();
  clearIdMaps();
  vi.runAllTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

const sam = () => store.getState().team.guests.find((guest) => guest.getUserId() === 'sam');
const boardOf = (boardId: string) =>
  store.getState().channel.boards.find((board) => board.boardId === boardId);
const annotations = () => store.getState().annotation;
const oldThreads = () => store.getState().comment.commentThreads;
const pages = () => store.getState().quill.pages;
/**
 * The result is undefined as long as no frames are held for page 1.
 */
const framesOfPage = () =>
  store.getState().quill.frames.find(({ pageId }) => pageId === '1')?.frames;

const thread = { addThread: { thread: { threadId: 't', msg: 'Where?', createdAt: 1e15 } } };
const reply = { addComment: { threadId: 't', comment: { commentId: 'r', msg: 'There.' } } };
/**
 * The time of the change, 2e15, lies after the creation of the thread at 1e15, so the change is
 * the newer of the two.
 */
const updateThread = (action: object) =>
  onPage('updateComment', { updateThread: { threadId: 't', updateAt: 2e15, ...action } });

// A row holds a name, the messages of one burst, a function that reads the state and the expected
// part of it. Objects may have more fields than expected, but arrays must match in length: a
// single empty object as the expectation for the guests means that exactly one is left. Where
// messages are sent twice, the second must not double anything.
test.each<[string, object[], () => unknown, unknown]>([
  [
    'a guest arrives',
    [byGuest({ addGuest: { guest: { guestId: 'new' } } })],
    () => store.getState().team.guests.map((guest) => guest.getGuestId()),
    ['mine', 'other', 'new'],
  ],
  [
    'the user has another name since, and others do, too',
    ['me', 'sam'].map((userId) =>
      byGuest({ addGuest: { guest: { guestId: userId, userId, displayName: `new ${userId}` } } }),
    ),
    () => store.getState().auth.result?.user.displayName,
    'new me',
  ],
  [
    'a guest moves about',
    [
      byGuest({ setGuestBoard: { guestId: 'other', boardId: 'c', pageId: '9', guest: {} } }),
      byGuest({ setGuestAction: { guestId: 'other', guestAction: 'LASSO' } }),
      byGuest({ setGuestFolder: { folderId: 'f' } }),
      byGuest({ updateGuestViewport: { guestId: 'other', pageId: '9', right: 4 } }),
      byGuest({ updateGuestMeeting: { guestId: 'other', meetingId: 'm' } }),
    ],
    () => sam()?.toObject(),
    {
      boardId: 'c',
      pageId: '9',
      guestAction: 4,
      channelId: 'f',
      viewportPageId: '9',
      viewportRight: 4,
      meetingId: 'm',
    },
  ],
  [
    'a guest leaves',
    [byGuest({ deleteGuest: { guestId: 'other' } })],
    () => store.getState().team.guests,
    [{}],
  ],
  [
    'somebody presents here, and somebody elsewhere',
    [
      byGuest({ setSpotlightAction: { guestId: 'other', boardId: 'b', type: 'PRESENTATION' } }),
      byGuest({ setSpotlightAction: { guestId: 'far', boardId: 'c', type: 'PRESENTATION' } }),
    ],
    () => store.getState().team.presenterGuestIds,
    ['other'],
  ],

  [
    'pages get another order, and another',
    ['321', '213'].map((ids) => onBoard({ pagesSnapshot: { allPageIds: [...ids] } })),
    () => pages().map(({ pageId }) => pageId),
    ['2', '1', '3'],
  ],
  [
    'pages get another order, and at once the old one back',
    ['321', '123'].map((ids) => onBoard({ pagesSnapshot: { allPageIds: [...ids] } })),
    () => pages().map(({ pageId }) => pageId),
    ['1', '2', '3'],
  ],
  [
    'a page changes',
    [
      onPage('updateBoardPage', { updateName: { name: 'Plan' } }),
      onPage('updateBoardPage', { updateContentRect: { right: 9, contentRight: 5 } }),
      onPage('updateBoardPage', { updateLandingViewRect: { bottom: 3 } }),
    ],
    () => pages()[0],
    { name: 'Plan', rect: { right: 9 }, contentRect: { right: 5 }, landingRect: { bottom: 3 } },
  ],
  [
    'a board of the list changes',
    [
      onBoard({ updateBoard: { boardName: 'Garden', lastEditAt: 7, backgroundGrid: 'dot' } }, 'c'),
      onBoard({ updatePreview: { previewUrlV2: 'p', thumbnailUrlV2: 't' } }, 'c'),
      onBoard({ updatePagesCount: { pagesCount: 4 } }, 'c'),
      onBoard({ updatePermission: { userId: 'me', permission: 'read' } }, 'c'),
    ],
    () => boardOf('c'),
    {
      boardName: 'Garden',
      lastEditAt: 7000,
      backgroundGrid: 'dot',
      previewUrlV2: 'p',
      pageCount: 4,
      sharedPermission: 'read',
    },
  ],
  [
    'somebody else may only read',
    [onBoard({ updatePermission: { userId: 'sam', permission: 'read' } })],
    () => [sam()?.getPermission(), boardOf('b')?.sharedPermission],
    ['read', undefined],
  ],

  [
    'the annotations of the open board arrive, and those of another one',
    ['b', 'c'].map((boardId) =>
      onBoard(
        {
          attachments: {
            pageAttachments: [{ pageId: '1', threads: [{ threadId: boardId }] }],
            userRecords: { threadsShow: true },
          },
        },
        boardId,
      ),
    ),
    () => [annotations().thread, oldThreads(), store.getState().ui.attachmentsLoaded],
    [{ alwaysShow: true, annotations: [{ id: 'b' }] }, [{ thread_id: 'b' }], true],
  ],
  [
    'a thread is opened, answered, moved, changed, read and resolved, some of it twice',
    [
      onPage('updateComment', thread),
      onPage('updateComment', thread),
      onPage('updateComment', reply),
      onPage('updateComment', reply),
      updateThread({ move: { x: 5, y: 6 } }),
      updateThread({ editMessage: { msg: 'Where to?' } }),
      updateThread({ resolve: { resolved: true } }),
      onPage('updateComment', {
        updateComment: { threadId: 't', commentId: 'r', editMessage: { msg: 'Here.' } },
      }),
      toUser({ attachmentAction: { readThread: { threadId: 't', readUntil: 1, readAt: 3e15 } } }),
    ],
    () => [annotations().thread.annotations, oldThreads()],
    [
      [
        {
          id: 't',
          pageId: '1',
          message: 'Where to?',
          resolved: true,
          position: { worldX: 5, worldY: 6 },
          comments: [{ commentId: 'r', message: 'Here.' }],
          readRecord: { readUntil: 1, readAt: new Date(3e9) },
        },
      ],
      [
        {
          thread_id: 't',
          message: 'Where to?',
          resolved: true,
          x: 5,
          comments: [{ message: 'Here.' }],
          readRecord: { read_until: 1, read_at: 3e9 },
        },
      ],
    ],
  ],
  [
    'comments and threads are deleted',
    [
      onPage('updateComment', thread),
      onPage('updateComment', reply),
      onPage('updateComment', { deleteComment: { threadId: 't', commentId: 'r' } }),
      onPage('updateComment', { addThread: { thread: { threadId: 'u' } } }),
      onPage('updateComment', { deleteThread: { threadId: 'u' } }),
    ],
    () => [annotations().thread.annotations, oldThreads()],
    [[{ id: 't', comments: [] }], [{ thread_id: 't', comments: [] }]],
  ],
  [
    'stickers are added, moved and deleted',
    [
      onPage('updateSticker', { addSticker: { sticker: { stickerId: 's' } } }),
      onPage('updateSticker', { addSticker: { sticker: { stickerId: 'gone' } } }),
      onPage('updateSticker', {
        updateSticker: { stickerId: 's', updateAt: 2e15, move: { x: 7 } },
      }),
      onPage('updateSticker', { deleteSticker: { stickerId: 'gone' } }),
    ],
    () => annotations().sticker.annotations,
    [{ id: 's', position: { worldX: 7 } }],
  ],
  [
    'presentation frames are added, changed, sorted and deleted',
    [
      onPage('updateFrame', { addFrame: { frame: { frameId: 'x' }, index: 1 } }),
      onPage('updateFrame', { addFrame: { frame: { frameId: 'y' }, index: 2 } }),
      onPage('updateFrame', { addFrame: { frame: { frameId: 'z' }, index: 3 } }),
      onPage('updateFrame', {
        updateFrame: { frame: { frameId: 'x', right: 8, skip: true, transition: 'push' } },
      }),
      onPage('updateFrame', { reorderFrames: { frameIds: ['y', 'overview', 'x', 'z'] } }),
      onPage('updateFrame', { deleteFrame: { frameId: 'z' } }),
    ],
    framesOfPage,
    [
      { frameId: 'y' },
      { frameId: 'overview' },
      { frameId: 'x', right: 8, skip: true, effect: 'kPush' },
    ],
  ],

  [
    'a folder is starred, another one deleted',
    [
      toUser({ userFolderAction: { folderId: 'f', star: {} } }),
      inTeam({ teamFolderEvent: { teamAddFolder: { folder: { id: 'g', name: 'Plans' } } } }),
      inTeam({ teamFolderEvent: { teamAddFolder: { folder: { id: 'h' } } } }),
      inTeam({ teamFolderEvent: { teamDeleteFolder: { folderId: 'h' } } }),
    ],
    () => store.getState().channel.channels.slice(-2),
    [{ isStarred: true }, { channelId: 'g', name: 'Plans', type: 'team_folder' }],
  ],
  [
    'a folder is made, the last edited one by then',
    [inTeam({ teamFolderEvent: { teamAddFolder: { folder: { id: 'g', createdAt: 1.7e9 } } } })],
    () =>
      store
        .getState()
        .channel.channels.slice(-2)
        .sort(folderSorts.find(({ id }) => id === 'LASTMODIFIED')?.compare)
        .map(({ channelId }) => channelId),
    ['g', 'f'],
  ],
  [
    'another user approved this device',
    [{ controlEvent: { setImpersonation: { boardId: 'x', accessToken: 'token' } } }],
    () => [store.getState().ui, store.getState().auth],
    [{ landingChannelId: 'smart.RECENT', landingBoardId: 'x' }, { accessToken: 'token' }],
  ],
])('%s', async (_name, messages, read, expected) => {
  await deliver(...messages);
  // The matcher wants an object, while some rows read a plain string. Wrapping both sides lets one
  // line serve every row.
  expect({ state: read() }).toMatchObject({ state: expected });
});

/**
 * The board "n" is not in the list, and its creator is the signed-in user unless the fields say
 * otherwise.
 */
const boardInTeam = (action: string, fields: object = {}) =>
  inTeam({ teamBoardEvent: { [action]: { board: { id: 'n', creator: 'me', ...fields } } } });

// Both frames are put at index 1, so the later "other" pushes "mine" back to index 2. The service
// then tells of "mine" at index 1, and the frame must move there without appearing twice.
test('a frame that is held already goes where the service has put it', async () => {
  for (const frameId of ['mine', 'other']) {
    store.dispatch(quill.addPageFrame(new PageFrame({ frameId, index: 1 }), '1'));
  }
  await deliver(onPage('updateFrame', { addFrame: { frame: { frameId: 'mine' }, index: 1 } }));
  expect(framesOfPage()).toMatchObject([
    { frameId: 'overview' },
    { frameId: 'mine' },
    { frameId: 'other' },
  ]);
});

// The two dispatches imitate what the client does by itself: it shows a sticker under a local
// identifier and then exchanges it for "s". The list in the burst knows no stickers and clears it,
// so the message after it has to bring the sticker back, and just once.
test('a new sticker that an older list has taken away comes back', async () => {
  const local = genLocalId();
  const add = { addSticker: { sticker: { stickerId: 's' }, localId: local } };
  store.dispatch(annotation.add(new StickerAnnotation({ id: local })));
  store.dispatch(annotation.add(new StickerAnnotation({ id: 's' }), false, local));
  await deliver(onBoard({ attachments: { userRecords: {} } }), onPage('updateSticker', add));
  expect(annotations().sticker.annotations).toHaveLength(1);
});

// The comment message takes the first turn, which makes the list for "b" wait. The other board is
// opened in that gap, before the clock moves, and deliver can't be used here because it would move
// it. When the list's turn comes it is for the wrong board, so nothing counts as loaded until the
// list for "c" arrives.
test('what is pinned to a board never shows on the next one, though it had to wait its turn', async () => {
  const pinnedTo = (boardId: string) => {
    const pageAttachments = [{ pageId: '1', threads: [{ threadId: boardId }] }];
    return encodeMessage(onBoard({ attachments: { pageAttachments } }, boardId));
  };
  FakeSocket.last.deliver(encodeMessage(onPage('updateComment', thread)));
  FakeSocket.last.deliver(pinnedTo('b'));
  store.dispatch(channel.setActiveBoard(makeBoard('c')));
  await vi.advanceTimersByTimeAsync(500);
  expect(store.getState().ui.attachmentsLoaded).toBe(false);

  FakeSocket.last.deliver(pinnedTo('c'));
  await vi.advanceTimersByTimeAsync(500);
  expect(store.getState().ui.attachmentsLoaded).toBe(true);
  expect(annotations().thread.annotations).toMatchObject([{ id: 'c' }]);
});

// The store gets one trigger action for each message, in the order of delivery and with nothing in
// between. The values are already in the form of the app: an edit time of 1 second is an ISO
// string, and the role ADMIN is written in small letters.
test('what needs more than a change of the state is left to the workflows', async () => {
  await deliver(
    toUserBoard({ open: { openAt: 9 } }),
    toUserBoard({ shared: { perm: 'write' } }),
    onFolder({ updateFolder: { folderName: 'Plans', lastEditAt: 1 } }),
    onFolder({ addBoardsToFolder: { boardIds: ['b'] } }),
    onFolder({ deleteBoardsFromFolder: { boardIds: ['c'] } }),
    onFolder({ sharedToUser: { user: { userId: 'sam', perm: 'read' } } }),
    onFolder({ unsharedFromUser: { userId: 'sam' } }),
    { channelEvent: { channelId: 'x', addBoards: { boardIds: ['b'] } } },
    { channelEvent: { channelId: 'x', deleteBoards: { boardIds: ['b'] } } },
    inTeam({ teamUserEvent: { addUser: { user: { id: 'me' }, role: 'ADMIN' } } }),
    inTeam({ teamUserEvent: { assignUserRole: { userId: 'me', role: 'GUEST' } } }),
    inTeam({ teamUserEvent: { removeUser: { userId: 'me' } } }),
  );
  expect(dispatched).toEqual([
    trigger.sagaOnUserBoardUpdate('open', 'b', 9),
    trigger.sagaOnUserBoardUpdate('shared', 'b', undefined, 'write'),
    trigger.sagaOnUpdateFolder('f', { name: 'Plans', lastEditAt: '1970-01-01T00:00:01.000Z' }),
    trigger.sagaOnAddBoardsToFolder('f', ['b']),
    trigger.sagaOnDeleteBoardsFromFolder('f', ['c']),
    expect.objectContaining({ type: 'SAGA_ON_SHARE_FOLDER_TO_USER', folderId: 'f' }),
    trigger.sagaOnUnshareFolderFromUser('f', 'sam'),
    trigger.sagaOnAddBoardsToChannel('x', ['b']),
    trigger.sagaOnDeleteBoardsFromChannel('x', ['b']),
    trigger.sagaOnTeamAddUser('team.1', 'me', 'admin'),
    trigger.sagaOnTeamAssignUserRole('team.1', 'me', 'guest'),
    trigger.sagaOnTeamRemoveUser('team.1', 'me'),
  ]);
});

// Six messages leave five actions, since the restored board with the share type 77 causes none.
// The first board shows the conversions: 2 seconds become 2000 milliseconds, TEAMVIEW becomes
// team_view, and the creator "me" makes the user its owner. The moved board names no creator and
// so isn't the user's own.
test("a workspace's boards come as the user sees them", async () => {
  await deliver(
    boardInTeam('createBoard', { shareType: 'TEAMVIEW', createdAt: 2, restrictedType: 3 }),
    boardInTeam('createTemplate'),
    boardInTeam('softDeleteBoard', { expireAt: 5 }),
    boardInTeam('undeleteBoard', { shareType: 77 }),
    inTeam({ teamBoardEvent: { moveBoard: { source: 'f', board: { id: 'n' } } } }),
    inTeam({ teamBoardEvent: { hardDeleteBoard: { boardId: 'n' } } }),
  );
  expect(dispatched).toMatchObject([
    {
      type: 'SAGA_ON_TEAM_CREATE_BOARD',
      board: {
        boardId: 'n',
        boardType: 'normal',
        isOwner: true,
        isDeleted: false,
        createdAt: 2000,
        shareType: 'team_view',
        restrictedType: 'fixed',
        permission: 'read',
      },
    },
    { type: 'SAGA_ON_TEAM_CREATE_BOARD', board: { boardType: 'template' } },
    { type: 'SAGA_ON_TEAM_DELETE_BOARD', board: { isDeleted: true } },
    { type: 'SAGA_ON_TEAM_MOVE_BOARD', sourceFolderId: 'f', board: { isOwner: false } },
    { type: 'SAGA_ON_TEAM_HARD_DELETE_BOARD', boardId: 'n' },
  ]);
});

// The template is there to take the first turn, so that the other two messages have to wait, and
// slice leaves it out of the comparison. The change to private must follow the record with
// team_view; in the opposite order the older record would win.
test('what has changed of a board comes after its record that was told before', async () => {
  await deliver(
    boardInTeam('createTemplate'),
    boardInTeam('createBoard', { shareType: 'TEAMVIEW' }),
    onBoard({ updateBoard: { shareType: 'private' } }, 'n'),
  );
  expect(dispatched.slice(1)).toMatchObject([
    { type: 'SAGA_ON_TEAM_CREATE_BOARD', board: { shareType: 'team_view' } },
    { type: 'UPDATE_BOARD_FIELDS', boardId: 'n', fields: { shareType: 'private' } },
  ]);
});

// Several reasons for silence are tried at once: another user, a device instead of a normal user,
// the templates channel, a board that isn't open, the client's own guest, an action without a row
// and an empty envelope. The deletion from channel "x" did lead to an action for the normal user
// in an earlier test.
test('what concerns somebody else, another board or this very guest changes nothing', async () => {
  store.dispatch(signIn('device'));
  dispatched.length = 0;
  await deliver(
    toUserBoard({ star: {} }, 'sam'),
    toUser({ userFolderAction: { folderId: 'f', star: {} } }, 'sam'),
    toUser({ addFolders: { folderIds: ['g'] } }, 'sam'),
    toUser({ deleteFolders: { folderIds: ['f'] } }, 'sam'),
    toUser({ attachmentAction: { readThread: { threadId: 't' } } }, 'sam'),
    toUserBoard({ softDelete: {} }),
    toUserBoard({ hardDelete: {} }),
    { channelEvent: { channelId: 'x', deleteBoards: { boardIds: ['b'] } } },
    { channelEvent: { channelId: 'smart.TEMPLATES', addBoards: { boardIds: ['b'] } } },
    onBoard({ pagesSnapshot: { allPageIds: ['9'] } }, 'c'),
    byGuest({ updateGuestViewport: { guestId: 'mine', right: 4 } }),
    byGuest({ updateGuestMeeting: { guestId: 'mine', meetingId: 'm' } }),
    onBoard({ updateCanvas: {} }),
    {},
  );
  expect(dispatched).toEqual([]);
});

/** The requests for pages, each to be answered with the identifiers of some. */
function holdPageRequests() {
  // Holds the functions that answer the requests, in the order in which they were made. The caller
  // gets the array itself, so requests made later turn up in it too.
  const requests: ((pageIds: string) => void)[] = [];
  vi.spyOn(getApi('plim'), 'listPages').mockImplementation(
    () =>
      new Promise((resolve) => {
        // The string is split into characters, so "1234" answers with four pages.
        requests.push((pageIds) => resolve({ pages: [...pageIds].map(page) }));
      }),
  );
  return requests;
}
const announce = (ids: string) => deliver(onBoard({ pagesSnapshot: { allPageIds: [...ids] } }));

// The user puts page 3 in front, which gives 312. The announced 132 is an order from before that
// and must not undo the move. The later 231 is taken over once time has passed. No pages are
// requested, as the set stays the same.
test('a page that the user has moved stays there until the order has settled', async () => {
  const order = () =>
    pages()
      .map(({ pageId }) => pageId)
      .join('');
  session.setPageOrder('3', '1');
  store.dispatch(quill.setPages([...'312'].map(page)));
  await announce('132');
  expect(order()).toBe('312');
  await announce('231');
  await vi.advanceTimersByTimeAsync(3000);
  expect(order()).toBe('231');
});

// The first announcement adds page 4 to the three known pages and causes a request. The second
// comes while that is pending and starts none of its own, but it makes the answer with four pages
// outdated, so a second request follows.
test('another set of pages is asked for, and once more if it changes meanwhile', async () => {
  const requests = holdPageRequests();
  await announce('1234');
  await announce('12345');
  expect(requests).toHaveLength(1);
  requests[0]?.('1234');
  await vi.advanceTimersByTimeAsync(1000);
  expect(requests).toHaveLength(2);
  requests[1]?.('12345');
  await vi.advanceTimersByTimeAsync(1000);
  expect(pages().map(({ pageId }) => pageId)).toEqual([...'12345']);

  // The board is left while its pages are on their way.
  await announce('1');
  store.dispatch(channel.setActiveBoard(makeBoard('c')));
  await deliver(onBoard({ pagesSnapshot: { allPageIds: ['7'] } }, 'c'));
  // This answer belongs to the board that was left. The five pages must stay until the answer for
  // the new board arrives.
  requests[2]?.('1');
  await vi.advanceTimersByTimeAsync(1000);
  expect(pages()).toHaveLength(5);
  requests[3]?.('7');
  await vi.advanceTimersByTimeAsync(1000);
  expect(pages().map(({ pageId }) => pageId)).toEqual(['7']);
});

// The user changes the pages between the arrival of an answer and its turn. Taken over as it is,
// the old list would remove the new page 5 or bring back the deleted page 2. It has to be given up
// for a second request, whose answer includes the change.
test.each<[string, AppAction[], pageIds: string]>([
  ['added', [quill.addPages([page('5')], ''), quill.setActivePageId('5')], '12345'],
  ['deleted', [quill.deletePages(['2'])], '134'],
])('a page %s while an older list waits for its turn stays so', async (_, changes, pageIds) => {
  const requests = holdPageRequests();
  await announce('1234');
  await deliver({});
  requests[0]?.('1234');
  // Opens a window, in which the answer has to wait.
  const isWaiting = deliver(onPage('updateBoardPage', { updateName: { name: 'Plan' } }));
  changes.forEach(store.dispatch);
  // In the first case the active page is the new one, which the old list doesn't contain. It must
  // still be active after the waiting time.
  const { activePageId } = store.getState().quill;
  await isWaiting;
  expect(store.getState().quill.activePageId).toBe(activePageId);

  requests[1]?.(pageIds);
  await vi.advanceTimersByTimeAsync(1000);
  expect(pages().map(({ pageId }) => pageId)).toEqual([...pageIds]);
  expect(requests).toHaveLength(2);
});

// The single rejection goes before the held answers, so the first call fails and isn't in the
// array. The entry at index 0 is therefore the repeated request, made within the two seconds.
test('pages whose list was lost are asked for again', async () => {
  const requests = holdPageRequests();
  vi.mocked(getApi('plim').listPages).mockRejectedValueOnce(new TypeError('lost'));
  await announce('1234');
  await vi.advanceTimersByTimeAsync(2000);
  requests[0]?.('1234');
  await vi.advanceTimersByTimeAsync(1000);
  expect(pages()).toHaveLength(4);
});

// The pages in the answer have no names of their own, so the list would wipe "Plan" if it were
// simply taken over.
test('what is told of a page while the list is on its way is newer than the list', async () => {
  const requests = holdPageRequests();
  await announce('1234');
  await deliver(onPage('updateBoardPage', { updateName: { name: 'Plan' } }));
  requests[0]?.('1234');
  await vi.advanceTimersByTimeAsync(1000);
  expect(pages().map(({ name }) => name)).toEqual(['Plan', '', '', '']);
});

// The second address comes after 3.5 seconds and is still held back at 4. At 5 seconds it is
// shown, and the single action proves that the first address was skipped.
test('a page that changes all the time is shown anew every five seconds', async () => {
  const announce = (previewUrl: string) =>
    deliver(onBoard({ updatePagesPreview: { pageIds: ['1'], previewUrlsV2: [previewUrl] } }));
  await announce('first');
  await vi.advanceTimersByTimeAsync(3000);
  await announce('second');
  expect(pages()[0]?.previewUrlV2).toBe('');
  await vi.advanceTimersByTimeAsync(1000);
  expect(pages()[0]?.previewUrlV2).toBe('second');
  expect(dispatched).toHaveLength(1);
});

// Folder "f" is known before and takes its name from the answer, while "g" is new. On the second
// fetch the name changes back to that of the service, but the view type "list" stays although the
// answer says "grid". Leaving the list removes "g"; "f" is open to the team, so it remains without
// a share permission.
test('folders that enter the list are fetched, those that leave it may stay visible', async () => {
  vi.spyOn(getApi('plim'), 'getFolders').mockResolvedValue({
    folders: [
      { ...folder('f'), name: 'Plans', shareType: 'team_view', viewType: 'grid' },
      folder('g'),
    ],
  });
  // The first nine entries are skipped, which leaves the folders that this test works with.
  const folders = () => store.getState().channel.channels.slice(9);
  await deliver(toUser({ addFolders: { folderIds: ['f', 'g'] } }));
  await vi.advanceTimersByTimeAsync(500);
  expect(folders()).toMatchObject([{ channelId: 'f', name: 'Plans' }, { channelId: 'g' }]);

  store.dispatch(channel.updateChannel({ channelId: 'f', name: 'Old', viewType: 'list' }));
  await deliver(toUser({ addFolders: { folderIds: ['f'] } }));
  await vi.advanceTimersByTimeAsync(500);
  expect(folders()[0]).toMatchObject({ name: 'Plans', viewType: 'list' });

  await deliver(toUser({ deleteFolders: { folderIds: ['f', 'g'] } }, ''));
  expect(folders()).toMatchObject([{ channelId: 'f', sharePermission: 'none' }]);
});

// The list is noted before the source changes. The extra delivery without messages gives the
// fetched folder time to turn up, in case it were let in by mistake.
test('while the home shows what lies on the device, folders of the service stay out of it', async () => {
  vi.spyOn(getApi(), 'getFolders').mockResolvedValue({ folders: [folder('g')] });
  const before = store.getState().channel.channels;
  store.dispatch(source.setSource('local'));
  await deliver(
    toUser({ addFolders: { folderIds: ['g'] } }),
    inTeam({ teamFolderEvent: { teamAddFolder: { folder: { id: 'h' } } } }),
  );
  await deliver();
  expect(store.getState().channel.channels).toEqual(before);
});

// The first call fails and is repeated, so the first held answer belongs to the second call. The
// folder is renamed while that is pending, which makes the answer "Old" outdated, and a further
// request brings "New".
test('folders are asked for until the answer knows all that was told of them', async () => {
  const named = (name: string) => ({ folders: [{ ...folder('g'), name }] });
  const answers: ((answer: { folders: ReturnType<typeof folder>[] }) => void)[] = [];
  const request = vi.spyOn(getApi('plim'), 'getFolders');
  request.mockImplementation(() => new Promise((resolve) => answers.push(resolve)));
  request.mockRejectedValueOnce(new TypeError('lost'));
  const names = () =>
    store
      .getState()
      .channel.channels.slice(9)
      .map(({ name }) => name);

  await deliver(toUser({ addFolders: { folderIds: ['g'] } }));
  await vi.advanceTimersByTimeAsync(2000);
  await deliver({ folderEvent: { folderId: 'g', updateFolder: { folderName: 'New' } } });
  answers[0]?.(named('Old'));
  await vi.advanceTimersByTimeAsync(500);
  answers[1]?.(named('New'));
  await vi.advanceTimersByTimeAsync(500);
  expect(names()).toEqual(['', 'New']);

  // Deleted before the answer, and before its turn has come.
  await deliver(toUser({ deleteFolders: { folderIds: ['g'] } }));
  // Folder "h" is deleted while its request is pending, "i" after its answer but before the
  // answer's turn, and "j" by a message to the team instead of the user. None of them may appear
  // when the answers are processed.
  await deliver(
    toUser({ addFolders: { folderIds: ['h'] } }),
    toUser({ deleteFolders: { folderIds: ['h'] } }),
  );
  answers[2]?.({ folders: [folder('h')] });
  // This delivery isn't awaited yet, because the answer and the deletion have to fall into the
  // time in which the folder waits for its turn.
  const isWaiting = deliver({}, toUser({ addFolders: { folderIds: ['i'] } }));
  answers[3]?.({ folders: [folder('i')] });
  await deliver(toUser({ deleteFolders: { folderIds: ['i'] } }));
  await isWaiting;
  await deliver(toUser({ addFolders: { folderIds: ['j'] } }));
  await deliver(inTeam({ teamFolderEvent: { teamDeleteFolder: { folderId: 'j' } } }));
  answers[4]?.({ folders: [folder('j')] });
  await vi.advanceTimersByTimeAsync(1000);
  expect(names()).toEqual(['']);
});

// The first new name is applied, the second is still waiting when the user leaves and must be
// dropped. The answer to the old request comes after the next sign-in and must change nothing,
// even though the same board is open.
test('after the user has left, nothing is asked for or shown any more', async () => {
  const requests = holdPageRequests();
  await announce('1234');
  const rename = (name: string) => onPage('updateBoardPage', { updateName: { name } });
  const isWaiting = deliver(rename('Plan'), rename('Other'));
  session.forgetUser();
  await isWaiting;
  expect(pages()[0]?.name).toBe('Plan');

  // The next user opens the same board.
  store.dispatch(signIn('normal'));
  dispatched.length = 0;
  requests[0]?.('1234');
  await vi.advanceTimersByTimeAsync(1000);
  expect(dispatched).toEqual([]);

  // The mock keeps its count, so the two calls are the held request from the beginning and the one
  // that fails here. Forgetting the user must stop the repetition that would otherwise follow the
  // failure.
  const list = vi.mocked(getApi('plim').listPages).mockRejectedValue(new TypeError('lost'));
  await announce('1234');
  session.forgetUser();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(list).toHaveBeenCalledTimes(2);
});

// The client gets a new guest identifier on the new connection, while the presenter keeps the old
// one. A presentation that is told again goes on; one that isn't mentioned has to be gone once the
// six seconds are over.
test.each([
  ['goes on', true, ['other']],
  ['is over', false, []],
])('a new connection finds out that a presentation %s', async (_, isToldAgain, presenters) => {
  const presentation = { guestId: 'other', boardId: 'b', type: 'PRESENTATION' };
  await deliver(byGuest({ setSpotlightAction: presentation }));
  // Losing the connection makes the session open another socket, so the calls that follow reach a
  // new one through FakeSocket.last.
  FakeSocket.last.drop();
  await vi.advanceTimersByTimeAsync(0);
  FakeSocket.last.onopen?.();
  await vi.advanceTimersByTimeAsync(0);
  const guests = ['mine again', 'other'].map((guestId) => ({ guestId, boardId: 'b' }));
  await deliver(byGuest({ welcome: { guestId: 'mine again', guests } }));
  if (isToldAgain) await deliver(byGuest({ setSpotlightAction: presentation }));
  await vi.advanceTimersByTimeAsync(6000);
  expect(store.getState().team.presenterGuestIds).toEqual(presenters);
});
