/*
 * Puts a small page through `ontoBoard` for several pairs of boards and compares the bounds of
 * what comes out. They are read from a fresh log of the returned steps, so these must hold the
 * whole page by themselves.
 */
import { expect, test } from 'vitest';
import * as pb from '#protocol';
import { boundsOfAll } from '../shapes/bounds';
import { type BoardSides, ontoBoard } from './onto-board';
import { PageLog } from './page-log';
import { stepsFor } from './steps-for';

const A4 = { width: 2480, height: 3508 };
const TABLET = { width: 768, height: 1024 };
const DOWNWARDS = { width: 1920, height: 0 };
const ENDLESS = { width: 0, height: 0 };

/**
 * A position is the middle of an object: 400 by 200 around (200, 100) covers 0 to 400 and 0 to
 * 200.
 */
const note = new pb.Magnet()
  .setMagnetId('1')
  .setScale(1)
  .setPositionX(200)
  .setPositionY(100)
  .setPostIt(new pb.PostIt().setWidth(400).setHeight(200));
const stroke = new pb.DrawPath.Stroke().setId(2).setPointsXYList([0, 600, 400, 600]);
const steps = stepsFor([{ to: note }, { to: stroke }]);

/** The page's things take 400 by 600, from the upper left corner of its board. */
test.each<[string, BoardSides, BoardSides, [number, number, number, number]]>([
  ['comes to the middle of a sheet', ENDLESS, A4, [1040, 1454, 1440, 2054]],
  ['gets no larger than the sheet', ENDLESS, { width: 200, height: 800 }, [0, 250, 200, 550]],
  ['keeps its place on its sheet', TABLET, { width: 968, height: 1224 }, [100, 100, 500, 700]],
  ['stays where it is on an equal one', A4, A4, [0, 0, 400, 600]],
  ['moves only between the sides that there are', ENDLESS, DOWNWARDS, [760, 0, 1160, 600]],
  ['stays where it is without any', A4, ENDLESS, [0, 0, 400, 600]],
])('a page for another board %s', (_, from, board, [left, top, right, bottom]) => {
  // On the sheet of 200 by 800 the scale is min(200 / 400, 800 / 600) = 0.5, so 200 by 300 lie
  // around (100, 400).
  const { items } = new PageLog(ontoBoard(steps, from, board).steps).content;
  expect(boundsOfAll(items)).toEqual({ left, top, right, bottom });
});
