/*
 * Builds new boards, pages and frames with their defaults, and makes copies of existing ones. The
 * copying functions go through the making ones, so a copy gets fresh identifiers, a log of its own
 * and no threads or stickers, and takes over only what is passed on by name. Copying a page onto
 * another board also fits its drawing and its rectangles to that board's restriction.
 */
import { NO_RECT, ontoBoard, PageLog, type Rect, reshapedRect } from '#drawing';
import type * as pb from '#protocol';
import { lastOrder } from '../records/annotations';
import {
  BACKGROUND_COLORS,
  type BackgroundColor,
  type Board,
  BoardShareType,
  Grid,
  type Restriction,
  type Template,
} from '../records/boards';
import { newId } from '../records/ids';
import { type Frame, OVERVIEW, type Page, Transition } from '../records/pages';

/**
 * What a caller may decide about a new board. Whatever is left out gets its default in makeBoard,
 * where grants, uses, link and expiry start afresh in any case.
 */
export interface NewBoard {
  readonly id?: string;
  readonly name: string;
  readonly creatorId: string;
  readonly description?: string;
  readonly teamId?: string | undefined;
  readonly folderId?: string | undefined;
  readonly template?: Template | undefined;
  readonly shareType?: BoardShareType;
  readonly backgroundColor?: BackgroundColor;
  readonly backgroundGrid?: Grid;
  readonly restriction?: Restriction | undefined;
  readonly createdAt?: number;
  readonly editedAt?: number;
  readonly pages?: Page[];
  readonly deletedPages?: Page[];
}

/**
 * The given page arrays become the board's own without being copied, so a caller must not go on
 * using them for another board.
 */
export function makeBoard(given: NewBoard): Board {
  // Read once, so that a board without given times has the same createdAt and editedAt. With only
  // createdAt given, say 1000, editedAt is 1000 as well.
  const createdAt = given.createdAt ?? Date.now();
  // The defaults apply to undefined only: a board without `pages` gets one blank page, but an
  // empty array stays empty.
  const { pages = [makePage()], deletedPages = [] } = given;
  // Deleted pages count for the last orders too, as restorePage can bring their threads and
  // stickers back among the others.
  const annotated = [...pages, ...deletedPages];
  return {
    id: given.id ?? newId(),
    name: given.name,
    description: given.description ?? '',
    template: given.template,
    creatorId: given.creatorId,
    teamId: given.teamId,
    folderId: given.folderId,
    shareType: given.shareType ?? BoardShareType.PRIVATE,
    limitShareByDomain: false,
    backgroundColor: given.backgroundColor ?? BACKGROUND_COLORS.light,
    backgroundGrid: given.backgroundGrid ?? Grid.DOT,
    restriction: given.restriction,
    createdAt,
    editedAt: given.editedAt ?? createdAt,
    expiresAt: undefined,
    trashedBy: undefined,
    grants: new Map(),
    linkId: newId(),
    uses: new Map(),
    pages,
    deletedPages,
    lastThreadOrder: lastOrder(annotated.flatMap((page) => page.threads)),
    lastStickerOrder: lastOrder(annotated.flatMap((page) => page.stickers)),
    lastCommit: 0,
  };
}

/**
 * A frame that is shown, has no transition and takes its identifier from the caller, because the
 * overview frame has a fixed one.
 */
export const makeFrame = (id: string, rect: Rect): Frame => ({
  id,
  rect,
  skip: false,
  transition: Transition.NONE,
  direction: '',
});

/**
 * Every new page starts with one frame, the overview, whose identifier is the same on all pages;
 * copyPage relies on that when it gives new identifiers to the other frames only.
 */
export const makePage = (
  given: { id?: string; name?: string; steps?: readonly pb.PageEvent[] } = {},
): Page => ({
  id: given.id ?? newId(),
  name: given.name ?? '',
  pictureId: newId(),
  version: 1,
  log: new PageLog(given.steps),
  logGrowth: 0,
  landing: NO_RECT,
  frames: [makeFrame(OVERVIEW, NO_RECT)],
  threads: [],
  stickers: [],
});

/** What was drawn and framed, without the comments and stickers that others left on it. */
export const copyPage = (page: Page): Page => ({
  ...makePage({ name: page.name, steps: page.log.steps }),
  landing: page.landing,
  frames: page.frames.map((frame) => ({
    ...frame,
    id: frame.id === OVERVIEW ? OVERVIEW : newId(),
  })),
});

/** The same for a board that may have other sides. */
export function copyPageOnto(board: Board, page: Page, from: Board): Page {
  // The steps are converted from one board's restriction to the other's, and `reshape` tells how.
  // The landing and the frames must go through the same reshape, or they would no longer fit the
  // drawing. The new log replaces the one that copyPage filled with the unconverted steps.
  const { steps, reshape } = ontoBoard(page.log.steps, from.restriction, board.restriction);
  const copy = copyPage(page);
  return {
    ...copy,
    log: new PageLog(steps),
    landing: reshapedRect(copy.landing, reshape),
    frames: copy.frames.map((frame) => ({ ...frame, rect: reshapedRect(frame.rect, reshape) })),
  };
}

/** A board of the user's own with the content of another one, which is open to others only by its place. */
export const copyBoard = (
  board: Board,
  given: Pick<NewBoard, 'creatorId' | 'name' | 'teamId' | 'folderId' | 'template'>,
): Board =>
  makeBoard({
    ...given,
    description: board.description,
    backgroundColor: board.backgroundColor,
    backgroundGrid: board.backgroundGrid,
    restriction: board.restriction,
    pages: board.pages.map(copyPage),
  });
