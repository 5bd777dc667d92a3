/*
 * Tests the live socket from outside, against a service that really runs and with real WebSocket
 * clients. The tests follow a connection's life: refusal before it opens, forced failures, the end
 * of its session, compression, and cutting off clients that misbehave. They share one service, two
 * users and a board of Maya's, so what one test leaves on that board is there for the next.
 */
import { randomBytes } from 'node:crypto';
import { once } from 'node:events';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { WebSocket } from 'ws';
import * as pb from '#protocol';
import { type RunningService, startService } from '../index';
import { devTool } from '../testing/dev-tool';
import { LiveClient, liveAddress, nameOf } from '../testing/live-client';
import { TestUser } from '../testing/test-user';

let service: RunningService;
let maya: TestUser;
let sam: TestUser;
let board_id: string;
beforeAll(async () => {
  // Port 0 lets the system choose a free port.
  service = await startService({ port: 0, quiet: true });
  maya = await TestUser.signIn(service, 'maya@test.example');
  sam = await TestUser.signIn(service, 'sam@test.example');
  board_id = (await maya.call('POST /boards', { json: {} })).body.board_id;
});
afterAll(() => service.close());

/**
 * Gives the message of the error with which a connection fails; ws puts the HTTP status into it.
 * Should the socket open after all, no error comes and the test runs into its timeout.
 */
async function refusal(address: string, protocol = 'chat'): Promise<string> {
  const socket = new WebSocket(address, protocol);
  const [error] = await once(socket, 'error').catch((failure) => [failure]);
  return (error as Error).message;
}

test('who may not enter is refused before the socket opens', async () => {
  const address = (query?: Record<string, string>) => liveAddress(service, maya, query);
  // The team id is built from Sam's user id, while the address carries Maya's session: a valid
  // session alone does not open somebody else's team.
  const foreign = `plim.${sam.userId}`;
  expect(await refusal(await address({ session_id: 'guessed' }))).toContain('401');
  expect(await refusal(await address({ session_id: '' }))).toContain('401');
  expect(await refusal(await address({ team_id: foreign }))).toContain('403');
  expect(await refusal(await address({ team_id: '' }))).toContain('403');
  expect(await refusal(await address(), 'other')).toContain('400');
  expect(await refusal((await address()).replace('connect', 'elsewhere'))).toContain('404');
});

test('switches make the socket fail as they do with requests', async () => {
  // One failure only, or the clients opened below would be refused too.
  await devTool(service, 'faults', { kind: 'error', path: '/connect', times: 1 });
  expect(await refusal(await liveAddress(service, maya))).toContain('500');

  const [client, other] = [
    await LiveClient.open(service, maya),
    await LiveClient.open(service, sam),
  ];
  await devTool(service, 'cuts', { email: 'maya@test.example' });
  await once(client.socket, 'close');
  await other.settle();
});

test('a session that ends takes its socket along', async () => {
  const lee = await TestUser.signIn(service, 'lee@test.example');
  const client = await LiveClient.open(service, lee);
  // Made while the session still stands, so that the same address can be tried again after signing
  // out.
  const address = await liveAddress(service, lee);
  await lee.call('DELETE /auth');
  // Even an empty message will do, because the service checks the session before it decodes
  // anything.
  client.socket.send(new Uint8Array());
  await once(client.socket, 'close');
  expect(await refusal(address)).toContain('401');
});

test('long messages are compressed for those who can read it', async () => {
  const { body } = await maya.call('GET /pages', { query: { board_id } });
  const page = `/attachments/board/${board_id}/page/${body.pages[0].page_id}`;
  const message = 'Long. '.repeat(500);
  await maya.call(`POST ${page}/threads`, { json: { message } });

  const plain = await LiveClient.open(service, maya);
  const compressed = await LiveClient.open(service, maya, { accept_gzip: '1' });
  for (const client of [plain, compressed]) await client.show(board_id);
  // The largest frame of each client is the one to compare. The text has 6 × 500 = 3000
  // characters, so the plain frame must be longer than that and the compressed one shorter than
  // 750 bytes.
  const sizes = [plain, compressed].map(({ frames }) => Math.max(...frames.map((f) => f.length)));
  expect(sizes[0]).toBeGreaterThan(message.length);
  expect(sizes[1]).toBeLessThan(message.length / 4);
  expect((await compressed.news()).map(nameOf)).toContain('composerEvent.attachments');
});

const MEGABYTE = 1024 * 1024;

test('a client that sends rubbish, too much or never reads is cut off, and harms no other', async () => {
  const { pages } = (await maya.call('GET /pages', { query: { board_id } })).body;
  const pageId = pages[0].page_id;
  const open = async () => {
    const client = await LiveClient.open(service, maya);
    await client.show(board_id);
    return client;
  };
  const [good, bad, huge, lazy] = [await open(), await open(), await open(), await open()];

  // One broken frame is forgiven.
  await bad.send(Buffer.from('rubbish'));
  // Has to work still, as one broken message stays far below the limit.
  await bad.show(board_id, pageId);
  // The eleventh broken message cuts the client off, and one was sent already. Twenty leave room
  // for random bytes that happen to decode.
  for (let count = 0; count < 20; count++) bad.socket.send(randomBytes(100));
  await once(bad.socket, 'close');

  // Above the 4 MB that a single message may have.
  huge.socket.send(Buffer.alloc(5 * MEGABYTE));
  await once(huge.socket, 'close');

  // Fits into one message, yet makes the page heavy enough for the slow reader below.
  const image = new pb.Image().setUri('x'.repeat(3 * MEGABYTE));
  const magnet = new pb.Magnet().setMagnetId('1').setImage(image);
  const added = new pb.AddMagnet().setPageId(pageId).setMagnet(magnet);
  await good.sendBoardEvent((event) => event.setAddMagnet(added));
  await good.news();
  lazy.socket.pause();
  const request = new pb.RequestPages().setPageIdsList([pageId]);
  const event = new pb.ComposerEvent().setMessageId(1).setRequestPages(request);
  const asked = new pb.PlimMessage().setComposerEvent(event).serializeBinary();
  // Twenty answers of more than 3 MB each would come to over 60 MB, while 32 MB may wait for a
  // client that does not read.
  for (let count = 0; count < 20; count++) lazy.socket.send(asked);
  const heard = async () => (await good.news()).map(nameOf);
  await expect.poll(heard, { timeout: 4000 }).toContain('guestEvent.deleteGuest');
});
