/*
 * Tries out the canvas engine as a whole, with a painter that paints nothing and pages that need
 * no service. Each test gets an engine from `start`, asks for a page with `show` and lets it
 * arrive with `load`, so that it decides what happens while a page is still on its way. Touches
 * and keys come as DOM events; what the application hears is gathered by name and read with
 * `news`. Engines of earlier tests go on listening to window and document, which all tests share.
 */
import { base64Encode } from '@bufbuild/protobuf/wire';
import { DeviceEventEmitter } from 'react-native';
import { expect, test, vi } from 'vitest';
import { boundsOf, NO_RECT } from '#drawing';
import type { CanvasViewEvents } from '#native/canvas/view';
import * as pb from '#protocol';
import { silentModule } from '../testing';
import { setDevicePlatform } from '../toolkit/platform';
import type { Pages } from './pages';
import { PageAlone } from './testing/page-alone';
import { toView } from './viewport/camera';

vi.mock('./painting/painter', () => ({
  Painter: class {
    /**
     * An object returned from a constructor takes the place of the new instance, so the engine
     * holds the silent module as its painter.
     */
    constructor() {
      // biome-ignore lint/correctness/noConstructorReturn: nothing is painted here.
      return silentModule();
    }
  },
}));
// It never reports a size, so tests that depend on one must set it themselves.
vi.stubGlobal(
  'ResizeObserver',
  class {
    observe() {}
  },
);
HTMLElement.prototype.setPointerCapture = () => {};
/**
 * Loaded only now because static imports are evaluated before the statements of this file, and so
 * before the stubs above are in place.
 */
const { CanvasEngine } = await import('./engine');
const { canvasModule } = await import('./canvas-module');

/** Pages come when the test lets them. */
function start() {
  // Keyed by page alone, whatever the board. Entries stay after loading, and asking again for a
  // page replaces its entry.
  const waiting = new Map<string, () => void>();
  const open = (_place: unknown, pageId: string) =>
    new Promise((resolve) => waiting.set(pageId, () => resolve(new PageAlone(pageId))));
  const engine = new CanvasEngine({ open } as unknown as Pages);
  const heard: string[] = [];
  // Answers to every event name with a function that notes the name, so no event needs to be
  // listed here.
  const handlers = new Proxy({} as CanvasViewEvents, {
    get: (_, name) => () => heard.push(String(name)),
  });
  // Removes the stages of earlier tests, as `querySelector` would find the first of them instead
  // of this one.
  document.body.replaceChildren();
  const leave = engine.enter(document.body);
  engine.events.handlers = handlers;
  const show = (pageId: string, boardId = 'board') =>
    engine.showPage({
      ...{ pageId, boardId, effect: 'kNone', direction: 'kNone', landing: NO_RECT },
    });
  return {
    engine,
    leave,
    show,
    wasAskedFor: (pageId: string) => waiting.has(pageId),
    async load(pageId: string) {
      waiting.get(pageId)?.();
      // A timer fires only after all waiting microtasks, so by then the engine has shown the page
      // and called `onPageLoaded`.
      await new Promise((resolve) => setTimeout(resolve));
    },
    /** What the application was told since the last time. */
    news: () => heard.splice(0).filter((name) => !/Layer|Viewport/i.test(name)),
  };
}

/**
 * The order counts: the engine leaves `onPageLoaded` to a microtask so that it comes last. `news`
 * drops the reports on layers and viewport that come in between.
 */
const LOADED = ['onUndoStateChanged', 'onEmptyStateChanged', 'onPageLoaded'];

test('the key that deletes spares what is selected while a comment or sticker is active', async () => {
  const { engine, show, load } = start();
  // Without `editable` the engine has no desk to give to the keys. Setting this look again at the
  // end keeps it from answering the keys of later tests.
  const look = {
    canvasMode: 'kSelect',
    canvasBackgroundColor: '#FFFFFF',
    canvasBackgroundGrid: 'kNone',
    guestId: '',
  } as const;
  engine.look = { ...look, editable: true };
  show('page');
  await load('page');
  const { shown } = engine;
  const to = new pb.DrawPath.Stroke().setId(1).setPointsXYList([0, 0, 9, 9]);
  shown?.page.change([{ to }]);
  const items = () => shown?.page.content.items ?? [];
  shown?.selection.choose(items().map(({ key }) => key));
  // Answers with the stage for every point, as if nothing lay above it: the engine lets keys
  // change nothing while its stage is covered.
  document.elementFromPoint = () => document.querySelector('.canvas-stage');
  const press = (key: string, ctrlKey = false) =>
    window.dispatchEvent(new KeyboardEvent('keydown', { key, ctrlKey }));
  engine.markers.place(0, [5, 5]);
  press('Delete');
  expect(items()).toHaveLength(1);
  // Whoever selects objects by a key has turned to them.
  press('a', true);
  press('Delete');
  expect(items()).toHaveLength(0);
  // All canvases of these tests hear the same keys.
  engine.look = look;
});

// The first page arrives when the second is already on show, and the third when no page is wanted
// any more. `#open` compares each arrival with the latest request and drops both.
test('only the page that was asked for last is told to be loaded, after all that it shows', async () => {
  const { show, load, news } = start();
  show('first');
  show('second');
  await load('second');
  await load('first');
  expect(news()).toEqual(LOADED);

  show('third');
  show('');
  await load('third');
  expect(news()).toEqual([]);
});

test('nothing more of a board is prepared once another one is open', async () => {
  const { engine, show, load, wasAskedFor } = start();
  show('first');
  // Asks for the second page at once and then waits for it. The board is looked at again before
  // each page, so the third is never asked for after the change of board.
  const preparing = engine.prepare(['second', 'third']);
  show('next', 'other board');
  await load('second');
  expect(wasAskedFor('third')).toBe(false);
  await preparing;
});

test('the next toolbar finds the canvas as it begins itself', () => {
  const { engine, leave } = start();
  const { toolbar } = engine.settings;
  const { SINGLE, DOUBLE } = pb.ToolbarConfigs.ArrowStyle;
  const chosen = new pb.ToolbarConfigs().setLineArrowStyle(DOUBLE).setPostItBgColor('#FFB6C1');
  engine.settings.setToolbar(base64Encode(chosen.serializeBinary()));
  // `toolbar` was taken before the call, so this also shows that the settings fill the same object
  // rather than replace it. Whoever holds it sees each change, and the defaults after `leave`.
  expect(toolbar.getLineArrowStyle()).toBe(DOUBLE);
  leave();
  expect([toolbar.getLineArrowStyle(), toolbar.getPostItBgColor()]).toEqual([SINGLE, '#FFF9B1']);
  expect(engine.settings.toolbar).toBe(toolbar);
});

test('the same page again keeps what is selected, and is told once the call has returned', async () => {
  const { engine, show, load, news } = start();
  show('page');
  await load('page');
  news();
  const { shown } = engine;
  show('page');
  expect(news()).toEqual([]);
  // The page is already there, so this only gives the engine time to send what it put off.
  await load('page');
  expect(news()).toEqual(LOADED);
  // The same object means that the page was neither closed nor built anew, and its selection lives
  // on.
  expect(engine.shown).toBe(shown);
});

test('a page that was to be seen whole is so also with what comes at once, until a hand is on it', async () => {
  const { engine, show, load } = start();
  const stage = document.querySelector('.canvas-stage');
  for (const side of ['clientWidth', 'clientHeight']) {
    Object.defineProperty(stage, side, { value: 1000 });
  }
  // Enters once more now that the stage has a size, since the stubbed observer will not report it.
  engine.enter(document.body);
  show('page');
  await load('page');
  const { shown } = engine;
  const page = shown?.page.page as PageAlone;
  // Adds a stroke that reaches from 0 to `right` and tells whether the view now shows more than
  // that. Rounding down asks for a whole unit beyond: for 3000, an edge at 3000.4 is not enough.
  // Each call must reach further than the last, or the stroke would be in view anyway.
  const seen = (right: number) => {
    const to = new pb.DrawPath.Stroke().setId(right).setPointsXYList([0, 0, right, 9]);
    page.changeBySomebody([{ to }]);
    page.catchUp();
    return Math.floor(shown?.viewport.seen.right ?? 0) > right;
  };
  expect(seen(3000)).toBe(true);
  stage?.dispatchEvent(new MouseEvent('pointerdown'));
  expect(seen(5000)).toBe(false);
  shown?.zoom('zoom_to_fit', false);
  expect(seen(6000)).toBe(true);
  // Moves only the date, as no fake timers are in use. After a minute, what is added no longer
  // counts as coming at once.
  vi.setSystemTime(Date.now() + 60_000);
  expect(seen(7000)).toBe(false);
  vi.useRealTimers();
});

test('who draws where no page is left hears that one is needed', async () => {
  const { engine, show } = start();
  const toasts: string[] = [];
  DeviceEventEmitter.addListener('showToast', ({ type }) => toasts.push(type));
  const touch = () => {
    document.querySelector('.canvas-stage')?.dispatchEvent(new MouseEvent('pointerdown'));
    return Promise.resolve();
  };
  engine.look = {
    canvasMode: 'kPen',
    editable: true,
    canvasBackgroundColor: '#FFFFFF',
    canvasBackgroundGrid: 'kNone',
    guestId: '',
  };
  // Never loaded, so nothing is on show here either. But a page has been asked for, and the engine
  // gives notice only if the requested id is empty.
  show('page');
  await touch();
  expect(toasts).toEqual([]);
  show('');
  await touch();
  expect(toasts).toEqual([expect.stringContaining('no page')]);
});

test.each([true, false])(
  'a pencil turned round erases, if that is allowed (%s)',
  async (editable) => {
    const { engine, show, load } = start();
    engine.look = {
      canvasMode: 'kComment',
      editable,
      canvasBackgroundColor: '#FFFFFF',
      canvasBackgroundGrid: 'kNone',
      guestId: '',
    };
    show('page');
    await load('page');
    const page = engine.shown?.page;
    // The event below has no coordinates and so lands at 0, 0 of the view. The stroke must begin
    // at the point of the page that lies there.
    const [x = 0, y = 0] = engine.shown?.viewport.toPage([0, 0]) ?? [];
    const to = new pb.DrawPath.Stroke()
      .setId(1)
      .setWidth(9)
      .setPointsXYList([x, y, x + 9, y]);
    page?.change([{ to }]);
    // In pointer events, 32 in `buttons` stands for the eraser end of a pen. It overrides the
    // comment mode, but the engine then needs a desk that may be edited.
    const turned = new MouseEvent('pointerdown', { buttons: 32 });
    document.querySelector('.canvas-stage')?.dispatchEvent(turned);
    expect(page?.content.items).toHaveLength(editable ? 0 : 1);
  },
);

test.each([
  ['stays when another tool is taken', true, 1],
  ['goes when the page may no longer be changed', false, 0],
])('what is just being drawn %s', async (_, editable, strokes) => {
  const { engine, show, load } = start();
  const look = {
    canvasBackgroundColor: '#FFFFFF',
    canvasBackgroundGrid: 'kNone',
    guestId: '',
  } as const;
  engine.look = { ...look, canvasMode: 'kPen', editable: true };
  show('page');
  await load('page');
  const draw = (name: string, clientX: number) => {
    const event = Object.assign(new MouseEvent(name, { clientX }), { pointerId: 1 });
    document.querySelector('.canvas-stage')?.dispatchEvent(event);
  };
  draw('pointerdown', 10);
  draw('pointermove', 50);
  // The stroke is 40 wide at this point. If it may go on, it keeps its pen and grows to 80 by the
  // end; if not, the engine cancels it.
  engine.look = { ...look, canvasMode: 'kEraser', editable };
  draw('pointermove', 90);
  draw('pointerup', 90);
  const whole = engine.shown?.page.content.items.filter((item) => {
    const { left, right } = boundsOf(item);
    // More than 70 is reached only by a stroke that went on after the change of tool, not by one
    // that ended there.
    return right - left > 70;
  });
  expect(whole).toHaveLength(strokes);
});

test('what is still being moved is where it belongs before its page is left, hidden or closed to changes', async () => {
  const { engine, show, load } = start();
  const isHidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(false);
  // So slow that there is time for one portion only.
  let now = 0;
  vi.spyOn(performance, 'now').mockImplementation(() => {
    now += 10;
    return now;
  });
  const stroke = (id: number, left: number) =>
    new pb.DrawPath.Stroke().setId(id).setPointsXYList(Array(20_000).fill(left));
  const strokes = Array.from({ length: 20 }, (_, id) => stroke(id + 1, 0));
  // Each name serves as the id of a page of its own, so every round begins with an empty one.
  const leave = {
    left: () => show('next'),
    forbidden: () => canvasModule(engine).setBoardPermission('read'),
    hidden() {
      isHidden.mockReturnValue(true);
      document.dispatchEvent(new Event('visibilitychange'));
    },
  };
  for (const [pageId, end] of Object.entries(leave)) {
    isHidden.mockReturnValue(false);
    show(pageId);
    await load(pageId);
    const page = engine.shown?.page;
    const lefts = () => new Set(page?.content.items.map((item) => boundsOf(item).left));
    page?.change(strokes.map((to) => ({ to })));
    // Each stroke gives way to one with the same id, found by its position in the list, whose
    // numbers are all 7.
    page?.changeAll(strokes, (each) => stroke(strokes.indexOf(each as pb.DrawPath.Stroke) + 1, 7));
    // Both values at once prove that the work is still under way; otherwise the check after `end`
    // would show nothing.
    expect(lefts()).toEqual(new Set([0, 7]));
    end();
    expect(lefts()).toEqual(new Set([7]));
  }
  vi.restoreAllMocks();
});

test.each([
  ['a tablet', true, 450],
  ['a phone', false, 200],
])('on %s a marker that is chosen in a list comes out from under its comment', async (...row) => {
  const [, isPad, y] = row;
  setDevicePlatform({ os: 'ios', isPad, version: '18.2' });
  const { engine, show, load } = start();
  show('page');
  await load('page');
  const { viewport } = engine.shown ?? {};
  if (!viewport) throw new Error('The page is not there.');
  // Only frames and their clock are faked, so that the test decides how far a movement of the
  // camera has come.
  vi.useFakeTimers({ toFake: ['requestAnimationFrame', 'cancelAnimationFrame', 'performance'] });
  viewport.resize(400, 1000);
  viewport.jump({ x: 0, y: 0, zoom: 1 });
  engine.markers.place(0, [200, 500]);
  engine.shown?.reveal([200, 500]);
  vi.advanceTimersByTime(100);
  // A bar comes at the same time.
  viewport.resize(400, 900);
  // The view is now 900 high. On the tablet the marker ends in the middle, at 450; on the phone it
  // ends higher, at 200. Once the comment is gone, both have it at 450.
  vi.advanceTimersByTime(500);
  expect(toView(viewport.camera, [200, 500])[1]).toBeCloseTo(y);
  // Without the comment, everything is where it was.
  engine.markers.leave();
  vi.advanceTimersByTime(500);
  expect(toView(viewport.camera, [200, 500])[1]).toBeCloseTo(450);
  vi.useRealTimers();
  setDevicePlatform({ os: 'ios', isPad: true, version: '18.2' });
});
