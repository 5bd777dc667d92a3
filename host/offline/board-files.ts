import type { BoardRecord, OfflineModule } from '#native/offline';
import * as pb from '#protocol';
import type { FileStore } from '../files/file-store';
import type { BoardDatabase } from './board-database';
import { newId, pagesOf } from './board-pages';

/** In the order of the numbers that stand for them in messages. */
const RESTRICTIONS = ['', 'horizontal', 'vertical', 'fixed'];

/** Boards as files, in the form that the service reads and writes as well. */
export const boardFileOperations = (database: BoardDatabase, files: FileStore) =>
  ({
    async saveAsPlimFile(boardId, path) {
      const file = await database.read(async (tables) => {
        const [board] = await tables.boards.find([boardId]);
        if (!board) return undefined;
        const pageIds = (await pagesOf(tables, boardId)).map(({ pageId }) => pageId);
        const contents = await tables.contents.find(pageIds);
        const drawn = new Map(contents.map(({ pageId, file }) => [pageId, file]));
        const pages = pageIds.map((pageId) =>
          pb.PageFile.deserializeBinary(drawn.get(pageId) ?? new Uint8Array()).setPageId(pageId),
        );
        return pb.writeBoardFile(describe(board).setPageIdsList(pageIds), pages);
      });
      if (!file) return false;
      await files.write(path, new Blob([file], { type: 'application/octet-stream' }));
      return true;
    },

    /** The pages of a known board stay the same ones, but never take the place of another's. */
    async createBoardFromPlimFile(userId, path, { source, folderId = '', boardId: knownId }) {
      const bytes = new Uint8Array(await files.read(path).arrayBuffer());
      const { board: description, pages } = pb.readBoardFile(bytes);
      const boardId = knownId || newId();
      const board = await database.change(async (tables) => {
        const [known] = await tables.boards.find([boardId]);
        const replaced = (await tables.pages.ofBoard(boardId)).map(({ pageId }) => pageId);
        const stored = await tables.pages.find(pages.map((page) => page.getPageId()));
        const foreign = stored.filter((page) => page.boardId !== boardId);
        const isFree = (pageId: string) => !foreign.some((page) => page.pageId === pageId);
        const contents = pages.map((page) => ({
          pageId: knownId && isFree(page.getPageId()) ? page.getPageId() : newId(),
          file: page.serializeBinary(),
        }));
        tables.pages.delete(replaced);
        tables.contents.delete(replaced);
        tables.pages.put(contents.map(({ pageId }, order) => ({ pageId, boardId, order })));
        tables.contents.put(contents);
        const board: BoardRecord = {
          boardType: 'board',
          isOwner: true,
          creatorId: userId,
          ...known,
          ...read(description),
          boardId,
          source,
          folderId,
          // Boards on drives name their folder here.
          channelId: folderId,
          pageCount: pages.length,
        };
        tables.boards.put([board]);
        return board;
      }, userId);

      const { lastEditedAt, expiredAt = 0, creatorId } = board;
      return {
        ...board,
        lastEditAt: lastEditedAt,
        expireAt: expiredAt / 1000,
        isCreator: creatorId === userId,
      };
    },
  }) satisfies Partial<OfflineModule>;

const describe = (board: BoardRecord) =>
  new pb.BoardFile()
    .setBoardId(board.boardId)
    .setBoardName(board.boardName ?? '')
    .setBackgroundColor(board.backgroundColor ?? '')
    .setBackgroundPattern(board.backgroundGrid ?? '')
    .setCreatedAt(Math.floor((board.createdAt ?? 0) / 1000))
    .setLastEditAt(Math.floor((board.lastEditedAt ?? 0) / 1000))
    .setRestrictedType(Math.max(0, RESTRICTIONS.indexOf(board.restrictedType ?? '')))
    .setRestrictedWidth(board.restrictedWidth ?? 0)
    .setRestrictedHeight(board.restrictedHeight ?? 0);

const read = (description: pb.BoardFile) => ({
  boardName: description.getBoardName(),
  backgroundColor: description.getBackgroundColor(),
  backgroundGrid: description.getBackgroundPattern(),
  createdAt: description.getCreatedAt() * 1000,
  lastEditedAt: description.getLastEditAt() * 1000,
  restrictedType: RESTRICTIONS[description.getRestrictedType()],
  restrictedWidth: description.getRestrictedWidth(),
  restrictedHeight: description.getRestrictedHeight(),
});
