/*
 * Dispatches actions to a store and checks what the update handler makes of each change of state:
 * further actions, calls to the API and messages on the socket. A middleware records the actions
 * in `dispatched`, the API is spied on, and FakeSocket stands in for WebSocket. The store is new
 * for each test, but updateHandler, guestSocketHandler and apiDispatcher are shared by the module,
 * so a test has to undo what it changes in them beyond what the hooks put right. Time is faked, so
 * whatever waits goes on only when settle() moves the clock.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import * as pb from '#protocol';
import { rudderStack } from '../api/analytics';
import { ApiAccess } from '../api/api-access';
import { apiDispatcher, getApi, initialApiImpl } from '../api/current-api';
import type { LocalOrDriveApi } from '../api/sources/board-source';
import { Apps, appManager } from '../base/app-manager';
import { delay } from '../base/async/delay';
import { EventBus } from '../base/events/event-bus';
import { mockPage } from '../model/boards/page-info';
import { type ChannelType, mockChannel } from '../model/channels/channel-info';
import { isSmartChannels } from '../model/channels/channel-kinds';
import { CommentThread } from '../model/comments/comment-thread';
import { mockTeam } from '../model/people/team-info';
import { mockUser, type UserTypes } from '../model/people/user-profile';
import { type AppAction, actions } from '../store/actions';
import { type AppStore, createAppStore } from '../store/create-app-store';
import { makeBoard } from '../store/testing';
import { FakeSocket } from '../testing/fake-socket';
import { encodeMessage } from '../testing/wire-message';
import { GuestSocketHandler, guestSocketHandler } from './session/guest-socket-handler';
import { mapGuestSocketProps } from './session/guest-socket-props';
import { UpdateHandler, updateHandler } from './update-handler';

const { auth, channel, comment, quill, source, team, ui } = actions;
let store: AppStore;
let dispatched: AppAction[];

/**
 * Even with 0 milliseconds this lets pending promises and timers that are due run, which is enough
 * for mocked answers that come at once.
 */
const settle = (milliseconds = 0) => vi.advanceTimersByTimeAsync(milliseconds);
const types = () => dispatched.map(({ type }) => type);
/**
 * The prefix of the id decides the kind of team: 'team.1' is a workspace, 'plim.1' is not.
 */
const makeTeam = (teamId: string) => ({
  ...mockTeam,
  teamId,
  isWorkspace: teamId.startsWith('team.'),
});
/**
 * The name is the id, so the lists of names below can be read as lists of ids; `fields` comes last
 * and can override the type.
 */
const folder = (channelId: string, fields: { teamId?: string; type?: ChannelType } = {}) => ({
  ...mockChannel,
  channelId,
  name: channelId,
  visible: true,
  type: 'folder' as const,
  ...fields,
});
const sessionProps = () => mapGuestSocketProps(store.dispatch, store.getState());
const signIn = (userType: UserTypes = 'normal') => {
  const user = { ...mockUser, userId: 'me', userType };
  store.dispatch(auth.setAuthDone({ accessToken: 'token', sessionKey: 'session', user }));
};

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('WebSocket', FakeSocket);
  FakeSocket.forget();
  for (const level of ['info', 'error'] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
  vi.spyOn(getApi('plim'), 'setUserPreference').mockResolvedValue({ status: 200 });
  vi.spyOn(getApi('plim'), 'listFolders').mockResolvedValue({ folders: [] });
  dispatched = [];
  // Records each action before passing it on, so an action comes ahead of those that it gives rise
  // to further down the chain.
  store = createAppStore(() => (next) => (action) => {
    dispatched.push(action as AppAction);
    return next(action);
  });
  // Starts switched off, so that a test can prepare its state first and choose the moment from
  // which changes count.
  updateHandler.setup({ store, isOn: false });
  guestSocketHandler.canvasVersion = '2.1.0';
});
afterEach(() => {
  // The order matters. The handler goes off first, so that the end of the connection brings no new
  // one; the timers left over run while the spies and the fake socket are still in place, and only
  // then are the real ones put back.
  updateHandler.isOn = false;
  guestSocketHandler.disconnect();
  vi.runAllTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

test('off it does nothing; switched on, the whole state is news', async () => {
  signIn();
  store.dispatch(channel.setBoards([makeBoard('b', { source: 'google' })], 'b'));
  // Just the two actions dispatched here: the handler has added none of its own.
  expect(dispatched).toHaveLength(2);

  appManager.setApp(Apps.PAD);
  updateHandler.isOn = true;
  expect(types()).toEqual(
    expect.arrayContaining(['SET_PAGES', 'SAGA_LOAD_LOCAL_PAGES', 'SAGA_LOAD_PAGES']),
  );
  // The board was set while the handler was off, so its source and id can only have come here from
  // the state as it stood at the switch.
  expect(apiDispatcher).toMatchObject({ boardSource: 'google', activeBoardId: 'b' });
  expect(getApi('plim').setUserPreference).toHaveBeenCalledWith({ lastOpenBoard: 'b' });

  await settle();
  dispatched.length = 0;
  // The same board with another name: the id is what it was, so no pages are loaded again and no
  // further action follows.
  store.dispatch(channel.setActiveBoard(makeBoard('b', { boardName: 'Renamed' })));
  expect(types()).toEqual(['SET_ACTIVE_BOARD']);
});

test('a second client keeps to its own session and its own board data', () => {
  const access = new ApiAccess(initialApiImpl);
  const session = new GuestSocketHandler(access);
  const other = createAppStore();
  // The second handler gets its own session and API access. It is set up without isOn and works
  // nonetheless, so being on is the default.
  new UpdateHandler(session, access).setup({ store: other });
  updateHandler.isOn = true;
  store.dispatch(channel.setActiveBoard(makeBoard('ours')));
  other.dispatch(channel.setActiveBoard(makeBoard('theirs', { source: 'google' })));

  expect(access.dispatcher).toMatchObject({ boardSource: 'google', activeBoardId: 'theirs' });
  expect(apiDispatcher).toMatchObject({ boardSource: 'plim', activeBoardId: 'ours' });
  expect([session, guestSocketHandler].map(({ props }) => props?.boardId)).toEqual([
    'theirs',
    'ours',
  ]);
});

describe('lists', () => {
  beforeEach(async () => {
    signIn();
    updateHandler.isOn = true;
    store.dispatch(team.setTeams(['plim.1', 'team.1'].map(makeTeam)));
    // Lets the first listing of the folders end, so that the tests begin with a quiet state and an
    // empty record.
    await settle();
    dispatched.length = 0;
  });

  test('another channel, source or team loads its boards; the search fills itself', async () => {
    // Gives only the loads that follow at once: the record is emptied before the actions and read
    // right after them, with no time passing in between.
    const loads = (...made: AppAction[]) => {
      dispatched.length = 0;
      made.forEach(store.dispatch);
      return types().filter((type) => type.startsWith('SAGA_LOAD'));
    };
    expect(loads(channel.setActiveChannelId('smart.RECENT'))).toEqual(['SAGA_LOAD_BOARDS']);
    expect(loads(channel.setActiveChannelId('smart.SEARCH'))).toEqual([]);
    expect(loads(channel.setActiveChannelId('all_folders'))).toEqual([]);
    // This channel was loaded a few lines above, yet coming back to it from another one loads its
    // boards again.
    expect(loads(channel.setActiveChannelId('smart.RECENT'))).toEqual(['SAGA_LOAD_BOARDS']);
    expect(loads(team.setActiveTeamId('team.1'))).toEqual(['SAGA_LOAD_BOARDS']);
    expect(loads(source.setSource('google'))).toContain('SAGA_LOAD_STARRED_BOARDIDS');
    expect(apiDispatcher.folderSource).toBe('google');
    // The next test gets a new store but the same apiDispatcher, so its source is put back here.
    store.dispatch(source.setSource('plim'));
  });

  test('the folders of each team, by name, and only the latest answer', async () => {
    const answers: (() => void)[] = [];
    // No request is answered by itself; each leaves a function in `answers`, so the test decides
    // in which order the answers come. The folder 'x' names another team than the one asked for
    // and must not be listed.
    vi.mocked(getApi('plim').listFolders).mockImplementation(
      ({ teamId = '' } = {}) =>
        new Promise((resolve) => {
          const folders = [
            folder(`b-${teamId}`),
            folder(`a-${teamId}`),
            folder('x', { teamId: 'y' }),
          ];
          answers.push(() => resolve({ folders }));
        }),
    );
    const names = () =>
      store
        .getState()
        .channel.channels.slice(9)
        .map(({ name }) => name);
    store.dispatch(team.setTeams(['plim.1', 'team.2'].map(makeTeam)));
    store.dispatch(team.setTeams(['plim.1'].map(makeTeam)));
    // The first setTeams asks for two teams and fills answers 0 and 1, the second asks for one and
    // fills answer 2. Answering 2 first and the others later shows that late answers to an older
    // question change nothing.
    answers[2]?.();
    await settle();
    expect(names()).toEqual(['a-plim.1', 'b-plim.1']);
    answers[0]?.();
    answers[1]?.();
    await settle();
    expect(names()).toEqual(['a-plim.1', 'b-plim.1']);

    // Makes a folder the active channel, so that the failed listing takes away the very place
    // where the user is; the private boards take over.
    store.dispatch(channel.setActiveChannelId('a-plim.1'));
    vi.mocked(getApi('plim').listFolders).mockRejectedValue(new Error('No service.'));
    store.dispatch(team.setTeams(['plim.1', 'team.1'].map(makeTeam)));
    await settle();
    expect(names()).toEqual([]);
    expect(store.getState().channel.activeChannelId).toBe('smart.PRIVATE_BOARDS');
  });

  test('who goes elsewhere while the folders load stays there, whether they come or not', async () => {
    const { listFolders } = getApi('plim');
    const reload = async (place: string) => {
      store.dispatch(channel.setActiveChannelId('smart.PRIVATE_BOARDS'));
      // Each place gets a team id of its own, so that every call is a change of teams and starts a
      // listing. The user moves on before settle() lets the answer in, and the answer must not
      // take them back.
      store.dispatch(team.setTeams([makeTeam(`plim.${place}`)]));
      store.dispatch(channel.setActiveChannelId(place));
      await settle();
      return store.getState().channel.activeChannelId;
    };
    expect(await reload('smart.TEMPLATES')).toBe('smart.TEMPLATES');
    expect(await reload('all_folders')).toBe('all_folders');
    vi.mocked(listFolders).mockRejectedValue(new Error('No service.'));
    expect(await reload('smart.SEARCH')).toBe('smart.SEARCH');
  });

  test('a phone keeps its boards on the screen when the folders fail to come', async () => {
    vi.spyOn(appManager, 'getApp').mockReturnValue(Apps.PHONE);
    store.dispatch(channel.setActiveChannelId('smart.ALL_BOARDS'));
    store.dispatch(channel.setBoards([makeBoard('b')]));
    vi.mocked(getApi('plim').listFolders).mockRejectedValueOnce(new Error('No service.'));
    dispatched.length = 0;
    store.dispatch(team.setTeams([makeTeam('plim.2')]));
    await settle();
    // The failure still sets the channels, which shows that the listing has been dealt with; the
    // active channel and the one board have to outlast that.
    expect(types()).toContain('SET_CHANNELS');
    const { activeChannelId, boards } = store.getState().channel;
    expect([activeChannelId, boards.length]).toEqual(['smart.ALL_BOARDS', 1]);
  });

  test('folders that the device knows stand in for those of a slow service', async () => {
    const listCopies = async () => ({ folders: [folder('known'), folder('gone')] });
    apiDispatcher.addLocalOrDriveApi('plim', {
      listFolders: listCopies,
    } as unknown as LocalOrDriveApi);
    vi.mocked(getApi('plim').listFolders).mockImplementation(async () => {
      await delay(8000);
      return { folders: [folder('known'), folder('new')] };
    });
    const names = () =>
      store
        .getState()
        .channel.channels.slice(9)
        .map(({ name }) => name);
    store.dispatch(team.setTeams([makeTeam('plim.1')]));
    // The service needs 8000 ms. At 4900 nothing is listed yet, at 5100 the device's copies are,
    // sorted by name, and by 17,100 the service's list has replaced them: 'gone' is dropped and
    // 'new' is there.
    await settle(4900);
    expect(names()).toEqual([]);
    await settle(200);
    expect(names()).toEqual(['gone', 'known']);
    await settle(12_000);
    expect(names()).toEqual(['known', 'new']);
    // apiDispatcher outlives the test, and the next one must not find these copies.
    apiDispatcher.removeLocalOrDriveApi('plim');
  });

  test('a device that knows no folders waits for those of a slow service', async () => {
    apiDispatcher.addLocalOrDriveApi('plim', {
      listFolders: async () => ({ folders: [] }),
    } as unknown as LocalOrDriveApi);
    vi.mocked(getApi('plim').listFolders).mockImplementation(async () => {
      await delay(8000);
      return { folders: [] };
    });
    store.dispatch(team.setTeams([makeTeam('plim.1')]));
    // At 7000 ms, well past the moment when known folders would have stood in, the list is still
    // pending: an empty copy does not count as an answer. At 9000 the service has replied, and its
    // empty list does count.
    await settle(7000);
    expect(store.getState().channel.channelsState).toBe('PENDING');
    await settle(2000);
    expect(store.getState().channel.channelsState).toBe('DONE');
    apiDispatcher.removeLocalOrDriveApi('plim');
  });

  test('after a cut it is asked again who is in the folders whose people are shown', async () => {
    const folders = [folder('shown'), folder('other')];
    store.dispatch(channel.addChannels(folders));
    // Even an empty list of users marks the folder as one whose people are shown; 'other' has no
    // such list and is not asked about.
    store.dispatch(channel.setFolderUsers('shown', []));
    vi.mocked(getApi('plim').listFolders).mockResolvedValue({ folders });
    guestSocketHandler.emit('resumed', sessionProps(), 'all');
    await settle(1000);
    const asked = dispatched.filter(({ type }) => type === 'SAGA_LIST_FOLDER_USERS');
    expect(asked).toMatchObject([{ folderId: 'shown' }]);
  });

  test.each([
    ['to the first list', () => store.dispatch(team.setTeams([makeTeam('plim.1')]))],
    ['to the list after a cut', () => guestSocketHandler.emit('resumed', sessionProps(), 'all')],
  ])('what happens to folders while they are listed is added %s', async (_, list) => {
    store.dispatch(channel.addChannels(['kept', 'deleted'].map((id) => folder(id))));
    let answer = () => {};
    // The first answer is held back and tells of the time before the changes: 'deleted' is still
    // in it, 'kept' has its old name and 'made' is missing. Later requests get the present list.
    // Taking the first answer as it is would undo all three changes.
    vi.mocked(getApi('plim').listFolders)
      .mockReturnValueOnce(
        new Promise((resolve) => {
          answer = () => resolve({ folders: ['kept', 'deleted'].map((id) => folder(id)) });
        }),
      )
      .mockResolvedValue({ folders: [{ ...folder('kept'), name: 'renamed' }, folder('made')] });
    list();
    store.dispatch(channel.deleteChannels(['deleted']));
    store.dispatch(channel.updateChannel({ channelId: 'kept', name: 'renamed' }));
    store.dispatch(channel.addChannels([folder('made')]));
    // Released only now, after the three changes, so that the listing was under way when they
    // happened.
    answer();
    await settle(1000);
    const { channels } = store.getState().channel;
    expect(channels.slice(9).map(({ name }) => name)).toEqual(['renamed', 'made']);
  });

  test('smart channels go with the user to another team, before and after the folders come', async () => {
    const teamsOfSmartChannels = () => {
      const { channels } = store.getState().channel;
      const smart = channels.filter((listed) => isSmartChannels(listed));
      return [...new Set(smart.map(({ teamId }) => teamId))];
    };
    expect(teamsOfSmartChannels()).toEqual(['plim.1']);
    // The additional team starts another listing, so the change of team on the next line falls
    // into the time while folders load. The first check comes before any answer, the second after
    // it.
    store.dispatch(team.setTeams(['plim.1', 'team.1', 'team.2'].map(makeTeam)));
    store.dispatch(team.setActiveTeamId('team.1'));
    expect(teamsOfSmartChannels()).toEqual(['team.1']);
    await settle();
    expect(teamsOfSmartChannels()).toEqual(['team.1']);
  });

  test('lists keep the order that was chosen for them while the folders load, whether they come or not', async () => {
    const { listFolders } = getApi('plim');
    const folders = [folder('F')];
    store.dispatch(channel.addChannels(folders));
    const orderAfterListing = async (list: string) => {
      // The new team id starts a listing; the list is then opened and sorted before settle() lets
      // the answer come. The order must survive both a fresh list of folders and a failed one.
      store.dispatch(team.setTeams([makeTeam(`plim.${list}`)]));
      store.dispatch(channel.setActiveChannelId(list));
      store.dispatch(channel.sortBoards('Z2A'));
      await settle();
      return store.getState().channel.channels.find(({ channelId }) => channelId === list)?.sort;
    };
    vi.mocked(listFolders).mockResolvedValue({ folders });
    expect(await orderAfterListing('F')).toBe('Z2A');
    vi.mocked(listFolders).mockRejectedValue(new Error('No service.'));
    expect(await orderAfterListing('smart.PRIVATE_BOARDS')).toBe('Z2A');
  });

  test('whoever searches goes on when a workspace is new', async () => {
    store.dispatch(channel.setActiveChannelId('smart.SEARCH'));
    store.dispatch(team.setTeams(['plim.1', 'team.1'].map(makeTeam)));
    await settle();
    expect(store.getState().channel.activeChannelId).toBe('smart.SEARCH');
  });

  test('a device has no folders, and finds the recent boards where it had searched', () => {
    store.dispatch(channel.setActiveChannelId('smart.SEARCH'));
    signIn('device');
    // Forgets the requests made while the user was still a normal one, so that the check below
    // sees only those made for the device.
    vi.mocked(getApi('plim').listFolders).mockClear();
    store.dispatch(team.setTeams(['plim.1'].map(makeTeam)));
    expect(getApi('plim').listFolders).not.toHaveBeenCalled();
    expect(store.getState().channel.activeChannelId).toBe('smart.RECENT');
  });
});

test.each([
  ['#000', 'Dark'],
  ['#505050', 'Dark'],
  ['rgb(128, 128, 128)', 'Light'],
  ['no colour', 'Light'],
])('controls on a board in %s are for a theme called %s', (backgroundColor, theme) => {
  updateHandler.isOn = true;
  // A black board comes first, so the cases called 'Light' need a real change of theme. The limit
  // lies between #505050, which is 80 for each colour, and 128; a colour that can't be read counts
  // as light.
  store.dispatch(channel.setActiveBoard(makeBoard('a', { backgroundColor: '#000000' })));
  store.dispatch(channel.setActiveBoard(makeBoard('b', { backgroundColor })));
  expect(store.getState().ui.appTheme).toBe(theme);
});

test('an open thread closes with its page, with the comment tool, and when it is resolved', () => {
  updateHandler.isOn = true;
  store.dispatch(quill.setCanvasMode('comment'));
  store.dispatch(quill.setPages(['1', '2'].map((pageId) => ({ ...mockPage, pageId }))));
  store.dispatch(comment.setCommentThreads([new CommentThread({ thread_id: 't' })]));
  // Opens the thread anew before each action, since the one before may have closed it, and tells
  // whether the action closed it. The calls build on one another: page, canvas mode and the
  // resolved thread stay as the last call left them.
  const closes = (action: AppAction) => {
    store.dispatch(comment.setCurrentThreadId('t'));
    store.dispatch(action);
    return store.getState().comment.currentThreadId === '';
  };
  expect(closes(quill.setActivePageId('2'))).toBe(true);
  expect(closes(quill.setCanvasMode('stroke'))).toBe(true);
  expect(closes(quill.setCanvasMode('comment'))).toBe(false);
  expect(closes(comment.resolveThread('t', true))).toBe(true);
  expect(closes(ui.setResolvedThreadVisible(true))).toBe(true);
  expect(closes(ui.setHomeVisible(false))).toBe(false);
});

test('analytics learns who the user is, and no secret', () => {
  const identify = vi.spyOn(rudderStack, 'identify');
  updateHandler.isOn = true;
  signIn();
  store.dispatch(team.setTeams(['plim.1', 'team.1'].map(makeTeam)));
  // The comparison is exact, so the token and the session key that signIn() puts into the state
  // would show here. The team told is the workspace, not 'plim.1'.
  expect(identify.mock.calls).toEqual([
    [{ userId: 'me', traits: { userType: 'normal' } }],
    [{ userId: 'me', traits: { teamId: 'team.1' } }],
  ]);
});

describe('on the live session', () => {
  const welcome = () => ({ guestEvent: { welcome: { guestId: 'mine', guests: [sam('1')] } } });
  /** Comes once the service knows which board is open. */
  const attachments = { composerEvent: { boardId: 'b', attachments: { userRecords: {} } } };
  const sam = (pageId: string, boardId = 'b') => ({ guestId: 'sam', boardId, pageId });
  /** What was sent since the last time, each as the name of its action with its fields. */
  const sent = () =>
    FakeSocket.last.sent.splice(0).map((frame) => {
      // splice(0) has emptied the list of the newest socket, so each call gives only what is new,
      // and nothing that went over an earlier connection.
      const event = pb.PlimMessage.deserializeBinary(frame).getGuestEvent();
      const told = Object.entries(event?.toObject() ?? {}).filter(([, value]) => value);
      return told.flatMap(([name, fields]) => [name, filled(fields)]);
    });
  // Drops fields that are 0, false or empty, which keeps the expected objects short: a viewport
  // with left 0, top 0, right 9 and bottom 0 is left with right: 9. A field sent as 0 therefore
  // looks like one that wasn't sent.
  const filled = (fields: unknown) =>
    Object.fromEntries(Object.entries(fields as object).filter(([, value]) => value));
  const deliver = async (message: object) => {
    FakeSocket.last.deliver(encodeMessage(message));
    await settle(500);
  };
  const open = (boardId: string) => store.dispatch(channel.setActiveBoard(makeBoard(boardId)));
  const showPages = (...pageIds: string[]) =>
    store.dispatch(quill.setPages(pageIds.map((pageId) => ({ ...mockPage, pageId }))));

  beforeEach(async () => {
    signIn();
    updateHandler.isOn = true;
    store.dispatch(team.setTeams(['plim.1', 'team.1'].map(makeTeam)));
    guestSocketHandler.connect();
    await settle();
    // The fake socket does not open by itself; the test plays the part of the network and calls
    // the handler that was set on it.
    FakeSocket.last.onopen?.();
    await settle();
    const folders = [folder('f'), folder('g', { type: 'team_folder' })];
    vi.mocked(getApi('plim').listFolders).mockResolvedValue({ folders });
    store.dispatch(channel.setChannels(folders, 'f'));
    open('b');
    showPages('1', '2');
    // The open connection alone isn't enough: folder, board and page are all set by now, yet
    // nothing is sent until the welcome has come.
    expect(sent()).toEqual([]);
    await deliver(welcome());
  });

  test('each welcome is answered with the place of this guest', async () => {
    const place = [
      ['setGuestFolder', { folderId: 'f' }],
      ['setGuestBoard', { boardId: 'b', pageId: '1' }],
    ];
    expect(sent()).toEqual(place);

    // What happened without a connection is fetched, until an answer comes.
    vi.mocked(getApi('plim').listFolders)
      .mockRejectedValueOnce(new TypeError('lost'))
      .mockImplementation(async ({ teamId } = {}) => ({
        folders: teamId === 'plim.1' ? [folder('f'), folder('new')] : [],
      }));
    dispatched.length = 0;
    FakeSocket.last.drop();
    await settle();
    FakeSocket.last.onopen?.();
    await settle();
    await deliver(welcome());
    expect(sent()).toEqual(place);
    await deliver(attachments);
    expect(types()).toEqual(
      expect.arrayContaining(['SAGA_LOAD_BOARDS', 'SAGA_UPDATE_ACTIVE_BOARD', 'SAGA_LOAD_PAGES']),
    );
    // The first listing fails, so time must pass for another try. Only 'plim.1' is given folders
    // and 'team.1' gets none, so each folder is expected once.
    await settle(2000);
    const folders = store.getState().channel.channels.slice(9);
    expect(folders.map(({ channelId }) => channelId)).toEqual(['f', 'new']);
  });

  test.each<[string, AppAction[], unknown[]]>([
    [
      'a presentation',
      [team.setPresentationIds(['mine']), team.setSpotlightMeStart(true)],
      ['setSpotlightAction', { guestId: 'mine again', boardId: 'b', type: 1, lockFollower: true }],
    ],
    [
      'a call',
      [team.setSpotlightMeStart(true)],
      ['setSpotlightAction', { guestId: 'mine again', boardId: 'b', lockFollower: true }],
    ],
    [
      'following',
      [team.setFollowedGuestId('sam')],
      ['setGuestFollowee', { guestId: 'mine again', followeeId: 'sam' }],
    ],
  ])('%s goes on over a new connection, as seen from the same place', async (_, made, told) => {
    // Explains the lockFollower: true expected in the first two cases.
    store.dispatch(quill.setCanvasFollowLockFollowersScreen(true));
    for (const action of made) store.dispatch(action);
    const viewport = { pageId: '1', boardId: 'b', left: 0, top: 0, right: 9, bottom: 0 };
    store.dispatch(quill.setViewport(viewport));
    // Viewports are sent with a delay, so this one is let out over the old connection before it is
    // cut; after the welcome it has to be told again.
    await settle(1000);
    FakeSocket.last.drop();
    await settle();
    FakeSocket.last.onopen?.();
    await settle();
    const guests = [sam('1')];
    await deliver({ guestEvent: { welcome: { guestId: 'mine again', guests } } });
    // Until then the service may tell of somebody else's presentation.
    await settle(1000);
    // The order is part of the check: first the place, then the viewport, and the presentation,
    // call or following last. What was begun as 'mine' is told with the id of the new welcome,
    // 'mine again'.
    expect(sent().slice(0, 4)).toEqual([
      ['setGuestFolder', { folderId: 'f' }],
      ['setGuestBoard', { boardId: 'b', pageId: '1' }],
      ['updateGuestViewport', { pageId: '1', boardId: 'b', right: 9 }],
      told,
    ]);
  });

  test('a presentation ends when somebody else has begun theirs meanwhile', async () => {
    const replaced = vi.fn();
    EventBus.default.addListener('presentation_replaced', replaced);
    store.dispatch(team.setPresentationIds(['mine']));
    store.dispatch(ui.setPresentationOn(true));
    store.dispatch(team.setSpotlightMeStart(true));
    FakeSocket.last.drop();
    await settle();
    FakeSocket.last.onopen?.();
    await settle();
    const guests = [sam('1')];
    await deliver({ guestEvent: { welcome: { guestId: 'mine again', guests } } });
    const setSpotlightAction = { guestId: 'sam', boardId: 'b', type: 1 };
    // Arrives half a second after the welcome, while this guest still holds back its own
    // presentation, and so decides that it is not resumed.
    await deliver({ guestEvent: { setSpotlightAction } });
    await settle(1000);
    expect(sent().map(([name]) => name)).not.toContain('setSpotlightAction');
    expect(replaced).toHaveBeenCalledOnce();
    expect(store.getState().team.presenterGuestIds).toEqual(['sam']);
  });

  test('pages that come to the open board bring their frames', () => {
    dispatched.length = 0;
    // The same two pages in another order bring nothing new, so no frames are loaded; 'copy' was
    // not there before, so they are.
    showPages('2', '1');
    expect(types()).toEqual(['SET_PAGES']);
    showPages('2', 'copy', '1');
    expect(types()).toContain('SAGA_LOAD_BOARD_FRAMES');
  });

  test("another team's boards are listed once, and the open board catches up", async () => {
    dispatched.length = 0;
    store.dispatch(team.setActiveTeamId('team.1'));
    guestSocketHandler.disconnect(false);
    guestSocketHandler.connect();
    await settle();
    FakeSocket.last.onopen?.();
    await settle();
    await deliver(welcome());
    await deliver(attachments);
    await settle(500);
    const loads = types().filter((type) => type.startsWith('SAGA_'));
    // Sorted and compared as a whole, so a second SAGA_LOAD_BOARDS would fail. Both the change of
    // team and the new connection give reason for one, and they have to share it.
    expect(loads.sort()).toEqual([
      'SAGA_LOAD_BOARDS',
      'SAGA_LOAD_BOARD_FRAMES',
      'SAGA_LOAD_PAGES',
      'SAGA_UPDATE_ACTIVE_BOARD',
    ]);
  });

  test('the service hears of every move, but not of boards that only the device has', async () => {
    // Throws away what the welcome in beforeEach was answered with.
    sent();
    store.dispatch(quill.setActivePageId('2'));
    store.dispatch(channel.setActiveChannelId('g'));
    store.dispatch(quill.setGuestAction(pb.GuestAction.LASSO));
    open('c');
    // A folder of type 'team_folder' is told as a channel, whereas 'f' was told as a folder. Board
    // 'c' goes without a page, as none of its own have been shown yet.
    expect(sent()).toEqual([
      ['setGuestBoard', { boardId: 'b', pageId: '2' }],
      ['setGuestChannel', { channelId: 'g' }],
      ['setGuestAction', { boardId: 'b', guestAction: 4 }],
      ['setGuestBoard', { boardId: 'c' }],
    ]);
    open('OFFLINE__1');
    showPages('1', '2');
    store.dispatch(quill.setActivePageId('2'));
    // A single message without a board takes the guest off 'c'; the id of the offline board and
    // the move to its page '2' are kept from the service.
    expect(sent()).toEqual([['setGuestBoard', {}]]);

    for (const right of [1, 2, 3]) {
      const viewport = { pageId: '1', boardId: 'b', left: 0, top: 0, right, bottom: 0 };
      store.dispatch(quill.setViewport(viewport));
      await settle(200);
    }
    // Three viewports within 600 ms, and none is sent yet. After 800 ms more there is one message
    // with the last of them, right: 3; the two before it are never told.
    expect(sent()).toEqual([]);
    await settle(800);
    expect(sent()).toEqual([['updateGuestViewport', { pageId: '1', boardId: 'b', right: 3 }]]);
  });

  test('the user follows a guest from page to page until that guest leaves the board', async () => {
    const move = (pageId: string, boardId = 'b') =>
      deliver({ guestEvent: { setGuestBoard: { ...sam(pageId, boardId), guest: {} } } });
    store.dispatch(team.setFollowedGuestId('sam'));
    await move('2');
    expect(store.getState().quill.activePageId).toBe('2');
    // A page that isn't in the list can't be shown, so the user stays where they are and goes on
    // following.
    await move('unknown');
    expect(store.getState().quill.activePageId).toBe('2');
    store.dispatch(team.pauseFollow(true));
    await move('1');
    expect(store.getState().quill.activePageId).toBe('2');
    store.dispatch(team.pauseFollow(false));
    // No new message is needed: when the pause ends, the user goes at once to the page that Sam
    // reached meanwhile.
    expect(store.getState().quill.activePageId).toBe('1');
    sent();
    await move('1', 'c');
    expect(store.getState().team.followGuestId).toBe('');
    // The empty followee is dropped by filled(), so the end of following shows as a message with
    // only the guest's own id.
    expect(sent()).toEqual([['setGuestFollowee', { guestId: 'mine' }]]);
  });

  test('the session moves to another team when the active one is gone or a landing team comes', async () => {
    const teamOf = async () => {
      // The new connection isn't there at once, so time is given before the address of the newest
      // socket is read.
      await settle();
      return FakeSocket.last.address.searchParams.get('team_id');
    };
    store.dispatch(team.setTeams(['plim.1', 'team.1', 'team.2'].map(makeTeam)));
    // One more team, while those known before remain, is no reason to leave the connection.
    expect(FakeSocket.all).toHaveLength(1);
    store.dispatch(ui.setLandingInfo({ teamId: 'team.2' }));
    store.dispatch(team.setTeams(['plim.1', 'team.2'].map(makeTeam)));
    expect(await teamOf()).toBe('team.2');
    store.dispatch(team.setTeams(['plim.1'].map(makeTeam)));
    expect(await teamOf()).toBe('plim.1');
    // Two moves make three sockets; the earlier ones must be closed, or the user would be on
    // several teams' sessions at once.
    expect(FakeSocket.all.map(({ isClosed }) => isClosed)).toEqual([true, true, false]);
  });

  test('whoever has signed out gets no other connection when theirs ends', async () => {
    // With the handler on, a dropped connection is replaced, as the tests above rely on; once it
    // is off, the count has to stay at one.
    updateHandler.isOn = false;
    FakeSocket.last.drop();
    await settle();
    expect(FakeSocket.all).toHaveLength(1);
  });
});
