/*
 * Accepts WebSocket connections on the HTTP server's port and keeps them running. An upgrade
 * request is checked as plain HTTP first; only then does it become a socket, and enter makes a
 * guest of it. From there, messages go through receive to the presence or canvas code, while
 * changes in the world are announced to the guests. A heartbeat finds connections that went
 * silent.
 */
import { type IncomingMessage, type Server, ServerResponse } from 'node:http';
import { type WebSocket, WebSocketServer } from 'ws';
import * as pb from '#protocol';
import { keepSession } from '../actions/sign-in';
import type { Faults } from '../dev-tools/faults';
import { notFound } from '../http/refusal';
import { readAddress, refuse } from '../http/server';
import type { World } from '../records/world';
import { type Admission, admit, PROTOCOL } from './admission';
import { receiveCanvas } from './canvas/canvas-messages';
import { DrawnPages } from './canvas/drawn-pages';
import { Connection, LARGEST_MESSAGE } from './connection';
import { Guest } from './guest';
import { isSignedIn, type Live } from './live';
import { announce } from './notices';
import { join, leave, settleAll } from './presence';
import { receivePresence } from './presence-messages';

const PATH = '/connect';
/**
 * In milliseconds. Each beat cuts off whoever left the last ping unanswered, so a client that
 * falls silent just after a pong is noticed at the second beat, up to 60 seconds later.
 */
const HEARTBEAT = 30_000;

interface Parts {
  readonly server: Server;
  readonly world: World;
  readonly faults: Faults;
}

/** Opens the live socket on the server's port; gives back the function that closes it. */
export function openLive({ server, world, faults }: Parts): () => void {
  const live: Live = { world, guests: new Set(), drawnPages: new DrawnPages(world.changes) };
  const sockets = new WebSocketServer({
    noServer: true,
    maxPayload: LARGEST_MESSAGE,
    handleProtocols: () => PROTOCOL,
  });

  server.on('upgrade', (request: IncomingMessage, _socket: unknown, head: Buffer) => {
    const { socket } = request;
    // Without a listener, an error on this socket would be thrown and could end the process.
    socket.on('error', () => socket.destroy());
    // Node gives no response object with an upgrade. This one lets faults and refusals be written
    // like those of any other request.
    const answer = new ServerResponse(request);
    answer.assignSocket(socket);
    answer.on('finish', () => socket.end());
    try {
      const url = readAddress(world, request);
      if (faults.strike('GET', url.pathname, answer)) return;
      if (url.pathname !== PATH) throw notFound('The address');
      const admission = admit(world, request, url.searchParams);
      // The response must let go of the socket before ws writes its own handshake to it.
      answer.detachSocket(socket);
      sockets.handleUpgrade(request, socket, head, (opened) => enter(live, opened, admission));
    } catch (error) {
      refuse(answer, error);
    }
  });

  const stopListening = world.changes.listen((change) => {
    try {
      announce(live, change);
      settleAll(live);
    } catch (error) {
      // The change was made: whoever asked for it must not hear of a failure.
      console.error(`Others could not be told of "${change.kind}":`, error);
    }
  });
  const heartbeat = setInterval(() => {
    for (const { connection, session } of live.guests) {
      // Whoever is connected is there, even without asking for anything.
      keepSession(session, '');
      connection.check();
    }
    settleAll(live);
  }, HEARTBEAT);

  // The clients are terminated one by one, because closing a WebSocketServer does not end their
  // connections.
  return () => {
    stopListening();
    clearInterval(heartbeat);
    live.drawnPages.stop();
    for (const socket of sockets.clients) socket.terminate();
    sockets.close();
  };
}

function enter(live: Live, socket: WebSocket, { acceptsGzip, ...who }: Admission) {
  const guest = new Guest({ ...who, connection: new Connection(socket, acceptsGzip) });
  socket.on('error', () => socket.terminate());
  socket.on('close', () => leave(live, guest));
  socket.on('message', (data) => {
    if (data instanceof Buffer) receive(live, guest, data);
  });
  // Comes after the listeners are in place, so that a socket that closes early still leads to
  // leave.
  join(live, guest);
}

/** Whatever a client sends, the others do not suffer from it. */
function receive(live: Live, guest: Guest, envelope: Buffer) {
  // Asked anew for each message, since a session can end while its socket is open.
  if (!isSignedIn(live, guest)) {
    guest.connection.cut();
    return;
  }
  const message = decode(envelope);
  if (!message) {
    guest.connection.countBroken();
    return;
  }
  try {
    const presence = message.getGuestEvent();
    const canvas = message.getComposerEvent();
    // A message with neither event is ignored and not counted as broken.
    if (presence) receivePresence(live, guest, presence);
    else if (canvas) receiveCanvas(live, guest, canvas, envelope);
  } catch (error) {
    console.error('A live message failed:', error);
    // A message that decodes but makes its handler throw counts towards the same limit as an
    // unreadable one.
    guest.connection.countBroken();
  }
}

function decode(envelope: Buffer): pb.PlimMessage | undefined {
  try {
    return pb.PlimMessage.deserializeBinary(envelope);
  } catch {
    return undefined;
  }
}
