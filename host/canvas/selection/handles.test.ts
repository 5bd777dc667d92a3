/*
 * Puts one object on a page, selects it, and works its handles as a finger would, then reads the
 * outcome from the selection. Handles and frame are asked for again after each gesture, since
 * those from before it describe the old shape.
 */
import { expect, test } from 'vitest';
import type { Content, Point } from '#drawing';
import * as pb from '#protocol';
import { deskWith, use } from '../testing/desk';
import { PageAlone } from '../testing/page-alone';
import { handlesOf } from './handles';
import { colorSelection } from './menu/actions';

const size = { width: 160, height: 80 };
const magnet = () => new pb.Magnet().setMagnetId('1').setPositionX(300).setPositionY(200);
const note = new pb.PostIt().setWidth(size.width).setHeight(size.height);

function select(content: Content) {
  const page = new PageAlone();
  page.changeBySomebody([{ to: content }]);
  const desk = deskWith(page);
  // A function, so that each call gives the corners as they stand by then.
  const corners = () => handlesOf(desk).flatMap(({ kind, at }) => (kind === 'corner' ? [at] : []));
  desk.selection.choose(page.content.items.map(({ key }) => key));
  return { desk, corners };
}

const expectPoint = ([x, y]: Point = [0, 0], [otherX, otherY]: Point = [0, 0]) => {
  expect(x).toBeCloseTo(otherX);
  expect(y).toBeCloseTo(otherY);
};

// The note has free sides and is stretched, while the image and the stroke are enlarged, so both
// ways of drawing a corner are held to the same rule.
test.each([
  ['a turned and enlarged note', magnet().setRotation(30).setScale(1.5).setPostIt(note)],
  ['an image', magnet().setImage(new pb.Image().setWidth(160).setHeight(80))],
  ['a stroke', new pb.DrawPath.Stroke().setId(1).setPointsXYList([0, 0, 160, 80, 100, 0])],
])('%s follows the corner that is drawn, while the opposite one stays', (_, content) => {
  const { desk, corners } = select(content);
  // Corners come in a fixed order around the frame, so the third lies diagonally across from the
  // first, however the object is turned.
  const [drawn = [0, 0], , opposite = [0, 0]] = corners();
  const farther: Point = [
    drawn[0] + (drawn[0] - opposite[0]) / 2,
    drawn[1] + (drawn[1] - opposite[1]) / 2,
  ];
  use(handlesOf(desk)[0]?.take(), drawn, [drawn[0] + 10, drawn[1]], farther);
  const [now, , still] = corners();
  expectPoint(still, opposite);
  // The handles stand a little outside of what they belong to.
  expect(Math.hypot((now?.[0] ?? 0) - farther[0], (now?.[1] ?? 0) - farther[1])).toBeLessThan(6);
});

test('a selection is turned about its middle, and held where it stands upright', () => {
  const { desk } = select(magnet().setPostIt(note));
  const turn = handlesOf(desk).find(({ kind }) => kind === 'turn');
  if (!turn) throw new Error('It can’t be turned.');
  // The handle starts straight below the centre at [300, 200]. The last point lies 150 to the left
  // and 2 below, a turn of about 89.2 degrees, yet exactly 90 is expected.
  use(turn.take(), turn.at, [250, 200], [150, 202]);
  const [turned] = desk.selection.items;
  expect(turned?.content instanceof pb.Magnet && turned.content.getRotation()).toBe(90);
  expectPoint(desk.selection.frame?.centre, [300, 200]);
});

test('markers keep their thin ink in another colour', () => {
  const { desk } = select(new pb.DrawPath.Stroke().setId(1).setColor('#FFFF0066'));
  // Only the first seven characters of a stroke's colour are replaced, so the 66 at its end must
  // survive.
  colorSelection(desk, '#123456');
  const [marker] = desk.selection.items;
  expect(marker?.content instanceof pb.DrawPath.Stroke && marker.content.getColor()).toBe(
    '#12345666',
  );
});
