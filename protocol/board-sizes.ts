const DOTS_PER_INCH = 300;
const inches = (width: number, height: number) => ({
  width: Math.round(width * DOTS_PER_INCH),
  height: Math.round(height * DOTS_PER_INCH),
});
const centimetres = (width: number, height: number) => inches(width / 2.54, height / 2.54);

const fixedSizes = {
  smartboard: { width: 3840, height: 2160 },
  desktop: { width: 1920, height: 1080 },
  tablet: { width: 768, height: 1024 },
  mobile: { width: 360, height: 800 },
  a3: centimetres(29, 42),
  a4: centimetres(21, 29.7),
  a5: centimetres(14.8, 21),
  tabloid: inches(11, 17),
  letter: inches(8.5, 11),
};

/** In the order of the numbers that stand for them in messages, after that of no fixed size. */
export const fixedBoardTypes: readonly string[] = Object.keys(fixedSizes);

/** Whoever makes a bounded board names only its kind. A side without a bound is 0. */
export function boardSize(
  restrictedType = '',
  fixedType = '',
): { width: number; height: number } | undefined {
  if (restrictedType === 'vertical') return { width: 1920, height: 0 };
  if (restrictedType === 'horizontal') return { width: 0, height: 1080 };
  if (restrictedType !== 'fixed' || !Object.hasOwn(fixedSizes, fixedType)) return undefined;
  return fixedSizes[fixedType as keyof typeof fixedSizes];
}
