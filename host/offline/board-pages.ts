import {
  type BoardSides,
  contentsOf,
  ontoBoard,
  PageLog,
  type Rect,
  reshapedRect,
  stepsToKeep,
} from '#drawing';
import type { BoardRecord, PageRecord } from '#native/offline';
import * as pb from '#protocol';
import type { StoredPage, Tables } from './board-database';

/** For boards and pages that are made on the device. */
export const newId = () => `OFFLINE__${crypto.randomUUID().replaceAll('-', '').slice(0, 20)}`;

/** The pages of a board as people see them. */
export async function pagesOf({ pages }: Tables, boardId: string): Promise<StoredPage[]> {
  const all = await pages.ofBoard(boardId);
  return all
    .filter(({ isPageDeleted }) => !isPageDeleted)
    .sort((a, b) => (a.order ?? 0) - (b.order ?? 0));
}

/** All that its user sees on a page, be it confirmed or not. */
export async function drawnOn(
  { logs, unsent }: Tables,
  { boardId, pageId }: Pick<PageRecord, 'boardId' | 'pageId'>,
): Promise<pb.PageFile> {
  const stored = await logs.read(pageId);
  const own = (await unsent.ofBoard(boardId)).filter((each) => each.pageId === pageId);
  const file = (stored?.file ?? new pb.PageFile()).setPageId(pageId);
  for (const { step } of own) file.addPageEvents(pb.PageEvent.deserializeBinary(step));
  return file;
}

/** Whoever saves a board to a file, or copies it, has all of it by then but what it has deleted. */
export async function noteCopied({ pages, logs }: Tables, boardId: string): Promise<void> {
  await logs.noteCopied((await pages.ofBoard(boardId)).map(({ pageId }) => pageId));
}

/** What was done on a page since it was copied. What it was done on comes along, if the newer file lacks that. */
async function drawnSince({ logs }: Tables, newer: pb.PageFile): Promise<pb.PageEvent[]> {
  const pageId = newer.getPageId();
  const steps = await logs.uncopied(pageId);
  if (steps.length === 0) return steps;
  const before = new PageLog((await logs.read(pageId))?.file.getPageEventsList()).content;
  const { content } = new PageLog(newer.getPageEventsList());
  return [...steps, ...stepsToKeep(steps, contentsOf(before), content)];
}

/**
 * A file that somebody else has saved takes the place of what is drawn on a page. The application has
 * copied the board before, if need be; what was drawn since stays, on top.
 */
export async function replaceDrawing(tables: Tables, file: pb.PageFile): Promise<void> {
  const pageId = file.getPageId();
  const steps = await drawnSince(tables, file);
  const since = new pb.PageFile().setPageEventsList(steps).serializeBinary();
  if (steps.length > 0) tables.logs.writeWith(pageId, file.serializeBinary(), since);
  else tables.logs.write(pageId, file.serializeBinary());
}

/** Such a file may lack pages. Yields those that stay for what was drawn on them since. */
export async function pagesDrawnSince(
  tables: Tables,
  boardId: string,
  given: readonly pb.PageFile[],
): Promise<StoredPage[]> {
  const givenIds = given.map((page) => page.getPageId());
  const staying = [];
  for (const page of await pagesOf(tables, boardId)) {
    if (givenIds.includes(page.pageId)) continue;
    const steps = await drawnSince(tables, new pb.PageFile().setPageId(page.pageId));
    if (!new PageLog(steps).content.isEmpty) staying.push(page);
  }
  return staying;
}

/** Comments and stickers belong to the page on which people left them. */
function withoutMessages(page: StoredPage): StoredPage {
  if (!page.frames) return page;
  const attachments = pb.PageAttachments.deserializeBinary(page.frames);
  const frames = attachments.setThreadsList([]).setStickersList([]).serializeBinary();
  return { ...page, frames };
}

const sidesOf = ({ restrictedWidth = 0, restrictedHeight = 0 }: BoardRecord): BoardSides => ({
  width: restrictedWidth,
  height: restrictedHeight,
});

/** Brings a page that was just copied into the middle of its board, which may have other sides. */
export async function fitOntoBoard(
  { logs }: Tables,
  page: StoredPage,
  from: BoardRecord,
  board: BoardRecord,
): Promise<StoredPage> {
  const stored = await logs.read(page.pageId);
  if (!stored) return page;
  const { file } = stored;
  const { steps, reshape } = ontoBoard(file.getPageEventsList(), sidesOf(from), sidesOf(board));
  logs.write(page.pageId, file.setPageEventsList([...steps]).serializeBinary());
  const placed = (rect: Rect | undefined) => rect && reshapedRect(rect, reshape);
  const attachments = pb.PageAttachments.deserializeBinary(page.frames ?? new Uint8Array());
  for (const frame of attachments.getFramesList()) {
    const [left, top, right, bottom] = [
      frame.getLeft(),
      frame.getTop(),
      frame.getRight(),
      frame.getBottom(),
    ];
    const rect = reshapedRect({ left, top, right, bottom }, reshape);
    frame.setLeft(rect.left).setTop(rect.top).setRight(rect.right).setBottom(rect.bottom);
  }
  return {
    ...page,
    rect: placed(page.rect),
    contentRect: placed(page.contentRect),
    landingRect: placed(page.landingRect),
    frames: page.frames && attachments.serializeBinary(),
  };
}

/** Copies for a board, with what is drawn on them. */
export async function copyPages(
  tables: Tables,
  originals: readonly StoredPage[],
  boardId: string,
): Promise<StoredPage[]> {
  const copies = [];
  for (const original of originals) {
    const copy = { ...withoutMessages(original), pageId: newId(), boardId };
    const file = await drawnOn(tables, original);
    tables.logs.write(copy.pageId, file.setPageId(copy.pageId).serializeBinary());
    copies.push(copy);
  }
  return copies;
}
