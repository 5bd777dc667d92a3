/*
 * Checks that frames read from JSON and from protocol messages get the right effect, direction and
 * index. Names go through the tables in both directions, so a mismatch between a table and its
 * reverse shows up here.
 */
import { expect, it } from 'vitest';
import * as pb from '#protocol';
import { effectDirectionMap, effectTypeMap } from './effects';
import { createFrameByAddFrame, jsonToFrame } from './from-service';
import { PageFrame } from './page-frame';

const edges = { left: 1, top: 2, right: 3, bottom: 4 };
const stored = { frame_id: 'f', ...edges, skip: true };

// The first two columns are the service's names, and the rest parameter gathers the other two as
// the expected effect and direction. The row with "none" and "bottom" shows that a direction is
// kept even without an effect.
it.each([
  ['slide_in', 'top', 'kSlideIn', 'kUp'],
  ['dissolve', '', 'kDissolve', 'kNone'],
  ['none', 'bottom', 'kNone', 'kDown'],
])('reads the transition %s "%s" and writes it the same', (transition, direction, ...expected) => {
  const frame = jsonToFrame({ ...stored, transition, direction });
  expect(frame).toMatchObject({ frameId: 'f', ...edges, skip: true, index: -1 });
  expect([frame.effect, frame.direction]).toEqual(expected);
  expect([effectTypeMap[frame.effect], effectDirectionMap[frame.direction]]).toEqual([
    transition,
    direction,
  ]);
});

it('shows transitions of other versions as none', () => {
  // "constructor" is a property that every plain object inherits, so a lookup in a bare object
  // would find a function instead of nothing.
  const frame = jsonToFrame({ ...stored, transition: 'constructor', direction: 'inwards' });
  expect([frame.effect, frame.direction]).toEqual(['kNone', 'kNone']);
});

it('knows where an added frame goes, which a copy of it does not', () => {
  const added = new pb.AddFrame().setIndex(3).setFrame(new pb.Frame().setFrameId('overview'));
  const frame = createFrameByAddFrame(added);
  expect([frame.index, frame.isOverview()]).toEqual([3, true]);
  // Spreading the frame copies its fields, so index is the one difference allowed.
  expect(frame.clone()).toEqual(new PageFrame({ ...frame, index: -1 }));
  expect(createFrameByAddFrame(new pb.AddFrame()).isOverview()).toBe(false);
});
