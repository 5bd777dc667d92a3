/*
 * Turns each list request into one question that is put in the same form to the source and to the
 * device, and leaves it to `fetchList` to choose the answer and store it. The state shared by the
 * methods is the current user: a request copies it into its `owner` at the start and compares it
 * again before saving, so an answer that comes after a change of user is returned but not kept.
 * Creating a board and signing in ask the source alone, and its failure reaches the caller.
 */
import {
  type AuthResult,
  answerDataCenterRequests,
  type BoardCreation,
  type BoardInfo,
  type BoardList,
  type BoardSource,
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
import { followNews } from './news';
import { folderListOf, outdatedLists, pageListOf } from './outdated-lists';
import { PagesFetcher } from './pages-fetcher';

/** Each source, the device among them, is asked for its lists in the same words. */
type Source = ReturnType<typeof clientOf>;

/**
 * Answers the requests that the API puts on the event bus while the data center is on, and keeps on
 * the device what the sources answer, for times without a network.
 */
export class DataController {
  private userId = '';

  constructor() {
    // Handed over as a function because the user is not known yet at construction and changes
    // later.
    followNews(() => this.userId);
    answerDataCenterRequests({
      [EventNames.AUTHENTICATE]: (_, credential) =>
        signIn(getApi(Sources.PLIM).authenticate(credential)),
      [EventNames.AUTH_IPAD_USER]: (_, token) => signIn(getApi(Sources.PLIM).authUser(token)),
      [EventNames.CREATE_BOARD]: (source, board) => this.createBoard(source, board),

      // Folder lists are noted under a name of their own, as boards use the bare channel id: team
      // `t1` gives `folders of t1`.
      [EventNames.LIST_FOLDERS]: async (source, team) => ({
        folders: await this.list(
          source,
          FoldersFetcher,
          async (api) => (await api.listFolders(team)).folders,
          folderListOf(team?.teamId),
        ),
      }),
      // The fetcher depends on the channel, because a board's absence doesn't mean the same in
      // every list.
      [EventNames.LIST_BOARDS]: async (source, channel) => ({
        boards: await this.list(
          source,
          boardsFetcherFor(channel),
          (api) => boardsOf(api.listBoards(channel)),
          channel.channelId,
        ),
      }),
      [EventNames.LIST_FOLDER_BOARDS]: async (source, folder) => ({
        boards: await this.list(
          source,
          BoardsFetcher,
          (api) => boardsOf(api.listFolderBoards(folder)),
          folder.folderId,
        ),
      }),
      [EventNames.LIST_PUBLIC_TEMPLATES]: async (source) => ({
        boards: await this.list(source, BoardsFetcher, (api) =>
          boardsOf(api.listPublicTemplates()),
        ),
      }),
      [EventNames.LIST_PAGES]: async (source, board) => ({
        pages: await this.list(
          source,
          PagesFetcher,
          async (api) => (await api.listPages(board)).pages,
          pageListOf(board.boardId),
        ),
      }),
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

  private list<Info, Rec>(
    source: BoardSource,
    fetcher: Fetcher<Info, Rec>,
    ask: (api: Source) => Promise<Info[]>,
    name = '',
  ): Promise<Info[]> {
    const owner = { userId: this.userId, source };
    const device = new LocalApi({ ...owner, offlineModule: new OfflineModule(owner) });
    // `noteQuestion` runs now and not with the answer, since it numbers the question. If question
    // 5 is answered after question 6 about the same list, 5 changes nothing.
    return fetchList(fetcher, {
      owner,
      // `clientOf` throws for a drive that isn't set up. Raised in here, that counts as a failed
      // source, and the device answers with its records of that drive.
      fetchRemote: async () => ask(clientOf(source)),
      fetchLocal: () => ask(device),
      maySave: () => owner.userId === this.userId,
      onAnswer: outdatedLists.noteQuestion(source, name),
    });
  }

  private async createBoard(source: BoardSource, wanted: BoardCreation): Promise<BoardInfo> {
    const owner = { userId: this.userId, source };
    const board = await clientOf(source).createBoard(wanted);
    // Without an identifier there is nothing to store the board under, so the creation fails
    // before anything is written.
    if (!board?.boardId) {
      throw new Error('board BO and remote result must be exists, may be a bug!');
    }
    const record = BoardsFetcher.toData(board, owner, 0);
    // `save` swallows its own errors, so a board that the source has made is returned even if the
    // device can't keep it.
    if (owner.userId === this.userId) await save(BoardsFetcher, [record]);
    // Built from the record, not from the raw answer, so that it has the same form as a listed
    // board, `source` included.
    return dataToBoard(owner.userId, record);
  }
}

const boardsOf = async (listing: Promise<BoardList>) => (await listing).boards;

/**
 * For a new board the error below reaches the caller, so none is created on the device in the
 * drive's place.
 */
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
  // Not awaited: writing the user down must not hold up the sign-in, and `keepUser` catches a
  // failed write itself.
  keepUser(result.user);
  return result;
}

/**
 * Importing the module creates the controller and thereby registers its handlers; a second
 * instance would register them again.
 */
export const dataController = new DataController();
