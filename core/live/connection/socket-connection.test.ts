/*
 * Tests how SocketConnection turns frames into events and messages into frames, using a fake
 * socket that records what is sent. Each test gets a new connection whose handlers are already
 * set, delivers encoded messages and looks at what the listeners were told. Failures show up as
 * calls to console.error, which are collected instead of printed. The tests check right after
 * delivery, without awaiting, so binary frames have to be handled synchronously.
 */
import { gzipSync } from 'fflate';
import { beforeEach, expect, test, vi } from 'vitest';
import * as pb from '#protocol';
import { FakeSocket } from '../../testing/fake-socket';
import { encodeMessage } from '../../testing/wire-message';
import { SocketConnection } from './socket-connection';

let socket: FakeSocket;
let connection: SocketConnection;
/**
 * One item for each call of console.error, holding all its arguments.
 */
let errors: unknown[][];

beforeEach(() => {
  socket = new FakeSocket('ws://service/');
  connection = new SocketConnection(socket as unknown as WebSocket);
  // Sets the socket's handlers; before this, a delivered frame would reach nobody.
  connection.setupSocket();
  errors = [];
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  vi.spyOn(console, 'error').mockImplementation((...values) => errors.push(values));
});

/**
 * The bytes of one uncompressed message that says a guest has left.
 */
const leave = (guestId: string) => encodeMessage({ guestEvent: { deleteGuest: { guestId } } });

test('a frame that cannot be read or handled costs no other frame', () => {
  const left: string[] = [];
  connection.on('delete_guest', (deleteGuest) => {
    if (deleteGuest.getGuestId() === 'bad') throw new Error('A listener fails.');
    left.push(deleteGuest.getGuestId());
  });
  socket.deliver(gzipSync(leave('compressed')));
  // Three bytes with the gzip mark: long enough to count as compressed, but gunzipSync cannot read
  // them.
  socket.deliver(Uint8Array.of(0x1f, 0x8b, 0));
  // Only two bytes, so they are not unzipped. They go to the protobuf parser as they are, and it
  // fails on them.
  socket.deliver(Uint8Array.of(0x1f, 0x8b));
  socket.deliver(leave('bad'));
  // Text goes straight to the handler and is refused before any parsing.
  socket.onmessage?.({ data: '1000' });
  socket.deliver(leave('plain'));
  expect(left).toEqual(['compressed', 'plain']);
  // One error each for the broken gzip, the two bytes, the failing listener and the text.
  expect(errors).toHaveLength(4);
});

test('a message is told once, under its own name, with what carries it', () => {
  const told: [string, ...unknown[]][] = [];
  const names = ['composer_event', 'team_add_user', 'update_board_page_name'] as const;
  for (const name of names) connection.on(name, (...values) => told.push([name, ...values]));
  // Recorded under a shorter name, so the expected list below says "spotlight".
  connection.on('set_spotlight_action', (...values) => told.push(['spotlight', ...values]));

  socket.deliver(encodeMessage({ teamEvent: { teamUserEvent: { addUser: {} } } }));
  socket.deliver(encodeMessage({ guestEvent: { setSpotlightAction: {} } }));
  // Told twice, under two names: first as a composer event with its message, then as the renamed
  // page alone.
  socket.deliver(encodeMessage({ composerEvent: { updateBoardPage: { updateName: {} } } }));
  // None of the more specific names listened to here fits, so only the general composer event is
  // recorded.
  socket.deliver(encodeMessage({ composerEvent: { updateCanvas: {} } }));
  expect(
    told.map(([name, ...values]) => [name, ...values.map((value) => value?.constructor)]),
  ).toEqual([
    ['team_add_user', pb.TeamUserEvent.AddUser, pb.TeamEvent],
    ['spotlight', pb.SetSpotlightAction, pb.PlimMessage],
    ['composer_event', pb.ComposerEvent, pb.PlimMessage],
    ['update_board_page_name', pb.UpdateBoardPage],
    ['composer_event', pb.ComposerEvent, pb.PlimMessage],
  ]);

  // A message without content and an action without an event of its own are both logged as errors,
  // with the number of their case.
  socket.deliver(encodeMessage({}));
  socket.deliver(encodeMessage({ guestEvent: { presentPreviewTransform: {} } }));
  expect(errors).toEqual([
    ['[E]', 'Unknown event case in PlimMessage: 0'],
    ['[E]', 'Unknown action case in GuestEvent: 17'],
  ]);
});

test('board events leave with a number of their own only', () => {
  const event = new pb.ComposerEvent().setUndo(new pb.Undo());
  const message = new pb.PlimMessage().setComposerEvent(event);
  // A new event has the message id 0, which send refuses before it touches the socket.
  expect(() => connection.send(message)).toThrow('Cannot send composer event without id.');
  // The message holds this same event object, so the id set here is also in the message sent next.
  event.setMessageId(7);
  connection.send(message);
  // Exactly one frame: the refused attempt has left nothing on the socket.
  expect(socket.sent).toEqual([message.serializeBinary()]);
});
