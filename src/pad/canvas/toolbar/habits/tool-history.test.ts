/*
 * Folds lists of taken tools through withTool and checks which modes end up as current and
 * previous. Each row gives its name, the tools in order, and the two modes expected.
 */
import { expect, test } from 'vitest';
import { CanvasModes } from '#core';
import { toolOf, withTool } from './tool-history';

const { STROKE, MARKER, TEXT, COMMENT, SHAPE_STAR, SHAPE_RECTANGLE, SHAPE_ARROW } = CanvasModes;

test.each<[string, (readonly [CanvasModes, string?])[], CanvasModes, CanvasModes]>([
  [
    'brushes are tools of their own',
    [
      [STROKE, 'a'],
      [MARKER, 'b'],
    ],
    MARKER,
    STROKE,
  ],
  [
    'a brush that becomes a marker is the same',
    [[TEXT], [STROKE, 'a'], [MARKER, 'a']],
    STROKE,
    TEXT,
  ],
  [
    'kinds of shapes are one tool',
    [[TEXT], [SHAPE_STAR], [SHAPE_RECTANGLE]],
    SHAPE_RECTANGLE,
    TEXT,
  ],
  ['lines are no shapes', [[TEXT], [SHAPE_STAR], [SHAPE_ARROW]], SHAPE_ARROW, SHAPE_STAR],
  ['comments leave the tools as they were', [[TEXT], [STROKE, 'a'], [COMMENT]], STROKE, TEXT],
])('%s', (_, taken, current, previous) => {
  const none = toolOf(CanvasModes.POINTER_SELECT, '');
  // In the last row, text and then brush a give STROKE after TEXT, and the comment returns that
  // history unchanged.
  const history = taken
    .map(([mode, brush = '']) => toolOf(mode, brush))
    .reduce(withTool, { current: none, previous: none });
  // Only modes are compared, so a brush that turned into a marker still shows the STROKE it was
  // first recorded with.
  expect([history.current.mode, history.previous.mode]).toEqual([current, previous]);
});
