/*
 * Draws the presentation panel for a store with two pages, A with three frames and B with one, and
 * sends it the events of its list instead of touching rows. What follows is read from the actions
 * in `started`, from the state of the store, or from the roles and names on the screen. Apart from
 * the test of the previews, which reads the animation data alone, each test builds its panel anew
 * through `openPanel`.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test } from 'vitest';
import { type AppAction, actions, IdleBoard, mockPage, PageFrame, PageFrames } from '#core';
import { installModules } from '../../../../../host/testing';
import { useToggleSkipFrames } from '../../../boards/pages/frame-actions';
import { atWork } from '../../../testing/at-work';
import { EffectMap } from '../graphics';
import { installList } from '../testing';
import { PresentationPanel } from '.';

const { channel, quill, ui } = actions;

afterEach(cleanup);

const framesOf = (pageId: string, ...ids: string[]) =>
  new PageFrames(
    pageId,
    ids.map((frameId) => new PageFrame({ frameId })),
  );

/**
 * The board, its pages and frames go to `atWork` before the panel is drawn, so the first drawing
 * already has them. `isFull` is a fixed prop and `setIsFull` does nothing, so the panel cannot
 * change its own size in these tests.
 */
async function openPanel({ isOwner = true, isFull = false } = {}) {
  const list = installList();
  const work = await atWork(
    channel.setActiveBoard({ ...IdleBoard, boardId: 'b', isOwner }),
    quill.setPages(
      ['A', 'B'].map((pageId) => ({ ...mockPage, pageId })),
      'A',
    ),
    quill.setFrames([framesOf('A', 'overview', 'f1', 'f2'), framesOf('B', 'overview')]),
    ui.setSidePanelMode('presentation'),
    ui.setSidePanelVisible(true),
  );
  work.draw(<PresentationPanel isFull={isFull} isAllHidden={false} setIsFull={() => {}} />);
  return { ...work, list };
}

const place = (sectionId: string, itemId: string) => ({ sectionId, itemId });

test('frames stay on their page, though every page has one of the same name', async () => {
  const { list, started } = await openPanel();
  const source = place('A', 'f2');
  const before = list.count();
  await list.send({ key: 'moveItem', source, destination: place('B', 'overview') });
  expect(started).toEqual([]);
  // A move to another page starts no action, yet the count of the list rises by one.
  expect(list.count()).toBe(before + 1);
  await list.send({ key: 'moveItem', source, destination: place('A', 'overview') });
  // On page A the order is overview 0, f1 1, f2 2. Dropped on overview, f2 takes over its index,
  // 0.
  expect(started).toMatchObject([{ frame: { pageId: 'A', frameId: 'f2', index: 0 } }]);
});

test('a frame that is tapped comes into view, also from a panel that covers the canvas', async () => {
  for (const isFull of [false, true]) {
    const { list, store } = await openPanel({ isFull });
    await list.send({ key: 'tapItem', sectionId: 'B', itemId: 'overview' });
    const { quill, ui } = store.getState();
    // Page A was active at first, so B shows that the tap was followed. The panel beside the
    // canvas stays visible, while the full one has to go, or the frame would remain covered.
    expect([quill.activePageId, ui.sidePanelVisible]).toEqual(['B', !isFull]);
    // `afterEach` runs once the whole test is over. Without this the second round would draw its
    // panel next to the first.
    cleanup();
  }
});

test('a transition with a direction begins to the left, one without has none', async () => {
  const { list, started } = await openPanel();
  await list.send({ key: 'tapEffect', ...place('A', 'f2') });
  // The menu stays open after a choice, so Dissolve can be pressed after Push without a second
  // `tapEffect`.
  const choose = (name: string) => fireEvent.click(screen.getByRole('menuitem', { name }));
  choose('Push');
  choose('Dissolve');
  expect(started).toMatchObject([
    { frame: { frameId: 'f2', effect: 'kPush', direction: 'kLeft' } },
    { frame: { frameId: 'f2', effect: 'kDissolve', direction: 'kNone' } },
  ]);
});

test('only who may edit the board chooses transitions', async () => {
  const { list } = await openPanel({ isOwner: false });
  // The event is sent even though this user does not own the board, so it is the panel that has to
  // keep the menu shut.
  await list.send({ key: 'tapEffect', ...place('A', 'f2') });
  expect(screen.queryByRole('menu')).toBeNull();
});

test('of the chosen frames only those change that are otherwise', async () => {
  const { use, started, store } = await openPanel();
  store.dispatch(quill.toggleFrameSkip('A', 'f1', true));
  // `gone` is not among the frames of page A, and must turn up in neither action.
  const frames = ['f1', 'f2', 'gone'].map((frameId) => ({ pageId: 'A', frameId }));
  for (const skip of [false, true]) {
    use(useToggleSkipFrames)(frames.map((frame) => ({ ...frame, skip })));
  }
  expect(started).toMatchObject([
    { frames: [{ frameId: 'f2', skip: false }] },
    { frames: [{ frameId: 'f1', skip: true }] },
  ]);
  // One frame in each action means that the other two were left out. The `in` check narrows the
  // union of actions; an action without frames would give false here and fail.
  expect(started.map((action) => 'frames' in action && action.frames.length)).toEqual([1, 1]);
});

test('frames say whether they are on show, and then whether they are chosen', async () => {
  const { list } = await openPanel({ isFull: true });
  const stateOf = (itemId: string) => list.patch(itemId, 'item')?.accessibilityState;
  expect(stateOf('f1')).toEqual({ selected: false });
  // The order counts: the menu item is looked for after the button has been pressed. `findByRole`
  // waits for each control to appear, and the async `act` lets what the press sets going finish.
  for (const [role, name] of [
    ['button', 'Presentation'],
    ['menuitem', 'Hide frames'],
  ] as const) {
    const control = await screen.findByRole(role, { name });
    await act(async () => void fireEvent.click(control));
  }
  await list.send({ key: 'tapItem', ...place('A', 'f1') });
  // While frames are being chosen a tap ticks the frame, and the state changes its key from
  // `selected` to `checked`. f2 was not tapped, so it is offered but not ticked.
  expect([stateOf('f1'), stateOf('f2')]).toEqual([{ checked: true }, { checked: false }]);
});

test('the menu of a frame closes when somebody else deletes the frame', async () => {
  const { store, list } = await openPanel();
  await list.send({ key: 'tapMenu', ...place('A', 'f1') });
  expect(screen.getByRole('menuitem', { name: 'Delete frame' })).toBeTruthy();
  // The change goes straight to the store and no event comes from the list, so the panel has to
  // notice by itself that the frame of its open menu is gone.
  act(() => void store.dispatch(quill.setFrames([framesOf('A', 'overview')])));
  expect(screen.queryByRole('menuitem', { name: 'Delete frame' })).toBeNull();
});

test('the picture of a frame is asked for when there is none, and when it shows another view', async () => {
  const asked: string[] = [];
  // This has to be in place before the panel is drawn, because the first requests go out with its
  // first effects.
  installModules({
    CanvasModule: {
      onRequestFramesThumbnail: (pageId, frames) =>
        void asked.push(...frames.map(({ frameId }) => `${pageId} ${frameId}`)),
    },
  });
  const { store } = await openPanel();
  // Empties the array in place, since the module above keeps pushing into that same one. Each
  // result must therefore be checked before the next call clears it.
  const news = (...changes: AppAction[]) => {
    asked.length = 0;
    act(() => changes.forEach(store.dispatch));
    return asked;
  };
  const all = ['A overview', 'A f1', 'A f2', 'B overview'];
  expect(asked).toEqual(all);
  const pictures = new Map(['overview', 'f1', 'f2'].map((id) => [id, `picture of ${id}`]));
  // A picture that arrives changes the frames but not their views, so nothing is asked for again.
  expect(news(quill.updatePageFramesThumbnail('A', pictures))).toEqual([]);

  // A new frame makes the list come anew, without any pictures.
  const listed = [framesOf('A', 'overview', 'f1', 'f2', 'f3'), framesOf('B', 'overview')];
  // Only f3 is unknown. The overview of B still has no picture, but its view was noted with the
  // first request, and that is enough to leave it out.
  expect(news(quill.setFrames(listed))).toEqual(['A f3']);
  const [first] = store.getState().quill.frames;
  // The new list held no pictures, so those of the first three frames must have been carried over
  // by the store.
  expect(first?.frames.map(({ thumbnail }) => thumbnail)).toEqual([...pictures.values(), '']);
  const moved = new PageFrame({ frameId: 'f1', right: 10, bottom: 10 });
  // f1 has a picture, but its edges now end in 10,10 and no longer match the view that was noted,
  // so it is asked for once more.
  expect(news(quill.updatePageFrameRect(moved, 'A'))).toEqual(['A f1']);
});

interface Keyframes {
  readonly a: number;
  readonly k: readonly { readonly s: readonly number[] }[];
}
interface MovingLayer {
  readonly ks: Readonly<Record<string, Keyframes>>;
}

test('each transition has a preview that ends as it began', () => {
  const previews = Object.values(EffectMap);
  expect(previews).toHaveLength(23);
  for (const { layers } of previews) {
    // The cast is not checked by the compiler, so the tests below rest on the layers really having
    // this shape.
    const values = layers.flatMap((layer) => Object.values((layer as MovingLayer).ks));
    const moving = values.filter(({ a }) => a === 1).map(({ k }) => k);
    // Without this a preview in which nothing moves would pass, as the loop below would have
    // nothing to compare.
    expect(moving.length).toBeGreaterThan(0);
    for (const frames of moving) expect(frames.at(-1)?.s).toEqual(frames[0]?.s);
  }
});
