import { type Mark, pointsIn } from '#drawing';

type MarkOf<Kind extends Mark['kind']> = Extract<Mark, { kind: Kind }>;

/** A stroke as small pictures show it: of one width, and without the curves between its points. */
export function asLine({ points, pressures, color, width }: MarkOf<'stroke'>): MarkOf<'line'> {
  const places = pointsIn(points);
  const [x = 0, y = 0] = points;
  const pressure = pressures.reduce((sum, each) => sum + each, 0) / pressures.length;
  return {
    kind: 'line',
    // A line without any length would not be drawn, but a dot is meant.
    points: places.length === 1 ? [...places, [x + 0.1, y]] : places,
    color,
    width: pressures.length === 0 ? width : width * Math.sqrt(pressure),
  };
}
