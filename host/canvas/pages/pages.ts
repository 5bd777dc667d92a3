import type * as pb from '#protocol';
import { sendEvent } from '../../events';
import { note } from '../../log';
import type { BoardDatabase } from '../../offline/board-database';
import { DeviceBoard } from './device-board';
import type { KnownPage } from './exchange/known-page';
import { Line } from './exchange/line';
import { ServiceBoard } from './exchange/service-board';
import { uploadPicture } from './exchange/upload';
import { BrowserWindows, type Windows } from './exchange/windows';
import { type Notice, showNotice } from './notices';
import type { OpenPage } from './open-page';
import type { Page } from './page';
import { PageStorage } from './page-storage';

/** How long a page waits for what the service has of it. */
const PATIENCE = 3000;

interface LoadingBoard {
  readonly boardId: string;
  readonly loading: Promise<ServiceBoard>;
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
  readonly #database: BoardDatabase;
  readonly #upload: typeof uploadPicture;
  readonly #tell: (notice: Notice) => void;
  readonly #windows: Windows;
  #storage: PageStorage;
  /**
   * The board that was opened last, and the one of which the service tells. They differ while the user
   * is on the way between boards. What others still have to send, the device knows.
   */
  #serviceBoards: { readonly [Name in 'opened' | 'told']?: LoadingBoard | undefined } = {};
  #deviceBoard: DeviceBoard | undefined;
  #line: Line | undefined;
  #isEgressOn = false;
  #isLate = false;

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
  }

  /**
   * Resolves once it is known what stands on the page, or cannot be known for now: then the page
   * fills as soon as the service tells.
   */
  async open(place: BoardPlace, pageId: string): Promise<OpenPage> {
    this.#followUser();
    this.#tellState();
    if (!isOnService(place)) {
      if (this.#deviceBoard?.boardId !== place.boardId) {
        this.#deviceBoard = new DeviceBoard(place.boardId, this.#storage);
      }
      return this.#deviceBoard.open(pageId);
    }
    const known = await (await this.#load(place.boardId, 'opened')).open(pageId);
    const isAnswered = isKnownSoon(known.page);
    void isAnswered.then(() => report(known));
    if (this.#line) await isAnswered;
    return known.page;
  }

  #connect(line: Line | undefined) {
    this.#line = line;
    if (line) line.isOpen = this.#isEgressOn;
    this.#do((board) => board.leave());
  }

  #hear(message: pb.PlimMessage, line: Line) {
    const event = message.getComposerEvent();
    const boardId = event?.getBoardId();
    if (event && boardId) {
      // The service begins with its pages whenever this guest comes to a board.
      if (event.hasPagesSnapshot()) void this.#load(boardId, 'told');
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
      (board) => (guestId === line.guestId ? board.leave() : board.guestLeft(guestId)),
      (each) => each.boardId !== place?.getBoardId(),
    );
  }

  #load(boardId: string, name: 'opened' | 'told'): Promise<ServiceBoard> {
    this.#followUser();
    const { opened, told, [name]: former } = this.#serviceBoards;
    const known = [opened, told].find((each) => each?.boardId === boardId);
    const board = known ?? { boardId, loading: this.#begin(boardId) };
    this.#serviceBoards = { opened, told, [name]: board };
    // One that was opened before may still be told of.
    const isLeft = former !== board && former !== this.#serviceBoards.told;
    if (former && isLeft) leave(former);
    return board.loading;
  }

  #begin(boardId: string): Promise<ServiceBoard> {
    return ServiceBoard.load(boardId, {
      storage: this.#storage,
      windows: this.#windows,
      upload: async (picture) => {
        const address = await this.#upload({ restBaseUrl: this.restBaseUrl, boardId }, picture);
        this.onPictureSent(address, picture);
        return address;
      },
      tell: this.#tell,
      late: (isLate) => {
        if (isLate === this.#isLate) return;
        this.#isLate = isLate;
        this.#tellState();
      },
    });
  }

  #do(work: (board: ServiceBoard) => void, isMeant = (_: LoadingBoard) => true) {
    for (const board of new Set(Object.values(this.#serviceBoards))) {
      if (board && isMeant(board)) board.loading.then(work).catch(note('canvas'));
    }
  }

  /** Nobody sends what another user has left behind. */
  #followUser() {
    if (this.#storage.userId === this.#database.currentUser) return;
    this.#do((board) => board.leave());
    this.#storage = new PageStorage(this.#database, this.#tell);
    this.#deviceBoard = undefined;
    this.#serviceBoards = {};
  }

  #tellState() {
    const onLine = this.#isLate ? 'kDelayed' : 'kNormal';
    const value = this.#isEgressOn ? onLine : 'kDisconnected';
    sendEvent('appStateChanged', { key: 'event_egress_state', value });
  }
}

const leave = ({ loading }: LoadingBoard) =>
  loading.then((board) => board.leave()).catch(note('canvas'));

const isKnownSoon = (page: Page) =>
  Promise.race([page.whenKnown, new Promise<void>((resolve) => setTimeout(resolve, PATIENCE))]);

/** The user is told when there is nothing to show. */
function report({ page, steps, isLive }: KnownPage) {
  const isEmpty = page.isKnown && steps.length === 0;
  if (isEmpty && !isLive) return;
  const { pageId } = page;
  sendEvent('requestPageFileResult', { pageId, localEventNum: steps.length, remote: isLive });
}
