import * as pb from '#protocol';
import { makePage, type NewBoard } from '../actions/make-board';
import { restricted, restrictionIn } from '../actions/restrictions';
import { BACKGROUND_COLORS, type Board, Grid } from '../records/boards';
import { seconds } from '../records/clock';

export function writeArchive(board: Board): Uint8Array {
  const description = restricted(new pb.BoardFile(), board.restriction)
    .setBoardId(board.id)
    .setBoardName(board.name)
    .setBackgroundColor(board.backgroundColor)
    .setBackgroundPattern(board.backgroundGrid)
    .setPageIdsList(board.pages.map((page) => page.id))
    .setCreatedAt(seconds(board.createdAt))
    .setLastEditAt(seconds(board.editedAt));
  const pages = board.pages.map((page) =>
    new pb.PageFile().setPageId(page.id).setPageEventsList(page.events),
  );
  return pb.writeBoardFile(description, pages);
}

/** The board in a file; nothing when the file was written by something else. */
export function readArchive(file: Uint8Array): Omit<NewBoard, 'creatorId'> | undefined {
  try {
    const { board: description, pages } = pb.readBoardFile(file);
    return {
      name: description.getBoardName().slice(0, 250),
      backgroundColor:
        known(BACKGROUND_COLORS, description.getBackgroundColor()) ?? BACKGROUND_COLORS.light,
      backgroundGrid: known(Grid, description.getBackgroundPattern()) ?? Grid.DOT,
      restriction: restrictionIn(description),
      pages: pages.map((page) => makePage({ events: page.getPageEventsList() })),
    };
  } catch {
    return undefined;
  }
}

const known = <T extends string>(values: Readonly<Record<string, T>>, text: string) =>
  Object.values(values).find((value) => value === text);
