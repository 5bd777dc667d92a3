/*
 * Takes in files and gives them out again. A signed-in user asks for a temp_id with an address, a
 * PUT to that address fills the entry in world.files, and later requests name the temp_id to use
 * the bytes. A PDF is read into sheets, which wait in world.pdfs until pages are made of them,
 * while pictures are kept for good reading by id. Downloads come from the same map as uploads, so
 * an entry without bytes means not there yet in both directions.
 */
import { keepPicture } from '../../actions/keep-picture';
import { badRequest, notFound, Refusal } from '../../http/refusal';
import { file, Reply } from '../../http/reply';
import { anyone, signedIn } from '../../http/router';
import { readPdf, type Sheet } from '../../pdf-import/read-pdf';
import { newId, newSecret } from '../../records/ids';
import { pictureUrl } from '../../records/pictures';
import type { World } from '../../records/world';
import { findBoard } from '../find';

const HOUR = 3_600_000;

/** Equal neighbours are counted, as PDF files mostly have pages of one size. */
function runLengths(values: readonly number[]): { l: number; v: number }[] {
  const runs: { l: number; v: number }[] = [];
  for (const value of values) {
    // Only the run directly before is looked at, so the order of pages can be read back: 300, 300,
    // 200, 300 gives 2 × 300, 1 × 200, 1 × 300.
    const last = runs.at(-1);
    if (last?.v === value) last.l += 1;
    else runs.push({ l: 1, v: value });
  }
  return runs;
}

const sizes = (sheets: readonly Sheet[]) => ({
  pages: sheets.length,
  widths: runLengths(sheets.map((sheet) => sheet.width)),
  heights: runLengths(sheets.map((sheet) => sheet.height)),
});

export const fileRoutes = [
  signedIn('GET /files/temp-file', ({ world }) => {
    const tempId = newSecret();
    const expiresAt = Date.now() + HOUR;
    // The entry exists before its content. Without it the PUT would be answered with 404, and
    // until the bytes arrive, those who ask for them get the same.
    world.files.set(tempId, { type: '', bytes: undefined, expiresAt });
    return { temp_id: tempId, url: `${world.origin}/uploads/${tempId}` };
  }),

  signedIn(
    'POST /files/pdf',
    async ({ world, body }) => {
      // A file in the form itself goes before a temp_id, which is then not looked at.
      const sent = body.file('file');
      const bytes = sent
        ? new Uint8Array(await sent.arrayBuffer())
        : world.files.get(body.text('temp_id'))?.bytes;
      if (!bytes) throw notFound('The uploaded file');
      const sheets = await readPdf(bytes);
      if (sheets.length === 0) throw badRequest('the file is no PDF that can be read');
      const fileId = newId();
      // The empty map later holds, for each board, the pages made from this PDF, by which a
      // repeated insertion is recognised.
      world.pdfs.set(fileId, { sheets, pages: new Map(), expiresAt: Date.now() + HOUR });
      return { file_id: fileId, pdf_meta: sizes(sheets) };
    },
    { takesFile: true },
  ),

  signedIn(
    'POST /files/file',
    async (call) => {
      const board = findBoard(call, call.query.text('board_id'), 'bring');
      const sent = call.body.file('file');
      if (!sent) throw badRequest('the file is missing');
      const fileId = await keepPicture(call.world, new Uint8Array(await sent.arrayBuffer()));
      if (!fileId) throw badRequest('the file is no picture that can be shown');
      return { file_id: fileId, url: pictureUrl(call.world, board.id, fileId) };
    },
    { takesFile: true },
  ),
  anyone('GET /files/file', ({ world, query }) => originalPicture(world, query.text('file_id'))),
  anyone('GET /files/board/:boardId/file/:fileId', ({ world, at }) =>
    originalPicture(world, at.fileId),
  ),

  signedIn('POST /feedback/pad', ({ world, user, query }) => {
    const archive = query.text('temp_id');
    // The archive is optional, so an empty temp_id passes. One that is named must have its bytes
    // already.
    if (archive !== '' && !world.files.get(archive)?.bytes) throw notFound('The uploaded file');
    world.feedback.push({ userId: user.id, description: query.text('description') });
  }),
];

/** For views that send neither headers nor cookies: whoever knows a picture's address sees it. */
function originalPicture({ pictures }: World, fileId: string) {
  const picture = pictures.get(fileId);
  if (!picture) throw notFound('The picture');
  const { status, headers, body } = file(picture.type, picture.bytes);
  // It never changes, and boards are opened without a network too.
  return new Reply(status, { ...headers, 'cache-control': 'max-age=31536000, immutable' }, body);
}

/** Addresses that are handed out for one file each; whoever knows one may use it. */
export const uploadRoutes = [
  anyone(
    'PUT /uploads/:tempId',
    ({ world, at, bytes, contentType }) => {
      const slot = world.files.get(at.tempId);
      if (!slot) throw notFound('The upload address');
      const type = contentType || 'application/octet-stream';
      // The spread keeps expiresAt, so uploading doesn't prolong the hour. A second PUT replaces
      // the bytes of the first.
      world.files.set(at.tempId, { ...slot, type, bytes });
    },
    { takesFile: true },
  ),
  anyone('GET /downloads/:fileId', ({ world, at }) => {
    const stored = world.files.get(at.fileId);
    // Comes before the check for bytes, since 404 may just mean that the file isn't ready, whereas
    // 500 tells the caller to stop waiting.
    if (stored?.isFailed) throw new Refusal(500, 'the file could not be prepared');
    if (!stored?.bytes) throw notFound('The file');
    return file(stored.type, stored.bytes);
  }),
];
