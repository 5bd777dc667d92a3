import { once } from 'node:events';
import { gunzipSync } from 'node:zlib';
import { WebSocket } from 'ws';
import * as pb from '#protocol';
import type { RunningService } from '..';
import type { TestUser } from './test-user';

type Query = Readonly<Record<string, string>>;

/** The address at which the user's client opens its live socket, by default for the personal team. */
export async function liveAddress(
  service: Pick<RunningService, 'url'>,
  user: TestUser,
  query: Query = {},
) {
  const { body } = await user.call('GET /users/me');
  const values = { team_id: `plim.${user.userId}`, session_id: body.session_key, ...query };
  return `${service.url.replace('http', 'ws')}/connect?${new URLSearchParams(values)}`;
}

/** A client on the live socket, which keeps what it is told. */
export class LiveClient {
  readonly socket: WebSocket;
  readonly frames: Buffer[] = [];
  guestId = '';

  private constructor(address: string) {
    this.socket = new WebSocket(address, 'chat');
    this.socket.on('message', (frame: Buffer) => this.frames.push(frame));
  }

  static async open(
    service: Pick<RunningService, 'url'>,
    user: TestUser,
    query?: Query,
  ): Promise<LiveClient> {
    const client = new LiveClient(await liveAddress(service, user, query));
    await once(client.socket, 'message');
    client.guestId = client.messages[0]?.getGuestEvent()?.getWelcome()?.getGuestId() ?? '';
    return client;
  }

  get messages(): pb.PlimMessage[] {
    return this.frames.map((frame) => {
      const isCompressed = frame[0] === 0x1f && frame[1] === 0x8b;
      return pb.PlimMessage.deserializeBinary(isCompressed ? gunzipSync(frame) : frame);
    });
  }

  /** What came since the last time, once everything that the service has sent is here. */
  async news(): Promise<pb.PlimMessage[]> {
    await this.settle();
    const { messages } = this;
    this.frames.length = 0;
    return messages;
  }

  /** The service has handled all that this client sent, and this client all that it was sent. */
  async settle(): Promise<void> {
    this.socket.ping();
    await once(this.socket, 'pong');
  }

  async sendPresence(fill: (event: pb.GuestEvent) => unknown): Promise<void> {
    const event = new pb.GuestEvent();
    fill(event);
    await this.send(new pb.PlimMessage().setGuestEvent(event).serializeBinary());
  }

  async sendBoardEvent(fill: (event: pb.ComposerEvent) => unknown): Promise<void> {
    const event = new pb.ComposerEvent().setMessageId(1);
    fill(event);
    await this.send(new pb.PlimMessage().setComposerEvent(event).serializeBinary());
  }

  async send(frame: Uint8Array): Promise<void> {
    this.socket.send(frame);
    await this.settle();
  }

  show(boardId: string, pageId = ''): Promise<void> {
    const shown = new pb.SetGuestBoard().setBoardId(boardId).setPageId(pageId);
    return this.sendPresence((event) => event.setSetGuestBoard(shown));
  }
}

/** The names of what a message holds, such as "userEvent.userBoardAction.star". */
export function nameOf(message: pb.PlimMessage): string {
  const names: string[] = [];
  let holder: unknown = message;
  while (typeof holder === 'object' && holder !== null) {
    const { ActionCase, EventCase } = holder.constructor as unknown as Holder;
    const values = holder as Readonly<Record<string, () => unknown>>;
    const number = (values.getEventCase ?? values.getActionCase)?.call(holder);
    const cases = Object.entries(EventCase ?? ActionCase ?? {});
    const name = cases.find(([, each]) => each === number && number !== 0)?.[0];
    if (!name) break;
    const words = name.split('_').map((word) => word.charAt(0) + word.slice(1).toLowerCase());
    const own = words.join('');
    names.push(own.charAt(0).toLowerCase() + own.slice(1));
    holder = values[`get${own}`]?.call(holder);
  }
  return names.join('.');
}

/** Message types number the kinds of what they hold. */
interface Holder {
  readonly ActionCase?: Readonly<Record<string, number>>;
  readonly EventCase?: Readonly<Record<string, number>>;
}
