/*
 * Drives a running service over HTTP, and in places over its live connection, to check how pages,
 * frames, threads, stickers, uploads, PDFs and board files behave from the outside. One service
 * and one signed-in user are shared by the whole run, while board_id is replaced before each test,
 * so that what one test adds to its board doesn't show up in the next. The small helpers read the
 * state back through GET /pages, so expectations are mostly about what a later request sees and
 * not only about what the changing request answered.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import * as pb from '#protocol';
import { type RunningService, startService } from '../../index';
import { devTool } from '../../testing/dev-tool';
import { fetchPrepared } from '../../testing/fetch-prepared';
import { boardFile, importBoard, upload } from '../../testing/import-board';
import { LiveClient } from '../../testing/live-client';
import { pdfOf } from '../../testing/pdf-of';
import { hasColor } from '../../testing/pixels';
import { TestUser } from '../../testing/test-user';

let service: RunningService;
let maya: TestUser;
let board_id: string;
beforeAll(async () => {
  // Port 0 lets the operating system choose a free port, so that a service already running doesn't
  // get in the way.
  service = await startService({ port: 0, quiet: true });
  maya = await TestUser.signIn(service, 'maya@harbour.example');
});
afterAll(() => service.close());
// A new board has exactly one page. The tests build on that when they take the first id as the
// only one there is.
beforeEach(async () => {
  board_id = (await maya.call('POST /boards', { json: {} })).body.board_id;
});

/**
 * The parameter hides the shared board_id on purpose, as some tests look at boards other than
 * their own. pageIds reads the shared one at the time of the call and so follows beforeEach.
 */
const pagesOf = async (board_id: string) =>
  (await maya.call('GET /pages', { query: { board_id } })).body.pages;
const pageIds = async (): Promise<string[]> =>
  (await pagesOf(board_id)).map((page: { page_id: string }) => page.page_id);

test('a new page goes before the named one, copies after their originals', async () => {
  const [first = ''] = await pageIds();
  const made = await maya.call('POST /pages', { query: { board_id, insert_at_id: first } });
  expect(await pageIds()).toEqual([made.body.page_id, first]);

  const page_ids = made.body.page_id;
  const { pages } = (await maya.call('PUT /pages/clone', { query: { board_id, page_ids } })).body;
  // The copy goes behind its original, which here means before the page that followed it: [new,
  // first] becomes [new, copy, first].
  expect(await pageIds()).toEqual([page_ids, pages[0].page_id, first]);

  // An id that is named twice must count once, so exactly one page goes and the copy stays.
  const twice = { board_id, page_ids: `${page_ids},${page_ids}` };
  await maya.call('DELETE /pages', { query: twice });
  expect(await pageIds()).toEqual([pages[0].page_id, first]);
});

test('frames keep their places beside the overview', async () => {
  const [page = ''] = await pageIds();
  const at = `/attachments/board/${board_id}/page/${page}`;
  const add = async (index: number) => {
    const json = { left: 0, top: 0, right: 9, bottom: 9, index };
    return (await maya.call(`POST ${at}/frames`, { json })).body.frame.frame_id;
  };
  // The awaits run one after the other, and the second index depends on that: −1 gives [overview,
  // last], then 1 puts the other frame between them as [overview, second, last].
  const [last, second] = [await add(-1), await add(1)];
  const json = { transition: 'push', direction: 'top' };
  await maya.call(`PUT ${at}/frame/${last}/transition`, { json });
  // The index counts in the list without the moved frame. Taking it out leaves two frames, so 2
  // means the end: [overview, last, second].
  await maya.call(`PUT ${at}/frame/${second}/reorder`, { json: { index: 2 } });

  const { page_frames } = (await maya.call(`GET /attachments/board/${board_id}/frames`)).body;
  // toMatchObject ignores further fields of a frame but does compare the length of the list, so a
  // frame too many would fail here.
  expect(page_frames[0].frames).toMatchObject([
    { frame_id: 'overview' },
    { frame_id: last, transition: 'push', direction: 'top' },
    { frame_id: second },
  ]);
});

test('only authors change their words, and numbers are never given twice', async () => {
  const jonas = await TestUser.signIn(service, 'jonas@fieldnote.example');
  // Jonas didn't make this board. The sharing is what he comes in by, and public_view is enough
  // for him to start a thread.
  await maya.call('PUT /boards', { form: { board_id, share_type: 'public_view' } });
  // The path ends in the singular, so that adding an s gives the address of the list and adding an
  // id the address of one thread.
  const threads = `/attachments/board/${board_id}/page/${(await pageIds())[0]}/thread`;
  const { thread } = (await jonas.call(`POST ${threads}s`, { json: { message: 'One' } })).body;
  const own = `${threads}/${thread.thread_id}`;
  const edit = (user: TestUser) => user.call(`PUT ${own}/message`, { json: { message: 'Two' } });
  // Maya made the board and is still refused, because the wording belongs to the author of the
  // thread.
  expect((await edit(maya)).status).toBe(403);
  expect((await edit(jonas)).status).toBe(200);

  // Deleting follows another rule than editing: Maya may remove the thread that Jonas wrote.
  expect((await maya.call(`DELETE ${own}`, { form: {} })).status).toBe(200);
  const next = await maya.call(`POST ${threads}s`, { json: { message: 'Three' } });
  // No thread is left at this point, yet the new one gets 2. A number taken from the count of
  // present threads would be 1 again.
  expect(next.body.thread.order).toBe(2);
});

test('what a browser sends again after a lost answer is done once', async () => {
  const threads = `/attachments/board/${board_id}/page/${(await pageIds())[0]}/threads`;
  const write = () => maya.call(`POST ${threads}`, { json: { message: 'Who comes?' } });
  // The fault is used up by one POST, so the first write fails for the caller and the following
  // ones get their answers.
  await devTool(service, 'faults', { kind: 'lost', method: 'POST', path: '/v1/*', times: 1 });
  await expect(write()).rejects.toThrow();
  // Both repeats have to report the same thread, number 1. A repeat that was carried out anew
  // would show up as 2 or 3.
  const numbers = [await write(), await write()].map(({ body }) => body.thread.order);
  expect(numbers).toEqual([1, 1]);
  // Equal requests count as repeats for a short time only. The pause must outlast that time, after
  // which the same words are a new thread with number 2.
  await new Promise((resolve) => setTimeout(resolve, 1100));
  expect((await write()).body.thread.order).toBe(2);
});

test('a sticker that a browser sends twice is there once', async () => {
  const stickers = `/attachments/board/${board_id}/page/${(await pageIds())[0]}/stickers`;
  const pin = (local_id: string) =>
    maya.call(`POST ${stickers}`, { json: { message: '👍', local_id } });
  // The two pins named one are a single sticker, two is another, and the empty local_id identifies
  // nothing, so both of those count: 1 + 1 + 2 = 4 different ids.
  const ids = [await pin('one'), await pin('one'), await pin('two'), await pin(''), await pin('')];
  const [first, again, ...others] = ids.map(({ body }) => body.sticker.sticker_id);
  expect(again).toBe(first);
  expect(new Set([first, ...others]).size).toBe(4);
});

test('comments outlive their page, and can be answered and deleted', async () => {
  const page_ids = (await pageIds())[0] ?? '';
  const threads = `/attachments/board/${board_id}/page/${page_ids}/thread`;
  const add = () => maya.call(`POST ${threads}s`, { json: { message: 'Why?' } });
  const { thread_id } = (await add()).body.thread;
  await maya.call('DELETE /pages', { query: { board_id, page_ids } });
  // The thread from before is kept, but nothing new can be pinned to a page that is gone.
  expect((await add()).status).toBe(404);

  const answer = { json: { message: 'Because.' } };
  // Asks for the threads of the whole board, as the page they were pinned to can no longer be
  // listed.
  const pinned = async () =>
    (await maya.call(`GET /attachments/board/${board_id}/threads`)).body.threads;
  expect(await pinned()).toMatchObject([{ message: 'Why?', comments: [] }]);
  // The path still names the deleted page, and the thread has to be found through it all the same.
  expect((await maya.call(`POST ${threads}/${thread_id}/comments`, answer)).status).toBe(200);
  expect(await pinned()).toMatchObject([{ comments: [{ message: 'Because.' }] }]);
  /** What somebody is given who opens the board now. */
  const messages = async () => {
    const client = await LiveClient.open(service, maya);
    await client.show(board_id);
    // Events of other kinds yield undefined and are dropped as empty lists. Each thread is
    // followed directly by its comments, which gives the order that is expected below.
    return (await client.news())
      .flatMap((message) => message.getComposerEvent()?.getAttachments() ?? [])
      .flatMap((attachments) => attachments.getPageAttachmentsList())
      .flatMap((page) => page.getThreadsList())
      .flatMap((thread) => [thread, ...thread.getCommentsList()].map((each) => each.getMsg()));
  };
  expect(await messages()).toEqual(['Why?', 'Because.']);
  expect((await maya.call(`DELETE ${threads}/${thread_id}`, { form: {} })).status).toBe(200);
  // The answer goes together with its thread. If it stayed behind, it would still be listed here.
  expect(await messages()).toEqual([]);
});

test('of two changes in the same moment, the second one has the later time', async () => {
  const pins = `/attachments/board/${board_id}/page/${(await pageIds())[0]}/sticker`;
  // The service runs in the same process, so this stops its clock too. The inner Date.now() still
  // gives the real time, since a new spy passes calls on until it is told what to return.
  const now = vi.spyOn(Date, 'now').mockReturnValue(Date.now());
  const { sticker } = (await maya.call(`POST ${pins}s`, { json: { message: '👍' } })).body;
  const move = () => maya.call(`PUT ${pins}/${sticker.sticker_id}/move`, { json: { x: 1 } });
  const moved = [await move(), await move()].map(({ body }) => body.sticker.update_at);
  // Restored before the expectation, because a failure there would otherwise leave the clock
  // standing for the tests that follow.
  now.mockRestore();
  // With a clock that stands still, all three times would be equal. Each change has to go one
  // millisecond beyond the time before it, so the moves come out at +1 and +2.
  expect(moved).toEqual([sticker.update_at + 1, sticker.update_at + 2]);
});

test('a file that was asked for is not there at once', async () => {
  const { board_id } = (await maya.call('POST /boards', { json: {} })).body;
  const temp_id = await upload(maya, boardFile([new pb.PageFile().setPageId('1')]));
  // The keys are method and path in the form that call takes, so one loop can serve all three
  // requests.
  const requests = {
    'PUT /boards/view_url': { board_id, format: 'pdf' },
    'POST /boards/export_board': { board_id },
    'POST /boards/import_board': { temp_id },
  };
  for (const [request, query] of Object.entries(requests)) {
    const { body } = await maya.call(request, { query });
    // The address is called url in some answers and uri in others.
    const address = body.url ?? body.uri;
    // Asking straight away must give 404, and the same address must give 200 once the file is
    // prepared. A file that was finished within the request would fail the first of the two.
    expect((await fetch(address)).status).toBe(404);
    expect((await fetchPrepared(address)).status).toBe(200);
  }
});

test('files of more pages than a board can have make none', async () => {
  // The ids run from 0 to 100, one page more than allowed. Leaving out the first below gives
  // exactly 100, which must still pass.
  const ids = Array.from({ length: 101 }, (_, index) => String(index));
  const pages = ids.map((id) => new pb.PageFile().setPageId(id));
  expect(await importBoard(maya, boardFile(pages))).toEqual({
    error: 'a board has at most 100 pages',
  });
  expect(await importBoard(maya, boardFile(pages.slice(1)))).toMatchObject({ error: '' });

  const form = { temp_id: await upload(maya, pdfOf(ids.map(() => [300, 200]))) };
  // The client counts by itself, and says it in its own words.
  const { file_id, pdf_meta } = (await maya.call('POST /files/pdf', { form })).body;
  expect(pdf_meta.pages).toBe(101);
  // Reading the long PDF is allowed and reports its 101 pages. Only making a board of it is
  // refused.
  expect((await maya.call('POST /boards/pdf', { query: { file_id }, json: {} })).status).toBe(400);
});

test('a stroke in a file that lies nowhere does not spoil the picture of its page', async () => {
  // The first stroke is a plain black line, the second has NaN for a coordinate. Math.min and
  // Math.max return NaN as soon as one value is NaN, so bounds taken over both strokes without a
  // check would be lost for the good one too.
  const strokes = [
    [0, 0, 10, 10],
    [5, Number.NaN],
  ].map((points) =>
    new pb.DrawPath.Stroke().setPointsXYList(points).setColor('#000000').setWidth(20),
  );
  const steps = strokes.map((stroke) =>
    new pb.PageEvent().setAddDrawPath(
      new pb.PageEventAddDrawPath().setDrawPath(new pb.DrawPath().setStrokesList([stroke])),
    ),
  );
  const page = new pb.PageFile().setPageId('1').setPageEventsList(steps);
  const { result } = await importBoard(maya, boardFile([page]));
  const [{ preview_url_v2 }] = await pagesOf(result.board_id);
  expect(await hasColor(preview_url_v2, [0, 0, 0])).toBe(true);
});

test('what is inserted lies on a page of fixed size, and a PDF fills it', async () => {
  // One object serves both insertions. It names no page_id, so the new pages go to the end, and
  // the board from beforeEach is the template.
  const query = { board_id: '', file_id: '', template_id: board_id };
  const json = { restricted_type: 'fixed', fixed_type: 'desktop' };
  query.board_id = (await maya.call('POST /boards', { json })).body.board_id;
  const form = { temp_id: await upload(maya, pdfOf([[400, 300]], '#ff0000')) };
  query.file_id = (await maya.call('POST /files/pdf', { form })).body.file_id;
  await maya.call('POST /pages/pdf', { query });

  const client = await LiveClient.open(service, maya);
  await client.show(board_id);
  const note = new pb.PostIt().setWidth(200).setHeight(100);
  const magnet = new pb.Magnet().setMagnetId('1').setScale(1).setPostIt(note);
  const added = new pb.AddMagnet().setPageId((await pageIds())[0] ?? '').setMagnet(magnet);
  await client.sendBoardEvent((event) => event.setAddMagnet(added));
  await maya.call('POST /pages/template', { query });

  const edges = ['left', 'top', 'right', 'bottom'].map((edge) => `content_${edge}`);
  const areas = (await pagesOf(query.board_id)).map((page: Record<string, number>) =>
    edges.map((edge) => page[edge]),
  );
  // The first page is the board's own and is left out. The PDF grows by 1080 / 300 = 3.6 to 1440 ×
  // 1080, from 240 to 1680 across. The note keeps its 200 × 100. Both have their middle at 960,
  // 540.
  expect(areas.slice(1)).toEqual([
    [240, 0, 1680, 1080],
    [860, 490, 1060, 590],
  ]);
});

test('an uploaded PDF becomes pages that show what it holds', async () => {
  const sizes: [number, number][] = [
    [300, 200],
    [300, 400],
  ];
  const form = { temp_id: await upload(maya, pdfOf(sizes, '#ff0000')) };
  const { file_id, pdf_meta } = (await maya.call('POST /files/pdf', { form })).body;
  // Widths 300, 300 make one run of two, while heights 200, 400 make two runs of one.
  expect(pdf_meta).toEqual({
    pages: 2,
    widths: [{ l: 2, v: 300 }],
    heights: [
      { l: 1, v: 200 },
      { l: 1, v: 400 },
    ],
  });
  const json = { board_name: 'Paper' };
  const made = (await maya.call('POST /boards/pdf', { query: { file_id }, json })).body;
  expect(made).toMatchObject({ board_name: 'Paper', page_count: 2 });

  const [page_id = ''] = await pageIds();
  const insert = () => maya.call('POST /pages/pdf', { query: { file_id, board_id, page_id } });
  const { pages } = (await insert()).body;
  // The first answer may have got lost.
  expect((await insert()).body.pages).toMatchObject(
    pages.map((page: { page_id: string }) => ({ page_id: page.page_id })),
  );
  // Two new pages stand before the old one. If the repeated request had inserted again, there
  // would be four.
  expect(await pageIds()).toEqual([
    ...pages.map((page: { page_id: string }) => page.page_id),
    page_id,
  ]);
  // Covers both ways from a PDF to pages: a board made of it, and pages put into an existing
  // board.
  for (const { preview_url_v2 } of [...(await pagesOf(made.board_id)), ...pages]) {
    expect(await hasColor(preview_url_v2, [255, 0, 0])).toBe(true);
  }

  const text = { temp_id: await upload(maya, new Blob(['no PDF'])) };
  expect((await maya.call('POST /files/pdf', { form: text })).status).toBe(400);
});

test('an uploaded file becomes one board, however often that is asked for', async () => {
  const query = { temp_id: await upload(maya, boardFile([new pb.PageFile()])) };
  // Each call is a request of its own with an address of its own to fetch, so equal results mean
  // that both lead to the same board.
  const ask = async () => {
    const { uri } = (await maya.call('POST /boards/import_board', { query })).body;
    return (await fetchPrepared(uri)).json();
  };
  const { error, result } = await ask();
  expect(error).toBe('');
  expect((await ask()).result).toEqual(result);
});

test('a board goes out as PDF and as a file, and comes back from the file', async () => {
  const shared = (await maya.call('GET /boards/starred')).body.boards[0];
  const query = { board_id: shared.board_id, format: 'pdf' };
  const { url } = (await maya.call('PUT /boards/view_url', { query })).body;
  // The PDF is sent back in as an upload, so that the service's own reader counts its pages.
  const again = { temp_id: await upload(maya, await (await fetchPrepared(url)).blob()) };
  const { pdf_meta } = (await maya.call('POST /files/pdf', { form: again })).body;
  expect(pdf_meta.pages).toBe(shared.page_count);

  const [{ page_id }] = await pagesOf(shared.board_id);
  const landing = { left: -10, top: 20, right: 310, bottom: 220 };
  const view = `/pages/board/${shared.board_id}/page/${page_id}/landing-view`;
  // Sets another view first, to have an address to compare with. Only the left edge differs, 10
  // instead of −10.
  await maya.call(`PUT ${view}`, { json: { ...landing, left: 10 } });
  const [{ landing_url: former }] = await pagesOf(shared.board_id);
  await maya.call(`PUT ${view}`, { json: landing });
  const pages = await pagesOf(shared.board_id);
  // Devices keep the picture of an address.
  expect(pages[0].landing_url).not.toBe(former);
  const placesOfFrames = async (boardId: string) => {
    const { page_frames } = (await maya.call(`GET /attachments/board/${boardId}/frames`)).body;
    const [{ frames }] = page_frames;
    // Ids are left out, as the comparison is about rectangles, transitions and order, not about
    // which frame it is.
    return frames.map(({ frame_id: _id, ...place }: { frame_id: string }) => place);
  };
  const frames = await placesOfFrames(shared.board_id);
  // With nothing but the overview, comparing the frames after the import would prove little.
  expect(frames.length).toBeGreaterThan(1);

  const { uri } = (await maya.call('POST /boards/export_board', { query })).body;
  const file = await (await fetchPrepared(uri)).blob();
  const { pageRecords } = pb.readBoardFile(new Uint8Array(await file.arrayBuffer()));
  for (const [index, { preview_url_v2 }] of pages.entries()) {
    const picture = Buffer.from(await (await fetch(preview_url_v2)).arrayBuffer());
    // The pictures have to be in the file itself as data URLs, byte for byte what the service
    // shows, so that the file needs no picture from elsewhere.
    const own = `data:image/webp;base64,${picture.toString('base64')}`;
    expect(pageRecords[index]?.getPreviewUrlV2()).toBe(own);
  }
  const { error, result } = await importBoard(maya, file);
  expect(error).toBe('');
  const found = await maya.call('GET /boards/boards', { query: { board_ids: result.board_id } });
  // Whoever imports the file is the creator of the new board.
  expect(found.body.boards).toMatchObject([
    { board_name: shared.board_name, page_count: shared.page_count, creator: true },
  ]);
  // Only names are compared for the pages, and for the first one the landing view that was set
  // above as well.
  const [first, ...others] = pages.map(({ name }: { name: string }) => ({ name }));
  expect(await pagesOf(result.board_id)).toMatchObject([
    { ...first, landing_left: -10, landing_top: 20, landing_right: 310, landing_bottom: 220 },
    ...others,
  ]);
  expect(await placesOfFrames(result.board_id)).toEqual(frames);
});
