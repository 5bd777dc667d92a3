/*
 * Turns boards into files and files back into boards: a PDF or a link for viewing, an archive for
 * export, and a new board from an uploaded archive. The routes do not answer with the content
 * itself but give it to prepareFile and return the address they get. An import is not awaited
 * either; its outcome, an error text or the id of the new board, becomes the content of a prepared
 * JSON file.
 */
import { makeBoard } from '../../actions/make-board';
import { EXPIRY, prepareFile } from '../../actions/prepare-file';
import { readArchive, writeArchive } from '../../drawing/archive';
import { keepPictures } from '../../drawing/archived-pictures';
import { boardPdf } from '../../drawing/pdf';
import { notFound } from '../../http/refusal';
import { signedIn } from '../../http/router';
import type { User } from '../../records/accounts';
import { PAGE_LIMIT, TOO_MANY_PAGES } from '../../records/pages';
import { boardUrl } from '../../records/wire';
import type { World } from '../../records/world';
import { findBoard } from '../find';

/** Whether the file could be read is told by the result, which the client fetches later. */
async function importBoard(world: World, user: User, file: Uint8Array) {
  const content = readArchive(world, file);
  if (!content) return { error: 'the file is no board' };
  // An archive may come without pages, and then there is nothing to count.
  if (content.pages && content.pages.length > PAGE_LIMIT) return { error: TOO_MANY_PAGES };
  const board = makeBoard({ ...content, creatorId: user.id });
  // Awaited before the board is stored and announced, so if keeping the pictures fails, no board
  // appears.
  await keepPictures(world, board);
  world.boards.set(board.id, board);
  world.changes.emit({ kind: 'boardMade', board });
  return { error: '', result: { board_id: board.id } };
}

/** By their files: who got no answer asks again, and is to find one board. */
const imports = new WeakMap<Uint8Array, Promise<Uint8Array>>();

/**
 * Takes the promise rather than its value, so that the caller can pass the file on before the
 * import is done. A rejected import rejects this promise too.
 */
const asJson = async (result: Promise<object>) => Buffer.from(JSON.stringify(await result));

export const boardFileRoutes = [
  signedIn('PUT /boards/view_url', (call) => {
    const { world, query } = call;
    const board = findBoard(call, query.text('board_id'), 'read');
    // Any format but 'pdf', including none, gets the address of the board itself.
    if (query.text('format') !== 'pdf') return { url: boardUrl(world, board) };
    return { url: prepareFile(world, 'application/pdf', boardPdf(world, board)) };
  }),

  signedIn('POST /boards/export_board', (call) => {
    const board = findBoard(call, call.query.text('board_id'), 'read');
    const file = writeArchive(call.world, board);
    return { uri: prepareFile(call.world, 'application/octet-stream', file), expiry: EXPIRY };
  }),
  signedIn('POST /boards/import_board', ({ world, user, query }) => {
    const uploaded = world.files.get(query.text('temp_id'))?.bytes;
    if (!uploaded) throw notFound('The uploaded file');
    // The key is the byte array as an object, not its content: the same file uploaded anew is
    // imported again. Nothing is awaited between this lookup and the set below, so two requests
    // close together cannot both start an import.
    const result = imports.get(uploaded) ?? asJson(importBoard(world, user, uploaded));
    imports.set(uploaded, result);
    return { uri: prepareFile(world, 'application/json', result), expiry: EXPIRY };
  }),
];
