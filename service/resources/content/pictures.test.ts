/*
 * Follows pictures through a running service: upload, page preview, PDF, board file, and import as
 * another board. One service, one user and one board serve the whole run, set up in that order
 * because each step needs the one before. The three picture types therefore gather on the same
 * first page, a magnet for each. The last test sends bytes that the upload has to refuse.
 */
import { createCanvas } from '@napi-rs/canvas';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { imagesIn } from '#drawing';
import * as pb from '#protocol';
import { type RunningService, startService } from '../../index';
import { fetchPrepared } from '../../testing/fetch-prepared';
import { LiveClient } from '../../testing/live-client';
import { hasColor } from '../../testing/pixels';
import { TestUser } from '../../testing/test-user';

let service: RunningService;
let maya: TestUser;
let board_id: string;
beforeAll(async () => {
  service = await startService({ port: 0, quiet: true });
  maya = await TestUser.signIn(service, 'maya@harbour.example');
  board_id = (await maya.call('POST /boards', { json: {} })).body.board_id;
});
afterAll(() => service.close());

/**
 * The blob names no media type, so the type that later comes back with the stored picture cannot
 * stem from it. The whole reply is returned, as one test reads its body and the other its status.
 */
const send = (bytes: Uint8Array<ArrayBuffer>) =>
  maya.call('POST /files/file', { query: { board_id }, form: { file: new Blob([bytes]) } });

const firstPage = async (board_id: string) =>
  (await maya.call('GET /pages', { query: { board_id } })).body.pages[0];

/** Whether the lists show a red picture on a board's first page. */
const isSeenOn = async (boardId: string) =>
  hasColor((await firstPage(boardId)).preview_url_v2, [255, 0, 0]);

function redPicture(type: 'image/png' | 'image/jpeg' | 'image/webp') {
  const canvas = createCanvas(900, 600);
  const context = canvas.getContext('2d');
  context.fillStyle = '#ff0000';
  context.fillRect(0, 0, 900, 600);
  // The signatures of toBuffer take no union of these three types. The cast only satisfies the
  // compiler: at run time the real type is passed on.
  return new Uint8Array(canvas.toBuffer(type as 'image/png'));
}

test.each(['image/png', 'image/jpeg', 'image/webp'] as const)(
  'a picture (%s) shows on its page, and goes with the board into a file and back',
  async (type) => {
    const picture = redPicture(type);
    const { url } = (await send(picture)).body;
    const stored = await fetch(url);
    expect(stored.headers.get('content-type')).toBe(type);
    expect(new Uint8Array(await stored.arrayBuffer())).toEqual(picture);

    const client = await LiveClient.open(service, maya);
    await client.show(board_id);
    const image = new pb.Image().setUri(url).setWidth(300).setHeight(200);
    const magnet = new pb.Magnet().setMagnetId('1').setImage(image);
    const added = new pb.AddMagnet().setPageId((await firstPage(board_id)).page_id);
    await client.sendBoardEvent((event) => event.setAddMagnet(added.setMagnet(magnet)));
    expect(await isSeenOn(board_id)).toBe(true);

    const format = { query: { board_id, format: 'pdf' } };
    const pdf = await fetchPrepared((await maya.call('PUT /boards/view_url', format)).body.url);
    expect(await pdf.text()).toContain('/Subtype /Image');

    const { uri } = (await maya.call('POST /boards/export_board', { query: { board_id } })).body;
    const file = await (await fetchPrepared(uri)).arrayBuffer();
    const [page] = pb.readBoardFile(new Uint8Array(file)).pages;
    const own = `data:${type};base64,${Buffer.from(picture).toString('base64')}`;
    // The last picture is the one to compare, since the runs for earlier types left theirs on the
    // same page.
    expect(imagesIn(page).at(-1)?.getUri()).toBe(own);

    const slot = (await maya.call('GET /files/temp-file')).body;
    // The file has to be in its slot before the import, which names nothing but the temp_id.
    await fetch(slot.url, { method: 'PUT', body: file });
    const query = { temp_id: slot.temp_id };
    const imported = (await maya.call('POST /boards/import_board', { query })).body;
    const { result } = await (await fetchPrepared(imported.uri)).json();
    expect(await isSeenOn(result.board_id)).toBe(true);
  },
);

test('what is no picture, or one that nobody has room for, is refused', async () => {
  // The first 60 bytes hold the PNG signature and the complete header, 33 bytes together, but the
  // rest of the picture is cut off.
  const damaged = createCanvas(9, 9).toBuffer('image/png').subarray(0, 60);
  const huge = Buffer.from(damaged);
  // Width and height stand at bytes 16 and 20, after 8 bytes of signature, 4 of length and 4 of
  // chunk name. The header now claims 3.6 billion pixels. As Buffer.from copied the bytes, the
  // damaged picture keeps its 9 by 9.
  huge.writeUInt32BE(60_000, 16);
  huge.writeUInt32BE(60_000, 20);
  for (const bytes of [Buffer.from('text'), damaged, huge]) {
    expect((await send(new Uint8Array(bytes))).status).toBe(400);
  }
});
