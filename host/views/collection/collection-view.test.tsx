/*
 * Renders the collection through its native interface, feeds it by commands as an application
 * would, and checks the events that come back and what is drawn. The helper `open` puts up a
 * single column of items and hands back the event spy, a way to send further commands and a reader
 * of the order on screen. Drags are played as mouse events, one by one, without waiting between
 * them.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import {
  type CollectionEvent,
  type CollectionViewCommands,
  type ElementPatch,
  type ElementTemplate,
  NativeCollectionView,
} from '#native/views/collection';
import { installViews } from '../../testing';
import { CollectionView } from './collection-view';

const whole = { left: 0, top: 0, right: 0, bottom: 0 };
const template: ElementTemplate = {
  children: [
    {
      key: 'item',
      type: 'touchable',
      dimension: whole,
      children: [
        { key: 'name', type: 'text', dimension: whole },
        { key: 'menu', type: 'touchable', dimension: { right: 0, width: 20, height: 20 } },
      ],
    },
  ],
};

const dataOf = (names: string[], menu: ElementPatch = {}) => ({
  sections: [
    {
      items: names.map((itemId) => ({
        itemId,
        nextViewsData: {
          item: { event: { key: 'tapItem', itemId } },
          name: { text: itemId },
          menu: { event: { key: 'tapMenu', itemId }, ...menu },
        },
      })),
    },
  ],
});

beforeAll(() => {
  installViews({ NativeCollectionView: CollectionView });
  // Taking hold of an item calls this on the list, and the DOM used in tests may have no such
  // method.
  HTMLElement.prototype.setPointerCapture = () => {};
});

afterEach(cleanup);

/** A column of items, each 100 points high. */
function open(names: string[]) {
  const onEvent = vi.fn<(event: CollectionEvent) => void>();
  const view: { current: CollectionViewCommands | null } = { current: null };
  render(
    <NativeCollectionView
      ref={view}
      properties={{ dragInteractionEnabled: true }}
      onEvent={onEvent}
    />,
  );
  const tell = (work: (commands: CollectionViewCommands) => void) =>
    act(() => view.current && work(view.current));
  tell((commands) => {
    commands.setItemLayout(template);
    commands.setData(dataOf(names));
    // Items 100 wide in a view 100 wide make one column, so the item at index n starts at n * 100
    // points.
    commands.setItemsLayout({
      itemSize: { width: 100, height: 100 },
      minimumInteritemSpacing: 0,
      minimumLineSpacing: 0,
      sectionInset: {},
    });
    commands.setLayout({ x: 0, y: 0, width: 100, height: 400 });
  });
  /** The names by where they stand. */
  const order = () =>
    screen
      .getAllByRole('listitem')
      .filter((cell) => cell.textContent)
      .map(
        (cell) =>
          [cell.textContent, Number(/, (-?\d+)px/.exec(cell.style.transform)?.[1])] as const,
      )
      .sort(([, a], [, b]) => a - b)
      .map(([name]) => name)
      .join('');
  return { onEvent, tell, order };
}

test('the innermost of what was touched tells of it, with its place in the window', () => {
  const { onEvent, tell } = open(['a']);
  fireEvent.click(screen.getByRole('button', { name: 'Menu: a' }));
  fireEvent.click(screen.getByRole('button', { name: 'a' }));
  // Nothing is laid out in the test DOM, so the measured frame is all zeros.
  const touchFrame = { x: 0, y: 0, width: 0, height: 0 };
  expect(onEvent.mock.calls).toEqual([
    [{ key: 'tapMenu', itemId: 'a', touchFrame }],
    [{ key: 'tapItem', itemId: 'a', touchFrame }],
  ]);

  for (const off of [{ style: { opacity: 0 } }, { pointerEvents: 'none' } as const]) {
    tell((commands) => commands.setData(dataOf(['a'], off)));
    expect(screen.queryByRole('button', { name: 'Menu' })).toBeNull();
  }
});

const mouse = { pointerId: 1, pointerType: 'mouse', isPrimary: true, button: 0, clientX: 50 };

test('an item is dropped in the place of another, and goes back when the move is refused', () => {
  const names = ['a', 'b', 'c'];
  const { onEvent, tell, order } = open(names);
  const drag = () => {
    const item = screen.getByRole('button', { name: 'a' });
    fireEvent.pointerDown(item, { ...mouse, clientY: 50 });
    // The first move goes beyond the 8 points of slack and only takes hold, still reckoned from
    // where the pointer went down. The second carries the item: 260 lies between 200 and 300,
    // where c stands.
    fireEvent.pointerMove(item, { ...mouse, clientY: 150 });
    fireEvent.pointerMove(item, { ...mouse, clientY: 260 });
    fireEvent.pointerUp(item, { ...mouse, clientY: 260 });
    // A browser sends a click after the button is let go. It must not come through as a tapItem,
    // which would be a second call beside moveItem.
    fireEvent.click(item);
  };
  drag();
  expect(onEvent.mock.calls).toMatchObject([
    [{ key: 'moveItem', source: { itemId: 'a' }, destination: { itemId: 'c' } }],
  ]);
  expect(order()).toBe('bca');

  const last = dataOf(names);
  tell((commands) => commands.setData(last));
  expect(order()).toBe('abc');
  drag();
  expect(order()).toBe('bca');
  // The same object as before: setData copies the sections, so even unchanged data puts the item
  // back.
  tell((commands) => commands.setData(last));
  expect(order()).toBe('abc');
});

// Each row has words for the title, the item that is deleted and the calls expected of onEvent.
// Without a, the others move up and 290 falls on d, now at 200 to 300. Without b the drag is
// called off, so the later move and the release tell nothing.
test.each([
  ['another one', 'a', [[{ source: { itemId: 'b' }, destination: { itemId: 'd' } }]]],
  ['it', 'b', []],
])('somebody deletes %s while an item is dragged', (_, deleted, events) => {
  const names = ['a', 'b', 'c', 'd'];
  const { onEvent, tell, order } = open(names);
  const item = screen.getByRole('button', { name: 'b' });
  fireEvent.pointerDown(item, { ...mouse, clientY: 150 });
  fireEvent.pointerMove(item, { ...mouse, clientY: 250 });
  const left = names.filter((name) => name !== deleted);
  tell((commands) => commands.setData(dataOf(left)));
  expect([...order()].sort()).toEqual(left);
  // The list has captured the pointer by now, and the item itself may be gone, so the events go to
  // the list.
  const list = screen.getByRole('list');
  fireEvent.pointerMove(list, { ...mouse, clientY: 290 });
  fireEvent.pointerUp(list, { ...mouse, clientY: 290 });
  expect(onEvent.mock.calls).toMatchObject(events);
});

test('only what is near is drawn of a long list', () => {
  open(Array.from({ length: 100 }, (_, index) => `page ${index}`));
  // Of 10,000 points of items 400 are in view. The count includes the empty row that gives the
  // list its height.
  expect(screen.getAllByRole('listitem').length).toBeLessThan(12);
});
