import { base64Decode } from '@bufbuild/protobuf/wire';
import { createCanvas, loadImage } from '@napi-rs/canvas';
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { actions, IdleBoard, mockPage } from '#core';
import { CanvasLayer, Guest, LayerInfo } from '#protocol';
import { installModules } from '../../../../../host/testing';
import { atWork } from '../../../testing/at-work';
import { backgrounds } from '../graphics';
import { installList } from '../testing';
import { LayerPanel } from '.';
import { areaIn, placeIn } from './mini-panel-place';

const { quill, team } = actions;
const { BACKGROUND, CONTENT } = CanvasLayer.Type;

afterEach(cleanup);

const layer = (id: string, type: number = CONTENT) =>
  new CanvasLayer().setId(id).setType(type).setName(id).setIsVisible(true);
/**
 * The first layer given is the active one.
 */
const listed = (...layers: CanvasLayer[]) =>
  quill.setLayers(
    layers.map((each, place) => new LayerInfo().setLayer(each).setIsActive(place === 0)),
  );
const ground = layer('ground', BACKGROUND);

/**
 * The board belongs to the user, and it has two pages so that a test can turn from A to B.
 */
async function openPanel(...layers: CanvasLayer[]) {
  const list = installList();
  const work = await atWork(
    actions.channel.setActiveBoard({ ...IdleBoard, boardId: 'b', isOwner: true }),
    quill.setPages(
      ['A', 'B'].map((pageId) => ({ ...mockPage, pageId })),
      'A',
    ),
    listed(...layers),
  );
  work.draw(<LayerPanel isAllHidden={false} />);
  // The rows are native, so the tap on the mark is sent as an event. The menu is drawn by React
  // and is clicked like any other element.
  const choose = async (menuOf: string, entry: string) => {
    await list.send({ key: 'tapMenu', itemId: menuOf });
    await act(async () => void fireEvent.click(screen.getByRole('menuitem', { name: entry })));
  };
  return { ...work, list, choose };
}

test('a new name leaves alone what somebody else has changed meanwhile', async () => {
  const updated = vi.fn<(layer: string) => void>();
  installModules({ CanvasModule: { onUpdateLayer: updated } });
  const { store, choose } = await openPanel(layer('a'), layer('b'), ground);
  await choose('b', 'Rename');
  // Somebody locks b while the dialog is open. The new name must go out with that lock, which
  // works because LayerMenu looks the layer up again on each render.
  act(() => void store.dispatch(listed(layer('a'), layer('b').setIsLocked(true), ground)));
  const field = screen.getByRole('textbox', { name: 'Rename layer' });
  // The spaces around the name are there to be trimmed.
  fireEvent.change(field, { target: { value: ' Roofs ' } });
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Done' })));
  // The module receives the whole layer, serialised and in base64, so decoding it shows every
  // field that would be overwritten.
  const sent = CanvasLayer.deserializeBinary(base64Decode(updated.mock.lastCall?.[0] ?? ''));
  expect([sent.getId(), sent.getName(), sent.getIsLocked()]).toEqual(['b', 'Roofs', true]);
});

test('a menu is only for layers of its page, of which others have some of the same identifier', async () => {
  const { store, list, choose } = await openPanel(layer('0'), ground);
  const turnTo = (pageId: string) => act(() => void store.dispatch(quill.setActivePageId(pageId)));
  await list.send({ key: 'tapMenu', itemId: '0' });
  // The layers in the store stay as they are, so the menu can only vanish because it remembers
  // page A.
  turnTo('B');
  expect(screen.queryByRole('menu')).toBeNull();

  const ada = new Guest().setGuestId('ada');
  store.dispatch(team.setGuests([ada], 'me'));
  store.dispatch(team.setFollowedGuestId('ada'));
  await choose('0', 'Rename');
  // Whoever leads the user goes on without them.
  expect(store.getState().team.followPaused).toBe(true);
  // This time the menu was opened on B, and turning back to A must take its naming dialog away
  // too.
  turnTo('A');
  expect(screen.queryByRole('textbox')).toBeNull();
});

test('layers are added above the one that is named', async () => {
  const add = vi.fn();
  installModules({ CanvasModule: { onAddLayer: add } });
  const { choose } = await openPanel(layer('a'), layer('b'), ground);
  await choose('a', 'Add layer above');
  await choose('a', 'Add layer below');
  // Below a is above b, so the second call names b.
  expect(add.mock.calls.map(([id]) => id)).toEqual(['a', 'b']);
});

test('two quick taps add one layer', async () => {
  const add = vi.fn();
  installModules({ CanvasModule: { onAddLayer: add } });
  const { store } = await openPanel(layer('a'), ground);
  // The button is looked up anew for each tap, as it may have been replaced in between. A detail
  // of 1 marks a click made with a pointer; one from the keyboard has 0.
  const tap = () =>
    fireEvent.click(screen.getByRole('button', { name: 'Add a layer' }), { detail: 1 });
  tap();
  // The new layer arrives between the taps and changes the key of the button from a to b. The
  // second tap therefore meets a newly mounted button and still must not add anything.
  act(() => void store.dispatch(listed(layer('b'), layer('a'), ground)));
  tap();
  expect(add).toHaveBeenCalledOnce();
});

test('the last layer with content is cleared, not deleted', async () => {
  const { list } = await openPanel(layer('a'), ground);
  // The background is listed as well but isn't content, so a is the only content layer.
  await list.send({ key: 'tapMenu', itemId: 'a' });
  const entries = screen.getAllByRole('menuitem').map(({ textContent }) => textContent);
  expect(entries.at(-1)).toBe('Clear');
});

test('the small list goes with the edge at which it stands', () => {
  const around = {
    windowWidth: 1366,
    windowHeight: 1024,
    panelHeight: 300,
    isToolbarLeft: false,
    isPaginationLeft: false,
  };
  const open = areaIn({ ...around, sidePanelVisible: true });
  const closed = areaIn({ ...around, sidePanelVisible: false });
  // These are bounds for the top left corner of the small panel, not for its whole surface.
  expect([open.left, open.right, open.top, open.bottom]).toEqual([8, 764, 64, 660]);
  // At x 764 the panel stood at the right edge of the old area, so it moves along to 1084, the
  // right edge of the new one. At 500 it touched neither side and stays. On the way back 1084
  // becomes 764, and a y of 900 is cut to the lowest place, 660.
  expect(placeIn(closed, { x: 764, y: 200 }, open)).toEqual({ x: 1084, y: 200 });
  expect(placeIn(closed, { x: 500, y: 200 }, open)).toEqual({ x: 500, y: 200 });
  expect(placeIn(open, { x: 1084, y: 900 }, closed)).toEqual({ x: 764, y: 660 });
});

test.each([
  ['solid', [0, 0, 0]],
  ['square', [255, 255, 0]],
  ['dot', [255, 0, 0]],
] as const)('the %s grid is a picture', async (grid, alphas) => {
  // Only the alpha of each point is compared, the fourth value of a pixel. 'solid' is transparent
  // everywhere, 'square' is opaque on lines and crossings, and 'dot' on crossings alone.
  const image = await loadImage(Buffer.from(backgrounds[grid], 'base64'));
  expect([image.width, image.height]).toEqual([220, 140]);
  const context = createCanvas(220, 140).getContext('2d');
  context.drawImage(image, 0, 0);
  // On a crossing, on a line, and between lines.
  const places = [
    [19, 19],
    [19, 8],
    [8, 8],
  ] as const;
  expect(places.map(([x, y]) => context.getImageData(x, y, 1, 1).data[3])).toEqual(alphas);
});
