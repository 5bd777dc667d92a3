/*
 * Writes a stored board to a file and makes a board from such a file again. Saving gathers all of
 * it in one transaction, embeds the pictures and then writes. Importing parses the file first,
 * then replaces pages, drawings and the board's record in one transaction. It keeps what was drawn
 * since the board was last copied, which it can tell because saving notes each copy.
 */
import { imagesIn } from '#drawing';
import type { PageRect } from '#native/canvas/module';
import type { BoardRecord, OfflineModule, PageRecord } from '#native/offline';
import * as pb from '#protocol';
import type { FileStore } from '../files/file-store';
import type { BoardDatabase, StoredPage } from './board-database';
import {
  drawnOn,
  newId,
  noteCopied,
  pagesDrawnSince,
  pagesOf,
  replaceDrawing,
} from './board-pages';
import { embedPicture } from './embed-picture';

/** In the order of the numbers that stand for them in messages. */
const RESTRICTIONS = [undefined, 'horizontal', 'vertical', 'fixed'];

/** Boards as files, in the form that the service reads and writes as well. */
export const boardFileOperations = (database: BoardDatabase, files: FileStore) =>
  ({
    async saveAsPlimFile(boardId, path) {
      // Reading and noting the copy share one transaction. A step stored between them would count
      // as copied without being in the file, and a later import could drop it.
      const stored = await database.change(async (tables) => {
        const [board] = await tables.boards.find([boardId]);
        const records = await pagesOf(tables, boardId);
        const pages = [];
        for (const record of records) pages.push(await drawnOn(tables, record));
        await noteCopied(tables, boardId);
        // What was pinned to a page outlives it.
        const attachments = (await tables.pages.ofBoard(boardId)).flatMap(attachmentsOf);
        return { board, records, pages, attachments };
      });
      const { board, records, pages, attachments } = stored;
      if (!board) return false;
      // This waits for the network, which an open IndexedDB transaction would not survive, so it
      // follows the database work. It must precede `writeBoardFile`, as it changes the pictures
      // within `pages`.
      await Promise.all(imagesIn(pages).map(embedPicture));
      const description = describe(board).setPageIdsList(records.map(({ pageId }) => pageId));
      const file = pb.writeBoardFile(description, pages, records.map(describePage), attachments);
      await files.write(path, new Blob([file], { type: 'application/octet-stream' }));
      return true;
    },

    /** The pages of a known board stay the same ones, but never take the place of another's. */
    async createBoardFromPlimFile(userId, path, { source, folderId = '', boardId: knownId }) {
      const bytes = new Uint8Array(await files.read(path).arrayBuffer());
      const { board: description, pageRecords, attachments, ...file } = pb.readBoardFile(bytes);
      const records = new Map<string, Partial<StoredPage>>(
        pageRecords.map((record) => [record.getPageId(), readPage(record)]),
      );
      const attached = new Map(
        attachments.map((page) => [page.getPageId(), { frames: page.serializeBinary() }]),
      );
      const boardId = knownId || newId();
      const board = await database.change(async (tables) => {
        const [known] = await tables.boards.find([boardId]);
        const replaced = (await tables.pages.ofBoard(boardId)).map(({ pageId }) => pageId);
        // Has to run while the old pages and logs are still there. Say the board has pages A and
        // C, the file A and B: if C was drawn on since the last copy, the board gets A, B, C with
        // the orders 0, 1, 2. Otherwise C goes, with its log.
        const staying = await pagesDrawnSince(tables, boardId, file.pages);
        for (const page of staying) records.set(page.pageId, page);
        const stayingFiles = staying.map(({ pageId }) => new pb.PageFile().setPageId(pageId));
        const pages = [...file.pages, ...stayingFiles];
        const pageIds = new Set(pages.map((page) => page.getPageId()));
        // Attachments whose page is not among those of the board. They are stored below under
        // deleted pages, which `pagesOf` leaves out but `saveAsPlimFile` still collects from, so
        // the next file has them again.
        const outliving = [...attached].filter(([pageId]) => !pageIds.has(pageId));
        const stored = await tables.pages.find(pages.map((page) => page.getPageId()));
        // Page records are not kept apart by user, so reusing an id of another board would
        // overwrite its page. In a known board such a page gets a new id and the others keep
        // theirs; a new board gets new ids throughout.
        const foreign = stored.filter((page) => page.boardId !== boardId);
        const isFree = (pageId: string) => !foreign.some((page) => page.pageId === pageId);
        const added = pages.map((page, order) => {
          const givenId = page.getPageId();
          const pageId = knownId && isFree(givenId) ? givenId : newId();
          const kept = { ...records.get(givenId), ...attached.get(givenId) };
          const record: StoredPage = { ...kept, pageId, boardId, order };
          return { record, file: page.setPageId(pageId) };
        });
        // Deleting comes before putting, as pages that stay have their ids in both lists. Their
        // logs are spared, because `replaceDrawing` looks in them for steps not yet copied.
        tables.pages.delete(replaced);
        tables.logs.delete(replaced.filter((pageId) => !pageIds.has(pageId)));
        tables.pages.put(added.map(({ record }) => record));
        const place = { boardId, isPageDeleted: true };
        tables.pages.put(outliving.map(([, kept]) => ({ ...kept, ...place, pageId: newId() })));
        for (const { file } of added) await replaceDrawing(tables, file);
        const cover = added[0]?.record;
        // Later entries win: defaults give way to the known record, that to the file, and the file
        // to the place given at the end. With `||`, an empty picture address falls back to the
        // known one.
        const board: BoardRecord = {
          boardType: 'board',
          isOwner: true,
          creatorId: userId,
          ...known,
          ...read(description),
          // A board looks like its first page.
          thumbnailUrlV2: cover?.thumbnailUrlV2 || known?.thumbnailUrlV2,
          previewUrlV2: cover?.previewUrlV2 || known?.previewUrlV2,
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

      // Only now is the new content stored, so whoever reads it in response finds it.
      database.onBoardReplaced(boardId);
      const { lastEditedAt, expiredAt = 0, creatorId } = board;
      return {
        ...board,
        lastEditAt: lastEditedAt,
        expireAt: expiredAt / 1000,
        isCreator: creatorId === userId,
      };
    },
  }) satisfies Partial<OfflineModule>;

/**
 * Files count in seconds, so 1700000000999 is written as 1700000000 and read back as
 * 1700000000000. A restriction that the list lacks gives -1, which becomes 0, the same as none.
 */
const describe = (board: BoardRecord) =>
  new pb.BoardFile()
    .setBoardId(board.boardId)
    .setBoardName(board.boardName ?? '')
    .setBackgroundColor(board.backgroundColor ?? '')
    .setBackgroundPattern(board.backgroundGrid ?? '')
    .setCreatedAt(Math.floor((board.createdAt ?? 0) / 1000))
    .setLastEditAt(Math.floor((board.lastEditedAt ?? 0) / 1000))
    .setRestrictedType(Math.max(0, RESTRICTIONS.indexOf(board.restrictedType)))
    .setRestrictedWidth(board.restrictedWidth ?? 0)
    .setRestrictedHeight(board.restrictedHeight ?? 0);

/**
 * A side of 0 stands for none and becomes `undefined` again.
 */
const read = (description: pb.BoardFile) => ({
  boardName: description.getBoardName(),
  backgroundColor: description.getBackgroundColor(),
  backgroundGrid: description.getBackgroundPattern(),
  createdAt: description.getCreatedAt() * 1000,
  lastEditedAt: description.getLastEditAt() * 1000,
  restrictedType: RESTRICTIONS[description.getRestrictedType()],
  restrictedWidth: description.getRestrictedWidth() || undefined,
  restrictedHeight: description.getRestrictedHeight() || undefined,
});

const describePage = (page: PageRecord) =>
  new pb.LocalCache.Page()
    .setBoardId(page.boardId)
    .setPageId(page.pageId)
    .setOrder(page.order ?? 0)
    .setPageName(page.name ?? '')
    .setThumbnailUrlV2(page.thumbnailUrlV2 ?? '')
    .setPreviewUrlV2(page.previewUrlV2 ?? '')
    .setRect(describeRect(page.rect))
    .setLandingRect(describeRect(page.landingRect))
    .setContentRect(describeRect(page.contentRect));

/**
 * The bytes may still name an earlier page id, since an import can give the page a new one without
 * rewriting them.
 */
const attachmentsOf = ({ frames, pageId }: StoredPage) =>
  frames ? [pb.PageAttachments.deserializeBinary(frames).setPageId(pageId)] : [];

const describeRect = (rect: PageRect | undefined) =>
  rect && new pb.LocalCache.Rect([rect.left, rect.top, rect.right, rect.bottom]);

const readPage = (page: pb.LocalCache.Page) => ({
  name: page.getPageName(),
  thumbnailUrlV2: page.getThumbnailUrlV2(),
  previewUrlV2: page.getPreviewUrlV2(),
  rect: readRect(page.getRect()),
  landingRect: readRect(page.getLandingRect()),
  contentRect: readRect(page.getContentRect()),
});

const readRect = (rect: pb.LocalCache.Rect | undefined): PageRect | undefined =>
  rect && {
    left: rect.getLeft(),
    top: rect.getTop(),
    right: rect.getRight(),
    bottom: rect.getBottom(),
  };
