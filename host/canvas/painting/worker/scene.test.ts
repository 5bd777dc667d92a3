/*
 * Checks which items a scene gives for a picture and in what order, and which images it takes for
 * successors of others. The first test puts one scene through a row of changes, so each
 * expectation rests on those before it. Marks stay empty there, since choice and order depend on
 * boxes, layers and ranks alone.
 */
import { expect, test } from 'vitest';
import type { PaintedItem, PictureOrder } from '../messages';
import { Scene } from './scene';

const item = (key: string, layerId: string, rank: PaintedItem['rank'], left = 0): PaintedItem => ({
  ...{ key, layerId, rank, marks: [] },
  box: { left, top: 0, right: left + 10, bottom: 10 },
});
const view = { scale: 2, left: 0, top: 0, width: 100, height: 100 };

test('a picture shows what stands in its part of the page, in the order of the stacks', () => {
  const scene = new Scene();
  const seen = (choice: Partial<PictureOrder> = {}) =>
    scene.within({ ...view, ...choice }).map(({ key }) => key);
  scene.change({
    put: [
      item('stroke', '0', [2, 1, 1]),
      item('object', '0', [2, 0, 5]),
      item('lowest', '0', [1, 1, 9]),
      item('below', '-1', [7, 0, 2]),
      item('far', '0', [9, 0, 3], 50),
    ],
    layers: ['-1', '0'],
  });
  // The layer outweighs the rank: 'below' has 7 but lies on the lower layer. 'far' begins at 50,
  // just where the view ends: 100 pixels at scale 2.
  expect(seen()).toEqual(['below', 'lowest', 'object', 'stroke']);
  // One pixel is half a unit, so the view now reaches to 50.5.
  expect(seen({ left: 1 })).toContain('far');
  // What is named in both lists is left out.
  expect(seen({ without: ['object'], only: ['object', 'stroke'] })).toEqual(['stroke']);

  scene.change({ put: [item('lowest', '0', [3, 1, 9])], removed: ['object'] });
  expect(seen()).toEqual(['below', 'stroke', 'lowest']);
  scene.change({ layers: ['0', '-1'] });
  expect(seen()).toEqual(['stroke', 'lowest', 'below']);
  scene.change({ layers: ['0'] });
  expect(seen()).toEqual(['stroke', 'lowest']);
  // Asked for by its layer, an item is found though that layer is hidden.
  expect(seen({ layerId: '-1' })).toEqual(['below']);
  const former = scene.copy();
  scene.change({ anew: true, put: [item('new', '0', [1, 0, 1])] });
  expect(seen()).toEqual(['new']);
  expect(former.within(view).map(({ key }) => key)).toEqual(['stroke', 'lowest']);
  // Five calls of `change` were made; `copy` adds nothing.
  expect(scene.version).toBe(5);
});

test('an image that comes into the place of another is known by both', () => {
  const scene = new Scene();
  const image = (key: string, uri: string): PaintedItem => ({
    ...item(key, '0', [1, 0, 1]),
    marks: [{ kind: 'image', uri, centre: [5, 5], width: 10, height: 10, angle: 0 }],
  });
  scene.change({ put: [image('photo', 'data:here'), image('other', '/other')], layers: ['0'] });
  const successors = scene.successors({
    put: [image('photo', '/there'), image('other', '/other'), image('new', '/new')],
  });
  // 'other' kept its address and 'new' takes nobody's place.
  expect(successors).toMatchObject([{ former: 'data:here', image: { uri: '/there' } }]);
  // As on pages that are made of the sheets of a file.
  expect(scene.successors({ anew: true, put: [image('photo', '/sheet/2')] })).toEqual([]);
});
