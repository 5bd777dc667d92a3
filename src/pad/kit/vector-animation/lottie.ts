/** The few parts of Lottie's format of which the application's own animations are made. */

type Point = readonly number[];

export interface Keyframe {
  /** In frames, from the start of the animation. */
  readonly at: number;
  readonly value: Point;
  /** How the value goes on from here. */
  readonly pace?: 'eased' | 'linear';
}

const paces = {
  eased: { o: { x: 0.33, y: 0 }, i: { x: 0.67, y: 1 } },
  linear: { o: { x: 0, y: 0 }, i: { x: 1, y: 1 } },
};

/** One value, or several between which it changes. */
export type Changing = Point | readonly Keyframe[];

const isAnimated = (value: Changing): value is readonly Keyframe[] => typeof value[0] === 'object';

const property = (value: Changing) =>
  isAnimated(value)
    ? { a: 1, k: value.map(({ at, value: s, pace = 'eased' }) => ({ t: at, s, ...paces[pace] })) }
    : { a: 0, k: value.length === 1 ? value[0] : value };

const colorOf = (hex: string) =>
  [1, 3, 5].map((at) => Number.parseInt(hex.slice(at, at + 2), 16) / 255).concat(1);

const stroke = (color: string, width: Changing) => ({
  ty: 'st',
  c: property(colorOf(color)),
  o: property([100]),
  w: property(width),
  lc: 2,
  lj: 2,
});
const fill = (color: string) => ({
  ty: 'fl',
  c: property(colorOf(color)),
  o: property([100]),
  r: 1,
});

const group = (...items: object[]) => ({
  ty: 'gr',
  it: [
    ...items,
    {
      ty: 'tr',
      p: property([0, 0]),
      a: property([0, 0]),
      s: property([100, 100]),
      r: property([0]),
      o: property([100]),
    },
  ],
});

interface RectangleLook {
  /** Of its middle. */
  readonly at?: Point;
  readonly size: Point;
  readonly radius?: number;
  readonly color: string;
  readonly outline?: { readonly color: string; readonly width: Changing };
}

export const rectangle = ({ at = [0, 0], size, radius = 0, color, outline }: RectangleLook) =>
  group(
    { ty: 'rc', p: property(at), s: property(size), r: property([radius]) },
    ...(outline ? [stroke(outline.color, outline.width)] : []),
    fill(color),
  );

/** A line through points, each with where its curve leaves it and from where it comes in. */
interface Line {
  readonly points: readonly Point[];
  readonly out?: readonly Point[];
  readonly in?: readonly Point[];
  readonly closed?: boolean;
}

const straight = ({ points }: Line) => points.map(() => [0, 0]);

export const lines = (color: string, width: number, ...drawn: readonly Line[]) =>
  group(
    ...drawn.map((line) => ({
      ty: 'sh',
      ks: {
        a: 0,
        k: {
          v: line.points,
          o: line.out ?? straight(line),
          i: line.in ?? straight(line),
          c: line.closed ?? false,
        },
      },
    })),
    stroke(color, [width]),
  );

export interface Layer {
  readonly name: string;
  /** What it shows. A layer without it only carries others. */
  readonly shapes?: readonly object[];
  /** Against the layer that carries it. */
  readonly position: Changing;
  readonly opacity?: Changing;
  /** In hundredths, across and down. */
  readonly scale?: Changing;
  readonly carriedBy?: string;
}

interface Stage {
  readonly width: number;
  readonly height: number;
  /** In frames. */
  readonly length: number;
  readonly framesPerSecond?: number;
}

export interface LottieDocument {
  readonly v: string;
  readonly fr: number;
  readonly ip: number;
  readonly op: number;
  readonly w: number;
  readonly h: number;
  readonly nm: string;
  readonly ddd: 0;
  readonly assets: readonly [];
  readonly layers: readonly object[];
}

/** The uppermost layer comes first. */
export function animation(
  name: string,
  { width, height, length, framesPerSecond = 60 }: Stage,
  layers: readonly Layer[],
): LottieDocument {
  const numberOf = (wanted?: string) => 1 + layers.findIndex((layer) => layer.name === wanted);
  return {
    v: '4.8.0',
    fr: framesPerSecond,
    ip: 0,
    op: length,
    w: width,
    h: height,
    nm: name,
    ddd: 0,
    assets: [],
    layers: layers.map(({ name: nm, shapes, carriedBy, ...own }, index) => ({
      ddd: 0,
      ind: index + 1,
      ty: shapes ? 4 : 3,
      nm,
      sr: 1,
      ...(carriedBy && { parent: numberOf(carriedBy) }),
      ks: {
        o: property(own.opacity ?? [100]),
        r: property([0]),
        p: property(own.position),
        a: property([0, 0, 0]),
        s: property(own.scale ?? [100, 100]),
      },
      ao: 0,
      ...(shapes && { shapes }),
      ip: 0,
      op: length,
      st: 0,
      bm: 0,
    })),
  };
}
