/*
 * Measures what live work costs the store of the app. The first part dispatches everyday actions
 * with the update handler on and off, and compares the rates. The second connects the guest socket
 * to a fake one, delivers the moves of 49 other guests at once and watches when they reach the
 * state. Both fill a store of their own through openStore, but share the global updateHandler, so
 * the first must be over and have switched it off before the second starts.
 */
import '../host/toolkit/globals';
import * as pb from '#protocol';
import { guestSocketHandler } from '../core/live/session/guest-socket-handler';
import { updateHandler } from '../core/live/update-handler';
import { annotationType } from '../core/model/annotations/kinds';
import { ThreadAnnotation } from '../core/model/annotations/thread-annotation';
import { mockPage } from '../core/model/boards/page-info';
import { CommentThread } from '../core/model/comments/comment-thread';
import { makeGuestEvent } from '../core/model/messages/guest-event';
import { makePlimMessage } from '../core/model/messages/plim-message';
import { mockUser } from '../core/model/people/user-profile';
import { type AppAction, actions } from '../core/store/actions';
import { type AppStore, createAppStore } from '../core/store/create-app-store';
import { makeBoard } from '../core/store/testing';
import { FakeSocket } from '../core/testing/fake-socket';
import { median } from './median';

const BOARDS = 5000;
const THREADS = 1000;
const GUESTS = 50;

const { annotation, auth, channel, comment, quill, team, thread } = actions;
const many = <Item>(length: number, make: (index: number) => Item) =>
  Array.from({ length }, (_, index) => make(index));
const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

const guestOf = (index: number) =>
  new pb.Guest().setGuestId(`guest${index}`).setUserId(`user${index}`).setBoardId('board0');

/** A board is open, with everything on it that a long project leaves behind. */
function openStore(): AppStore {
  // A new store for each part, so that the second doesn't start with what the first has changed.
  const store = createAppStore();
  const user = { ...mockUser, userId: 'user0', userType: 'guest' as const };
  for (const action of [
    auth.setAuthDone({ accessToken: '', sessionKey: '', user }),
    team.setActiveTeamId('plim.1'),
    channel.setBoards(
      many(BOARDS, (index) => makeBoard(`board${index}`)),
      'board0',
    ),
    quill.setPages(many(40, (index) => ({ ...mockPage, pageId: `page${index}` }))),
    annotation.setAnnotations(
      annotationType.CommentThread,
      many(THREADS, (index) => new ThreadAnnotation({ id: `thread${index}` })),
    ),
    comment.setCommentThreads(
      many(THREADS, (index) => new CommentThread({ thread_id: `thread${index}` })),
    ),
    team.setGuests(many(GUESTS, guestOf), 'guest0'),
  ]) {
    // The list is dispatched in its order: the user and the team come first, then the boards with
    // board0 open, then what belongs to it.
    store.dispatch(action);
  }
  return store;
}

/** What happens all the time while people work. */
const everyday: ((round: number) => AppAction)[] = [
  (round) => channel.updateBoardFields(`board${round % BOARDS}`, { boardName: `Plan ${round}` }),
  (round) => thread.editMessage(`thread${round % THREADS}`, `Where to put ${round}?`),
  (round) => team.updateGuest(`guest${round % GUESTS}`, { viewportLeft: round }),
  (round) => quill.setActivePageId(`page${round % 40}`),
  (round) => quill.setZoomScale(1 + (round % 7)),
];

function measureDispatches(): void {
  const store = openStore();
  // Counts on through all the runs, so that names, messages and positions are new each time. With
  // the same values again, a dispatch might have nothing to change.
  let round = 0;
  const perSecond = (isOn: boolean) => {
    updateHandler.isOn = isOn;
    const start = performance.now();
    const end = round + 1000;
    for (; round < end; round++) for (const make of everyday) store.dispatch(make(round));
    // 1000 rounds of five actions are 5000 dispatches. If they took 250 ms, this gives 1000 * 5 *
    // 1000 / 250 = 20,000 a second.
    return (1000 * everyday.length * 1000) / (performance.now() - start);
  };
  updateHandler.setup({ store, isOn: false });
  // Runs with and without the controllers alternate, so that warming up and the growth of the
  // state touch both rates alike.
  const rates = many(15, () => [perSecond(true), perSecond(false)] as const);
  const [on, off] = [0, 1].map((which) => median(rates.map((rate) => rate[which] ?? 0)));
  console.log(
    `dispatches per second with ${BOARDS} boards and ${THREADS} threads: ${on?.toFixed(0)} with all controllers, ${off?.toFixed(0)} with the store alone`,
  );
  updateHandler.isOn = false;
}

async function measureFrames(): Promise<void> {
  // Has to happen before connect, so that the handler finds the fake class when it makes its
  // socket.
  Object.assign(globalThis, { WebSocket: FakeSocket });
  const store = openStore();
  updateHandler.setup({ store });
  updateHandler.isOn = true;
  guestSocketHandler.canvasVersion = '2.1.0';
  guestSocketHandler.connect();
  await wait(0);
  // This code plays the server: it opens the connection by hand and then welcomes guest0 with the
  // list of guests.
  FakeSocket.last.onopen?.();
  await wait(0);
  const welcome = new pb.Welcome().setGuestId('guest0').setGuestsList(many(GUESTS, guestOf));
  FakeSocket.last.deliver(makePlimMessage({ guestEvent: makeGuestEvent({ welcome }) }));
  // Longer than the 500 ms for which moves are gathered, so that changes from the welcome don't
  // fall into the first round.
  await wait(600);

  // One message for each guest but guest0, who is the user here. The round serves as the position,
  // so that it differs from that of the round before.
  const movesOf = (left: number) =>
    many(GUESTS - 1, (index) => {
      const updateGuestViewport = new pb.UpdateGuestViewport()
        .setGuestId(`guest${index + 1}`)
        .setLeft(left);
      const guestEvent = makeGuestEvent({ updateGuestViewport });
      return makePlimMessage({ guestEvent }).serializeBinary();
    });

  const first: number[] = [];
  const last: number[] = [];
  const work: number[] = [];
  for (let round = 1; round <= 10; round++) {
    const frames = movesOf(round);
    const arrivals: number[] = [];
    // Notes the time of each notice from the store. Subscribed before the first delivery and
    // released after each round, so that a round sees its own notices alone.
    const unsubscribe = store.subscribe(() => arrivals.push(performance.now()));
    const start = performance.now();
    for (const frame of frames) FakeSocket.last.deliver(frame);
    const delivered = performance.now();
    // Leaves time for the gathered moves to arrive, which happens after the deliveries have
    // returned.
    await wait(1000);
    unsubscribe();

    const [atOnce = 0, next = 0] = arrivals;
    const end = arrivals.at(-1) ?? 0;
    const moved = store.getState().team.guests.filter((guest) => guest.getViewportLeft() === round);
    // Checks that all 49 guests have the position of this round; otherwise the times would be
    // those of an incomplete update.
    if (moved.length !== frames.length) throw new Error('A move was lost.');
    first.push(atOnce - start);
    last.push(end - start);
    // Adds the time of the deliveries to that from the second notice to the last, leaving out the
    // idle wait between. With 4 ms and 3 ms, the 49 frames cost 7 / 49, or about 0.14 ms each.
    work.push((delivered - start + end - next) / frames.length);
  }
  console.log(
    `${GUESTS} guests move at once: the first frame is in the state after ${median(first).toFixed(2)} ms, the last after ${median(last).toFixed(0)} ms (gathered for 500 ms, so that views refresh once); work per frame ${median(work).toFixed(3)} ms`,
  );
  guestSocketHandler.disconnect();
  updateHandler.isOn = false;
}

console.info = () => {};
measureDispatches();
await measureFrames();
// Ends the process without waiting for timers that may still run.
process.exit();
