/*
 * Builds four short vector animations as data, which differ in what moves over one shared scene.
 * Each is a list of layers whose order matters: the first lies on top, so the fingertip comes
 * first, and the ground, which fills the stage, comes last. The pens are listed after the toolbar
 * and therefore slide out from under it. The frames of the layers are tuned to each other: a tap
 * at 10 is followed by its pen moving from 16 to 26, so shifting one layer means shifting its
 * partners.
 */
import { fixedColors, lottie, uiColors, WHITE } from '../../kit';
import { fingertip, ground, pen, STAGE, TOOLBAR, toolbar } from './toolbar-scene';

/**
 * In what these two take, `at` has two meanings: in a rectangle it is an offset from the position
 * of its layer, in a keyframe it is a frame number. At 30 frames per second, frame 108 comes after
 * 3.6 seconds.
 */
const { animation, rectangle } = lottie;

/*
 * What can be done with the toolbar, each shown in a few seconds on the same scene. Everything ends as
 * it began.
 */

const tools = [0, 1, 2, 3, 4].map((place) =>
  rectangle({
    at: [0, -112 + 56 * place],
    size: [26, 26],
    radius: place % 2 ? 13 : 6,
    color: place === 1 ? uiColors.blue2 : uiColors.gray4,
  }),
);

/** A finger takes one tool and then another. */
export const chooseTools = animation('tools', STAGE, [
  fingertip('first', [TOOLBAR.x, TOOLBAR.y - 56], 15),
  fingertip('second', [TOOLBAR.x, TOOLBAR.y + 56], 65),
  { name: 'tools', shapes: tools, position: [TOOLBAR.x, TOOLBAR.y] },
  toolbar,
  ground,
]);

/**
 * At rest the pens stand from top to bottom in this order. BLUE also colours the line of the
 * second animation, which grows from frame 34 to 70, once the blue pen is out at frame 26.
 */
const [RED, BLUE, GREEN] = ['#F34E3D', '#1586F8', '#28A854'];
/** Of the pens' middles: pushed in, in use, and below each other. */
const [IN, OUT] = [TOOLBAR.x + 30, TOOLBAR.x + 78];
/**
 * From top to bottom 120, 180 and 240. A pen is 34 high, so neighbours keep a gap of 26. When the
 * first pen is moved to the last row, the other two each go up by one row, 60. The tuple type
 * turns an index beyond 2 into a type error.
 */
const ROWS = [TOOLBAR.y - 80, TOOLBAR.y - 20, TOOLBAR.y + 40] as const;

/** A tapped pen comes out and writes. */
export const choosePen = animation('pen', STAGE, [
  fingertip('tap', [OUT, ROWS[1]], 10),
  toolbar,
  pen('red', RED, [IN, ROWS[0]]),
  pen('blue', BLUE, [
    { at: 16, value: [IN, ROWS[1]] },
    { at: 26, value: [OUT, ROWS[1]] },
    { at: 108, value: [OUT, ROWS[1]] },
    { at: 116, value: [IN, ROWS[1]] },
  ]),
  pen('green', GREEN, [IN, ROWS[2]]),
  {
    name: 'line',
    // Grows from its left end.
    shapes: [rectangle({ at: [120, 0], size: [240, 10], radius: 5, color: BLUE })],
    position: [330, ROWS[1]],
    scale: [
      { at: 34, value: [0, 100] },
      { at: 70, value: [100, 100] },
    ],
    opacity: [
      { at: 104, value: [100] },
      { at: 114, value: [0] },
    ],
  },
  ground,
]);

/** A pen that is held goes to another place. */
export const arrangePens = animation('order', STAGE, [
  {
    ...fingertip('hold', [0, 0], 10),
    scale: [100, 100],
    opacity: [
      { at: 8, value: [0] },
      { at: 16, value: [40] },
      { at: 70, value: [40] },
      { at: 78, value: [0] },
    ],
    position: [
      { at: 26, value: [OUT + 20, ROWS[0]] },
      { at: 60, value: [OUT + 20, ROWS[2]] },
    ],
  },
  toolbar,
  pen('red', RED, [
    { at: 16, value: [IN, ROWS[0]] },
    { at: 26, value: [OUT, ROWS[0]] },
    { at: 60, value: [OUT, ROWS[2]] },
    { at: 74, value: [IN, ROWS[2]] },
    { at: 108, value: [IN, ROWS[2]] },
    { at: 118, value: [IN, ROWS[0]] },
  ]),
  ...(
    [
      ['blue', BLUE, ROWS[1], ROWS[0]],
      ['green', GREEN, ROWS[2], ROWS[1]],
    ] as const
  ).map(([name, color, from, to]) =>
    pen(name, color, [
      { at: 36, value: [IN, from] },
      { at: 52, value: [IN, to] },
      { at: 108, value: [IN, to] },
      { at: 118, value: [IN, from] },
    ]),
  ),
  ground,
]);

/** The plus below the pens brings another one. */
export const addPen = animation('add', STAGE, [
  fingertip('tap', [TOOLBAR.x, TOOLBAR.y + 108], 14),
  {
    name: 'plus',
    shapes: [
      rectangle({ size: [24, 4], radius: 2, color: uiColors.gray2 }),
      rectangle({ size: [4, 24], radius: 2, color: uiColors.gray2 }),
    ],
    position: [TOOLBAR.x, TOOLBAR.y + 108],
  },
  toolbar,
  pen('red', RED, [IN, ROWS[0]]),
  pen('blue', BLUE, [IN, ROWS[1]]),
  pen('green', GREEN, [
    { at: 24, value: [IN - 110, ROWS[2]] },
    { at: 40, value: [OUT, ROWS[2]] },
    { at: 104, value: [OUT, ROWS[2]] },
    { at: 116, value: [IN - 110, ROWS[2]] },
  ]),
  {
    name: 'colours',
    shapes: [
      ...[RED, BLUE, GREEN, fixedColors.star].map((color, place) =>
        rectangle({ at: [-75 + 50 * place, 0], size: [34, 34], radius: 17, color }),
      ),
      rectangle({ size: [220, 70], radius: 12, color: WHITE }),
    ],
    position: [420, ROWS[2]],
    opacity: [
      { at: 46, value: [0] },
      { at: 56, value: [100] },
      { at: 100, value: [100] },
      { at: 108, value: [0] },
    ],
  },
  ground,
]);
