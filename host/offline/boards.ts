/*
 * Lists, creates, copies, changes and deletes boards in the device's database. Each operation is
 * one transaction, run for the user it is given or else for `currentUser`. Listings by source
 * share `list`, which narrows by source before a chooser does the rest. Both ways of copying go
 * through `copyBoard`, which needs the tables of a transaction that may write. Listeners hear of a
 * new background once it is stored.
 */
import type { BoardRecord, OfflineModule, PageRecord } from '#native/offline';
import type { BoardDatabase, Tables } from './board-database';
import { copyPages, newId, noteCopied, pagesOf } from './board-pages';
import { withFields } from './records';
import { boardsOfChannel, isInUse, isSmartChannel, isTrash } from './smart-channels';
import { removeBoards, toTrash } from './trash';

interface Place {
  readonly source: string;
  readonly creatorId: string;
  readonly folderId?: string;
  readonly channelId?: string;
}

/** A new board of the user's own that looks like another one. */
async function copyBoard(
  tables: Tables,
  original: BoardRecord,
  { source, creatorId, folderId = '', channelId = '' }: Place,
): Promise<BoardRecord> {
  const boardId = newId();
  const originals = await pagesOf(tables, original.boardId);
  const pages =
    originals.length > 0 ? await copyPages(tables, originals, boardId) : [firstPage(boardId)];
  // What is drawn on the original after this counts as new, and stays when a file replaces that
  // board.
  await noteCopied(tables, original.boardId);
  const now = Date.now();
  // Naming the fields keeps out marks of the original such as `isPublic` or `isBoardDeleted`,
  // which a spread would bring along.
  const copy: BoardRecord = {
    boardId,
    boardType: channelId === 'smart.TEMPLATES' ? 'template' : 'board',
    boardName: original.boardName,
    boardDescription: original.boardDescription,
    source,
    creatorId,
    isOwner: true,
    folderId,
    channelId,
    createdAt: now,
    lastEditedAt: now,
    openAt: 0,
    pageCount: pages.length,
    backgroundColor: original.backgroundColor,
    backgroundGrid: original.backgroundGrid,
    restrictedType: original.restrictedType,
    restrictedWidth: original.restrictedWidth,
    restrictedHeight: original.restrictedHeight,
    thumbnailUrlV2: original.thumbnailUrlV2,
    previewUrlV2: original.previewUrlV2,
  };
  tables.boards.put([copy]);
  tables.pages.put(pages);
  return copy;
}

/**
 * Nothing is written to the logs for it; `drawnOn` takes a page without a log as empty.
 */
const firstPage = (boardId: string): PageRecord => ({ pageId: newId(), boardId, order: 0 });

const hasSameBackground = (one: BoardRecord, other: BoardRecord) =>
  one.backgroundColor === other.backgroundColor && one.backgroundGrid === other.backgroundGrid;

export const boardOperations = (database: BoardDatabase) => {
  const list = (
    userId: string,
    sources: readonly string[],
    choose: (boards: BoardRecord[]) => BoardRecord[],
  ) =>
    database.read(async ({ boards }) => {
      const all = await boards.all();
      // A board without a source counts as one whose source is empty.
      return choose(all.filter(({ source = '' }) => sources.includes(source)));
    }, userId);

  return {
    listBoards: (userId, teamId, sources, channelId) =>
      list(userId, sources, (boards) => boardsOfChannel(boards, { channelId, teamId, userId })),
    // No user is named, so this looks among the boards of `currentUser`.
    listPublicTemplates: (sources) =>
      list('', sources, (boards) => boards.filter(({ isPublic }) => isPublic)),
    listAllBoards: (userId, sources, everyCopy) =>
      list(userId, sources, (boards) => (everyCopy ? boards : boards.filter(isInUse))),
    listFolderBoards: (userId, _teamId, folderId) =>
      database.read(
        async ({ boards }) =>
          (await boards.all()).filter((board) => isInUse(board) && board.folderId === folderId),
        userId,
      ),

    insertBoards: (userId, given) =>
      database.change(async (tables) => {
        tables.boards.put(given);
        // What comes without a user is a copy of a listed board, whose pages are listed as well.
        if (userId) tables.pages.put(given.map(({ boardId }) => firstPage(boardId)));
        return given;
      }, userId),

    async updateBoards(changes) {
      // Filled inside the transaction but read after it: if the change fails, nobody is told, and
      // whoever paints anew finds the new background stored.
      const repainted = new Set<string>();
      const updated = await database.change(({ boards }) =>
        Promise.all(
          changes.map((change) =>
            boards.update([change.boardId], (board) => {
              const changed = withFields(board, change);
              if (!hasSameBackground(board, changed)) repainted.add(board.boardId);
              // Only an explicit `false`, which brings a deleted board back, clears its expiry; a
              // change without that field does not touch the date here.
              return { ...changed, ...(change.isBoardDeleted === false && { expiredAt: 0 }) };
            }),
          ),
        ),
      );
      for (const boardId of repainted) database.onBackgroundChanged(boardId);
      return updated.flat();
    },

    /** From the trash, or when their source has lost them, they are gone for good. */
    deleteBoards: (boardIds, channelOrFolderId) =>
      database.change(async (tables) => {
        // Just one case spares the boards: a smart channel other than the trash, where `toTrash`
        // alters their records. From the trash itself, or under the id of a folder, `removeBoards`
        // takes them away.
        const isForGood = isTrash(channelOrFolderId) || !isSmartChannel(channelOrFolderId);
        if (isForGood) await removeBoards(tables, boardIds);
        else await tables.boards.update(boardIds, toTrash);
      }),

    /** A smart channel stands for no folder. */
    addBoardsToFolder: (folderOrChannelId, boardIds) => {
      const folderId = isSmartChannel(folderOrChannelId) ? '' : folderOrChannelId;
      return database.change(({ boards }) =>
        boards.update(boardIds, (board) => ({ ...board, folderId })),
      );
    },
    // The boards themselves stay; they only belong to no folder any more.
    deleteFolderBoards: (boardIds) =>
      database.change(({ boards }) =>
        boards.update(boardIds, (board) => ({ ...board, folderId: '' })),
      ),

    hasUnsentSteps: (boardId) => database.read(({ unsent }) => unsent.exist(boardId)),

    createBoardFromTemplate: (source, templateId) =>
      database.change(async (tables) => {
        const [template] = await tables.boards.find([templateId]);
        if (!template) throw new Error('The template is not on this device.');
        // Without folder and channel both are empty, which makes the copy a plain board and not
        // another template.
        return copyBoard(tables, template, { source, creatorId: database.currentUser });
      }),

    cloneBoards: (userId, source, folderId, channelId, boardIds) =>
      database.change(async (tables) => {
        // One transaction covers all the copies: if one fails, none is stored.
        const copies = [];
        for (const original of await tables.boards.find(boardIds)) {
          const place = { source, creatorId: userId, folderId, channelId };
          copies.push(await copyBoard(tables, original, place));
        }
        return copies;
      }, userId),
  } satisfies Partial<OfflineModule>;
};
