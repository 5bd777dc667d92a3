/*
 * Checks which elements get into a picture of the screen. The picture library is replaced by a
 * walk through the nodes that asks the given filter and notes the ids it lets through. Elements
 * get made-up places and visibility, so the outcome needs no layout.
 */
import { expect, test, vi } from 'vitest';
import type { FileStore } from '../files/file-store';
import { captureScreen } from './capture-screen';

const drawn: string[] = [];
const draw = (node: Node, filter: (node: Node) => boolean): void => {
  // A refused node takes all that it holds with it.
  if (!filter(node)) return;
  if (node instanceof HTMLElement && node.id) drawn.push(node.id);
  for (const child of node.childNodes) draw(child, filter);
};
vi.mock('modern-screenshot', () => ({
  async domToBlob(body: Node, { filter = () => true }: { filter?: (node: Node) => boolean }) {
    draw(body, filter);
    return new Blob();
  },
}));

test('a picture of the screen is made only of what can be seen', async () => {
  const place = (id: string, left: number, width: number, isVisible = true) => {
    const element = document.createElement('div');
    element.id = id;
    element.checkVisibility = () => isVisible;
    element.getBoundingClientRect = () => new DOMRect(left, 0, width, 10);
    return element;
  };
  document.body.checkVisibility = () => true;
  // Has no width and ends left of the window at -50, yet must pass for the sake of its child.
  const group = place('group', -50, 0);
  group.append(place('in the group', 10, 10));
  // Its child would pass on its own, but is never reached below a parent that can't be seen.
  const home = place('covered home', 0, 100, false);
  home.append(place('its boards', 0, 100));
  document.body.append(place('shown', 0, 100), group, home, place('closed panel', 5000, 300));

  const files = { cacheDirectory: '/cache', write: vi.fn(async () => {}) };
  await captureScreen(files as unknown as FileStore);
  expect(drawn).toEqual(['shown', 'group', 'in the group']);
  document.body.replaceChildren();
});
