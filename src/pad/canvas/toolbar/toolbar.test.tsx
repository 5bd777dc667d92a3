/*
 * Drives the mounted toolbar as a user would, by the accessible names of its buttons, and reads in
 * the store what the canvas was given. Keys, other devices and presentations are played by
 * dispatching to the store or sending events. Those calls are wrapped in act, so that the effects
 * that follow have run before the next expectation. Brushes, board colour and pen style are set
 * anew by each call of showToolbar.
 */
import {
  act,
  cleanup,
  fireEvent,
  render,
  renderHook,
  screen,
  waitFor,
} from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { TapGuard, useFocusKeeper } from '#common/kit';
import {
  type AppAction,
  actions,
  CanvasModes,
  type DiyBrush,
  defaultDiyBrushList,
  EventBus,
  IdleBoard,
  ToolbarPensStyles,
} from '#core';
import { sendEvent } from '../../../../host/events';
import { PadEventNames, preferenceKeeper, updateCanvasMode } from '../../accessors';
import { renderInKit } from '../../kit/testing';
import { installTablet, stored } from '../../testing/tablet';
import { TipsProvider, TipTypes } from '../../tours';
import { ToolbarContainer } from '.';

installTablet();
/**
 * Each kind of tip counts as read, and this is stored before a toolbar is mounted.
 */
const allRead = Object.fromEntries(Object.values(TipTypes).map((tip) => [tip, true]));

beforeEach(() => {
  stored.open.set('app_tip_read', JSON.stringify(allRead));
  vi.spyOn(preferenceKeeper, 'saveSoon').mockImplementation(() => {});
});
afterEach(() => {
  cleanup();
  // One test stops the clock. Left so, the later ones would wait on timers that nobody moves.
  vi.useRealTimers();
});

/**
 * The cast relies on the order of the usual list: eraser, pen, marker.
 */
const [eraser, pen, marker] = defaultDiyBrushList as [DiyBrush, DiyBrush, DiyBrush];

async function showToolbar(brushes = defaultDiyBrushList, backgroundColor = '#FFFFFF') {
  const { store } = await renderInKit(
    <TipsProvider>
      <ToolbarContainer />
    </TipsProvider>,
    actions.quill.setDiyBrushList(brushes),
    actions.channel.setActiveBoard({ ...IdleBoard, backgroundColor }),
    actions.ui.setToolbarPensStyle(ToolbarPensStyles.MINIMALIST),
  );
  return {
    store,
    // Reads the store at each call, so it can be asked again after every step: mode, colour, size.
    inHand() {
      const { canvasMode, strokeColor, strokeSize } = store.getState().quill;
      return [canvasMode, strokeColor, strokeSize];
    },
  };
}

/**
 * Takes the first of several buttons with that name, and throws when there is none. So a press
 * also proves that the button is there.
 */
const press = (name: string) =>
  fireEvent.click(screen.getAllByRole('button', { name })[0] as Element);

test('whoever takes a brush by its kind gets the own one of that kind', async () => {
  const { store, inHand } = await showToolbar([eraser, pen, { ...marker, color: '#28A854' }]);
  // Only the mode is set here. The pen is selected at first and is not of that kind, so the marker
  // of the list is looked up and taken with its own green and its width L, which becomes MARKER_L.
  act(() => updateCanvasMode(store, CanvasModes.MARKER));
  expect(inHand()).toEqual([CanvasModes.MARKER, '#28A854', 'MARKER_L']);
});

test('the brush in the hand changes with its editor, and another takes its place', async () => {
  const { store, inHand } = await showToolbar();
  press('Brushes');
  press('Pen');
  fireEvent.click(screen.getByRole('radio', { name: 'Marker' }));
  fireEvent.click(screen.getByRole('radio', { name: 'Very thick' }));
  // The edited brush keeps its id and place, and with them the pen's colour. Only kind and width
  // are new.
  expect(inHand()).toEqual([CanvasModes.MARKER, '#090909', 'MARKER_XXL']);
  press('Delete this pen');
  // The selected id is gone from the list, so the first brush that is no eraser steps in: the
  // marker, with its own colour and width.
  expect(store.getState().quill.diyBrushList).toEqual([eraser, marker]);
  expect(inHand()).toEqual([CanvasModes.MARKER, '#FCBD1B', 'MARKER_L']);
});

test('the editor of a color takes the keyboard from the pen’s, and gives it back', async () => {
  await showToolbar();
  renderHook(useFocusKeeper);
  press('Brushes');
  press('Pen');
  const color = screen.getByRole('radio', { name: 'Black' });
  color.focus();
  // A fired keydown makes no click by itself, so the click that a browser would add is sent after
  // it.
  fireEvent.keyDown(color, { key: 'Enter' });
  fireEvent.click(color);
  expect(document.activeElement).toBe(screen.getByRole('button', { name: /: Hex$/ }));
  fireEvent.keyDown(document.activeElement as Element, { key: 'Escape' });
  // The focus may come back later than the key, hence the wait.
  await waitFor(() => expect(document.activeElement).toBe(color));
  expect(screen.queryByRole('textbox', { name: 'Color code' })).toBeNull();
});

test('two quick taps add one brush', async () => {
  const { store } = await showToolbar();
  press('Brushes');
  // Both clicks carry detail 1, as single taps of a pointer do. Those of press carry none, and in
  // the test of nine brushes several in a row do count. Three usual brushes and one new one make
  // four.
  for (const _ of [1, 2]) fireEvent.click(screen.getByLabelText('Add a pen'), { detail: 1 });
  expect(store.getState().quill.diyBrushList).toHaveLength(4);
});

test('nine brushes are enough', async () => {
  const { store } = await showToolbar();
  press('Brushes');
  // Six presses fill the list from three to nine. The other four must still find the button, but
  // add nothing.
  for (let count = 0; count < 10; count++) press('Add a pen');
  expect(store.getState().quill.diyBrushList).toHaveLength(9);
});

test('on a dark board only the pen turns white, and only where it was never coloured', async () => {
  const save = vi.spyOn(preferenceKeeper, 'save');
  const own = { ...marker, color: '#6458EC' };
  const { store } = await showToolbar([eraser, pen, own], '#222222');
  // The marker's own colour doesn't keep the pen from turning: of the marker only kind and width
  // are compared. The pen still has the usual colour of light boards, so it gets that of dark
  // ones.
  expect(store.getState().quill.diyBrushList).toEqual([eraser, { ...pen, color: '#ffffff' }, own]);
  // The first toolbar has to leave the document before the second one is mounted.
  cleanup();
  const coloured = [eraser, { ...pen, color: '#E84838' }, own];
  // The very same array is expected, not just an equal one: where the pen is left alone, no list
  // is dispatched.
  expect((await showToolbar(coloured, '#222222')).store.getState().quill.diyBrushList).toBe(
    coloured,
  );
  // Another device may have sent other brushes since.
  expect(save).not.toHaveBeenCalled();
});

test.each([
  ['White', 'light', '#FFFFFF', '#FFFFFF', '#090909'],
  ['Black', 'dark', '#222222', '#090909', '#ffffff'],
])('%s that was picked on a %s board stays until another list comes', async (...row) => {
  // The second entry of a row is only for the title. The last is the colour that the pen gets once
  // the list counts as foreign.
  const [name, , ground, color, usual] = row;
  const { store, inHand } = await showToolbar(
    [eraser, { ...pen, color: '#E84838' }, marker],
    ground,
  );
  press('Brushes');
  press('Pen');
  fireEvent.click(screen.getByRole('radio', { name }));
  expect(inHand()[1]).toBe(color);
  // Equal brushes in a new array, as they would come from elsewhere. Own lists are known by
  // identity, so this one is looked at again: on the light board the picked #FFFFFF is the usual
  // pen of dark boards, and becomes #090909.
  const stored = store.getState().quill.diyBrushList.map((brush) => ({ ...brush }));
  act(() => void store.dispatch(actions.quill.setDiyBrushList(stored)));
  expect(inHand()[1]).toBe(usual);
});

test('a shape is chosen beside its tool, and is in the hand at once', async () => {
  const { inHand } = await showToolbar();
  press('Shape');
  // The choices need not be there right after the press, so this waits for them.
  fireEvent.click(await screen.findByRole('radio', { name: 'Rhombus' }));
  expect(inHand()[0]).toBe(CanvasModes.SHAPE_POLYGON4);
  expect(screen.queryByRole('radio')).toBeNull();
});

test('shapes that go away by themselves leave no tap to the canvas', async () => {
  await showToolbar();
  // The clock is stopped only after the toolbar has been mounted, which is awaited. Just these
  // three are faked; other timers stay real.
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] });
  const { container: canvas } = render(<TapGuard />);
  const wait = (time: number) => act(() => vi.advanceTimersByTime(time));
  press('Shape');
  wait(10);
  // They stay for as long as the keyboard is in them.
  act(() => (document.activeElement as HTMLElement).blur());
  // Counted from the loss of focus, the shapes are still there after 2900 ms and gone after 3100,
  // so their time must end in between.
  wait(2900);
  expect(screen.getAllByRole('radio')).not.toHaveLength(0);
  expect(canvas.childElementCount).toBe(0);
  wait(200);
  expect(screen.queryByRole('radio')).toBeNull();
  // The guard stands from the moment the shapes go, when a tap meant for them would reach the
  // canvas. Within 400 ms it must be gone again, or drawing would stay blocked.
  expect(canvas.childElementCount).toBe(1);
  wait(400);
  expect(canvas.childElementCount).toBe(0);
});

test('the tool shows the shape that a key has taken into the hand', async () => {
  const { store, inHand } = await showToolbar();
  press('Shape');
  fireEvent.click(await screen.findByRole('radio', { name: 'Rhombus' }));
  const take = (mode: CanvasModes) => act(() => updateCanvasMode(store, mode));
  // The mode of the rectangle replaces the remembered rhombus. Text belongs to no shape and leaves
  // the memory alone, so the next press on the tool takes the rectangle.
  take(CanvasModes.SHAPE_RECTANGLE);
  take(CanvasModes.TEXT);
  press('Shape');
  expect(inHand()[0]).toBe(CanvasModes.SHAPE_RECTANGLE);
});

test.each([
  [['Brushes', 'Pen'], 'Edit pen', CanvasModes.ERASER],
  [['Brushes', 'Eraser', 'Eraser'], 'Clear strokes', CanvasModes.STROKE],
  [['Note'], 'Pink', CanvasModes.MARKER],
])('what %j open beside the toolbar goes when a key takes another tool', async (...row) => {
  // The buttons to press, what they open, and a mode other than the one they have taken. Brushes
  // already puts the pen into the hand, so one press on it opens its editor, while the eraser must
  // first be taken and then pressed again.
  const [buttons, content, other] = row;
  const { store } = await showToolbar();
  buttons.forEach(press);
  const find = () => screen.queryByText(content) ?? screen.queryByLabelText(content);
  // Seen open first, as otherwise its absence at the end would prove nothing.
  await waitFor(() => expect(find()).not.toBeNull());
  act(() => updateCanvasMode(store, other));
  expect(find()).toBeNull();
});

test('whoever presents points with the laser, and then has the former brush again', async () => {
  const { store, inHand } = await showToolbar();
  press('Brushes');
  press('Marker');
  act(() => void store.dispatch(actions.ui.setPresentationOn(true)));
  expect(inHand()).toEqual([CanvasModes.LASER, '#222222', 'LASER']);
  act(() => void store.dispatch(actions.ui.setPresentationOn(false)));
  // Colour and width must return with the mode, since the laser has overwritten all three.
  expect(inHand()).toEqual([CanvasModes.MARKER, '#FCBD1B', 'MARKER_L']);
});

test('when the former brush has been deleted meanwhile, there is another one in the hand', async () => {
  const { store, inHand } = await showToolbar();
  const set = (action: AppAction) => act(() => void store.dispatch(action));
  press('Brushes');
  press('Marker');
  set(actions.ui.setPresentationOn(true));
  // While the laser is in the hand the shorter list only changes which brush is selected. The pen
  // is taken when the presentation ends.
  set(actions.quill.setDiyBrushList([eraser, pen]));
  set(actions.ui.setPresentationOn(false));
  expect(inHand()[0]).toBe(CanvasModes.STROKE);

  // The same once more by the other way back: a comment instead of the laser, an event instead of
  // the end of a presentation, and now the pen is the one that is missing.
  set(actions.quill.setCanvasMode(CanvasModes.COMMENT));
  set(actions.quill.setDiyBrushList([eraser, marker]));
  act(() => void EventBus.default.emit(PadEventNames.SWITCH_TO_LAST_TOOL));
  expect(inHand()[0]).toBe(CanvasModes.MARKER);
});

test('a coloured laser is coloured again after a presentation in which something was drawn', async () => {
  const { store, inHand } = await showToolbar();
  const present = (isOn: boolean) =>
    act(() => void store.dispatch(actions.ui.setPresentationOn(isOn)));
  act(() => void store.dispatch(actions.ui.setShowLaser(true)));
  press('Laser');
  fireEvent.click(await screen.findByRole('radio', { name: 'Red laser' }));
  const redLaser = inHand();
  // The exact red is left open. It only must not be the #222222 of the plain laser.
  expect(redLaser).toEqual([CanvasModes.LASER, expect.not.stringMatching('#222222'), 'LASER']);
  present(true);
  // The pen overwrites mode, colour and width during the presentation, so an equal result
  // afterwards means that all three were put back.
  press('Pen');
  present(false);
  expect(inHand()).toEqual(redLaser);
});

test('a laser that is switched off leaves the hand, and takes its colours along', async () => {
  const { store, inHand } = await showToolbar();
  act(() => void store.dispatch(actions.ui.setShowLaser(true)));
  press('Laser');
  await screen.findByRole('radio', { name: 'Red laser' });
  act(() => void store.dispatch(actions.ui.setShowLaser(false)));
  expect(inHand()[0]).not.toBe(CanvasModes.LASER);
  expect(screen.queryByRole('radio', { name: 'Red laser' })).toBeNull();
});

test('the presenter finds the brushes beside the laser, whatever was open before', async () => {
  const { store } = await showToolbar();
  press('Text');
  act(() => void store.dispatch(actions.ui.setPresentationOn(true)));
  // The query throws if the marker is missing, so it is an expectation of its own. Nobody has
  // pressed Brushes here.
  screen.getByRole('button', { name: 'Marker' });
  expect(screen.queryByRole('button', { name: 'Text' })).toBeNull();
});

test('a double tap on the pencil takes the eraser, and the next one what was in the hand', async () => {
  const { store, inHand } = await showToolbar();
  press('Brushes');
  const doubleTap = () => act(async () => sendEvent('pencilDoubleTap', { type: 'switch-eraser' }));
  await doubleTap();
  // With the home view not yet hidden, the tap changes nothing.
  expect(inHand()[0]).toBe(CanvasModes.STROKE);
  act(() => void store.dispatch(actions.ui.setHomeVisible(false)));
  await doubleTap();
  expect(inHand()[0]).toBe(CanvasModes.ERASER);
  await doubleTap();
  expect(inHand()[0]).toBe(CanvasModes.STROKE);
  // The same board twice, differing only in whether the user owns it. Without that the tap has no
  // effect.
  const open = (isOwner: boolean) =>
    actions.channel.setActiveBoard({ ...IdleBoard, boardId: 'b', isOwner });
  act(() => void store.dispatch(open(false)));
  await doubleTap();
  expect(inHand()[0]).toBe(CanvasModes.STROKE);
  act(() => void store.dispatch(open(true)));
  // Whoever is guided through the toolbar is not to lose the tool that it tells of.
  act(() => void EventBus.default.emit(PadEventNames.RESET_TIP));
  await doubleTap();
  expect(inHand()[0]).toBe(CanvasModes.STROKE);
});

// Each row has the end of the title, the action that hides the toolbar, and the one that brings it
// back.
test.each<[string, AppAction, AppAction]>([
  [
    'may only watch',
    actions.channel.setActiveBoard({ ...IdleBoard, boardId: 'b' }),
    actions.channel.setActiveBoard({ ...IdleBoard, boardId: 'b', isOwner: true }),
  ],
  ['wants nothing but the canvas', actions.ui.setCleanMode(true), actions.ui.setCleanMode(false)],
])('a double tap on the pencil opens no colors for who %s, nor later', async (_, hide, show) => {
  const { store } = await showToolbar();
  press('Brushes');
  const doubleTap = () =>
    act(async () => sendEvent('pencilDoubleTap', { type: 'show-color-palette' }));
  const areColorsOpen = () => screen.queryByLabelText('Black') !== null;
  act(() => void store.dispatch(actions.ui.setHomeVisible(false)));
  await act(async () => void store.dispatch(hide));
  await doubleTap();
  // Kept for later, so that one expectation covers both moments: the tap opens nothing while
  // hidden, and isn't made up for on return.
  const wereOpen = areColorsOpen();
  await act(async () => void store.dispatch(show));
  expect([wereOpen, areColorsOpen()]).toEqual([false, false]);
  // The same tap works now, which shows that it was the hiding that stopped the first one.
  await doubleTap();
  expect(areColorsOpen()).toBe(true);
});

test('the toolbar leaves by its old edge, and is then at the new one for good', async () => {
  const { store } = await showToolbar();
  act(() => void store.dispatch(actions.ui.setToolbarPosition('right')));
  // The new side isn't stored at once. It is written only after a while, hence the wait below.
  expect(stored.open.get('user_setting_toolbar_position')).toBeUndefined();
  await waitFor(() => expect(stored.open.get('user_setting_toolbar_position')).toBe('right'));
});
