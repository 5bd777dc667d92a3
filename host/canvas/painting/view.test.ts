/*
 * Sends a stroke through the protocol's bytes and back, and checks that fitting the page to it
 * gives the same view before and after.
 */
import { expect, test } from 'vitest';
import { boundsOf, type Point } from '#drawing';
import * as pb from '#protocol';
import { usualArea } from '../viewport/areas';
import { fitted, toPage } from '../viewport/camera';
import { viewFrom } from './view';

const part = { left: 0, top: 0, right: 1366, bottom: 1024 };
const canvas = { density: 1, width: 1366, height: 1024 };
const board = { left: 0, right: 1920, top: 0, bottom: Number.POSITIVE_INFINITY };
const empty = { left: 0, top: 0, right: 0, bottom: 0 };
const camera = fitted(usualArea(empty, board, part), part);

const viewOn = (content: pb.DrawPath.Stroke) => {
  const area = usualArea(boundsOf({ key: '', content, heard: 0 }), board, part);
  return viewFrom(fitted(area, part), canvas);
};

// The middle is (top + bottom) / 2: 297 for 200 and 394, but 296.5 for 199 and 394, where the
// slightest difference could tip a rounding to the next pixel.
test.each([
  ['a whole pixel', 200, 394],
  ['half a pixel', 199, 394],
  ['half a pixel, far down', 90_199, 90_394],
])('who drew a stroke with its middle at %s sees it where its readers do', (_, top, bottom) => {
  const points: Point[] = [
    [744, bottom],
    [746, top],
  ];
  // The width is divided by the zoom because the stroke is kept in units of the page, like its
  // points.
  const drawn = new pb.DrawPath.Stroke()
    .setWidth(6 / camera.zoom)
    .setPointsXYList(points.flatMap((point) => toPage(camera, point)));
  const read = pb.DrawPath.Stroke.deserializeBinary(drawn.serializeBinary());
  expect(viewOn(read)).toEqual(viewOn(drawn));
});
