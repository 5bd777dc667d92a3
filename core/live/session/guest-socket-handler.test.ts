/*
 * Drives a GuestSocketHandler against a real store while sockets and time are faked, and checks
 * when connections are opened, replaced, given up and welcomed. A test puts a team into the store,
 * hands the state to the session by hand, and then plays the service by opening, failing or
 * dropping the latest fake socket. Results are read from the list of sockets, the recorded stages
 * and the store. Since nothing moves by itself, each step that leads to a promise or a timer has
 * to be followed by advancing the fake clock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as pb from '#protocol';
import { ApiAccess } from '../../api/api-access';
import { initialApiImpl } from '../../api/current-api';
import { serviceSigns } from '../../base/async/another-try';
import { makeGuestEvent } from '../../model/messages/guest-event';
import { makePlimMessage } from '../../model/messages/plim-message';
import { channel } from '../../store/actions/channel';
import { team } from '../../store/actions/team';
import { type AppStore, createAppStore } from '../../store/create-app-store';
import { makeBoard } from '../../store/testing';
import { FakeSocket } from '../../testing/fake-socket';
import { GuestSocketHandler } from './guest-socket-handler';

/**
 * Fetched once, so later sockets show up here only as long as FakeSocket keeps filling this same
 * array.
 */
const sockets = FakeSocket.all;
let store: AppStore;
let session: GuestSocketHandler;
let stages: string[];

/**
 * Nothing subscribes the session to the store here, so a dispatch alone would leave it with its
 * old props.
 */
function activate(teamId: string): void {
  store.dispatch(team.setActiveTeamId(teamId));
  session.onStoreUpdate(store.dispatch, store.getState());
}

/** Lets everything run that waits for nothing but the code before it. */
const settle = (milliseconds = 0) => vi.advanceTimersByTimeAsync(milliseconds);

/**
 * Stops short of the welcome: the session is CONNECTED afterwards, but not yet welcomed.
 */
async function connectTo(teamId: string): Promise<FakeSocket> {
  activate(teamId);
  session.connect();
  await settle();
  // The attempt sets this handler only after the API client has handed over the socket, hence the
  // wait before it. The wait after it lets the session accept the connection.
  FakeSocket.last.onopen?.();
  await settle();
  return FakeSocket.last;
}

/**
 * The guest list stays empty, so the session finds no entry of its own and sets neither cast id
 * nor avatar.
 */
function welcome(socket: FakeSocket): void {
  const welcome = new pb.Welcome().setGuestId('me');
  socket.deliver(makePlimMessage({ guestEvent: makeGuestEvent({ welcome }) }));
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('WebSocket', FakeSocket);
  // Fixes the pause between tries: 1000 * floor(1 + 4 * 0.5) is 3000 milliseconds.
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
  for (const level of ['info', 'error'] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
  FakeSocket.forget();
  store = createAppStore();
  session = new GuestSocketHandler();
  session.canvasVersion = '2.1.0';
  stages = [];
  // The constructor has already announced STOPPED by now, so the recorded stages start out empty.
  session.on('state_changed', ({ stage }) => stages.push(stage));
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

test('three tries with the same pause between them, then it stops', async () => {
  activate('plim.1');
  session.connect();
  // The second call finds an attempt under way and only logs; otherwise there would be two sockets
  // below.
  session.connect();
  await settle();
  expect(Object.fromEntries(FakeSocket.last.address.searchParams)).toEqual({
    team_id: 'plim.1',
    accept_gzip: '1',
    canvas_version: '2.1.0',
  });
  FakeSocket.last.fail();
  await settle(2999);
  expect(sockets).toHaveLength(1);
  await settle(1);
  expect(sockets).toHaveLength(2);

  // This one never answers.
  await settle(10_000);
  // The open timeout closes a silent socket after 10 seconds, and that counts as a failed try,
  // followed by the same pause of 3000.
  expect(FakeSocket.last.isClosed).toBe(true);
  await settle(3000);
  expect(sockets).toHaveLength(3);
  expect(session.stage).toBe('CONNECTING');
  FakeSocket.last.drop();
  await settle(60_000);
  expect(sockets).toHaveLength(3);
  expect(stages).toEqual(['CONNECTING', 'STOPPED']);
});

// The three moments end differently: a socket that arrives after the end is closed when it opens,
// one that is opening is closed at once, and after a failure the next try throws before it asks
// for a socket.
test.each([
  ['before there is a socket', () => {}],
  ['while a socket opens', () => settle()],
  ['in the pause after a failure', () => settle().then(() => FakeSocket.last.fail())],
])('disconnecting %s ends the attempt', async (_when, wait) => {
  activate('plim.1');
  session.connect();
  await wait();
  session.disconnect();
  await settle();
  FakeSocket.last.onopen?.();
  await settle(60_000);
  expect(sockets).toHaveLength(1);
  expect(FakeSocket.last.isClosed).toBe(true);
  expect(session.socket).toBeUndefined();
  // STOPPED comes once, from disconnect; the ended attempt sees that it is no longer the current
  // one and changes nothing.
  expect(stages).toEqual(['CONNECTING', 'STOPPED']);
});

test('another team can be connected to while the attempt for the first one runs', async () => {
  activate('plim.1');
  session.connect();
  await settle();
  session.disconnect(false);
  const socket = await connectTo('team.2');
  // The first team's socket reports open after the second team is connected, and must not take its
  // place.
  sockets[0]?.onopen?.();
  await settle(60_000);
  expect(sockets.map(({ isClosed }) => isClosed)).toEqual([true, false]);
  expect(socket.address.searchParams.get('team_id')).toBe('team.2');
  expect(session.socket?.platformSocket).toBe(socket);
  expect(stages).toEqual(['CONNECTING', 'CONNECTING', 'CONNECTED']);
});

test.each([
  ['at once', 'of the board', 0],
  ['late', 'all', 2000],
])('another team that is connected to %s may have told changes %s', async (_, lacking, wait) => {
  const missed: string[] = [];
  session.on('resumed', (_props, changes) => missed.push(changes));
  welcome(await connectTo('plim.1'));
  // The team has to change before the disconnect, because letting the old connection go compares
  // the team in the props with the one it was made for.
  activate('team.2');
  session.disconnect(false);
  session.connect();
  // This wait counts as opening time: 0 stays within the limit of 1000 milliseconds, while 2000
  // exceeds it and makes the team's lists too old as well.
  await settle(wait);
  FakeSocket.last.onopen?.();
  await settle();
  welcome(FakeSocket.last);
  expect(missed).toEqual(['all', lacking]);
  // The update batcher belongs to the module and outlives a test, so its 500 milliseconds are
  // waited out here rather than leaving updates to the next test.
  await settle(500);
});

test('a lost connection comes back at once, for as long as there is a team', async () => {
  const first = await connectTo('plim.1');
  welcome(first);
  first.fail();
  await settle();
  expect(sockets).toHaveLength(2);
  FakeSocket.last.onopen?.();
  await settle();
  // CONNECTED appears twice in a row because the open socket and the welcome each announce the
  // state.
  expect(stages).toEqual(['CONNECTING', 'CONNECTED', 'CONNECTED', 'CONNECTING', 'CONNECTED']);

  // With no team the reconnect after the drop is refused, and that refusal is what announces
  // STOPPED.
  activate('');
  FakeSocket.last.drop();
  await settle(60_000);
  expect(sockets).toHaveLength(2);
  expect(session).toMatchObject({ stage: 'STOPPED', welcomed: false, socket: undefined });
});

test.each([
  ['once it is back', 'b', ['1 before 2', '3 before 1']],
  ['no more when another one is open by then', 'c', []],
])('the pages of a board that are moved without a session are moved %s', async (_, next, moved) => {
  const open = (boardId: string) => {
    store.dispatch(channel.setActiveBoard(makeBoard(boardId)));
    activate('plim.1');
  };
  const first = await connectTo('plim.1');
  welcome(first);
  open('b');
  // Reconnecting clears the welcomed flag before its first wait, so the move right after this is
  // kept instead of sent.
  first.drop();
  session.setPageOrder('1', '2');
  await settle();
  FakeSocket.last.onopen?.();
  await settle();
  // The service doesn't know yet who this is.
  session.setPageOrder('3', '1');
  // Kept moves carry the board they were made on, here 'b'. With 'c' open at the welcome they are
  // discarded, not saved for a later return to 'b'.
  open(next);
  expect(FakeSocket.last.sent).toEqual([]);
  welcome(FakeSocket.last);
  const orders = FakeSocket.last.sent.map((frame) =>
    pb.PlimMessage.deserializeBinary(frame).getComposerEvent()?.getSetPageOrder(),
  );
  expect(orders.map((order) => `${order?.getPageId()} before ${order?.getInsertAtId()}`)).toEqual(
    moved,
  );
  await settle(500);
});

// Without a welcome the session counts as turned away, so even the first new try waits the 3000
// milliseconds.
test('a service that closes without a welcome is not asked again at once', async () => {
  const first = await connectTo('plim.1');
  first.drop();
  await settle(2999);
  expect(sockets).toHaveLength(1);
  await settle(1);
  expect(sockets).toHaveLength(2);
});

test('a session that breaks off counts as a service that was missed, though no request failed', async () => {
  const first = await connectTo('plim.1');
  welcome(first);
  // Read after the first welcome, which counts as a return too; the counter is shared, so only the
  // difference means something.
  const { returns } = serviceSigns;
  first.drop();
  await settle();
  FakeSocket.last.onopen?.();
  await settle();
  welcome(FakeSocket.last);
  expect(serviceSigns.returns).toBe(returns + 1);
  await settle(500);
});

test('whoever comes back is seen alone before the others are told, also in a burst of changes', async () => {
  const addGuest = new pb.AddGuest().setGuest(new pb.Guest().setGuestId('ann'));
  const tellOfAnn = () =>
    FakeSocket.last.deliver(makePlimMessage({ guestEvent: makeGuestEvent({ addGuest }) }));
  const countGuests = () => store.getState().team.guests.length;
  const first = await connectTo('plim.1');
  welcome(first);
  // Ends the burst that the welcome began, so that Ann's arrival reaches the store without delay.
  await settle(500);
  tellOfAnn();
  expect(countGuests()).toBe(1);

  first.drop();
  await settle();
  FakeSocket.last.onopen?.();
  await settle();
  welcome(FakeSocket.last);
  tellOfAnn();
  // The welcome flushes the batcher and sets its own empty list at once, while Ann's arrival
  // waits: the count goes 1, 0, 1.
  expect(countGuests()).toBe(0);
  await settle(500);
  expect(countGuests()).toBe(1);
});

test('a new connection replaces the old one, of which nothing more is heard', async () => {
  const first = await connectTo('plim.1');
  const second = await connectTo('plim.1');
  expect([first.isClosed, second.isClosed]).toEqual([true, false]);
  // Its listeners were removed when the second connection took over, so this close starts no
  // reconnect.
  first.drop();
  await settle();
  expect(sockets).toHaveLength(2);

  session.disconnect();
  expect(second.isClosed).toBe(true);
  second.drop();
  await settle(60_000);
  expect(sockets).toHaveLength(2);
  expect(stages.at(-1)).toBe('STOPPED');
});

test('without a team, a canvas version or the state there is no attempt', async () => {
  session.connect();
  session.reconnect();
  activate('');
  session.connect();
  activate('plim.1');
  session.canvasVersion = '';
  session.connect();
  await settle(60_000);
  expect(sockets).toHaveLength(0);
  // Refusals announce STOPPED only when the session was at another stage, and it never left that
  // one.
  expect(stages).toEqual([]);
});

test.each([
  ['NONE', 'uptodate', false],
  ['NOTSUPPORT', 'notsupport', false],
  ['DEPRECATED', 'deprecated', true],
] as const)('a welcome that calls the canvas %s', async (canvasStatus, status, showModal) => {
  const socket = await connectTo('plim.1');
  const welcome = new pb.Welcome()
    .setGuestId('me')
    .setCanvasStatus(pb.Welcome.CanvasStatus[canvasStatus]);
  welcome.addGuests().setGuestId('me').setDisplayName('Maya').setCastId('cast');
  socket.deliver(makePlimMessage({ guestEvent: makeGuestEvent({ welcome }) }));
  expect(session).toMatchObject({ welcomed: true, isMocked: false, myGuestId: 'me' });
  // The session's own fields are set during the welcome, but the store may lag behind by the
  // batcher's 500 milliseconds.
  await settle(500);
  const { team, ui } = store.getState();
  expect(team).toMatchObject({ myGuestId: 'me', myCastId: 'cast', guests: [{}] });
  expect(ui).toMatchObject({ myAvatar: { initials: 'M' }, versionState: { status, showModal } });
});

test('without a service the user is welcomed alone', async () => {
  const access = new ApiAccess(initialApiImpl);
  // Getting no socket makes the attempt fall back to a mocked one, which sends its own welcome
  // after 10 milliseconds.
  access.getApi().connectWebSocket = async () => undefined as never;
  session = new GuestSocketHandler(access);
  session.canvasVersion = '2.1.0';
  activate('plim.offline');
  session.connect();
  await settle(10);
  await settle(500);
  expect(session).toMatchObject({ stage: 'CONNECTED', welcomed: true, isMocked: true });
  // Nobody has signed in, so the user type is empty and the mocked welcome uses the cover id for
  // offline devices.
  expect(store.getState().team.guests.map((guest) => guest.getUserId())).toEqual(['offline']);
});
