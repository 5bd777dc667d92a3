import * as pb from '#protocol';
import { makePage, type NewBoard } from '../actions/make-board';
import { restrictionOf } from '../actions/restrictions';
import { BACKGROUND_COLORS, type Board, Grid } from '../records/boards';
import { seconds } from '../records/clock';

/**
 * A board in one file: its description and then each of its pages, every one of them a message
 * after its length in four bytes, the lowest first.
 */
export function writeArchive(board: Board): Uint8Array {
  const { restriction } = board;
  const description = new pb.BoardFile()
    .setBoardId(board.id)
    .setBoardName(board.name)
    .setBackgroundColor(board.backgroundColor)
    .setBackgroundPattern(board.backgroundGrid)
    .setPageIdsList(board.pages.map((page) => page.id))
    .setCreatedAt(seconds(board.createdAt))
    .setLastEditAt(seconds(board.editedAt))
    .setRestrictedType(RESTRICTIONS.indexOf(restriction?.type ?? ''))
    .setFixedType(FIXED_TYPES.indexOf(restriction?.fixedType ?? ''))
    .setRestrictedWidth(restriction?.width ?? 0)
    .setRestrictedHeight(restriction?.height ?? 0);
  const pages = board.pages.map((page) =>
    new pb.PageFile().setPageId(page.id).setPageEventsList(page.events),
  );
  return Buffer.concat(
    [description, ...pages].flatMap((message) => framed(message.serializeBinary())),
  );
}

/** The board in a file; nothing when the file was written by something else. */
export function readArchive(file: Uint8Array): Omit<NewBoard, 'creatorId'> | undefined {
  try {
    const [first, ...rest] = frames(file);
    if (!first) return undefined;
    const description = pb.BoardFile.deserializeBinary(first);
    const pages = rest.map((bytes) => pb.PageFile.deserializeBinary(bytes));
    return {
      name: description.getBoardName().slice(0, 250),
      backgroundColor:
        known(BACKGROUND_COLORS, description.getBackgroundColor()) ?? BACKGROUND_COLORS.light,
      backgroundGrid: known(Grid, description.getBackgroundPattern()) ?? Grid.DOT,
      restriction: restrictionOf(
        RESTRICTIONS[description.getRestrictedType()] ?? '',
        FIXED_TYPES[description.getFixedType()] ?? '',
      ),
      pages: pages.map((page) => makePage({ events: page.getPageEventsList() })),
    };
  } catch {
    return undefined;
  }
}

/** In the order of the numbers that stand for them in messages. */
const RESTRICTIONS = ['', 'horizontal', 'vertical', 'fixed'];
const FIXED_TYPES = [
  '',
  'smartboard',
  'desktop',
  'tablet',
  'mobile',
  'a3',
  'a4',
  'a5',
  'tabloid',
  'letter',
];

const known = <T extends string>(values: Readonly<Record<string, T>>, text: string) =>
  Object.values(values).find((value) => value === text);

function framed(message: Uint8Array): [Uint8Array, Uint8Array] {
  const length = Buffer.alloc(4);
  length.writeUInt32LE(message.length);
  return [length, message];
}

function frames(file: Uint8Array): Uint8Array[] {
  const bytes = Buffer.from(file.buffer, file.byteOffset, file.byteLength);
  const found: Uint8Array[] = [];
  let at = 0;
  while (at < bytes.length) {
    const end = at + 4 + bytes.readUInt32LE(at);
    if (end > bytes.length) throw new Error('the file ends too early');
    found.push(bytes.subarray(at + 4, end));
    at = end;
  }
  return found;
}
