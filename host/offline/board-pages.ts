import { PageLog, withoutLostLayers } from '#drawing';
import type { PageRecord } from '#native/offline';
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

/**
 * A file that somebody else has saved takes the place of what is drawn on a page. The application has
 * copied the board before, if need be; what was drawn since stays, on top.
 */
export async function replaceDrawing({ logs }: Tables, file: pb.PageFile): Promise<void> {
  const pageId = file.getPageId();
  const drawnSince = await logs.uncopied(pageId);
  logs.write(pageId, file.serializeBinary());
  if (drawnSince.length === 0) return;
  const { layers } = new PageLog(file.getPageEventsList()).content;
  const moved = withoutLostLayers(drawnSince, layers);
  const steps = drawnSince.map((step) => moved.get(step) ?? step);
  await logs.add(pageId, new pb.PageFile().setPageEventsList(steps).serializeBinary());
}

/** Comments and stickers belong to the page on which people left them. */
function withoutMessages(page: StoredPage): StoredPage {
  if (!page.frames) return page;
  const attachments = pb.PageAttachments.deserializeBinary(page.frames);
  const frames = attachments.setThreadsList([]).setStickersList([]).serializeBinary();
  return { ...page, frames };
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
