import type * as pb from '#protocol';
import { sendEvent } from '../../events';
import { note } from '../../log';
import type { BoardDatabase } from '../../offline/board-database';
import { DeviceBoard } from './device-board';
import type { KnownPage } from './exchange/known-page';
import { Line } from './exchange/line';
import type { Wait } from './exchange/outbox';
import { isForGuests, ServiceBoard } from './exchange/service-board';
import { uploadPicture } from './exchange/upload';
import { BrowserWindows, type Windows } from './exchange/windows';
import { showNotice } from './notices';
import type { OpenPage } from './open-page';
import type { Page } from './page';
import { PageStorage } from './page-storage';

/** How long a page waits for what the service has of it. */
const PATIENCE = 3000;
/** By then the service has told of the board that its user has open. */
const ARRIVAL = 3000;

interface LoadingBoard {
  readonly boardId: string;
  readonly loading: Promise<ServiceBoard>;
  /** Whether the user's own steps are on their way. */
  wait: Wait;
}

export interface BoardPlace {
  readonly boardId: string;
  /** "plim" stands for the service. */
  readonly source: string;
}

/** What was made on a device stays there, whatever is said of its source. */
const isOnService = ({ boardId, source }: BoardPlace) =>
  source === 'plim' && !boardId.startsWith('OFFLINE');

/** Opens the pages of all boards, keeps them on the device, and exchanges those of the service. */
export class Pages {
  /** Where the service takes pictures. */
  restBaseUrl = '';
  /** A picture of this device has got an address, at which it is on its page from now on. */
  onPictureSent: (address: string, picture: Blob) => void = () => {};
  /** Something else lies behind these pages, which are all of their board. */
  onBackgroundChanged: (pages: readonly OpenPage[]) => void = () => {};
  readonly #database: BoardDatabase;
  readonly #upload: typeof uploadPicture;
  readonly #tell: typeof showNotice;
  readonly #windows: Windows;
  #storage: PageStorage;
  /**
   * The board that was opened last, and the one of which the service tells. They differ while the user
   * is on the way between boards.
   */
  #serviceBoards: { readonly [Name in 'opened' | 'told']?: LoadingBoard | undefined } = {};
  /** Others that still have something to send. */
  #left: readonly LoadingBoard[] = [];
  #deviceBoard: DeviceBoard | undefined;
  #line: Line | undefined;
  #isEgressOn = false;
  #isDelayed = false;

  constructor(
    database: BoardDatabase,
    { tell = showNotice, upload = uploadPicture, windows = new BrowserWindows() as Windows } = {},
  ) {
    this.#database = database;
    this.#upload = upload;
    this.#tell = tell;
    this.#windows = windows;
    this.#storage = new PageStorage(database, tell);
    database.onBoardReplaced = (boardId) => {
      if (this.#deviceBoard?.boardId === boardId) void this.#deviceBoard.reload();
    };
    database.onBackgroundChanged = async (boardId) => {
      if (this.#deviceBoard?.boardId !== boardId) return;
      this.onBackgroundChanged(await this.#deviceBoard.openAll());
    };
  }

  /** Listens beside the script, which hands over each of its sockets once or more. */
  listen(socket: WebSocket): void {
    if (this.#line?.isOf(socket)) return;
    const line = new Line(socket, {
      heard: (message) => line === this.#line && this.#hear(message, line),
      closed: () => line === this.#line && this.#connect(undefined),
    });
    this.#connect(line);
  }

  /** Whether steps may leave the device. */
  set isEgressOn(isOn: boolean) {
    this.#isEgressOn = isOn;
    if (this.#line) this.#line.isOpen = isOn;
    this.#tellState();
    this.#do((board) => board.resume());
    if (isOn) setTimeout(() => void this.#sendRest().catch(note('canvas')), ARRIVAL);
  }

  /**
   * Resolves once it is known what stands on the page, or cannot be known for now: then the page
   * fills as soon as the service tells.
   */
  async open(place: BoardPlace, pageId: string): Promise<OpenPage> {
    this.#followUser();
    if (!isOnService(place)) {
      this.#tellState();
      if (this.#deviceBoard?.boardId !== place.boardId) {
        this.#deviceBoard = new DeviceBoard(place.boardId, this.#storage);
      }
      return this.#deviceBoard.open(pageId);
    }
    const loading = this.#load(place.boardId, 'opened');
    this.#tellState();
    const known = await (await loading).open(pageId);
    const isAnswered = isKnownSoon(known.page);
    void isAnswered.then(() => report(known));
    if (this.#line) await isAnswered;
    return known.page;
  }

  #connect(line: Line | undefined) {
    this.#line = line;
    if (line) line.isOpen = this.#isEgressOn;
    this.#do((board) => board.disconnect());
  }

  #hear(message: pb.PlimMessage, line: Line) {
    const event = message.getComposerEvent();
    const boardId = event?.getBoardId();
    if (event && boardId) {
      // The service begins with its pages whenever this guest comes to a board.
      const snapshot = event.getPagesSnapshot();
      if (snapshot && isForGuests(snapshot)) void this.#load(boardId, 'told');
      this.#do(
        (board) => board.hear(event, message, line),
        (each) => each.boardId === boardId,
      );
    }
    const presence = message.getGuestEvent();
    const place = presence?.getSetGuestBoard();
    const guestId = presence?.getDeleteGuest()?.getGuestId() ?? place?.getGuestId();
    if (!guestId) return;
    this.#do(
      (board) => {
        if (guestId !== line.guestId) return board.guestLeft(guestId);
        board.leave();
        board.sendRest(line);
      },
      (each) => each.boardId !== place?.getBoardId(),
    );
  }

  #load(boardId: string, name: 'opened' | 'told'): Promise<ServiceBoard> {
    this.#followUser();
    const { opened, told, [name]: former } = this.#serviceBoards;
    const board = this.#find(boardId) ?? this.#begin(boardId);
    this.#serviceBoards = { opened, told, [name]: board };
    this.#left = this.#left.filter((each) => each !== board);
    // One that was opened before may still be told of.
    const isLeft = former !== board && former !== this.#serviceBoards.told;
    if (former && isLeft) {
      this.#left = [...this.#left, former];
      void this.#leave(former).catch(note('canvas'));
    }
    return board.loading;
  }

  #find(boardId: string): LoadingBoard | undefined {
    return [...this.#boards()].find((each) => each.boardId === boardId);
  }

  #boards(): ReadonlySet<LoadingBoard> {
    const { opened, told } = this.#serviceBoards;
    return new Set([opened, told, ...this.#left].filter((each) => each !== undefined));
  }

  async #leave(left: LoadingBoard) {
    const board = await left.loading;
    if (!this.#left.includes(left)) return;
    board.leave();
    this.#letGo(left, board);
  }

  /** Nothing is left to do for a board that isn't open and has nothing to send. */
  #letGo(left: LoadingBoard, board: ServiceBoard) {
    if (!board.hasSteps) this.#left = this.#left.filter((each) => each !== left);
  }

  /** The device knows which boards have something to send, be it from an earlier start. */
  async #sendRest() {
    const storage = this.#storage;
    const boardIds = await storage.unsentBoards();
    const line = this.#line;
    if (!line?.isOpen || storage !== this.#storage) return;
    const unknown = boardIds.filter((boardId) => !this.#find(boardId));
    const begun = unknown.map((boardId) => this.#begin(boardId));
    this.#left = [...this.#left, ...begun];
    this.#do((board) => line === this.#line && board.sendRest(line));
    // Another window may be sending it.
    for (const each of begun) this.#letGo(each, await each.loading);
  }

  #begin(boardId: string): LoadingBoard {
    const loading = ServiceBoard.load(boardId, {
      storage: this.#storage,
      windows: this.#windows,
      upload: async (picture) => {
        const address = await this.#upload({ restBaseUrl: this.restBaseUrl, boardId }, picture);
        this.onPictureSent(address, picture);
        return address;
      },
      tell: this.#tell,
      waits: (wait) => {
        begun.wait = wait;
        if (wait === 'none') void loading.then((board) => this.#letGo(begun, board));
        if (this.#isDelayed !== this.#hasDelay()) this.#tellState();
      },
    });
    const begun: LoadingBoard = { boardId, loading, wait: 'none' };
    return begun;
  }

  #do(work: (board: ServiceBoard) => unknown, isMeant = (_: LoadingBoard) => true) {
    for (const board of this.#boards()) {
      if (isMeant(board)) board.loading.then(work).catch(note('canvas'));
    }
  }

  /** Nobody sends what another user has left behind. */
  #followUser() {
    if (this.#storage.userId === this.#database.currentUser) return;
    this.#do((board) => board.disconnect());
    this.#storage = new PageStorage(this.#database, this.#tell);
    this.#deviceBoard = undefined;
    this.#serviceBoards = {};
    this.#left = [];
  }

  /** What was done on another board is no longer seen to be on its way: there each moment counts. */
  #hasDelay(): boolean {
    const { opened } = this.#serviceBoards;
    return [...this.#boards()].some(
      (each) => each.wait === 'long' || (each.wait === 'short' && each !== opened),
    );
  }

  #tellState() {
    this.#isDelayed = this.#hasDelay();
    const onLine = this.#isDelayed ? 'kDelayed' : 'kNormal';
    const value = this.#isEgressOn ? onLine : 'kDisconnected';
    sendEvent('appStateChanged', { key: 'event_egress_state', value });
  }
}

const isKnownSoon = (page: Page) =>
  Promise.race([page.whenKnown, new Promise<void>((resolve) => setTimeout(resolve, PATIENCE))]);

/** The user is told when there is nothing to show. */
function report({ page, steps, isLive }: KnownPage) {
  const isEmpty = page.isKnown && steps.length === 0;
  if (isEmpty && !isLive) return;
  const { pageId } = page;
  sendEvent('requestPageFileResult', { pageId, localEventNum: steps.length, remote: isLive });
}
