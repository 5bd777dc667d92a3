/*
 * Turns the lists of people, folders and boards into records and stores them in the world. Ids are
 * computed from keys and names through seedId, so a board can point at its folder or members as
 * long as both sides build the id from the same text. A board is made first and then filled in:
 * grants, stars, opening times, and last the threads, stickers and frames, which go on its first
 * page.
 */
import { makeBoard, makeFrame, makePage } from '../actions/make-board';
import { restrictionOf } from '../actions/restrictions';
import type { Thread } from '../records/annotations';
import type { Board } from '../records/boards';
import { BoardShareType } from '../records/boards';
import { FolderShareType } from '../records/folders';
import { seedId } from '../records/ids';
import type { Page } from '../records/pages';
import { useOf } from '../records/uses';
import type { World } from '../records/world';
import {
  BOARDS,
  FOLDERS,
  type FolderKey,
  type SeedBoard,
  type SeedFolder,
  type SeedThread,
} from './boards';
import { type Person, personId, seedPeople, workspaceId } from './people';
import { seedTemplates } from './templates';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;

/** Fills an empty world with people and what they made, worth looking at on every screen. */
export function seed(world: World): void {
  // One reading of the clock serves folders and boards alike, so their ages stay consistent with
  // each other.
  const now = Date.now();
  seedPeople(world);
  seedTemplates(world);
  for (const [key, folder] of Object.entries(FOLDERS)) addFolder(world, key, folder, now);
  for (const board of BOARDS) addBoard(world, board, now);
}

const folderId = (key: FolderKey | string) => `folder.${seedId(`folder ${key}`, 16)}`;

/**
 * Swaps each person's key for their user id; without rights the map is empty, not missing.
 */
const grants = <Right>(rights: Partial<Record<Person, Right>> = {}) =>
  new Map(Object.entries(rights).map(([person, right]) => [personId(person as Person), right]));

function addFolder(world: World, key: string, folder: SeedFolder, now: number) {
  const id = folderId(key);
  world.folders.set(id, {
    id,
    name: folder.name,
    creatorId: personId(folder.by),
    teamId: folder.workspace && workspaceId(folder.workspace),
    shareType: folder.share ?? FolderShareType.PRIVATE,
    createdAt: now - 90 * DAY,
    editedAt: now - 2 * DAY,
    members: grants(folder.members),
    left: new Set(),
    stars: new Set(folder.starredBy?.map(personId)),
  });
}

function addBoard(world: World, given: SeedBoard, now: number) {
  // A board without a name is told apart by its age.
  const key = `${given.by} ${given.name || given.age}`;
  // Age counts in hours: 48 puts the last edit two days back and the creation, 14 days earlier, 16
  // days back.
  const editedAt = now - given.age * HOUR;
  // The id comes from the creator plus the name, or the age if there is no name, so that pair must
  // be unique: a second board with the same pair would replace the first in world.boards. An unset
  // colour or grid spreads nothing, which leaves its key out altogether.
  const board = makeBoard({
    id: seedId(`board ${key}`),
    name: given.name,
    creatorId: personId(given.by),
    teamId: given.workspace && workspaceId(given.workspace),
    folderId: given.folder && folderId(given.folder),
    shareType: given.share ?? BoardShareType.PRIVATE,
    template: given.state === 'template' ? { isPublic: false, tag: '' } : undefined,
    restriction: given.fixedType ? restrictionOf('fixed', given.fixedType) : undefined,
    createdAt: editedAt - 14 * DAY,
    editedAt,
    pages: Object.entries(given.pages).map(([name, sketch]) =>
      makePage({ id: seedId(`page ${key} ${name}`), name, steps: sketch.steps }),
    ),
    ...(given.color && { backgroundColor: given.color }),
    ...(given.grid && { backgroundGrid: given.grid }),
  });
  // Counted from now and not from the last edit, so a trashed board has its full 21 days however
  // old it is.
  if (given.state === 'trashed') board.expiresAt = now + 21 * DAY;
  for (const [userId, permission] of grants(given.sharedWith)) board.grants.set(userId, permission);
  for (const person of given.starredBy ?? []) useOf(board, personId(person)).starred = true;
  for (const [index, person] of (given.openedBy ?? []).entries()) {
    useOf(board, personId(person)).openedAt = editedAt + index * 60_000;
  }
  const first = board.pages[0];
  if (first) annotate(board, first, given);
  world.boards.set(board.id, board);
}

function annotate(
  board: Board,
  page: Page,
  { threads = [], stickers = [], frames = [] }: SeedBoard,
) {
  for (const thread of threads) page.threads.push(makeThread(board, thread));
  for (const [by, message, x, y] of stickers) {
    // Raised before use, so the id and the order below share the new number and the counter ends
    // at the last one given out.
    board.lastStickerOrder += 1;
    page.stickers.push({
      id: seedId(`sticker ${board.id} ${board.lastStickerOrder}`),
      creatorId: personId(by),
      createdAt: board.editedAt,
      updatedAt: board.editedAt,
      position: at(x, y),
      message,
      order: board.lastStickerOrder,
    });
  }
  for (const [index, [left, top, right, bottom]] of frames.entries()) {
    page.frames.push(makeFrame(seedId(`frame ${board.id} ${index}`), { left, top, right, bottom }));
  }
}

/**
 * The '0' is what Sketch also writes for the end of a line that touches no object.
 */
const at = (x: number, y: number) => ({ x, y, magnetId: '0', offsetX: 0, offsetY: 0 });

function makeThread(board: Board, given: SeedThread): Thread {
  board.lastThreadOrder += 1;
  const id = seedId(`thread ${board.id} ${board.lastThreadOrder}`);
  // The thread starts an hour before the board's last edit and answers follow five minutes apart:
  // the second comes ten minutes in, and a twelfth would fall exactly on the edit.
  const time = board.editedAt - HOUR;
  const answers = given.answers ?? [];
  return {
    id,
    creatorId: personId(given.by),
    createdAt: time,
    editedAt: time,
    updatedAt: time,
    position: at(...given.at),
    message: given.says,
    order: board.lastThreadOrder,
    resolved: given.resolved ?? false,
    comments: answers.map(([by, says], index) => ({
      id: seedId(`comment ${id} ${index}`),
      creatorId: personId(by),
      createdAt: time + (index + 1) * 5 * 60_000,
      editedAt: time + (index + 1) * 5 * 60_000,
      message: says,
      order: index + 1,
    })),
    lastCommentOrder: answers.length,
  };
}
