/*
 * Checks when PagePictures paints and which finished pictures it still passes on. Painters made by
 * hand record the wishes or hold back their results, so a test decides what finishes first. In the
 * tests with timers, changes to a PageAlone go to follow through its subscription, and the clock
 * is then moved past the rest that PagePictures waits for.
 */
import { expect, test, vi } from 'vitest';
import * as pb from '#protocol';
import { PagePictures } from './page-pictures';
import type { Painter, PictureWish } from './painting/painter';
import { PageAlone } from './testing/page-alone';
import { ViewEvents } from './view-events';

/**
 * Has just the two members that PagePictures calls. Work given to whenSeen is collected and runs
 * only if a test calls it.
 */
const painterWith = (pictures: unknown, waiting = new Set<() => void>()) =>
  ({ pictures, whenSeen: (work: () => void) => waiting.add(work) }) as unknown as Painter;

test('pictures of layers wait until the page is seen, those of the page do not', async () => {
  vi.useFakeTimers();
  const page = new PageAlone();
  const painted: string[] = [];
  const waiting = new Set<() => void>();
  const paint = async (_page: unknown, wishes: readonly PictureWish[]) => {
    painted.push(...wishes.map(({ layerId = '' }) => layerId));
    return [];
  };
  const events = new ViewEvents();
  events.handlers = { onPagePreviewChanged: () => painted.push('page') };
  const pictures = new PagePictures({
    painter: painterWith(paint, waiting),
    events,
    background: () => ({ color: '#FFF', grid: 'none' }),
  });
  page.subscribe({ changed: (change) => pictures.follow(page.edited, change) });
  for (const magnetId of ['1', '2', '3']) {
    page.edited.change([{ to: new pb.Magnet().setMagnetId(magnetId).setLayerId('0') }]);
    // Longer than the rest of 500 ms, so the three changes are painted in three rounds and not
    // gathered into one.
    await vi.advanceTimersByTimeAsync(1000);
  }
  expect(painted).toEqual(['page', 'page', 'page']);
  painted.length = 0;
  // PagePictures hands over the same function in each round and the set keeps it once, so layer
  // '0' is painted a single time.
  for (const work of waiting) work();
  expect(painted).toEqual(['0']);
  vi.useRealTimers();
});

test('lists show what was drawn right before its page was left', async () => {
  vi.useFakeTimers();
  const [left, next] = [new PageAlone('left'), new PageAlone('next')];
  const keepPicture = vi.fn(async () => {});
  Object.assign(left, { needsPicture: true, keepPicture });
  const painted: (string | undefined)[] = [];
  const paint = async (_page: unknown, wishes: readonly PictureWish[]) =>
    wishes.map(({ background, layerId }) => {
      // Wishes for layers carry no background and would add undefined here.
      if (!layerId) painted.push(background?.color);
      return new Blob();
    });
  let color = 'of the board before';
  const pictures = new PagePictures({
    painter: painterWith(paint),
    events: new ViewEvents(),
    background: () => ({ color, grid: 'none', bounds: undefined }),
  });
  left.subscribe({ changed: (change) => pictures.follow(left.edited, change) });

  left.edited.change([{ to: new pb.Magnet().setMagnetId('1').setLayerId('0') }]);
  // The background must have been taken when the change was followed; one read at painting time, a
  // second later, would give this color.
  color = 'of the next board';
  pictures.leave();
  // Without a change only the layers of the next page are noted, so it adds no picture of a page.
  pictures.follow(next.edited);
  await vi.advanceTimersByTimeAsync(1000);
  vi.useRealTimers();
  await vi.waitFor(() => expect(keepPicture).toHaveBeenCalledOnce());
  expect(painted).toEqual(['of the board before']);
});

test('a picture that took long covers no newer one, nor one of the next page', async () => {
  vi.useFakeTimers();
  const [left, next] = [new PageAlone('left'), new PageAlone('next')];
  const kept: string[] = [];
  const keepPicture = async ({ picture }: { picture: Blob }) => kept.push(await picture.text());
  Object.assign(left, { needsPicture: true, keepPicture });
  const finish: ((picture: string) => void)[] = [];
  const paint = (_page: unknown, wishes: readonly PictureWish[]) =>
    new Promise<Blob[]>((resolve) => {
      // Each call to paint leaves a function here that finishes it with the given text.
      finish.push((picture) => resolve(wishes.map(() => new Blob([picture]))));
    });
  const told: string[] = [];
  const events = new ViewEvents();
  events.handlers = {
    // Thumbnails arrive as base64, and atob turns them back into the text the test gave.
    onUpdateLayerThumbnail: ({ layerId, thumbnail }) => told.push(`${layerId} ${atob(thumbnail)}`),
  };
  const painter = { pictures: paint, whenSeen: (work: () => void) => work() };
  const pictures = new PagePictures({
    painter: painter as unknown as Painter,
    events,
    background: () => ({ color: '#FFF', grid: 'none' }),
  });
  left.subscribe({ changed: (change) => pictures.follow(left.edited, change) });
  for (const magnetId of ['1', '2']) {
    left.edited.change([{ to: new pb.Magnet().setMagnetId(magnetId).setLayerId('0') }]);
    await vi.advanceTimersByTimeAsync(1000);
  }
  // In each round the layers are asked for before the page, hence this order. The splice also
  // empties the list, so that finish[0] is later the wish of the next page.
  const [oldLayer, oldPage, layer, page] = finish.splice(0);
  vi.useRealTimers();

  layer?.('new');
  page?.('new');
  await vi.waitFor(() => expect([told, kept]).toEqual([['0 new'], ['new']]));
  // A newer order for the same page was placed in the second round, so this result must not reach
  // keepPicture.
  oldPage?.('old');
  pictures.leave();
  pictures.follow(next.edited);
  // Both pages have a layer '0', so the id alone could not tell that this picture belongs to the
  // page that was left.
  oldLayer?.('old');
  await vi.waitFor(() => expect(finish).toHaveLength(1));
  finish[0]?.('next');
  await vi.waitFor(() => expect(told).toContain('0 next'));
  // Looked at only after '0 next' has come, when the old picture has had its time to arrive.
  expect(told).not.toContain('0 old');
  expect(kept).toEqual(['new']);
});

test('an empty page is shown as large as it is', async () => {
  const bounds = { left: 0, top: 0, right: 1200, bottom: 1600 };
  const areas: PictureWish['area'][] = [];
  const paint = async (_page: unknown, wishes: readonly PictureWish[]) => {
    areas.push(...wishes.map(({ area }) => area));
    return [];
  };
  const pictures = new PagePictures({
    painter: painterWith(paint),
    events: new ViewEvents(),
    background: () => ({ color: '#FFF', grid: 'none', bounds }),
  });
  // A frame without width would get the whole page even if it were not the overview.
  const nowhere = { left: 0, top: 0, right: 0, bottom: 0 };
  await pictures.tellFrames(new PageAlone(), [
    { frameId: 'overview', skip: false, isOverview: true, ...nowhere },
  ]);
  expect(areas).toEqual([bounds]);
});
