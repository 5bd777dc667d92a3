import type { Random } from '#drawing/testing/random';
import * as pb from '#protocol';
import type { RunningService } from '../../../../../service';
import { liveAddress } from '../../../../../service/testing/live-client';
import type { TestUser } from '../../../../../service/testing/test-user';
import { BoardDatabase } from '../../../../offline/board-database';
import type { OpenPage } from '../../open-page';
import { Pages } from '../../pages';
import { UnusablePicture } from '../pictures';
import { type Faults, FaultySocket } from './faulty-socket';

interface Place {
  readonly boardId: string;
  readonly pageId: string;
}

/** As with locks of the browser: a window that ends is no longer open. */
const openWindows = new Set<string>();

interface Owner {
  readonly service: RunningService;
  readonly user: TestUser;
  readonly device: string;
  readonly random: Random;
}

/** A device with a page open, whose script keeps up the connection to the service. */
export class Tablet {
  /** Set by `start`. */
  page!: OpenPage;
  /** What the user was told, and the strokes that others are just drawing. */
  readonly notices: string[] = [];
  readonly givenBack: string[] = [];
  readonly drawn = new Map<string, pb.DrawPath.Stroke>();
  readonly faults: Faults = { loss: 0, repetition: 0, disorder: 0 };
  readonly #owner: Owner;
  #place: Place;
  #pages: Pages | undefined;
  #socket: FaultySocket | undefined;
  #window = '';

  private constructor(owner: Owner, place: Place) {
    this.#owner = owner;
    this.#place = place;
  }

  static async start(owner: Owner, place: Place): Promise<Tablet> {
    const tablet = new Tablet(owner, place);
    await tablet.restart();
    return tablet;
  }

  get isConnected(): boolean {
    return this.#socket !== undefined && this.#socket.readyState === this.#socket.OPEN;
  }

  /** Starts the application anew; it opens the page without the service. */
  async restart(): Promise<void> {
    this.end();
    this.#window = crypto.randomUUID();
    openWindows.add(this.#window);
    const database = new BoardDatabase(this.#owner.device);
    database.currentUser = this.#owner.user.userId;
    this.#pages = new Pages(database, {
      tell: (notice, words) => {
        this.notices.push(notice);
        if (words) this.givenBack.push(words);
      },
      windows: { own: this.#window, inTurn: (work) => work(openWindows) },
      upload: (target, picture) => this.#upload(target.boardId, picture),
    });
    this.page = await this.#pages.open({ ...this.#place, source: 'plim' }, this.#place.pageId);
    this.page.subscribe({
      changed() {},
      drawn: (key, stroke) => (stroke ? this.drawn.set(key, stroke) : this.drawn.delete(key)),
    });
  }

  async connect(): Promise<void> {
    const { service, user, random } = this.#owner;
    const socket = new FaultySocket(await liveAddress(service, user), random, this.faults);
    this.#socket = socket;
    this.#pages?.listen(socket as unknown as WebSocket);
    await new Promise((resolve) => socket.addEventListener('message', resolve, { once: true }));
    this.tellPlace();
    if (this.#pages) this.#pages.isEgressOn = true;
  }

  /** From then on the service tells what happens there. */
  tellPlace(): void {
    const { boardId, pageId } = this.#place;
    const shown = new pb.SetGuestBoard().setBoardId(boardId).setPageId(pageId);
    const event = new pb.GuestEvent().setSetGuestBoard(shown);
    this.#socket?.send(new pb.PlimMessage().setGuestEvent(event).serializeBinary());
  }

  /** Opens a page of the same device, of which the service has yet to hear. */
  async turnTo(place: Place): Promise<void> {
    this.#place = place;
    const page = await this.#pages?.open({ ...place, source: 'plim' }, place.pageId);
    if (page) this.page = page;
  }

  /** As the host does, which has the cookies of only one user. */
  async #upload(board_id: string, file: Blob): Promise<string> {
    const call = { query: { board_id }, form: { file } };
    const { status, body } = await this.#owner.user.call('POST /files/file', call);
    if (status !== 200) throw new UnusablePicture(body.message);
    return body.url;
  }

  end(): void {
    this.cut();
    openWindows.delete(this.#window);
  }

  cut(): void {
    this.#socket?.cut();
    if (this.#pages) this.#pages.isEgressOn = false;
  }
}
