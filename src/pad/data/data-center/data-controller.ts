import {
  type AuthResult,
  type BoardInfo,
  type BoardSource,
  type BusEvents,
  type BusRequest,
  EventBus,
  EventNames,
  getApi,
  isDriveSource,
  LocalApi,
  Sources,
} from '#core';
import { offlineModule } from '#native/offline';
import { OfflineModule } from '../database';
import { dataToBoard } from '../database/records';
import { BoardsFetcher, boardsFetcherFor } from './boards-fetcher';
import type { Fetcher } from './fetcher';
import { fetchList, save } from './fetcher-director';
import { FoldersFetcher } from './folders-fetcher';
import { keepUser } from './keep-user';
import { PagesFetcher } from './pages-fetcher';

type RequestEvent = {
  [Event in keyof BusEvents]: BusEvents[Event] extends BusRequest ? Event : never;
}[keyof BusEvents];

interface Listing<Info, Rec> {
  readonly operation:
    | 'listFolders'
    | 'listBoards'
    | 'listFolderBoards'
    | 'listPublicTemplates'
    | 'listPages';
  readonly list: 'folders' | 'boards' | 'pages';
  readonly fetcherFor: (argument: { channelId?: string }) => Fetcher<Info, Rec>;
}

/**
 * Answers the requests that the API puts on the event bus while the data center is on, and keeps on
 * the device what the sources answer, for times without a network.
 */
export class DataController {
  private userId = '';

  constructor() {
    answer(EventNames.AUTHENTICATE, (_, credential) =>
      signIn(getApi(Sources.PLIM).authenticate(credential as Record<string, string>)),
    );
    answer(EventNames.AUTH_IPAD_USER, (_, token) =>
      signIn(getApi(Sources.PLIM).authUser(token as { accessToken: string })),
    );
    answer(EventNames.CREATE_BOARD, (source, board) => this.createBoard(source, board));

    this.answerList(EventNames.LIST_FOLDERS, {
      operation: 'listFolders',
      list: 'folders',
      fetcherFor: () => FoldersFetcher,
    });
    this.answerList(EventNames.LIST_BOARDS, {
      operation: 'listBoards',
      list: 'boards',
      fetcherFor: boardsFetcherFor,
    });
    this.answerList(EventNames.LIST_FOLDER_BOARDS, {
      operation: 'listFolderBoards',
      list: 'boards',
      fetcherFor: () => BoardsFetcher,
    });
    this.answerList(EventNames.LIST_PUBLIC_TEMPLATES, {
      operation: 'listPublicTemplates',
      list: 'boards',
      fetcherFor: () => BoardsFetcher,
    });
    this.answerList(EventNames.LIST_PAGES, {
      operation: 'listPages',
      list: 'pages',
      fetcherFor: () => PagesFetcher,
    });
  }

  /** Must come before the first listing for that user. Signing out changes nothing. */
  onUserIdChanged(userId: string): void {
    if (!userId) return;
    this.userId = userId;
    offlineModule.setCurrentUserId(userId);
  }

  onBoardSourceChanged(source: string): void {
    if (source) offlineModule.setCurrentBoardSource(source);
  }

  private answerList<Info, Rec>(
    event: RequestEvent,
    { operation, list, fetcherFor }: Listing<Info, Rec>,
  ): void {
    answer(event, async (source, argument) => {
      const owner = { userId: this.userId, source };
      const device = new LocalApi({ ...owner, offlineModule: new OfflineModule(owner) });
      const records = await fetchList(fetcherFor(argument ?? {}), {
        owner,
        list,
        fetchRemote: async () => clientOf(source)[operation](argument as never),
        fetchLocal: () => device[operation](argument as never),
        maySave: () => owner.userId === this.userId,
      });
      return { [list]: records };
    });
  }

  private async createBoard(source: BoardSource, wanted: unknown): Promise<BoardInfo> {
    const owner = { userId: this.userId, source };
    const board = await clientOf(source).createBoard(wanted as never);
    if (!board?.boardId) {
      throw new Error('board BO and remote result must be exists, may be a bug!');
    }
    const record = BoardsFetcher.toData(board, owner, 0);
    if (owner.userId === this.userId) save(BoardsFetcher, [record]);
    return dataToBoard(owner.userId, record);
  }
}

function answer(
  event: RequestEvent,
  handle: (source: BoardSource, argument: unknown) => Promise<unknown>,
): void {
  EventBus.default.addListener(event, (source, argument, resolve, reject) => {
    handle(source as BoardSource, argument).then(resolve, reject);
  });
}

function clientOf(source: BoardSource) {
  const client = getApi(source);
  // The API lets the device answer for a drive that is not set up.
  if (isDriveSource(source) && client === getApi(Sources.LOCAL)) {
    throw new Error(`The drive "${source}" is not set up.`);
  }
  return client;
}

async function signIn(signingIn: Promise<AuthResult>): Promise<AuthResult> {
  const result = await signingIn;
  keepUser(result.user);
  return result;
}

export const dataController = new DataController();
