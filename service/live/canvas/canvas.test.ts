import { BinaryWriter, WireType } from '@bufbuild/protobuf/wire';
import { createCanvas } from '@napi-rs/canvas';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { MOST_POINTS } from '#drawing';
import * as pb from '#protocol';
import { type RunningService, startService } from '../../index';
import { LiveClient, nameOf } from '../../testing/live-client';
import { TestUser } from '../../testing/test-user';

let service: RunningService;
let maya: TestUser;
let sam: TestUser;
let board_id: string;
let pageId: string;
let author: LiveClient;
let reader: LiveClient;
beforeEach(async () => {
  service = await startService({ port: 0, quiet: true });
  maya = await TestUser.signIn(service, 'maya@test.example');
  sam = await TestUser.signIn(service, 'sam@test.example');
  board_id = (await maya.call('POST /boards', { json: {} })).body.board_id;
  pageId = (await pages())[0]?.page_id ?? '';
  const query = { board_ids: board_id, user_ids: sam.userId, permission: 'read' };
  await maya.call('PUT /boards/grant_users', { query });
  author = await LiveClient.open(service, maya);
  reader = await LiveClient.open(service, sam);
  await author.show(board_id);
  await reader.show(board_id);
  await author.news();
  await reader.news();
});
afterEach(() => service.close());

interface Page {
  readonly page_id: string;
  readonly content_right: number;
}
const pages = async (): Promise<Page[]> =>
  (await maya.call('GET /pages', { query: { board_id } })).body.pages;

const note = (magnetId: string, positionX = 0) =>
  new pb.Magnet()
    .setMagnetId(magnetId)
    .setPositionX(positionX)
    .setScale(1)
    .setPostIt(new pb.PostIt().setWidth(100).setHeight(100));

test('an edit reaches the others with the very bytes that came, and who sent it', async () => {
  // Canvases may say more to each other than the schema here knows.
  const unknown = new BinaryWriter().tag(900, WireType.LengthDelimited).string('more').finish();
  const action = new pb.AddMagnet().setPageId(pageId).setMagnet(note('7'));
  const event = new pb.ComposerEvent().setMessageId(5).setAddMagnet(action);
  const bytes = Buffer.concat([event.serializeBinary(), unknown]);
  await author.send(new BinaryWriter().tag(3, WireType.LengthDelimited).bytes(bytes).finish());

  await reader.settle();
  expect(reader.frames[0]?.includes(bytes)).toBe(true);
  const [message] = await reader.news();
  expect(message?.getGuestId()).toBe(author.guestId);
  expect(message?.getComposerEvent()?.toObject()).toMatchObject({
    messageId: 5,
    boardId: board_id,
    accepted: true,
    commitIndex: 1,
  });
  expect((await author.news()).map(nameOf)).toEqual(['composerEvent.addMagnet']);
});

test('whoever opens the board later gets what was drawn, but nothing passing', async () => {
  const added = new pb.AddMagnet().setPageId(pageId).setMagnet(note('7', 5000));
  const path = new pb.DrawPath().setStrokesList([new pb.DrawPath.Stroke().setId(3)]);
  const drawn = new pb.UpdateCanvas().setPageId(pageId).setDrawPath(path);
  await author.sendBoardEvent((event) => event.setAddMagnet(added).setNoAcceptedEcho(true));
  await author.sendBoardEvent((event) =>
    event.setStreamUpdate(new pb.StreamUpdate().setUpdateCanvas(drawn)),
  );
  await author.sendBoardEvent((event) => event.setUpdateCanvas(drawn));
  expect((await author.news()).map(nameOf)).toEqual([
    'composerEvent.streamUpdate.updateCanvas',
    'composerEvent.updateCanvas',
  ]);

  const late = await LiveClient.open(service, sam);
  await late.show(board_id);
  const snapshot = (await late.news())
    .map((message) => message.getComposerEvent()?.getPagesSnapshot())
    .find((found) => found !== undefined);
  expect(snapshot?.getAllPageIdsList()).toEqual([pageId]);
  const steps = snapshot?.getPageFilesList()[0]?.getPageEventsList();
  expect(steps?.map((step) => step.getAddMagnet()?.getMagnet()?.getMagnetId())).toEqual([
    '7',
    undefined,
  ]);
  expect(steps?.[1]?.getAddDrawPath()?.getDrawPath()).toEqual(path);

  // Pictures and sizes follow a little later.
  await reader.news();
  await expect
    .poll(async () => (await reader.news()).map(nameOf), { timeout: 5000 })
    .toEqual([
      'composerEvent.updateBoardPage.updateContentRect',
      'composerEvent.updatePagesPreview',
      'composerEvent.updatePreview',
      'composerEvent.updateBoard',
    ]);
  expect((await pages())[0]?.content_right).toBe(5050);
});

test('what is not accepted goes back to its sender alone', async () => {
  const wipe = (id: string) => new pb.WipePage().setPageId(id);
  const spoilt = new pb.DrawPath.Stroke().setPointsXYList([1, Number.NaN]);
  const stroke = new pb.UpdateCanvas()
    .setPageId(pageId)
    .setDrawPath(new pb.DrawPath().setStrokesList([spoilt]));
  await reader.sendBoardEvent((event) => event.setWipePage(wipe(pageId)).setAccepted(true));
  await author.sendBoardEvent((event) => event.setWipePage(wipe('deleted')));
  await author.sendBoardEvent((event) => event.setMessageId(7).setUpdateCanvas(stroke));
  const lost = new pb.AddMagnet().setPageId(pageId).setMagnet(note('7', 1e30));
  await author.sendBoardEvent((event) => event.setMessageId(8).setAddMagnet(lost));

  for (const [client, messageIds] of [
    [reader, [1]],
    [author, [1, 7, 8]],
  ] as const) {
    const returned = await client.news();
    expect(returned.map((message) => message.getGuestId())).toEqual(
      messageIds.map(() => client.guestId),
    );
    expect(returned.map((message) => message.getComposerEvent()?.toObject())).toMatchObject(
      messageIds.map((messageId) => ({ messageId, accepted: false, boardId: board_id })),
    );
  }
});

test('a stroke ends for the others when whoever draws it leaves', async () => {
  const path = new pb.DrawPath().setStrokesList([new pb.DrawPath.Stroke().setId(3)]);
  const drawn = new pb.UpdateCanvas().setPageId(pageId).setDrawPath(path);
  await author.sendBoardEvent((event) =>
    event.setStreamUpdate(new pb.StreamUpdate().setUpdateCanvas(drawn)),
  );
  await reader.news();
  author.socket.close();
  const cancelled = { state: pb.StreamUpdate.State.CANCEL, updateCanvas: drawn.toObject() };
  await expect
    .poll(async () => (await reader.news())[0]?.toObject())
    .toMatchObject({ guestId: author.guestId, composerEvent: { streamUpdate: cancelled } });
});

/** Draws so many points of a stroke before the eyes of the others. */
function stream(id: number, state: number = pb.StreamUpdate.State.NORMAL, length = 0) {
  const stroke = new pb.DrawPath.Stroke().setId(id).setPointsXYList(Array(2 * length).fill(1));
  const path = new pb.DrawPath().setStrokesList([stroke]);
  const drawn = new pb.UpdateCanvas().setPageId(pageId).setDrawPath(path);
  const update = new pb.StreamUpdate().setState(state).setUpdateCanvas(drawn);
  return author.sendBoardEvent((event) => event.setStreamUpdate(update));
}

test('nobody lets more of a stroke pass before the others than could stand on the page', async () => {
  const { NORMAL, END } = pb.StreamUpdate.State;
  await stream(1, NORMAL, 450_000);
  await stream(2, END, 450_000);
  expect(await reader.news()).toEqual([]);
  for (const length of [MOST_POINTS - 10, 20, 10]) await stream(3, NORMAL, length);
  await stream(3, END);
  expect(await reader.news()).toHaveLength(3);
});

test('nobody draws more strokes at once than one has fingers', async () => {
  for (let id = 1; id <= 30; id += 1) await stream(id);
  expect(await reader.news()).toHaveLength(10);
  await stream(5, pb.StreamUpdate.State.END);
  await stream(31);
  await stream(1);
  expect(await reader.news()).toHaveLength(3);
});

test.each([
  ['that has grown long', 30, true],
  ['of a board that nobody has open', 1, false],
])('a log %s is shortened, and still tells what has arrived', async (_, count, isOpen) => {
  // Somebody moves a selection to and fro.
  const points = Array.from({ length: 30_000 }, (_, index) => index % 1000);
  const strokes = Array.from({ length: count }, (_, index) =>
    new pb.DrawPath.Stroke().setId(3 + index).setPointsXYList(points),
  );
  const path = new pb.DrawPath().setStrokesList(strokes);
  const drawn = new pb.UpdateCanvas().setPageId(pageId).setDrawPath(path);
  for (const messageId of [1, 2, 3, 4, 5]) {
    await author.sendBoardEvent((event) => event.setMessageId(messageId).setUpdateCanvas(drawn));
  }
  const last = (await reader.news()).map(nameOf).at(-1);
  expect(last === 'composerEvent.pageCompacted').toBe(isOpen);
  if (!isOpen) for (const client of [author, reader]) await client.show('');
  const late = await LiveClient.open(service, maya);
  await late.show(board_id);
  const steps = (await late.news())
    .flatMap((message) => message.getComposerEvent()?.getPagesSnapshot()?.getPageFilesList() ?? [])
    .flatMap((file) => file.getPageEventsList());
  expect(
    steps.flatMap((step) => step.getAddDrawPath()?.getDrawPath()?.getStrokesList() ?? []),
  ).toHaveLength(strokes.length);
  expect(
    steps
      .filter((step) => step.getGuestId() === author.guestId)
      .at(-1)
      ?.getMessageId(),
  ).toBe(5);
});

test('readers move no pages, and nobody speaks for the service', async () => {
  const order = new pb.SetPageOrder().setPageId(pageId);
  await reader.sendBoardEvent((event) => event.setSetPageOrder(order));
  const name = new pb.UpdateBoard().setBoardName('Forged');
  await author.sendBoardEvent((event) => event.setUpdateBoard(name));
  expect([...(await author.news()), ...(await reader.news())]).toEqual([]);
});

test('what was drawn on the board before comes to that one, and only for who may draw there', async () => {
  const query = { user_ids: sam.userId, permission: 'read' };
  const other = (await maya.call('POST /boards', { json: {} })).body.board_id;
  await maya.call('PUT /boards/grant_users', { query: { ...query, board_ids: other } });
  await author.show(other);
  await reader.show('');
  for (const client of [author, reader]) await client.news();
  const add = new pb.AddMagnet().setPageId(pageId).setMagnet(note('7'));
  const answers = [];
  for (const [client, boardId] of [
    [author, board_id],
    // The page isn't there.
    [author, other],
    [author, 'deleted'],
    [reader, board_id],
  ] as const) {
    await client.sendBoardEvent((event) => event.setBoardId(boardId).setAddMagnet(add));
    answers.push((await client.news()).map((message) => message.getComposerEvent()?.toObject()));
  }
  expect(answers).toMatchObject([
    [{ boardId: board_id, accepted: true, commitIndex: 1 }],
    [{ boardId: other, accepted: false }],
    [{ boardId: 'deleted', accepted: false }],
    [{ boardId: board_id, accepted: false }],
  ]);

  // From afar there are pages, but no list of them.
  const wanted = new pb.RequestPages().setPageIdsList([pageId]);
  await author.sendBoardEvent((event) => event.setBoardId(board_id).setRequestPages(wanted));
  const [answer] = await author.news();
  const snapshot = answer?.getComposerEvent()?.getPagesSnapshot();
  expect(snapshot?.getAllPageIdsList()).toEqual([]);
  expect(snapshot?.getPageFilesList()[0]?.getPageEventsList()).toHaveLength(1);
});

test('a deleted page is there again when somebody worked on it who had no network', async () => {
  await maya.call('POST /pages', { query: { board_id } });
  const pageIds = async () => (await pages()).map((page) => page.page_id);
  const both = await pageIds();
  await maya.call('DELETE /pages', { query: { board_id, page_ids: pageId } });
  const draw = async (client: LiveClient) => {
    const add = new pb.AddMagnet().setPageId(pageId).setMagnet(note('7'));
    await client.news();
    await client.sendBoardEvent((event) => event.setBoardId(board_id).setAddMagnet(add));
    return (await client.news()).at(-1)?.getComposerEvent()?.getAccepted();
  };
  // Whoever was there has seen it go.
  expect(await draw(author)).toBe(false);
  expect(await pageIds()).toEqual([both[1]]);

  await reader.news();
  const returned = await LiveClient.open(service, maya);
  expect(await draw(returned)).toBe(true);
  expect(await pageIds()).toEqual(both);
  expect((await reader.news()).map(nameOf)).toContain('composerEvent.pagesSnapshot');
  expect(await draw(author)).toBe(true);
});

test('a moved page takes the place of the other one, or the last', async () => {
  await maya.call('POST /pages', { query: { board_id } });
  await maya.call('POST /pages', { query: { board_id } });
  const [first = '', second = '', third = ''] = (await pages()).map((page) => page.page_id);
  await reader.news();
  for (const [pageId, insertAtId, order] of [
    [first, third, [second, third, first]],
    [first, second, [first, second, third]],
    [first, '', [second, third, first]],
  ] as const) {
    const move = new pb.SetPageOrder().setPageId(pageId).setInsertAtId(insertAtId);
    await author.sendBoardEvent((event) => event.setSetPageOrder(move));
    const [snapshot] = await reader.news();
    const told = snapshot?.getComposerEvent()?.getPagesSnapshot()?.getAllPageIdsList();
    expect(told).toEqual(order);
    expect((await pages()).map((page) => page.page_id)).toEqual(order);
  }
});

test('only what those bring who may draw on a board waits there while it is in the trash', async () => {
  await maya.call('DELETE /boards', {
    form: { board_ids: board_id, channel_id: 'smart.PRIVATE_BOARDS' },
  });
  const file = new Blob([new Uint8Array(createCanvas(9, 9).toBuffer('image/png'))]);
  const add = new pb.AddMagnet().setPageId(pageId).setMagnet(note('1'));
  const outcomes = [];
  for (const [user, client] of [
    [maya, author],
    [sam, reader],
  ] as const) {
    await client.news();
    await client.sendBoardEvent((event) => event.setAddMagnet(add));
    const { status } = await user.call('POST /files/file', { query: { board_id }, form: { file } });
    outcomes.push([(await client.news()).length, status]);
  }
  expect(outcomes).toEqual([
    [0, 200],
    [1, 403],
  ]);
});
