/*
 * Gives each operation of the service a method that chooses its receiver when called: the route
 * names a source, the source a client, and for some operations the data center takes that client's
 * place. The methods are made in the constructor from the list of names, and a few are then
 * wrapped. `folderSource`, `boardSource` and `activeBoardId` are shared state that each call reads
 * at its start, so changing them redirects later calls but not those already sent.
 */
import { Log } from '../../base/logging/log';
import {
  type BoardSource,
  isDriveSource,
  isLocalSource,
  isPlimSource,
  Sources,
} from '../../model/boards/sources';
import { type OperationName, type Operations, operationNames } from '../operations';
import type { PlimApi } from '../plim-api';
import type { ApiOptions, ApiState } from '../request/request-frame';
import type { LocalOrDriveApi } from '../sources/board-source';
import { OfflineApi } from '../sources/offline-api';
import { askDataCenter, type DataCenterArgument, eventOf } from './data-center';
import { type RoutedOperation, routeOf } from './routes';

export type ServiceClient = PlimApi | OfflineApi;

/**
 * Comes to `never` where the client lacks the operation, which then adds nothing to the union of
 * possible answers.
 */
type AnswerOf<Client, Name> = Name extends keyof Client
  ? Awaited<ReturnType<Extract<Client[Name], (...args: never[]) => unknown>>>
  : never;

/** What goes to different sources is asked as the service is; any of them may answer. */
type Dispatched = {
  [Name in OperationName]: Name extends RoutedOperation
    ? (
        ...args: Parameters<Operations[Name]>
      ) => Promise<AnswerOf<Operations, Name> | AnswerOf<LocalOrDriveApi, Name>>
    : Operations[Name];
};

/** Offers the service's operations and sends each call to whoever holds the folder or the board. */
export class ApiDispatcher extends (class {} as new () => Dispatched) {
  plimApi: PlimApi;
  offlineApi = new OfflineApi();
  isOfflineMode = false;
  isDataCenterOn = false;
  folderSource: BoardSource = Sources.PLIM;
  boardSource: BoardSource = Sources.PLIM;
  activeBoardId = '';
  /**
   * May hold an entry for the service's own source too. `getApi` doesn't return that one; it is
   * reached through `copies`.
   */
  private readonly localOrDriveApis = new Map<BoardSource, LocalOrDriveApi>();

  constructor(plimApi: PlimApi) {
    super();
    this.plimApi = plimApi;
    const routed = operationNames.map((name) => [
      name,
      (...args: unknown[]) => this.dispatch(name, args),
    ]);
    Object.assign(this, Object.fromEntries(routed));

    // Taken out before the wrappers replace them. A wrapper that called `this.listFolders` would
    // call itself without end.
    const { listFolders, listUserBoardRecords, starBoards, unstarBoards } = this;
    this.listFolders = async (team) => {
      const { folders } = await listFolders(team);
      return { folders: this.isDataCenterOn ? folders : folders.filter(({ visible }) => visible) };
    };
    this.listUserBoardRecords = async () =>
      isPlimSource(this.folderSource) ? listUserBoardRecords() : [];
    // With no ids there is no board to choose a source by, so an empty list resolves to undefined
    // and nothing is sent.
    this.starBoards = async ({ boardIds }) =>
      boardIds.length > 0 ? starBoards({ boardIds }) : undefined;
    this.unstarBoards = async ({ boardIds }) =>
      boardIds.length > 0 ? unstarBoards({ boardIds }) : undefined;
    // Goes round `dispatch`, and so to the service's client in offline mode too. `plimApi` is read
    // at each call, so a client set later is the one used.
    this.connectWebSocket = (...args) => this.plimApi.connectWebSocket(...args);
  }

  get sessionId(): string {
    return this.plimApi.sessionId;
  }

  readonly setState = (changes: ApiState): void => this.getPlimApi().setState(changes);

  readonly withOptions = (options: ApiOptions): ServiceClient =>
    this.getPlimApi().withOptions(options);

  /** Reaches the service even in offline mode: it is how the client learns that it may leave it. */
  readonly ping = () => this.plimApi.ping();

  getApi(source: typeof Sources.PLIM): ServiceClient;
  getApi(source: Exclude<BoardSource, 'plim'>): LocalOrDriveApi;
  getApi(source: BoardSource): ServiceClient | LocalOrDriveApi;
  getApi(source: BoardSource): ServiceClient | LocalOrDriveApi {
    if (isPlimSource(source)) return this.isOfflineMode ? this.offlineApi : this.plimApi;
    if (isLocalSource(source) || isDriveSource(source)) return this.getLocalOrDriveApi(source);
    // A source of no known kind is logged and gets the online client, even in offline mode.
    Log.error('Wrong source to get a api!');
    return this.plimApi;
  }

  getPlimApi(): ServiceClient {
    return this.getApi(Sources.PLIM);
  }

  getOnlinePlimApi(): PlimApi {
    return this.plimApi;
  }

  /** The device answers for a drive that is not set up. */
  getLocalOrDriveApi(source: BoardSource): LocalOrDriveApi {
    // Looked up first, as it is the fallback for other sources: without it this throws, even if
    // the source asked for is there.
    const local = this.localOrDriveApis.get(Sources.LOCAL);
    if (!local) throw new Error('Init localApi first!');
    const api = this.localOrDriveApis.get(source);
    if (!api) Log.error(`Cannot find api for source: ${source}`);
    return api ?? local;
  }

  /** What the device keeps of the service's lists, while the home shows those. */
  get copies(): LocalOrDriveApi | undefined {
    return isPlimSource(this.folderSource) ? this.localOrDriveApis.get(Sources.PLIM) : undefined;
  }

  addLocalOrDriveApi(source: BoardSource, api: LocalOrDriveApi): void {
    // Another source in the same place is closed before it is replaced, but adding the same object
    // again must not close it.
    if (this.localOrDriveApis.get(source) !== api) this.removeLocalOrDriveApi(source);
    this.localOrDriveApis.set(source, api);
  }

  removeLocalOrDriveApi(source: BoardSource): void {
    this.localOrDriveApis.get(source)?.close?.();
    this.localOrDriveApis.delete(source);
  }

  resetLocalOrDriveApi(): void {
    for (const source of [...this.localOrDriveApis.keys()]) this.removeLocalOrDriveApi(source);
  }

  /** Lets what is asked later reach the folder or board that is in view now, and not the next one. */
  fromHere<Answer>(ask: () => Answer): () => Answer {
    const here = inView(this);
    return () => {
      // The earlier view is in place only while `ask` runs up to its return, not until its promise
      // settles. That is enough for an operation called at once, since `dispatch` picks the source
      // before it waits. If `folderSource` was `google` at `fromHere` and is `box` now, `ask`
      // reaches `google` and `box` is put back, also after a throw.
      const there = inView(this);
      Object.assign(this, here);
      try {
        return ask();
      } finally {
        Object.assign(this, there);
      }
    };
  }

  /**
   * Being async, it turns what `getApi` throws into a rejection.
   */
  private async dispatch(name: OperationName, args: unknown[]): Promise<unknown> {
    const source = this.sourceOf(name, args[0]);
    const client = this.getApi(source);
    const operation: unknown = Reflect.get(client, name);
    // Checked before the data center is considered, so an operation that the client lacks is
    // refused even where the data center has an event for it.
    if (typeof operation !== 'function')
      throw new Error(`Boards of the source "${source}" don't offer ${name}.`);
    // The data center gets only the first argument. Otherwise `apply` restores the receiver that
    // the operation lost when it was read from the client.
    const event = eventOf(name);
    return event && this.isDataCenterOn && !isLocalSource(source)
      ? askDataCenter(event, source, args[0] as DataCenterArgument)
      : operation.apply(client, args);
  }

  private sourceOf(name: OperationName, subject: unknown): BoardSource {
    switch (routeOf(name)) {
      case 'folder':
        return this.folderSource;
      case 'board':
        return this.boardSource;
      case 'folderOrBoard':
        return boardIdOf(subject) === this.activeBoardId ? this.boardSource : this.folderSource;
      default:
        return Sources.PLIM;
    }
  }
}

const inView = ({ folderSource, boardSource, activeBoardId }: ApiDispatcher) => ({
  folderSource,
  boardSource,
  activeBoardId,
});

/**
 * Only the first id of a list counts. With `open` active, `['open', 'other']` goes as a whole to
 * the board's source and `['other', 'open']` to the folder's.
 */
function boardIdOf(subject: unknown): string | undefined {
  const { boardId, boardIds } = subject as { boardId?: string; boardIds?: readonly string[] };
  return boardId ?? boardIds?.[0];
}
