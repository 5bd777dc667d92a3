/*
 * Checks that the frame drawn during a gesture agrees with the one measured from the contents
 * afterwards. Each thing is combined with each reshape; one frame comes from reshapedFrame, the
 * other from frameAround on the reshaped content, and their centres and corners must meet.
 */
import { expect, test } from 'vitest';
import { type Content, type Reshape, reshaped } from '#drawing';
import * as pb from '#protocol';
import { frameAround, outOf } from '../frame';
import { reshapedFrame } from './reshaped-frame';

const at = (x: number, y: number) => new pb.Point().setX(x).setY(y);
const magnet = () => new pb.Magnet().setPositionX(40).setPositionY(-30).setScale(2);

const things: Readonly<Record<string, Content>> = {
  stroke: new pb.DrawPath.Stroke().setPointsXYList([0, 0, 50, 20]),
  'turned note': magnet().setRotation(30).setPostIt(new pb.PostIt().setWidth(80).setHeight(40)),
  line: magnet().setConnector(
    new pb.Connector()
      .setStart(new pb.Connector.End().setOffset(at(-10, -5)))
      .setEnd(new pb.Connector.End().setOffset(at(10, 5))),
  ),
};

/**
 * A half turn keeps the width and height of an upright box. A quarter would swap them, and the
 * corner expected below for things without an angle would be wrong.
 */
const reshapes: Readonly<Record<string, Reshape>> = {
  moved: { about: [0, 0], by: [7, -3], turn: 0, scale: 1 },
  enlarged: { about: [10, 20], by: [0, 0], turn: 0, scale: 1.5 },
  'turned by a half': { about: [5, 5], by: [1, 1], turn: 180, scale: 1 },
};

// Only the names are passed on, as they fill the title; the test looks up the values.
test.each(
  Object.keys(things).flatMap((thing) => Object.keys(reshapes).map((reshape) => [thing, reshape])),
)('a %s that is %s stands where its frame was drawn', (thing, name) => {
  const [content, reshape] = [things[thing], reshapes[name]];
  if (!content || !reshape) throw new Error('There is no such case.');
  const frameOf = (each: Content) => frameAround([{ key: '', content: each, heard: 0 }]);
  const [was, is] = [reshapedFrame(frameOf(content), reshape), frameOf(reshaped(content, reshape))];
  // The lower right corner depends on size and angle, so together with the centre it covers the
  // whole frame.
  const corner = (frame: typeof was) => outOf(frame, [frame.width / 2, frame.height / 2]);
  expect(is.centre[0]).toBeCloseTo(was.centre[0]);
  expect(is.centre[1]).toBeCloseTo(was.centre[1]);
  const isRound = content instanceof pb.Magnet && content.hasPostIt();
  // What has no angle of its own is upright again.
  const expected = isRound || reshape.turn === 0 ? corner(was) : corner({ ...was, angle: 0 });
  expect(corner(is)[0]).toBeCloseTo(expected[0]);
  expect(corner(is)[1]).toBeCloseTo(expected[1]);
});
