import type { FixedType, FixedUnit } from './tables';

export interface FixedSize {
  unit: FixedUnit;
  /** Of paper: the dots that an inch of it takes. */
  dpi?: number;
  width: number;
  height: number;
}

const paper = { unit: 'centimeter', dpi: 300 } as const;
const usPaper = { unit: 'inch', dpi: 300 } as const;
const screen = { unit: 'pixel' } as const;

/** The sizes of blank boards. A vertical one grows downwards, a horizontal one sideways. */
export const blankDefaults = {
  vertical: { width: 1920 },
  horizontal: { height: 1080 },
  fixed: {
    smartboard: { ...screen, width: 3840, height: 2160 },
    desktop: { ...screen, width: 1920, height: 1080 },
    tablet: { ...screen, width: 768, height: 1024 },
    mobile: { ...screen, width: 360, height: 800 },
    a3: { ...paper, width: 29, height: 42 },
    a4: { ...paper, width: 21, height: 29.7 },
    a5: { ...paper, width: 14.8, height: 21 },
    tabloid: { ...usPaper, width: 11, height: 17 },
    letter: { ...usPaper, width: 8.5, height: 11 },
  } satisfies Record<FixedType, FixedSize>,
} as const;
