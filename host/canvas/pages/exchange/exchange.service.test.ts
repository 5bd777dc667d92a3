/*
 * Checks how tablets that share a board come to agree, by running a real service in the process
 * and driving simulated tablets against it. Most tests follow one path: steps are edited on one
 * tablet, travel through the service, and are awaited on another, while cuts, restarts, held
 * uploads, lost rights or deletions come in between. What a tablet shows, what the service has in
 * its log and which notices the user would get are compared at the end. The service and its two
 * users are shared by all tests, so each test makes boards of its own.
 */
import 'fake-indexeddb/auto';
import { setTimeout as wait } from 'node:timers/promises';
import { createCanvas } from '@napi-rs/canvas';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { boundsOf, type Content, endsOf, imagesIn, lineBetween, PageLog, stepsFor } from '#drawing';
import { look } from '#drawing/testing/look';
import { Random } from '#drawing/testing/random';
import { randomSteps } from '#drawing/testing/random-steps';
import { canvasEvents } from '#native/canvas/events';
import * as pb from '#protocol';
import { type RunningService, startService } from '../../../../service';
import { boardFile, importBoard } from '../../../../service/testing/import-board';
import { LiveClient } from '../../../../service/testing/live-client';
import { TestUser } from '../../../../service/testing/test-user';
import { BoardDatabase } from '../../../offline/board-database';
import { silentModule } from '../../../testing';
import { EditedPage } from '../../editing/edited-page';
import { wipePage } from '../../editing/wipe';
import type { OpenPage } from '../open-page';
import { Tablet } from './testing/tablet';

/**
 * NORMAL marks a part of something still under way, END the last part, and CANCEL that it comes to
 * nothing.
 */
const { CANCEL, END, NORMAL } = pb.StreamUpdate.State;

let service: RunningService;
let maya: TestUser;
let sam: TestUser;
beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  service = await startService({ port: 0, quiet: true });
  maya = await TestUser.signIn(service, 'maya@test.example');
  sam = await TestUser.signIn(service, 'sam@test.example');
});
afterAll(() => service.close());

async function newPage() {
  const { board_id } = (await maya.call('POST /boards', { json: {} })).body;
  const { pages } = (await maya.call('GET /pages', { query: { board_id } })).body;
  // Maya owns the board, so Sam can write on it only through this grant. Some tests take it back
  // later by granting `read` in the same way.
  const query = { board_ids: board_id, user_ids: sam.userId, permission: 'write' };
  await maya.call('PUT /boards/grant_users', { query });
  return { boardId: board_id, pageId: pages[0].page_id };
}

type Place = Awaited<ReturnType<typeof newPage>>;

const SOON = { timeout: 10_000 };
/**
 * Reads again and again until the expectation holds, and fails after ten seconds. A check that
 * something does not happen cannot be made this way, as it would pass at the first reading; such
 * tests wait for a fixed time first.
 */
const soon = (read: () => unknown) => expect.poll(read, SOON);

/**
 * Unless a test names a device, each tablet gets a new one and so shares no stored steps with
 * others. Tests about two users or two windows pass the same device twice. `newDevice` may stand
 * below, since the default is worked out only when `start` is called.
 */
const start = (user: TestUser, place: Place, random = new Random(1), device = newDevice()) =>
  Tablet.start({ service, user, random, device }, place);
const newDevice = () => crypto.randomUUID();

/** All steps that the service has of the page. */
async function logOf({ boardId, pageId }: Place): Promise<readonly pb.PageEvent[]> {
  // Reads through a connection of its own, so that the answer is what the service holds and not
  // what some tablet believes. Each call opens the board anew, because the steps come with its
  // snapshot.
  const client = await LiveClient.open(service, maya);
  await client.show(boardId);
  const snapshots = (await client.news()).flatMap(
    (message) => message.getComposerEvent()?.getPagesSnapshot() ?? [],
  );
  client.socket.close();
  const file = snapshots[0]?.getPageFilesList().find((each) => each.getPageId() === pageId);
  return file?.getPageEventsList() ?? [];
}

test.each(Array.from({ length: 6 }, (_, seed) => seed + 1))(
  'two who draw on one page see the same, whatever the network does (%i)',
  { timeout: 60_000 },
  async (seed) => {
    const random = new Random(seed);
    const place = await newPage();
    const tablets = [await start(maya, place, random), await start(sam, place, random)];
    for (const tablet of tablets) {
      // The faults are changed within the tablet's own object rather than replaced by another
      // object.
      Object.assign(tablet.faults, { loss: 0.05, repetition: 0.1, disorder: 0.1 });
      await tablet.connect();
    }
    const done: number[] = [];
    // The number is read after the edit, as a board may give it to the step only there;
    // `DeviceBoard.edit` does so.
    const act = ({ page }: Tablet) => {
      for (const step of randomSteps(random, page.content)) {
        page.edit(step);
        done.push(step.getMessageId());
      }
    };
    for (let round = 0; round < 150; round += 1) {
      const tablet = random.one(tablets);
      if (!tablet) continue;
      // Out of 100 rounds, about 3 cut the connection and 2 restart the tablet. Another 15 connect
      // it if it is offline; if it is online, they draw like the remaining 80.
      const chance = random.next();
      if (chance < 0.03) tablet.cut();
      else if (chance < 0.05) await tablet.restart();
      else if (chance < 0.2 && !tablet.isConnected) await tablet.connect();
      else act(tablet);
      if (random.happens(0.5)) await wait(random.below(10));
    }

    const late = await start(maya, place);
    for (const tablet of [...tablets, late]) {
      Object.assign(tablet.faults, { loss: 0, repetition: 0, disorder: 0 });
      if (!tablet.isConnected) await tablet.connect();
      // Only what comes later shows that something was lost.
      act(tablet);
    }
    // There is more where one had to keep their work from what the other has deleted.
    const numbers = async () =>
      (await logOf(place)).map((step) => step.getMessageId()).filter((each) => done.includes(each));
    // Sorting both sides takes the order out of the comparison: each step must be there exactly
    // once, wherever it stands. The order is checked afterwards, as the expected look comes from
    // replaying the log as the service has it.
    await expect.poll(async () => (await numbers()).sort(), SOON).toEqual(done.sort());
    const expected = look(new PageLog(await logOf(place)).content);
    for (const { page } of [...tablets, late]) {
      await expect.poll(() => look(page.content), SOON).toEqual(expected);
    }
    // Both users may write and the page stays, so no step has a reason to be refused, however
    // often the connection broke.
    expect(tablets.flatMap(({ notices }) => notices)).toEqual([]);
    expect(console.info).not.toHaveBeenCalled();
  },
);

/** Two tablets on a new page; the second one belongs to Sam. */
async function startTwo() {
  // Both tablets are connected when this returns, but they need not have received the page yet.
  // Tests that depend on it wait for something to be seen on the other tablet.
  const place = await newPage();
  const tablets = [await start(maya, place), await start(sam, place)] as const;
  for (const tablet of tablets) await tablet.connect();
  return { place, tablets };
}

/**
 * A change with only `to` brings something new, one with only `from` deletes it, and one with both
 * alters it. The tests below use `stepsFor` in all three ways.
 */
const add = (...contents: Content[]) => stepsFor(contents.map((to) => ({ to })));
/**
 * The points are one flat list of x and y in turn: `stroke(1, 1, 2, 3, 4)` has the id 1 and the
 * points (1, 2) and (3, 4).
 */
const stroke = (id: number, ...points: number[]) =>
  new pb.DrawPath.Stroke().setId(id).setPointsXYList(points);
const note = (magnetId: string) => new pb.Magnet().setMagnetId(magnetId).setPostIt(new pb.PostIt());
const contentsOf = ({ page }: Tablet) => [...page.content.items].map(({ content }) => content);
/**
 * Leaves strokes out, so a test can draw some without changing the expected positions. A magnet
 * whose position was not set counts as 0.
 */
const positionsOf = (tablet: Tablet) =>
  contentsOf(tablet).flatMap((each) => (each instanceof pb.Magnet ? [each.getPositionX()] : []));

/**
 * Sends a stroke as it is being drawn. Nothing of this is a step: it stands on the page only when
 * the drawer edits the page as well.
 */
function streamStroke({ page }: Tablet, part: pb.DrawPath.Stroke, state: number = NORMAL) {
  const path = new pb.DrawPath().setStrokesList([part]);
  const drawn = new pb.UpdateCanvas().setDrawPath(path);
  page.stream(new pb.StreamUpdate().setState(state).setUpdateCanvas(drawn));
}

test('others see a stroke while it is drawn, until it stands on the page or comes to nothing', async () => {
  const { tablets } = await startTwo();
  const [drawer, watcher] = tablets;
  const stream = (part: pb.DrawPath.Stroke, state?: number) => streamStroke(drawer, part, state);
  // `drawn` has what is shown for the moment, apart from the contents of the page.
  const seen = () => [...watcher.drawn.values()].map((each) => each.getPointsXYList());

  // Each part brings only the new points, and the watcher joins them: 1, 2 and then 3, 4 become 1,
  // 2, 3, 4.
  stream(stroke(1, 1, 2));
  stream(stroke(1, 3, 4));
  await soon(seen).toEqual([[1, 2, 3, 4]]);
  // The end of the stream does not take the stroke away. It stays in view until the finished one
  // arrives as a step, or it would flicker in between.
  stream(stroke(1, 5, 6), END);
  await soon(seen).toEqual([[1, 2, 3, 4, 5, 6]]);
  for (const step of add(stroke(1, 1, 2, 3, 4, 5, 6))) drawer.page.edit(step);
  // The page is awaited first and `drawn` is then read once, without waiting: when the step has
  // arrived, the passing stroke must be gone already, so that it is not seen twice.
  await soon(() => contentsOf(watcher)).toHaveLength(1);
  expect(seen()).toEqual([]);

  stream(stroke(2, 1, 2));
  await soon(seen).toHaveLength(1);
  stream(stroke(2), CANCEL);
  await soon(seen).toEqual([]);
  stream(stroke(3, 1, 2));
  await soon(seen).toHaveLength(1);
  // Nobody tells the others to drop stroke 3. That its drawer has gone must be enough.
  drawer.cut();
  await soon(seen).toEqual([]);
});

test('others are not kept busy by strokes that never come to stand on the page', async () => {
  const { tablets } = await startTwo();
  const [drawer, watcher] = tablets;
  // Ten parts of 10,000 numbers make 100,000 in all, but the watcher may keep fewer than 60,000 of
  // them for a stroke that is not finished.
  const part = Array.from({ length: 10_000 }, (_, at) => at);
  for (let count = 0; count < 10; count += 1) {
    streamStroke(drawer, stroke(1, ...part));
    // Otherwise all would be sent as one part.
    await wait(60);
  }
  // A second stroke serves as a mark: once it is seen, the parts sent before it have had their
  // turn, and the length of the first can be judged.
  streamStroke(drawer, stroke(2, 1, 2), END);
  await soon(() => watcher.drawn.has('stroke 2')).toBe(true);
  expect(watcher.drawn.get('stroke 1')?.getPointsXYList().length).toBeLessThan(60_000);

  // With strokes 1 and 2 before them, ids 3 to 99 make 99 strokes that have no step. Only 50 are
  // kept, and as the last one is among them, newer strokes are still let in.
  for (let id = 3; id < 100; id += 1) streamStroke(drawer, stroke(id, 1, 2), END);
  await soon(() => watcher.drawn.has('stroke 99')).toBe(true);
  expect(watcher.drawn.size).toBe(50);
});

test('others see a thing move while it is moved, and move back when that is given up', async () => {
  const { tablets } = await startTwo();
  const [mover, watcher] = tablets;
  for (const step of add(note('7'))) mover.page.edit(step);
  const position = () => positionsOf(watcher);
  await soon(position).toEqual([0]);
  // Sends the place itself and not a distance: after 5, a 9 means that the note is at 9, not at
  // 14.
  const move = (x: number, state: number) => {
    const moved = new pb.TransformMagnet().setMagnetId('7').setMask(1).setPositionX(x);
    mover.page.stream(new pb.StreamUpdate().setState(state).setTransformMagnet(moved));
  };
  move(5, NORMAL);
  await soon(position).toEqual([5]);
  // What the watcher does meanwhile lies on top.
  for (const step of add(stroke(1, 1, 1))) watcher.page.edit(step);
  move(9, NORMAL);
  await soon(position).toEqual([9]);
  // The state counts here and not the 9 that comes with it: the note goes back to 0, where its
  // last step has put it. The watcher's own stroke, drawn meanwhile, must not get in the way.
  move(9, CANCEL);
  await soon(position).toEqual([0]);
});

/**
 * A position is the middle of a shape. With a width of 100, a shape at 0 reaches from -50 to 50,
 * which is why the arrow below starts at 50.
 */
const shape = (magnetId: string, x: number) =>
  new pb.Magnet()
    .setMagnetId(magnetId)
    .setLayerId('0')
    .setPositionX(x)
    .setShape(new pb.Shape().setWidth(100).setHeight(100));

/** From the right edge of a shape at 0 to the left one of a shape at `to`. */
const arrow = (to: number) =>
  lineBetween(
    new pb.Magnet()
      .setMagnetId('9')
      .setLayerId('0')
      .setConnector(
        new pb.Connector()
          .setStart(new pb.Connector.End().setMagnetId('1'))
          .setEnd(new pb.Connector.End().setMagnetId('2')),
      ),
    [50, 0],
    [to - 50, 0],
  );

/**
 * Puts the editor used for real work on top of a tablet's page, with a listener that ignores what
 * it hears. Unlike plain steps, it streams, can undo, and takes arrows along with the shapes they
 * are tied to.
 */
const edited = ({ page }: Tablet) =>
  new EditedPage(page, { historyChanged() {}, layerRefused() {} });

/** The places of the two shapes, and where the arrow begins and ends. */
const joined = ({ page }: Tablet) => {
  // Gives the x of shape 1, of shape 2, and of both ends of the arrow, such as [0, 400, 50, 350].
  // While there is no arrow, only the first two are given, which a later test relies on.
  const [one, two, line] = ['1', '2', '9'].map((id) => page.content.get(id)?.content as pb.Magnet);
  const connector = line?.getConnector();
  const ends = line && connector ? endsOf(line, connector).map(([x]) => Math.round(x)) : [];
  return [one?.getPositionX(), two?.getPositionX(), ...ends];
};

test.each([
  ['one after the other', 100],
  ['at once', 0],
])('an arrow stays on two shapes that two people drag, who let go %s', async (_, pause) => {
  const { tablets } = await startTwo();
  const [one, two] = tablets.map(edited);
  for (const step of add(shape('1', 0), shape('2', 400), arrow(400))) tablets[0].page.edit(step);
  await soon(() => tablets.map(joined)).toEqual(Array(2).fill([0, 400, 50, 350]));
  // Both shapes are dragged outwards in steps of 10. The pause lets each step go out by itself.
  for (const way of [10, 20, 30]) {
    one?.stream([{ from: shape('1', 0), to: shape('1', -way) }]);
    two?.stream([{ from: shape('2', 400), to: shape('2', 400 + way) }]);
    await wait(60);
  }
  // Each tablet shows the other's drag but not its own, as `stream` does not change one's own
  // page. For the first, shape 2 is at 430 and the arrow ends at 430 - 50 = 380; for the second,
  // shape 1 is at -30 and the arrow starts at 20.
  await soon(() => tablets.map(joined)).toEqual([
    [0, 430, 50, 380],
    [-30, 400, 20, 350],
  ]);
  one?.change([{ from: shape('1', 0), to: shape('1', -40) }]);
  await wait(pause);
  // Without a pause, each of the two may let go before hearing of the other, and so moves the
  // arrow by what it knows. Both ends must still fit: -40 + 50 = 10 and 440 - 50 = 390.
  two?.change([{ from: shape('2', 400), to: shape('2', 440) }]);
  await soon(() => tablets.map(joined)).toEqual(Array(2).fill([-40, 440, 10, 390]));
  // It is as before for each of them.
  two?.history.undo();
  // Undoing takes back one's own move only. Shape 2 returns to 400 and the arrow's end to 350,
  // while the other person's -40 and 10 stay.
  await soon(() => tablets.map(joined)).toEqual(Array(2).fill([-40, 400, 10, 350]));
});

test('an arrow that is drawn to a shape while somebody drags that moves on with it', async () => {
  const { tablets } = await startTwo();
  const [dragging, drawing] = tablets.map(edited);
  for (const step of add(shape('1', 0), shape('2', 400))) tablets[0].page.edit(step);
  await soon(() => contentsOf(tablets[1])).toHaveLength(2);
  dragging?.stream([{ from: shape('2', 400), to: shape('2', 500) }]);
  await soon(() => joined(tablets[1])).toEqual([0, 500]);
  // The arrow is drawn to 500, where the shape is seen, though by its steps the shape is still at
  // 400. If the move from 400 to 600 were simply added to the arrow's end, it would miss the
  // shape.
  drawing?.change([{ to: arrow(500) }]);
  await soon(() => contentsOf(tablets[0])).toHaveLength(3);
  dragging?.change([{ from: shape('2', 400), to: shape('2', 600) }]);
  await soon(() => tablets.map(joined)).toEqual(Array(2).fill([0, 600, 50, 550]));
});

test('what is deleted while somebody drags it comes back to where it stood before', async () => {
  const { tablets } = await startTwo();
  const [dragging, deleting] = tablets.map(edited);
  for (const step of add(shape('1', 0))) tablets[0].page.edit(step);
  await soon(() => positionsOf(tablets[1])).toEqual([0]);
  dragging?.stream([{ from: shape('1', 0), to: shape('1', 70) }]);
  await soon(() => positionsOf(tablets[1])).toEqual([70]);
  // Deletes the shape as it is seen, at 70. Undoing must nevertheless bring it back at 0, since 70
  // was just a passing place of somebody else's drag.
  deleting?.change([{ from: tablets[1].page.content.get('1')?.content }]);
  dragging?.stopStreaming();
  await soon(() => positionsOf(tablets[0])).toEqual([]);
  deleting?.history.undo();
  await soon(() => tablets.map(positionsOf)).toEqual([[0], [0]]);
});

test('what the service does not take is taken back, and told', async () => {
  const { place, tablets } = await startTwo();
  const [owner, guest] = tablets;
  for (const step of add(note('7'))) owner.page.edit(step);
  await soon(() => contentsOf(guest)).toHaveLength(1);

  // Offline, the guest does not learn that the right to write is gone. The stroke therefore shows
  // at once, making two things, and is taken back only when the service refuses it after
  // connecting.
  guest.cut();
  for (const step of add(stroke(1, 1, 2))) guest.page.edit(step);
  const query = { board_ids: place.boardId, user_ids: sam.userId, permission: 'read' };
  await maya.call('PUT /boards/grant_users', { query });
  expect(contentsOf(guest)).toHaveLength(2);
  await guest.connect();
  await soon(() => contentsOf(guest)).toHaveLength(1);
  expect(guest.notices).toEqual(['refused']);

  // More numbers than the service takes in one step. They are set as a list and not passed to
  // `stroke` one by one, because spreading over a million arguments into a call can overflow the
  // stack.
  const endless = Array.from({ length: 1_100_000 }, () => 0.5);
  owner.page.edit(add(stroke(2, ...[]).setPointsXYList(endless))[0] ?? new pb.PageEvent());
  await soon(() => owner.notices).toEqual(['tooLarge']);
  // Only the note from the beginning is left: the stroke is gone from the page of the one who drew
  // it, too.
  expect(contentsOf(owner)).toHaveLength(1);
});

const written = (magnetId: string, words: string) =>
  note(magnetId).setPostIt(new pb.PostIt().setText(new pb.Text().setContent(words)));

test.each([
  ['their access is taken away', 'refused'],
  ['the page is deleted', 'pageDeleted'],
])('whoever writes gets back what has no place any more when %s', async (_, notice) => {
  const { place, tablets } = await startTwo();
  const [owner, guest] = tablets;
  for (const step of add(written('1', 'eggs'))) owner.page.edit(step);
  await soon(() => contentsOf(guest)).toHaveLength(1);

  // The case's notice also chooses what happens: either the page goes, or Sam's right to write on
  // it.
  if (notice === 'pageDeleted') {
    const query = { board_id: place.boardId, page_ids: place.pageId };
    await maya.call('DELETE /pages', { query });
  } else {
    const query = { board_ids: place.boardId, user_ids: sam.userId, permission: 'read' };
    await maya.call('PUT /boards/grant_users', { query });
  }
  // Of these changes, two carry words of the guest's own: the new note and its longer text. Moving
  // the owner's note loses no writing, so `eggs` must not be given back, and just two notices are
  // expected.
  const moved = { from: written('1', 'eggs'), to: written('1', 'eggs').setPositionX(9) };
  const typed = { from: written('2', 'milk'), to: written('2', 'milk, bread') };
  for (const step of [...add(written('2', 'milk')), ...stepsFor([moved, typed])]) {
    guest.page.edit(step);
  }
  await soon(() => guest.givenBack).toEqual(['milk', 'milk, bread']);
  expect(guest.notices).toEqual([notice, notice]);
});

test('a picture comes to the others by its address, and nothing waits for it', async () => {
  const { tablets } = await startTwo();
  const [sender, receiver] = tablets;
  // Must come before the edit, since it holds back whatever Maya's account calls next.
  const goOn = holdUpload();
  const uri = createCanvas(20, 10).toDataURL();
  const image = new pb.Image().setUri(uri).setWidth(20).setHeight(10);
  // This move is made while the picture is still on its way, to show that later steps do not queue
  // up behind an upload.
  const [moved] = stepsFor([
    { from: note('7').setImage(image), to: note('7').setImage(image).setPositionX(5) },
  ]);
  for (const step of [...add(note('7').setImage(image)), moved]) if (step) sender.page.edit(step);
  expect(imagesIn(contentsOf(sender)).map((each) => each.getUri())).toEqual([uri]);
  await soon(() => positionsOf(receiver)).toEqual([5]);
  const received = () => imagesIn(contentsOf(receiver))[0]?.getUri();
  // The receiver has the frame and its move already, but no address for the picture. The sender
  // goes on seeing the picture itself, from the data it was made of.
  expect(received()).toBe('');
  expect(imagesIn(contentsOf(sender)).map((each) => each.getUri())).toEqual([uri]);
  goOn();
  await soon(received).toMatch(/^http/);
  // The address must lead to the very bytes that were put in, so they are turned back into a data
  // address and compared as a whole.
  const stored = await fetch(received() ?? '');
  expect(
    `data:image/png;base64,${Buffer.from(await stored.arrayBuffer()).toString('base64')}`,
  ).toBe(uri);

  // The note with this picture is refused and disappears from both tablets. The strokes drawn with
  // it and after it must stay, in their order, so one bad picture does not hold up or take along
  // what follows.
  const broken = new pb.Image().setUri('data:image/png;base64,AAAA');
  for (const step of add(note('8').setImage(broken), stroke(9, 1, 2))) sender.page.edit(step);
  for (const step of add(stroke(10, 1, 2))) sender.page.edit(step);
  await soon(() => sender.notices).toEqual(['refused']);
  const keys = (tablet: Tablet) => tablet.page.content.items.map(({ key }) => key);
  for (const tablet of tablets) {
    await soon(() => keys(tablet)).toEqual(['7', 'stroke 9', 'stroke 10']);
  }
});

test('what is under way to a page that is deleted does not bring it back later', async () => {
  const { place, tablets } = await startTwo();
  const [owner, other] = tablets;
  // The function that lets the picture go on is dropped, so this upload remains under way until
  // the end of the test.
  holdUpload();
  const image = new pb.Image().setUri(createCanvas(20, 10).toDataURL());
  for (const step of add(note('7').setImage(image))) owner.page.edit(step);
  await soon(() => contentsOf(other)).toHaveLength(1);
  await maya.call('DELETE /pages', { query: { board_id: place.boardId, page_ids: place.pageId } });
  await soon(() => owner.notices).toEqual(['pageDeleted']);
  // A new connection is when waiting work might be sent again. Half a second later the board must
  // still have no page; a picture sent late must not create one.
  owner.cut();
  await owner.connect();
  await wait(500);
  const { body } = await maya.call('GET /pages', { query: { board_id: place.boardId } });
  expect(body.pages).toEqual([]);
});

test('a picture is back in a frame that somebody had deleted when it came', async () => {
  const { tablets } = await startTwo();
  const [sender, other] = tablets;
  const goOn = holdUpload();
  const image = new pb.Image().setUri(createCanvas(20, 10).toDataURL());
  for (const step of add(note('7').setImage(image))) sender.page.edit(step);
  await soon(() => contentsOf(other)).toHaveLength(1);
  // Kept from before the picture arrives, so this frame has no address in it. It is what the other
  // tablet puts back below.
  const [frame] = contentsOf(other);
  for (const step of stepsFor([{ from: frame }])) other.page.edit(step);
  goOn();
  // The picture comes while there is no frame for it. It may not bring the frame back by itself,
  // so the page stays empty.
  await soon(() => sender.page.content.items).toEqual([]);
  await wait(500);
  // Puts the old frame back, as undoing a deletion does. Its picture has to be found again,
  // although the frame that is added knows nothing of it.
  for (const step of stepsFor([{ to: frame }])) other.page.edit(step);
  for (const tablet of tablets) {
    await soon(() => imagesIn(contentsOf(tablet))[0]?.getUri()).toMatch(/^http/);
  }
});

test.each(['at once', 'after a restart'])(
  'a picture still comes to its canvas when another one is open, %s',
  { timeout: 20_000 },
  async (when) => {
    const states: string[] = [];
    const listener = canvasEvents.addListener('appStateChanged', ({ value }) => states.push(value));
    const { tablets } = await startTwo();
    const [sender, receiver] = tablets;
    // Made before the upload is held: `newPage` calls the service through Maya's account, too, and
    // would otherwise be held in place of the picture.
    const next = await newPage();
    const goOn = holdUpload();
    const image = new pb.Image().setUri(createCanvas(20, 10).toDataURL());
    for (const step of add(note('7').setImage(image), stroke(1, 1, 2))) sender.page.edit(step);
    // Emptied in place, because the listener goes on pushing into this same array. What counts is
    // what is told after the picture has been put in.
    states.length = 0;
    await sender.turnTo(next);
    // In one case the tablet goes to the other board while running. In the other it restarts
    // there, so the waiting picture must be found again from what the device has stored.
    if (when === 'at once') sender.tellPlace();
    else {
      await wait(100);
      await sender.restart();
      await sender.connect();
    }
    const received = () => imagesIn(contentsOf(receiver))[0]?.getUri();
    await soon(received).toBe('');
    // The stroke on the new board reaches the service while the picture of the old one is still
    // held.
    for (const step of add(stroke(2, 1, 2))) sender.page.edit(step);
    await soon(async () => (await logOf(next)).length).toBe(1);
    // As long as the picture waits, the application must not hear `kNormal`, even though all that
    // was drawn on the open board may have been sent.
    if (when === 'at once') expect(new Set(states)).toEqual(new Set(['kDelayed']));
    goOn();
    await soon(received).toMatch(/^http/);
    await soon(() => states.at(-1)).toBe('kNormal');
    expect(contentsOf(receiver)).toHaveLength(2);
    expect(sender.notices).toEqual([]);
    listener.remove();
  },
);

test('a picture is not taken back because it was refused to whoever has signed in since', async () => {
  const place = await newPage();
  const tablet = await start(maya, place);
  await tablet.connect();
  let refuse = () => {};
  // Stands for one call that is answered late: it stays open until `refuse` is called, and then
  // brings a 403. Later calls go to the service as usual.
  const call = vi.spyOn(maya, 'call').mockImplementationOnce(
    () =>
      new Promise((resolve) => {
        refuse = () => resolve({ status: 403, body: { message: 'no permission' } });
      }),
  );
  const image = new pb.Image().setUri(createCanvas(20, 10).toDataURL());
  for (const step of add(note('7').setImage(image))) tablet.page.edit(step);
  await soon(() => call.mock.calls.length).toBe(1);
  // The answer is held until the connection has ended, so the refusal belongs to a time that is
  // over. The picture must be tried again after connecting and not be taken back.
  tablet.cut();
  await wait(100);
  refuse();
  await tablet.connect();
  await soon(async () => (await logOf(place)).length).toBe(1);
  expect(tablet.notices).toEqual([]);
});

/** Lets Maya's next picture wait until the function is called that this gives back. */
function holdUpload(): () => void {
  // The real method is kept, bound to Maya, before the spy replaces it; the held call needs it
  // later.
  const call = maya.call.bind(maya);
  let goOn = () => {};
  const waiting = new Promise<void>((resolve) => {
    goOn = resolve;
  });
  const held = vi.spyOn(maya, 'call').mockImplementationOnce(async (...given) => {
    // Taken away before the waiting begins, so that just this one call is held and any other of
    // Maya's goes through meanwhile.
    held.mockRestore();
    await waiting;
    return call(...given);
  });
  return goOn;
}

test('a picture whose canvas is left and opened again comes there once', async () => {
  const [place, other] = [await newPage(), await newPage()];
  const device = newDevice();
  const tablet = await start(maya, place, undefined, device);
  await tablet.connect();
  const goOn = holdUpload();
  const image = new pb.Image().setUri(createCanvas(20, 10).toDataURL());
  for (const step of add(note('7').setImage(image))) tablet.page.edit(step);
  // Leaves the board and comes back while the upload is held. Each opening finds the same unsent
  // picture and might start sending it once more.
  for (const next of [other, place]) {
    await tablet.turnTo(next);
    tablet.tellPlace();
    await wait(100);
  }
  goOn();
  // Looks into the tablet's own storage, which goes by the device's name. The user has to be set
  // first, as unsent steps are kept apart by user.
  const database = new BoardDatabase(device);
  database.currentUser = maya.userId;
  const isWaiting = () => database.read(({ unsent }) => unsent.exist(place.boardId));
  await soon(isWaiting).toBe(false);
  // A second sending would come a little later, so the storage is looked at again after a pause,
  // and then the steps in the log are counted.
  await wait(200);
  expect(await isWaiting()).toBe(false);
  // Its frame, and the picture in it.
  expect(await logOf(place)).toHaveLength(2);
});

test('a board opens without a network, with what others and oneself have drawn there', async () => {
  const { tablets } = await startTwo();
  const [tablet, other] = tablets;
  for (const step of add(note('7'))) other.page.edit(step);
  await soon(() => contentsOf(tablet)).toHaveLength(1);
  tablet.cut();
  for (const step of add(stroke(1, 1, 2))) tablet.page.edit(step);
  // Each try restarts the tablet without a connection, so what it shows comes from the device. It
  // is tried repeatedly because the last edits may not have been stored when the first restart
  // comes.
  await soon(async () => {
    await tablet.restart();
    return contentsOf(tablet).length;
  }).toBe(2);
  for (const step of add(note('8'))) other.page.edit(step);
  let known = 0;
  // Counts the things on the page at the moment it is said to be up to date. A count of 3 means
  // that the first note, the own stroke and the note drawn meanwhile were all there by then, not
  // just soon after.
  const caughtUp = () => {
    known = contentsOf(tablet).length;
  };
  tablet.page.subscribe({ changed() {}, caughtUp });
  await tablet.connect();
  await soon(() => contentsOf(other)).toHaveLength(3);
  expect(known).toBe(3);
});

test('what was drawn without a network stays, though somebody has deleted its layer', async () => {
  const { tablets } = await startTwo();
  const [drawer, other] = tablets;
  const layer = new pb.CanvasLayer().setId('7').setOrder(7).setIsVisible(true);
  const onLayer = (id: number) => stroke(id, 0, 0, 9, 9).setLayerId('7');
  other.page.edit(new pb.PageEvent().setAddLayer(new pb.PageEventAddLayer().setLayer(layer)));
  for (const step of add(onLayer(1))) other.page.edit(step);
  await soon(() => contentsOf(drawer)).toHaveLength(1);

  // Offline, the drawer puts stroke 2 on layer 7 and recolors it, not knowing that the layer is
  // being deleted. Stroke 1 goes with the layer, as it was there before.
  drawer.cut();
  for (const step of add(onLayer(2))) drawer.page.edit(step);
  const recolored = onLayer(2).setColor('#ff0000');
  for (const step of stepsFor([{ from: onLayer(2), to: recolored }])) drawer.page.edit(step);
  other.page.edit(new pb.PageEvent().setDeleteLayer(new pb.PageEventDeleteLayer().setLayerId('7')));
  await soon(() => contentsOf(other)).toHaveLength(0);
  await drawer.connect();
  for (const tablet of tablets) {
    // Stroke 2 is moved to layer 0 with its last color: both offline steps must count, not just
    // the one that added it.
    await soon(() => contentsOf(tablet).map((each) => each.toObject())).toEqual([
      recolored.clone().setLayerId('0').toObject(),
    ]);
  }
});

test('what was written without a network stays, though somebody has deleted its note', async () => {
  const { tablets } = await startTwo();
  const [writer, other] = tablets;
  const noteWith = (content: string) =>
    note('7')
      .setPositionX(5)
      .setPostIt(new pb.PostIt().setText(new pb.Text().setContent(content)));
  for (const step of add(noteWith('One'), note('8'))) other.page.edit(step);
  await soon(() => contentsOf(writer)).toHaveLength(2);

  writer.cut();
  const written = { from: noteWith('One'), to: noteWith('One, and more') };
  const moved = { from: note('8'), to: note('8').setPositionX(9) };
  // Two notes that the other tablet deletes were changed offline: one got new words, the other was
  // just moved. Writing is worth bringing back a deleted note, a new position is not.
  for (const step of stepsFor([written, moved])) writer.page.edit(step);
  for (const step of stepsFor([{ from: written.from }, { from: moved.from }])) {
    other.page.edit(step);
  }
  await soon(() => contentsOf(other)).toHaveLength(0);
  await writer.connect();
  for (const tablet of tablets) {
    // The note comes back whole, with its position of 5, though the offline step changed nothing
    // but its text.
    await soon(() => contentsOf(tablet).map((each) => each.toObject())).toEqual([
      written.to.toObject(),
    ]);
  }
});

test('what was drawn without a network waits while its board is in the trash', async () => {
  const { place, tablets } = await startTwo();
  const [owner, guest] = tablets;
  guest.cut();
  const image = new pb.Image().setUri(createCanvas(20, 10).toDataURL());
  for (const step of add(stroke(1, 1, 2), note('7').setImage(image))) guest.page.edit(step);
  const form = { board_ids: place.boardId, channel_id: 'smart.PRIVATE_BOARDS' };
  await maya.call('DELETE /boards', { form });
  await guest.connect();
  // A board in the trash is not a refusal: during this time no notice may come, and the stroke and
  // the picture must stay on the device.
  await wait(300);
  expect(guest.notices).toEqual([]);
  await maya.call('PUT /boards/undelete', { query: { board_ids: place.boardId } });
  // Nothing is sent before the next connection is made, so the test breaks the old one once the
  // board is back.
  guest.cut();
  await guest.connect();
  await soon(() => contentsOf(owner)).toHaveLength(2);
});

test('what was drawn there stays also on a page that is not on show after a restart', async () => {
  const { place, tablets } = await startTwo();
  const [drawer, other] = tablets;
  const query = { board_id: place.boardId };
  const { page_id: pageId } = (await maya.call('POST /pages', { query })).body;
  // Both tablets turn to the second page. The first one is needed later, as the page that is on
  // show while the second has something to send.
  for (const tablet of tablets) await tablet.turnTo({ ...place, pageId });
  const layer = new pb.CanvasLayer().setId('7').setOrder(7).setIsVisible(true);
  other.page.edit(new pb.PageEvent().setAddLayer(new pb.PageEventAddLayer().setLayer(layer)));
  await soon(() => drawer.page.content.layers).toHaveLength(3);

  drawer.cut();
  for (const step of add(stroke(2, 0, 0, 9, 9).setLayerId('7'))) drawer.page.edit(step);
  await wait(50);
  other.page.edit(new pb.PageEvent().setDeleteLayer(new pb.PageEventDeleteLayer().setLayerId('7')));
  // The offline stroke is on the second page, but the tablet restarts on the first. The stroke
  // must be moved off its deleted layer without anybody opening its page.
  await drawer.turnTo(place);
  await drawer.restart();
  await drawer.connect();
  await soon(() => contentsOf(other).map((each) => each.getLayerId())).toEqual(['0']);
});

test('a board goes on being told of when news of the one before come after it was opened', async () => {
  const { place, tablets } = await startTwo();
  const [tablet] = tablets;
  const next = await newPage();
  // Not awaited on purpose: the new page on the old board makes news that arrive while the next
  // board is being opened. If they counted as the current place, steps on the new board would not
  // go out.
  const opening = tablet.turnTo(next);
  await maya.call('POST /pages', { query: { board_id: place.boardId } });
  await wait(100);
  tablet.tellPlace();
  await opening;
  for (const step of add(note('7'))) tablet.page.edit(step);
  await soon(async () => (await logOf(next)).length).toBe(1);
});

test('what somebody draws while another one without a network takes all away stays', async () => {
  const { tablets } = await startTwo();
  const [wiper, other] = tablets;
  for (const step of add(note('7'), stroke(1, 0, 0, 9, 9))) other.page.edit(step);
  await soon(() => contentsOf(wiper)).toHaveLength(2);
  wiper.cut();
  const listener = { historyChanged() {}, layerRefused() {} };
  // Wiping deletes what the wiper knows of, which is note 7 and stroke 1. Note 8 comes later and
  // is unknown to it, so it must outlive the wipe when the two meet.
  wipePage(new EditedPage(wiper.page, listener));
  for (const step of add(note('8'))) other.page.edit(step);
  await soon(() => contentsOf(other)).toHaveLength(3);
  await wiper.connect();
  for (const tablet of tablets) {
    await soon(() => contentsOf(tablet).map((each) => each.toObject())).toEqual([
      note('8').toObject(),
    ]);
  }
});

test('what one user could not send yet is not sent by another one of the device', async () => {
  const place = await newPage();
  const device = newDevice();
  const random = new Random(1);
  const first = await start(maya, place, random, device);
  // Maya's tablet is not connected, so her note stays on the device that Sam's tablet now shares.
  for (const step of add(note('7'))) first.page.edit(step);
  const second = await start(sam, place, random, device);
  await second.connect();
  for (const step of add(note('8'))) second.page.edit(step);
  // One step is Sam's own note. If Maya's were sent under his name there would be two, and his
  // page would show it as well.
  await soon(async () => (await logOf(place)).length).toBe(1);
  expect(contentsOf(second)).toHaveLength(1);
  second.cut();
  // Her note was kept for her all the while and goes out as soon as she connects, which makes the
  // second step.
  await first.restart();
  await first.connect();
  await soon(async () => (await logOf(place)).length).toBe(2);
});

test('two windows of one device send what was done in each, and what a closed one has left', async () => {
  const place = await newPage();
  const device = newDevice();
  const first = await start(maya, place, new Random(1), device);
  const moveTo = (x: number) => {
    const [moved] = stepsFor([{ from: note('7'), to: note('7').setPositionX(x) }]);
    if (moved) first.page.edit(moved);
  };
  for (const step of add(note('7'))) first.page.edit(step);
  moveTo(5);
  const second = await start(maya, place, new Random(1), device);
  // The second window has not been connected yet, so it knows of the move to 5 from the device's
  // storage. The move to 9 comes after it was opened and has to reach it later.
  expect(positionsOf(second)).toEqual([5]);
  moveTo(9);
  await Promise.all([first.connect(), second.connect()]);
  await soon(() => [positionsOf(first), positionsOf(second)]).toEqual([[9], [9]]);
  for (const step of add(note('8'))) second.page.edit(step);
  await soon(() => contentsOf(first)).toHaveLength(2);
  // The note, two moves and the second note make 4 steps. Both windows had the first steps at
  // hand, so a larger number would mean that they were sent twice.
  expect(await logOf(place)).toHaveLength(4);

  for (const tablet of [first, second]) tablet.cut();
  // Done offline in the first window, which is then closed. The pause leaves time for the move to
  // be stored, as from then on the second window alone can send it.
  moveTo(12);
  await wait(50);
  first.end();
  await second.connect();
  await soon(async () => (await logOf(place)).length).toBe(5);
  // Note 8 is there, too, at position 0, so the list holds more than the 12.
  expect(positionsOf(second)).toContain(12);
});

test('a page that ends in the middle of a large move loses nothing, and others see the same', async () => {
  const { tablets } = await startTwo();
  const [mover, other] = tablets;
  // Thirty strokes of 20,000 numbers each are so much that the move is split into several steps,
  // and the page can end between two of them.
  const strokesAt = (left: number) =>
    Array.from({ length: 30 }, (_, id) => stroke(id + 1, ...Array(20_000).fill(left)));
  const [still, moved] = [strokesAt(0), strokesAt(7)];
  for (const step of add(...still)) mover.page.edit(step);
  await soon(() => contentsOf(other)).toHaveLength(still.length);

  const { page } = mover;
  let stepsToTheEnd = 4;
  // Lets the first four steps through and swallows the rest, as if the application had ended
  // there. The counter goes on falling, so that the test can tell whether anything was cut off.
  const edit = (step: pb.PageEvent) => {
    if (stepsToTheEnd > 0) page.edit(step);
    stepsToTheEnd -= 1;
  };
  // The editor works on the real contents, but its steps pass through the `edit` above.
  const edited = new EditedPage(
    { ...silentModule<OpenPage>(), content: page.content, settled: page.settled, edit },
    { historyChanged() {}, layerRefused() {} },
  );
  const last = still.at(-1);
  // New strokes are found by the place of the old ones in the list, so the editor must hand over
  // the same objects that it was given.
  edited.changeAll(still, (each) => moved[still.indexOf(each as pb.DrawPath.Stroke)]);
  // While the move is unfinished, the other tablet deletes the last stroke and adds a note. 30 - 1
  // + 1 leaves 30 things, which is the number expected below.
  for (const step of stepsFor([{ from: last }, { to: note('7') }])) other.page.edit(step);
  edited.history.finish();
  // Four steps bring the counter to 0 and a fifth to -1, so this shows that the move did need more
  // steps than were let through.
  expect(stepsToTheEnd).toBeLessThan(0);
  await mover.restart();
  await mover.connect();
  const looks = () => tablets.map(({ page }) => JSON.stringify(look(page.content)));
  await soon(() => contentsOf(mover)).toHaveLength(still.length);
  await soon(() => new Set(looks()).size).toBe(1);
  const lefts = mover.page.content.items.map((item) => boundsOf(item).left);
  // Some strokes have moved and some have not, but each stands wholly at its old place or at its
  // new one.
  expect(new Set(lefts)).toEqual(new Set([0, 7]));
});

test('all who have a board open go on alike when its long log is shortened', async () => {
  const { place, tablets } = await startTwo();
  const [mover, watcher] = tablets;
  const strokesAt = (left: number) =>
    Array.from({ length: 30 }, (_, id) => stroke(id + 1, ...Array(20_000).fill(left + id)));
  for (const step of add(...strokesAt(0), note('7'))) mover.page.edit(step);
  for (const step of stepsFor([{ from: note('7') }])) mover.page.edit(step);
  for (let left = 1; left < 10; left += 1) {
    // The old stroke is given by its id alone, without its points. The new one has all of them,
    // 20,000 numbers for each of 30 strokes in nine rounds, which makes the log long enough to be
    // shortened.
    const edits = strokesAt(left).map((to) => ({ from: stroke(to.getId()), to }));
    for (const step of stepsFor(edits)) mover.page.edit(step);
  }
  // From here on the service's log has a step that marks it as shortened. The mover and the
  // watcher went through the long log, while the late tablet starts from the short one.
  await soon(async () => (await logOf(place)).some((step) => step.getCompacted())).toBe(true);
  // Note 7 was added and deleted before the log was shortened. Using its id again shows that the
  // deletion does not strike the new note.
  for (const step of add(note('7'), stroke(99, 1, 1))) watcher.page.edit(step);
  const late = await start(maya, place);
  await late.connect();
  // 30 strokes, the note and stroke 99.
  await soon(() => contentsOf(late)).toHaveLength(32);
  const looks = () => [...tablets, late].map(({ page }) => JSON.stringify(look(page.content)));
  await soon(() => new Set(looks()).size).toBe(1);
});

test('a board on which there is very much comes in portions', { timeout: 60_000 }, async () => {
  const scribbles = Array.from({ length: 15 }, (_, id) =>
    stroke(id + 1, ...Array.from({ length: 40_000 }, Math.random)),
  );
  // The same 15 strokes are added six times, which gives each of the three pages 90 large steps,
  // but just 15 things to show, since a repeated id is still one stroke.
  const steps = Array.from({ length: 6 }, () => add(...scribbles)).flat();
  const file = boardFile(
    ['1', '2', '3'].map((id) => new pb.PageFile().setPageId(id).setPageEventsList(steps)),
  );
  const { board_id } = (await importBoard(maya, file)).result;
  const { pages } = (await maya.call('GET /pages', { query: { board_id } })).body;
  // The last of the three pages, so a tablet shows it fully only when the portions go on to the
  // end of the board.
  const place = { boardId: board_id, pageId: pages[2].page_id };
  const tablets = [await start(maya, place), await start(maya, place)] as const;
  for (const tablet of tablets) await tablet.connect();
  await soon(() => contentsOf(tablets[0])).toHaveLength(scribbles.length);
  // After the portions, ordinary steps must go on as usual: the other tablet gets the note as its
  // sixteenth thing.
  for (const step of add(note('7'))) tablets[0].page.edit(step);
  await soon(() => contentsOf(tablets[1])).toHaveLength(scribbles.length + 1);
});

test('the application hears how steps leave', { timeout: 20_000 }, async () => {
  const states: string[] = [];
  const listener = canvasEvents.addListener('appStateChanged', ({ value }) => {
    // Repeated states are left out, so the list shows changes only and can be compared as a whole.
    if (value !== states.at(-1)) states.push(value);
  });
  const tablet = await start(maya, await newPage());
  await tablet.connect();
  // The page is up to date before the fault is switched on; otherwise the loss would hit the
  // opening of the board and not the answer to the step.
  await soon(() => tablet.page.isKnown).toBe(true);
  // The service takes the step, but its answer is lost.
  tablet.faults.loss = 1;
  for (const step of add(note('7'))) tablet.page.edit(step);
  // Disconnected before the start, normal once connected, delayed while the answer is missing, and
  // normal again although the test does not end the loss.
  await soon(() => states).toEqual(['kDisconnected', 'kNormal', 'kDelayed', 'kNormal']);
  tablet.cut();
  await soon(() => states.at(-1)).toBe('kDisconnected');
  listener.remove();
});

test('the application hears that a picture takes its time', { timeout: 20_000 }, async () => {
  const states: string[] = [];
  const listener = canvasEvents.addListener('appStateChanged', ({ value }) => states.push(value));
  const tablet = await start(maya, await newPage());
  await tablet.connect();
  await soon(() => tablet.page.isKnown).toBe(true);
  const goOn = holdUpload();
  const image = new pb.Image().setUri(createCanvas(20, 10).toDataURL());
  for (const step of add(note('7').setImage(image))) tablet.page.edit(step);
  // The connection is sound here: the held upload alone must be enough for a delay to be told, and
  // the state must return to normal once the picture is through.
  await soon(() => states.at(-1)).toBe('kDelayed');
  goOn();
  await soon(() => states.at(-1)).toBe('kNormal');
  listener.remove();
});
