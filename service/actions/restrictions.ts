import type { Restriction } from '../records/boards';

const DOTS_PER_INCH = 300;
const inches = (width: number, height: number) =>
  [Math.round(width * DOTS_PER_INCH), Math.round(height * DOTS_PER_INCH)] as const;
const centimetres = (width: number, height: number) => inches(width / 2.54, height / 2.54);

const FIXED_SIZES: Readonly<Record<string, readonly [width: number, height: number]>> = {
  smartboard: [3840, 2160],
  desktop: [1920, 1080],
  tablet: [768, 1024],
  mobile: [360, 800],
  a3: centimetres(29, 42),
  a4: centimetres(21, 29.7),
  a5: centimetres(14.8, 21),
  tabloid: inches(11, 17),
  letter: inches(8.5, 11),
};

/** Requests name the kind of restriction only; the sizes that belong to it are known here. */
export function restrictionOf(type: string, fixedType: string): Restriction | undefined {
  if (type === 'vertical') return { type, fixedType: '', width: 1920, height: 0 };
  if (type === 'horizontal') return { type, fixedType: '', width: 0, height: 1080 };
  const size = type === 'fixed' ? FIXED_SIZES[fixedType] : undefined;
  return size && { type: 'fixed', fixedType, width: size[0], height: size[1] };
}
