import { makeBoard } from '../../actions/make-board';
import { readArchive, writeArchive } from '../../drawing/archive';
import { keepPictures } from '../../drawing/archived-pictures';
import { boardPdf } from '../../drawing/pdf';
import { notFound } from '../../http/refusal';
import { signedIn } from '../../http/router';
import type { User } from '../../records/accounts';
import { newSecret } from '../../records/ids';
import { PAGE_LIMIT, TOO_MANY_PAGES } from '../../records/pages';
import { boardUrl } from '../../records/wire';
import type { World } from '../../records/world';
import { findBoard } from '../find';

/** Seconds for which a prepared file can be fetched. */
const EXPIRY = 600;

function offer(world: World, type: string, bytes: Uint8Array): string {
  const fileId = newSecret();
  world.files.set(fileId, { type, bytes, expiresAt: Date.now() + EXPIRY * 1000 });
  return `${world.origin}/downloads/${fileId}`;
}

/** Whether the file could be read is told by the result, which the client fetches later. */
async function importBoard(world: World, user: User, file: Uint8Array) {
  const content = readArchive(file);
  if (!content) return { error: 'the file is no board' };
  if (content.pages && content.pages.length > PAGE_LIMIT) return { error: TOO_MANY_PAGES };
  const board = makeBoard({ ...content, creatorId: user.id });
  await keepPictures(world, board);
  world.boards.set(board.id, board);
  world.changes.emit({ kind: 'boardMade', board });
  return { error: '', result: { board_id: board.id } };
}

export const boardFileRoutes = [
  signedIn('PUT /boards/view_url', async (call) => {
    const { world, query } = call;
    const board = findBoard(call, query.text('board_id'), 'read');
    if (query.text('format') !== 'pdf') return { url: boardUrl(world, board) };
    return { url: offer(world, 'application/pdf', await boardPdf(world, board)) };
  }),

  signedIn('POST /boards/export_board', (call) => {
    const board = findBoard(call, call.query.text('board_id'), 'read');
    return {
      uri: offer(call.world, 'application/octet-stream', writeArchive(call.world, board)),
      expiry: EXPIRY,
    };
  }),
  signedIn('POST /boards/import_board', async ({ world, user, query }) => {
    const uploaded = world.files.get(query.text('temp_id'))?.bytes;
    if (!uploaded) throw notFound('The uploaded file');
    const result = await importBoard(world, user, uploaded);
    const bytes = Buffer.from(JSON.stringify(result));
    return { uri: offer(world, 'application/json', bytes), expiry: EXPIRY };
  }),
];
