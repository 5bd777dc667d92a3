import * as pb from '#protocol';
import type { Point } from './geometry';

const { Kind } = pb.Shape;

/** Corners in parts of the width and height, from the centre. */
const CORNERS: Readonly<Record<number, readonly Point[]>> = {
  [Kind.POLYGON3]: [
    [0, -0.5],
    [0.5, 0.5],
    [-0.5, 0.5],
  ],
  [Kind.POLYGON4]: [
    [0, -0.5],
    [0.5, 0],
    [0, 0.5],
    [-0.5, 0],
  ],
  [Kind.RIGHTTRIANGLE]: [
    [-0.5, -0.5],
    [0.5, 0.5],
    [-0.5, 0.5],
  ],
  [Kind.PARALLELOGRAM]: [
    [-0.3, -0.5],
    [0.5, -0.5],
    [0.3, 0.5],
    [-0.5, 0.5],
  ],
  [Kind.TRAPEZOID]: [
    [-0.3, -0.5],
    [0.3, -0.5],
    [0.5, 0.5],
    [-0.5, 0.5],
  ],
  [Kind.STAR]: Array.from({ length: 10 }, (_, index) => {
    const angle = (index / 10) * 2 * Math.PI - Math.PI / 2;
    const radius = index % 2 === 0 ? 0.5 : 0.2;
    // Drawn out, as a star of equal sides leaves a part of its frame empty.
    return [(Math.cos(angle) * radius) / 0.951, (Math.sin(angle) * radius + 0.5) / 0.9045 - 0.5];
  }),
};

const RECTANGLE: readonly Point[] = [
  [-0.5, -0.5],
  [0.5, -0.5],
  [0.5, 0.5],
  [-0.5, 0.5],
];

/** Of a whole ellipse: enough for one that is larger than any screen. */
const MOST_PIECES = 2000;

/** A part of an ellipse in straight pieces, so short that nobody sees them at any zoom. */
function arc([x, y]: Point, [radiusX, radiusY]: Point, from: number, to: number): Point[] {
  const density = 2 + Math.sqrt(Math.max(radiusX, radiusY, 0)) * 1.5;
  const pieces = Math.ceil((to - from) * Math.min(density, MOST_PIECES / (2 * Math.PI)));
  return Array.from({ length: pieces + 1 }, (_, index) => {
    const angle = from + ((to - from) * index) / pieces;
    return [x + Math.cos(angle) * radiusX, y + Math.sin(angle) * radiusY];
  });
}

function roundedRectangle(width: number, height: number): Point[] {
  const radius = Math.min(width, height) / 6;
  const [x, y] = [width / 2 - radius, height / 2 - radius];
  const turn = Math.PI / 2;
  const corner = (centre: Point, from: number) => arc(centre, [radius, radius], from, from + turn);
  return [
    ...corner([x, y], 0),
    ...corner([-x, y], turn),
    ...corner([-x, -y], 2 * turn),
    ...corner([x, -y], 3 * turn),
  ];
}

/** How far a barrel's lid reaches down from its upper edge, at most. */
const lidOf = (width: number, height: number): Point => [width / 2, Math.min(height, width) / 8];

function barrel(width: number, height: number): Point[] {
  const radii = lidOf(width, height);
  const y = height / 2 - radii[1];
  return [...arc([0, y], radii, 0, Math.PI), ...arc([0, -y], radii, Math.PI, 2 * Math.PI)];
}

/** The corners of a shape, from its centre; round ones have many. */
export function outlineOf(kind: pb.Shape.Kind, [width, height]: Point): readonly Point[] {
  if (kind === Kind.ELLIPSE) return arc([0, 0], [width / 2, height / 2], 0, 2 * Math.PI);
  if (kind === Kind.ROUNDEDRECTANGLE) return roundedRectangle(width, height);
  if (kind === Kind.BARREL) return barrel(width, height);
  return (CORNERS[kind] ?? RECTANGLE).map(([x, y]) => [x * width, y * height]);
}

/** Lines that a shape has inside of its outline: the front of a barrel's lid. */
export function innerLineOf(kind: pb.Shape.Kind, [width, height]: Point): readonly Point[] {
  if (kind !== Kind.BARREL) return [];
  const radii = lidOf(width, height);
  return arc([0, radii[1] - height / 2], radii, 0, Math.PI);
}
