/*
 * Plays a device in tests: real pages over a device database, joined to a running service by a
 * socket that can be given faults. `start` opens the page without a connection; `connect` then
 * makes one, and `cut` ends it. A restart replaces the pages and the open page but keeps the
 * collected notices and refused steps, so a test can look at them over several starts.
 */
import type { Random } from '#drawing/testing/random';
import * as pb from '#protocol';
import type { RunningService } from '../../../../service';
import { liveAddress } from '../../../../service/testing/live-client';
import type { TestUser } from '../../../../service/testing/test-user';
import { BoardDatabase } from '../../../offline/board-database';
import type { OpenPage } from '../open-page';
import { Pages } from '../pages';
import { type Faults, FaultySocket, NO_FAULTS } from './faulty-socket';

interface Place {
  readonly boardId: string;
  readonly pageId: string;
}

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
  readonly notices: string[] = [];
  readonly refused: pb.PageEvent[] = [];
  /**
   * Read when connecting, so a new value counts from the next `connect`.
   */
  faults: Faults = NO_FAULTS;
  readonly #owner: Owner;
  readonly #place: Place;
  #pages: Pages | undefined;
  #socket: FaultySocket | undefined;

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
    // Comes first, while `#pages` is still the former one: its socket is cut and its sending
    // turned off before another takes its place.
    this.cut();
    const database = new BoardDatabase(this.#owner.device);
    database.currentUser = this.#owner.user.userId;
    this.#pages = new Pages(database, { tell: (notice) => this.notices.push(notice) });
    this.page = await this.#pages.open({ ...this.#place, source: 'plim' }, this.#place.pageId);
    this.page.subscribe({ changed() {}, refused: (step) => this.refused.push(step) });
  }

  async connect(): Promise<void> {
    const { service, user, random } = this.#owner;
    const socket = new FaultySocket(await liveAddress(service, user), random, this.faults);
    this.#socket = socket;
    // Handed over before the wait below, so that the pages have the socket when its first message
    // comes.
    this.#pages?.listen(socket as unknown as WebSocket);
    // Nothing is sent until the service has spoken once; `once` drops the listener after that.
    await new Promise((resolve) => socket.addEventListener('message', resolve, { once: true }));
    const { boardId, pageId } = this.#place;
    const shown = new pb.SetGuestBoard().setBoardId(boardId).setPageId(pageId);
    const event = new pb.GuestEvent().setSetGuestBoard(shown);
    socket.send(new pb.PlimMessage().setGuestEvent(event).serializeBinary());
    // Steps may leave only after the service was told which board and page are shown.
    if (this.#pages) this.#pages.isEgressOn = true;
  }

  cut(): void {
    this.#socket?.cut();
    if (this.#pages) this.#pages.isEgressOn = false;
  }
}
