/*
 * Checks that outlines, bounds, hits and marks agree on where an item is and how its text is
 * coloured. Contents are built by hand and wrapped as items, and the expected numbers follow from
 * their sizes.
 */
import { expect, test } from 'vitest';
import * as pb from '#protocol';
import { type Content, type Item, keyOf } from '../page/item';
import { boundsOf, boundsOfMost } from './bounds';
import { hits } from './hits';
import { marksOf } from './marks';
import { outlineOf } from './outlines';

const item = (content: Content): Item => ({ key: keyOf(content), content, heard: 1 });

const { Kind } = pb.Shape;
/**
 * Spans 60 to 140 across and 30 to 70 down as long as it is not turned or enlarged.
 */
const shape = (kind: pb.Shape.Kind) =>
  new pb.Magnet()
    .setPositionX(100)
    .setPositionY(50)
    .setShape(new pb.Shape().setKind(kind).setWidth(80).setHeight(40));

test.each(Object.entries(Kind).filter(([, kind]) => kind > 0))('%s fills its frame', (_, kind) => {
  const outline = outlineOf(kind, [80, 40]);
  const [xs, ys] = [0, 1].map((axis) => outline.map((point) => point[axis as 0 | 1]));
  // Round outlines consist of straight pieces whose corners may miss the very edge. The ellipse
  // gets 73 of them and ends about 0.04 short on the left, within the 0.05 that `closeTo` allows
  // here.
  expect([xs, ys].flatMap((numbers = []) => [Math.min(...numbers), Math.max(...numbers)])).toEqual(
    [-40, 40, -20, 20].map((edge) => expect.closeTo(edge, 1)),
  );
  expect(hits(item(shape(kind)), [100, 50], 0)).toBe(true);
});

test('an item is hit where its ink is, however it is turned, and nowhere else', () => {
  const stroke = item(
    new pb.DrawPath.Stroke().setWidth(10).setPointsXYList([0, 0, 100, 0, 100, 100]),
  );
  expect(boundsOf(stroke)).toEqual({ left: -5, top: -5, right: 105, bottom: 105 });
  // Half the width and the reach make 5 + 2 = 7, so 6 beside the line is a hit and 9 is not. The
  // last point lies within the bounds, but 50 away from both legs.
  expect([hits(stroke, [50, 6], 2), hits(stroke, [50, 9], 2), hits(stroke, [50, 50], 9)]).toEqual([
    true,
    false,
    false,
  ]);
  // Enlarged to 160 by 80 and then turned, it is 80 wide and 160 high around (100, 50). Without
  // the turn, both answers below would be the other way round.
  const turned = item(shape(Kind.RECTANGLE).setRotation(90).setScale(2));
  expect(boundsOf(turned).top).toBeCloseTo(-30);
  expect(boundsOf(turned).right).toBeCloseTo(140);
  expect([hits(turned, [100, 125], 0), hits(turned, [150, 50], 0)]).toEqual([true, false]);

  const end = (x: number) =>
    new pb.Connector.End().setOffset(new pb.Point().setX(x)).setHasArrow(x > 0);
  const connector = new pb.Connector().setStart(end(-50)).setEnd(end(50)).setWidth(4);
  const arrow = item(new pb.Magnet().setConnector(connector));
  expect(boundsOf(arrow).bottom).toBeGreaterThan(8);
  // The line itself reaches 2 to either side. At the start, 6 is too far off even with a reach of
  // 1; near the end, 7 is hit only because of the arrow head.
  expect([hits(arrow, [-40, 6], 1), hits(arrow, [33, 7], 2)]).toEqual([false, true]);

  // A group has no ink of its own, so even a wide reach at its very place finds nothing.
  const group = item(new pb.Magnet().setMagnetId('9').setMemberIdsList(['1']));
  expect(hits(group, [0, 0], 10)).toBe(false);
});

test('a page is seen where most of it is, whatever lies so far off that nobody would find the rest', () => {
  // Without a width the strokes add nothing to their bounds, so a dot at x ends at exactly x + 9.
  const dots = (...places: number[]) =>
    places.map((x, id) =>
      item(new pb.DrawPath.Stroke().setId(id).setPointsXYList([x, x, x + 9, x])),
    );
  const sides = (...places: number[]) => {
    const { left, right } = boundsOfMost(dots(...places));
    return [left, right];
  };
  // Three of the five dots lie between 0 and 40,009; the two far ones are left out. A dot that is
  // alone is kept, however far off it is.
  expect(sides(900_000, 0, 500, 40_000, -900_000)).toEqual([0, 40_009]);
  expect(sides(0, 90_000)).toEqual([0, 90_009]);
  expect(sides(900_000)).toEqual([900_000, 900_009]);
  expect(sides()).toEqual([0, 0]);
  // Nothing of a single line that is as long as this is left out.
  const long = item(new pb.DrawPath.Stroke().setPointsXYList([0, 0, 200_000, 0]));
  expect(boundsOfMost([long]).right).toBe(200_000);
});

// Text without a colour follows what is behind it: the fill, or the page where the fill is missing
// or nearly clear, as in the third row. A colour of its own wins.
test.each([
  ['#18191A', '', '', '#FFFFFF'],
  ['#18191A', '#A6CCF5', '', '#222222'],
  ['#18191A', '#A6CCF514', '', '#FFFFFF'],
  ['#F7F7F7', '#24292F', '', '#FFFFFF'],
  ['#18191A', '', '#3370FF', '#3370FF'],
])('on a page of %s, in a shape of "%s", a text of "%s" is %s', (ground, fill, color, ink) => {
  const magnet = shape(Kind.RECTANGLE);
  magnet.getShape()?.setFillColor(fill).setText(new pb.Text().setContent('Hi').setColor(color));
  const marks = marksOf(item(magnet), undefined, ground);
  // The marks of a text come after those of its shape, and so short a text makes just one.
  expect(marks.at(-1)).toMatchObject({ kind: 'text', color: ink });
});
