/*
 * Computes small landscape pictures point by point and encodes them as PNG. The edges of the hills
 * are worked out once for each column; then the callback handed to the encoder decides for each
 * point whether it shows a hill, the sun or the sky. Nothing is random: shapes depend only on the
 * length of the name, so names of equal length differ in their colors alone.
 */
import { type Color, png } from './png';

interface Landscape {
  readonly words: string;
  /** Above and at the horizon. */
  readonly sky: readonly [Color, Color];
  readonly sun: Color;
  /** From the farthest hill to the nearest. */
  readonly hills: readonly Color[];
}

/** The pictures that the image search finds. */
export const LANDSCAPES = {
  morning: {
    words: 'morning hills green spring',
    sky: [
      [150, 205, 240],
      [255, 236, 200],
    ],
    sun: [255, 250, 225],
    hills: [
      [160, 200, 170],
      [105, 165, 120],
      [55, 115, 80],
    ],
  },
  sunset: {
    words: 'sunset evening sea orange',
    sky: [
      [70, 60, 120],
      [255, 150, 90],
    ],
    sun: [255, 225, 150],
    hills: [
      [150, 80, 110],
      [95, 50, 90],
      [45, 30, 65],
    ],
  },
  night: {
    words: 'night moon mountains blue',
    sky: [
      [10, 14, 40],
      [50, 70, 130],
    ],
    sun: [240, 240, 220],
    hills: [
      [45, 60, 105],
      [28, 38, 75],
      [12, 18, 42],
    ],
  },
  desert: {
    words: 'desert sand dunes warm',
    sky: [
      [120, 190, 230],
      [250, 225, 180],
    ],
    sun: [255, 255, 235],
    hills: [
      [235, 190, 130],
      [215, 155, 95],
      [180, 115, 70],
    ],
  },
  winter: {
    words: 'winter snow mountains white',
    sky: [
      [150, 180, 210],
      [235, 240, 248],
    ],
    sun: [255, 255, 255],
    hills: [
      [215, 225, 238],
      [235, 240, 248],
      [250, 252, 255],
    ],
  },
  forest: {
    words: 'forest mist trees dark',
    sky: [
      [180, 200, 195],
      [225, 230, 215],
    ],
    sun: [245, 245, 225],
    hills: [
      [140, 165, 150],
      [80, 115, 95],
      [30, 60, 48],
    ],
  },
} as const satisfies Readonly<Record<string, Landscape>>;
export type LandscapeName = keyof typeof LANDSCAPES;

const WIDTH = 640;
const HEIGHT = 420;

/**
 * Part 0 gives the first color and 1 the second; callers keep it in between, since channels past 0
 * to 255 would wrap when stored as bytes.
 */
const mix = ([a, b, c]: Color, [x, y, z]: Color, part: number): Color => [
  a + (x - a) * part,
  b + (y - b) * part,
  c + (z - c) * part,
];

export function drawLandscape(name: LandscapeName): Buffer {
  const { sky, sun, hills }: Landscape = LANDSCAPES[name];
  // "night" gives 35, and 35 % 5 = 0 puts the sun at 640 * 0.25 = 160; the farthest right it can
  // stand is 0.65 of the width.
  const seed = name.length * 7;
  const [sunX, sunY] = [WIDTH * (0.25 + (seed % 5) / 10), HEIGHT * 0.32];
  // Heights count downwards from the top. The three hills center on 231, 294 and 357 and swing by
  // at most 37.5; a fourth would center on the bottom edge, at 420.
  const edges = hills.map((_, hill) =>
    Array.from({ length: WIDTH }, (_, x) => {
      const slope = Math.sin(x / (95 - 15 * hill) + seed * (hill + 1));
      const detail = Math.sin(x / 31 + seed + hill * 5) / 4;
      return HEIGHT * (0.55 + 0.15 * hill) + (slope + detail) * 30;
    }),
  );
  return png(WIDTH, HEIGHT, (x, y) => {
    // Hills overlap, so the last match is the nearest one. Above all edges the index is -1, which
    // yields no color and leaves the point to the sky.
    const hill = edges.findLastIndex((edge) => y > (edge[x] ?? 0));
    const color = hills[hill];
    if (color) return color;
    const distance = Math.hypot(x - sunX, y - sunY);
    if (distance < 34) return sun;
    // The glow fades to nothing 260 points from the sun; halfway, at 130, it is 0.225.
    const glow = Math.max(0, 1 - distance / 260) * 0.45;
    // The horizon color is reached at y = 252 and held below, where a dip in the farthest hill can
    // still show sky.
    return mix(mix(sky[0], sky[1], Math.min(1, y / (HEIGHT * 0.6))), sun, glow);
  });
}
