import { fixedColors, type LottieDocument, lottie, uiColors } from '../../../kit';

const { animation, lines, rectangle } = lottie;
type Changing = lottie.Changing;
type Keyframe = lottie.Keyframe;

/*
 * How one frame of a presentation gives way to the next, as small animations: frame A in grey, and
 * frame B in the application's colour.
 */

const SCENE = { width: 726, height: 300, length: 200 };
const MIDDLE = { x: 363, y: 150 };
const START = 20;
/** From here on everything goes back to where it began. */
const RETURN = 125;
const BACK = 134;

const [GREY, OUTLINE, LETTER] = ['#363636', uiColors.gray3, uiColors.gray5];

const ground = {
  name: 'ground',
  shapes: [rectangle({ size: [SCENE.width, SCENE.height], color: GREY })],
  position: [MIDDLE.x, MIDDLE.y],
};

const letters = {
  A: lines(
    LETTER,
    4,
    {
      points: [
        [-11, 13],
        [0, -13],
        [11, 13],
      ],
    },
    {
      points: [
        [-7, 4],
        [7, 4],
      ],
    },
  ),
  B: lines(
    LETTER,
    4,
    {
      points: [
        [-8, -13],
        [1, -13],
        [1, -1],
        [-8, -1],
      ],
      out: [
        [0, 0],
        [8, 0],
        [0, 0],
        [0, 0],
      ],
      in: [
        [0, 0],
        [0, 0],
        [8, 0],
        [0, 0],
      ],
    },
    {
      points: [
        [-8, -13],
        [-8, 13],
        [2, 13],
        [2, -1],
      ],
      out: [
        [0, 0],
        [0, 0],
        [9, 0],
        [0, 0],
      ],
      in: [
        [0, 0],
        [0, 0],
        [0, 0],
        [9, 0],
      ],
    },
  ),
};

/** There by the end of the transition, and back again. */
const thereAndBack = (
  from: readonly number[],
  to: readonly number[],
  end: number,
  { pace = 'eased', back = BACK }: { pace?: Keyframe['pace']; back?: number } = {},
): readonly Keyframe[] => [
  { at: START, value: from, pace },
  { at: end, value: to },
  { at: RETURN, value: to, pace },
  { at: back, value: from },
];

interface FramePart {
  readonly position: Changing;
  readonly outline: Changing;
  readonly opacity?: Changing;
  readonly letterOpacity?: Changing;
}

function frame(letter: 'A' | 'B', { position, outline, opacity, letterOpacity }: FramePart) {
  const color = letter === 'A' ? GREY : fixedColors.application;
  const box = rectangle({
    size: [210, 138],
    radius: 3,
    color,
    outline: { color: OUTLINE, width: outline },
  });
  const carried = { position: [0, 0], carriedBy: letter };
  return [
    { name: letter, position },
    { ...carried, name: `letter ${letter}`, shapes: [letters[letter]], opacity: letterOpacity },
    { ...carried, name: `box ${letter}`, shapes: [box], opacity },
  ];
}

/** The next frame appears where the current one is. */
function fade(name: string, end: number): LottieDocument {
  const opacity = thereAndBack([0], [100], end, {
    pace: name === 'dissolve' ? 'eased' : 'linear',
    back: 127,
  });
  const here = { position: [MIDDLE.x, MIDDLE.y], outline: [3] };
  return animation(name, SCENE, [
    ...frame('B', { ...here, opacity, letterOpacity: opacity }),
    ...frame('A', here),
    ground,
  ]);
}

type Axis = 'x' | 'y';

interface Motion {
  readonly axis: Axis;
  /** The frame that lies above the other. */
  readonly upper: 'A' | 'B';
  /** Where the current frame goes, and from where the next one comes; else they stay. */
  readonly to?: number;
  readonly from?: number;
  /** The frame below is dim at its far end. */
  readonly dim?: 'A' | 'B';
  readonly end?: number;
}

const DIM = [20];
const BRIGHT = [100];

function motion(name: string, { axis, upper, to, from, dim, end = 50 }: Motion): LottieDocument {
  const place = (at: number) => (axis === 'x' ? [at, MIDDLE.y] : [MIDDLE.x, at]);
  const rest = MIDDLE[axis];
  const way = (start = rest, stop = rest) =>
    start === stop ? place(rest) : thereAndBack(place(start), place(stop), end);
  const linear = { pace: 'linear' } as const;
  const dimmed = thereAndBack(BRIGHT, DIM, axis === 'x' ? 51 : 45, linear);
  const rising = thereAndBack(DIM, BRIGHT, end, linear);
  const current = frame('A', {
    position: way(rest, to),
    outline: thereAndBack([3], [0.5], end, linear),
    ...(dim === 'A' && { opacity: dimmed, ...(axis === 'y' && { letterOpacity: dimmed }) }),
  });
  const next = frame('B', {
    position: way(from, rest),
    outline: thereAndBack([0.5], [3], end, linear),
    ...(dim === 'B' && { opacity: rising, letterOpacity: rising }),
  });
  const frames = upper === 'A' ? [...current, ...next] : [...next, ...current];
  return animation(name, SCENE, [...frames, ground]);
}

/** Vertical ways are shorter. */
const SHORT = 45;

const moveIn = { upper: 'B' } as const;
const moveOut = { upper: 'A' } as const;
const slideIn = { upper: 'B', dim: 'A' } as const;
const slideOut = { upper: 'A', dim: 'B' } as const;

const motions: Readonly<Record<string, Motion>> = {
  'kMoveIn-kLeft': { ...moveIn, axis: 'x', from: 579 },
  'kMoveIn-kRight': { ...moveIn, axis: 'x', from: 147 },
  'kMoveIn-kUp': { ...moveIn, axis: 'y', from: 294, end: SHORT },
  'kMoveIn-kDown': { ...moveIn, axis: 'y', from: 7, end: SHORT },
  'kMoveOut-kLeft': { ...moveOut, axis: 'x', to: 147 },
  'kMoveOut-kRight': { ...moveOut, axis: 'x', to: 578 },
  'kMoveOut-kUp': { ...moveOut, axis: 'y', to: 6, end: SHORT },
  'kMoveOut-kDown': { ...moveOut, axis: 'y', to: 293, end: SHORT },
  'kPush-kLeft': { ...moveOut, axis: 'x', to: 147, from: 575 },
  'kPush-kRight': { ...moveOut, axis: 'x', to: 578, from: 147 },
  'kPush-kUp': { ...moveOut, axis: 'y', to: 6, from: 294 },
  'kPush-kDown': { ...moveOut, axis: 'y', to: 294, from: 6 },
  'kSlideIn-kLeft': { ...slideIn, axis: 'x', to: 283, from: 579 },
  'kSlideIn-kRight': { ...slideIn, axis: 'x', to: 443, from: 147 },
  'kSlideIn-kUp': { ...slideIn, axis: 'y', to: 70, from: 294, end: SHORT },
  'kSlideIn-kDown': { ...slideIn, axis: 'y', to: 230, from: 6, end: SHORT },
  'kSlideOut-kLeft': { ...slideOut, axis: 'x', to: 147, from: 483 },
  'kSlideOut-kRight': { ...slideOut, axis: 'x', to: 579, from: 236 },
  // Unlike all others these two go against their arrow.
  'kSlideOut-kUp': { ...slideOut, axis: 'y', to: 294, from: 54, end: SHORT },
  'kSlideOut-kDown': { ...slideOut, axis: 'y', to: 5, from: 242, end: SHORT },
};

/** Within a page the view only wanders from one part of it to the next. */
const pan = animation('pan', { ...SCENE, length: 260 }, [
  {
    name: 'view',
    shapes: [
      rectangle({
        size: [126, 83],
        radius: 3,
        color: fixedColors.application,
        outline: { color: OUTLINE, width: [3] },
      }),
    ],
    position: [
      { at: 20, value: [258, 119] },
      { at: 50, value: [403, 119] },
      { at: 100, value: [403, 119] },
      { at: 130, value: [403, 199] },
      { at: 176, value: [403, 199] },
      { at: 189, value: [258, 119] },
    ],
  },
  { name: 'page', position: [MIDDLE.x, MIDDLE.y] },
  { name: 'letter', carriedBy: 'page', position: [180, -98], shapes: [letters.A] },
  {
    name: 'box',
    carriedBy: 'page',
    position: [0, 0],
    shapes: [
      rectangle({
        size: [408, 244],
        radius: 3,
        color: GREY,
        outline: { color: OUTLINE, width: [0.5] },
      }),
    ],
  },
  ground,
]);

/** By effect, "-" and direction. */
export const EffectMap: Readonly<Record<string, LottieDocument>> = {
  'kPan-kNone': pan,
  'kNone-kNone': fade('none', 24),
  'kDissolve-kNone': fade('dissolve', 49),
  ...Object.fromEntries(Object.entries(motions).map(([key, way]) => [key, motion(key, way)])),
};
