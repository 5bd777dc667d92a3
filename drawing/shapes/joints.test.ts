/*
 * Runs changes of objects through `withLines` and looks at what becomes of a line with the key '9'
 * between two of them. The edits and all three items go in together. The line is then taken from
 * the returned changes, or left as it was if none of them has it, and the x of its ends and the
 * ids of their holders are compared.
 */
import { expect, test } from 'vitest';
import * as pb from '#protocol';
import { type ContentChange, endsOf, type Item, keyOf, lineBetween, withLines } from '../index';

const shape = (id: string, x: number, width = 100) =>
  new pb.Magnet()
    .setMagnetId(id)
    .setPositionX(x)
    .setShape(new pb.Shape().setWidth(width).setHeight(100));

/**
 * Positions are centres, so the left object reaches to x = 50 and the right one begins at 250,
 * just where the line ends.
 */
const [left, right] = [shape('1', 0), shape('2', 300)];

/** From the right edge of the one to the left edge of the other, held there or not. */
function lineOn(start: string, end: string): pb.Magnet {
  const connector = new pb.Connector()
    .setStart(new pb.Connector.End().setMagnetId(start))
    .setEnd(new pb.Connector.End().setMagnetId(end));
  return lineBetween(new pb.Magnet().setMagnetId('9').setConnector(connector), [50, 0], [250, 0]);
}

const moved = (magnet: pb.Magnet, by: number) =>
  magnet.clone().setPositionX(magnet.getPositionX() + by);

const joined = lineOn('1', '2');
/**
 * Expected are the x of start and end, then their holders, '0' for none. Stretching from 100 to
 * 200 wide carries the start from 50 to 50 * 200 / 100 = 100. When the line moves by 7 along with
 * its left object only, the start gets to 57, but the end stays at 250 on the object that did not
 * move.
 */
const cases: readonly (readonly [string, pb.Magnet, readonly ContentChange[], object])[] = [
  ['the object moves', joined, [{ from: left, to: moved(left, -20) }], [30, 250, '1', '2']],
  [
    'the object is stretched',
    joined,
    [{ from: left, to: shape('1', 0, 200) }],
    [100, 250, '1', '2'],
  ],
  [
    'it moves with one of its two objects',
    joined,
    [
      { from: left, to: moved(left, 7) },
      { from: joined, to: moved(joined, 7) },
    ],
    [57, 250, '1', '2'],
  ],
  ['it is taken away', joined, [{ from: joined, to: moved(joined, 5) }], [55, 255, '0', '0']],
  [
    'one end is put elsewhere on its object',
    joined,
    [{ from: joined, to: lineBetween(joined, [40, 0], [250, 0]) }],
    [40, 250, '1', '2'],
  ],
  ['its object goes', joined, [{ from: left }], [50, 250, '1', '2']],
  [
    'another object moves',
    lineOn('1', '0'),
    [{ from: right, to: moved(right, 9) }],
    [50, 250, '1', '0'],
  ],
];

test.each(cases)('a line stays with what holds it: %s', (_, line, edits, expected) => {
  const items = [left, right, line].map(
    (content): Item => ({ key: keyOf(content), content, heard: 0 }),
  );
  // An edit that only removes an object has no `to`, and must be passed over before its key is
  // asked for.
  const after = withLines(edits, items).find(({ to }) => to && keyOf(to) === '9')?.to ?? line;
  const connector = after instanceof pb.Magnet && after.getConnector();
  if (!connector || !(after instanceof pb.Magnet)) throw new Error('The line is gone.');
  const [start, end] = endsOf(after, connector);
  expect([
    start[0],
    end[0],
    connector.getStart()?.getMagnetId(),
    connector.getEnd()?.getMagnetId(),
  ]).toEqual(expected);
});
