/*
 * Turns a board into the bytes of a file, and such a file back into what is needed to make a new
 * board. Writing gathers four parts: the board's description, the steps of its pages, a record
 * with picture and name for each page, and the signed attachments. Reading joins the parts again
 * by page id and checks values on the way, since the file may come from elsewhere. What a file
 * lacks or holds in an unusable form is replaced by a default or left out, and an error anywhere
 * gives undefined.
 */
import { boundsOfAll, NO_RECT, type Rect } from '#drawing';
import * as pb from '#protocol';
import { makePage, type NewBoard } from '../actions/make-board';
import { restricted, restrictionIn } from '../actions/restrictions';
import { copyOfSticker, copyOfThread } from '../records/annotation-messages';
import { annotatedPages, BACKGROUND_COLORS, type Board, Grid } from '../records/boards';
import { seconds } from '../records/clock';
import { copyOfFrame } from '../records/frame-message';
import { pageAttachments } from '../records/page-attachments';
import { OVERVIEW, type Page } from '../records/pages';
import type { World } from '../records/world';
import { withPictures } from './archived-pictures';
import { isSound } from './is-sound';
import { pageArea } from './page-area';
import { pagePicture } from './page-picture';
import { believable, signed } from './signed-attachments';

export async function writeArchive(world: World, board: Board): Promise<Uint8Array> {
  const description = restricted(new pb.BoardFile(), board.restriction)
    .setBoardId(board.id)
    .setBoardName(board.name)
    .setBackgroundColor(board.backgroundColor)
    .setBackgroundPattern(board.backgroundGrid)
    .setPageIdsList(board.pages.map((page) => page.id))
    .setCreatedAt(seconds(board.createdAt))
    .setLastEditAt(seconds(board.editedAt));
  // The log itself stays untouched: withPictures clones a step before it puts picture data in
  // place of an address, and hands back a step without images as it is.
  const pages = board.pages.map((page) =>
    new pb.PageFile()
      .setPageId(page.id)
      .setPageEventsList(page.log.content.toSteps().map((step) => withPictures(world, step))),
  );
  const records = [];
  // One page after the other, so only one picture is being made at a time and the records keep the
  // order of the pages.
  for (const page of board.pages) records.push(await recordOf(world, board, page));
  const pinned = annotatedPages(board).map((page) => signed(world, pageAttachments(page)));
  return pb.writeBoardFile(description, pages, records, pinned);
}

/** With the picture itself: the board may be all that is left. */
async function recordOf(world: World, board: Board, page: Page) {
  const picture = Buffer.from(await pagePicture(world, board, page, 'page')).toString('base64');
  const url = `data:image/webp;base64,${picture}`;
  return new pb.LocalCache.Page()
    .setBoardId(board.id)
    .setPageId(page.id)
    .setOrder(board.pages.indexOf(page))
    .setPageName(page.name)
    .setThumbnailUrlV2(url)
    .setPreviewUrlV2(url)
    .setRect(writeRect(pageArea(board, page)))
    .setLandingRect(writeRect(page.landing))
    .setContentRect(writeRect(boundsOfAll(page.log.content.stacked())));
}

/**
 * The message takes its fields from the array by position, so this order has to agree with the
 * getters in readRect.
 */
const writeRect = ({ left, top, right, bottom }: Rect) =>
  new pb.LocalCache.Rect([left, top, right, bottom]);

const readRect = (rect: pb.LocalCache.Rect): Rect => ({
  left: rect.getLeft(),
  top: rect.getTop(),
  right: rect.getRight(),
  bottom: rect.getBottom(),
});

/**
 * The service draws its own pictures; names and landing views are only in the records. A stroke
 * without sound coordinates would spoil them, and is left out.
 */
function readPage(
  file: pb.PageFile,
  record: pb.LocalCache.Page | undefined,
  attachments: pb.PageAttachments | undefined,
): Page {
  const landing = record?.getLandingRect();
  const page = makePage({
    name: record?.getPageName().slice(0, 250) ?? '',
    steps: file.getPageEventsList().filter(isSound),
  });
  // The order of the spreads matters: attachments come last and replace the frames, threads and
  // stickers that makePage gave. Without attachments those of the new page stay.
  return {
    ...page,
    landing: landing && isSound(landing) ? readRect(landing) : NO_RECT,
    ...(attachments && readAttachments(attachments, page.frames)),
  };
}

function readAttachments(attachments: pb.PageAttachments, noFrames: Page['frames']) {
  // Exactly one frame must have the id OVERVIEW. With none or with two of them, the whole list is
  // dropped for the frames makePage made.
  const frames = attachments.getFramesList().filter(isSound).map(copyOfFrame);
  return {
    // Files of boards that were made on a device have none.
    frames: frames.filter(({ id }) => id === OVERVIEW).length === 1 ? frames : noFrames,
    threads: attachments.getThreadsList().filter(isSound).map(copyOfThread),
    stickers: attachments.getStickersList().filter(isSound).map(copyOfSticker),
  };
}

/** The board in a file; nothing when the file was written by something else. */
export function readArchive(
  world: World,
  file: Uint8Array,
): Omit<NewBoard, 'creatorId'> | undefined {
  // The try spans the conversion as well as the parsing, so one page that throws makes the whole
  // file count as unreadable.
  try {
    const { board: description, pages, pageRecords, attachments } = pb.readBoardFile(file);
    // If two records carry the same page id, the later one wins.
    const records = new Map(pageRecords.map((record) => [record.getPageId(), record]));
    const pinned = attachments.map((page) => believable(world, page));
    const attached = new Map(pinned.map((page) => [page.getPageId(), page]));
    const pageIds = new Set(pages.map((page) => page.getPageId()));
    // Attachments whose page is not in the file. With pages p1 and p2 and attachments for p1 and
    // p3, p3 is left and becomes a deleted page without any steps.
    const left = pinned.filter((page) => !pageIds.has(page.getPageId()));
    return {
      name: description.getBoardName().slice(0, 250),
      backgroundColor:
        known(BACKGROUND_COLORS, description.getBackgroundColor()) ?? BACKGROUND_COLORS.light,
      backgroundGrid: known(Grid, description.getBackgroundPattern()) ?? Grid.DOT,
      restriction: restrictionIn(description),
      pages: pages.map((page) => {
        // The id only joins the parts of the file; makePage is not given it.
        const pageId = page.getPageId();
        return readPage(page, records.get(pageId), attached.get(pageId));
      }),
      // Comments and stickers outlive their page.
      deletedPages: left.map((page) => readPage(new pb.PageFile(), undefined, page)),
    };
  } catch {
    return undefined;
  }
}

/**
 * Gives the listed value that equals the text, or undefined, which lets the caller's default step
 * in: an unlisted grid becomes DOT.
 */
const known = <T extends string>(values: Readonly<Record<string, T>>, text: string) =>
  Object.values(values).find((value) => value === text);
