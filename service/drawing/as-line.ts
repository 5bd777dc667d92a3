import { type Mark, pointsIn } from '#drawing';

type MarkOf<Kind extends Mark['kind']> = Extract<Mark, { kind: Kind }>;

/** A stroke as small pictures show it: of one width, and without the curves between its points. */
export function asLine({ points, pressures, color, width }: MarkOf<'stroke'>): MarkOf<'line'> {
  const places = pointsIn(points);
  const pressure = pressures.reduce((sum, each) => sum + each, 0) / pressures.length;
  return {
    kind: 'line',
    // A dot is a line that ends where it begins.
    points: places.length === 1 ? [...places, ...places] : places,
    color,
    width: pressures.length === 0 ? width : width * Math.sqrt(pressure),
  };
}
