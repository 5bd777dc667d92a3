import type * as pb from '#protocol';
import { boardSize } from '#protocol';

/** How a board's canvas is bounded; an infinite one grows in every direction. */
export const boardRestrictedTypes = {
  Horizontal: 'horizontal',
  Vertical: 'vertical',
  Fixed: 'fixed',
  Infinite: 'infinite',
} as const;
export type BoardRestrictedType = (typeof boardRestrictedTypes)[keyof typeof boardRestrictedTypes];

const restrictionNames: ReadonlySet<unknown> = new Set(Object.values(boardRestrictedTypes));

/** Hosts and services may send any text: what is no restriction is left out. */
export const toRestrictedType = (text: unknown): BoardRestrictedType | undefined =>
  restrictionNames.has(text) ? (text as BoardRestrictedType) : undefined;

/** The numbers that the native canvas takes. */
export const canvasRestrictionType = { Infinite: 0, Horizontal: 1, Vertical: 2, Fixed: 3 } as const;
export type CanvasRestrictionType =
  (typeof canvasRestrictionType)[keyof typeof canvasRestrictionType];

export interface CanvasRestriction {
  type: CanvasRestrictionType;
  width: number;
  height: number;
}

/** What boards that no service makes remember of how they are bounded. */
export interface Bounds {
  restrictedType?: BoardRestrictedType;
  restrictedWidth?: number;
  restrictedHeight?: number;
}

/** Nothing for an infinite board. */
export function boundsOf(wanted: {
  restrictedType?: BoardRestrictedType;
  fixedType?: string;
}): Bounds {
  const { restrictedType, fixedType } = wanted;
  const size = boardSize(restrictedType, fixedType);
  return size ? { restrictedType, restrictedWidth: size.width, restrictedHeight: size.height } : {};
}

export const canvasRestrictionUtils = {
  /** A board that lacks the size by which it is bounded counts as infinite. */
  boardToRestriction(restrictedType?: string, width = 0, height = 0): CanvasRestriction {
    const { Infinite, Horizontal, Vertical, Fixed } = canvasRestrictionType;
    if (restrictedType === 'vertical' && width) return { type: Vertical, width, height: 0 };
    if (restrictedType === 'horizontal' && height) return { type: Horizontal, width: 0, height };
    if (restrictedType === 'fixed' && width && height) return { type: Fixed, width, height };
    return { type: Infinite, width: 0, height: 0 };
  },

  pbBoardToRestrictedType(board: pb.Board): Exclude<BoardRestrictedType, 'infinite'> | undefined {
    return restrictedTypes.get(board.getRestrictedType());
  },
};

const restrictedTypes: ReadonlyMap<number, Exclude<BoardRestrictedType, 'infinite'>> = new Map([
  [1, 'horizontal'],
  [2, 'vertical'],
  [3, 'fixed'],
]);
