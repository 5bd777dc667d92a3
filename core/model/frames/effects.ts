/** Effects that have no direction. */
export const EffectTypes = { NOEFFECT: 'kNone', DISSOLVE: 'kDissolve' } as const;
export type EffectTypes = (typeof EffectTypes)[keyof typeof EffectTypes];

export const DirectionEffectTypes = {
  MOVEIN: 'kMoveIn',
  MOVEOUT: 'kMoveOut',
  PUSH: 'kPush',
  SLIDEIN: 'kSlideIn',
  SLIDEOUT: 'kSlideOut',
} as const;
export type DirectionEffectTypes = (typeof DirectionEffectTypes)[keyof typeof DirectionEffectTypes];

/**
 * These are screen directions; the service calls the last two "top" and "bottom" instead of up and
 * down.
 */
export const EffectDirections = {
  LEFT: 'kLeft',
  RIGHT: 'kRight',
  UP: 'kUp',
  DOWN: 'kDown',
} as const;
export type EffectDirections = (typeof EffectDirections)[keyof typeof EffectDirections];

/**
 * The same text as EffectTypes.NOEFFECT, so the compiler cannot notice when the two are swapped.
 */
export const EffectNoDirection = 'kNone';

export type FrameEffect = EffectTypes | DirectionEffectTypes;
export type FrameDirection = EffectDirections | typeof EffectNoDirection;

/** The service's name of a transition → the effect of native view and animations. */
export const jsonTransitionMap = {
  none: 'kNone',
  dissolve: 'kDissolve',
  move_in: 'kMoveIn',
  move_out: 'kMoveOut',
  push: 'kPush',
  slide_in: 'kSlideIn',
  slide_out: 'kSlideOut',
} as const satisfies Record<string, FrameEffect>;
export type TransitionName = keyof typeof jsonTransitionMap;

/**
 * There is no entry for a missing direction: an empty name finds nothing here and becomes
 * EffectNoDirection in from-service.ts.
 */
export const jsonDirectionMap = {
  left: 'kLeft',
  right: 'kRight',
  top: 'kUp',
  bottom: 'kDown',
} as const satisfies Record<string, EffectDirections>;
export type DirectionName = keyof typeof jsonDirectionMap;

/**
 * The reverse of jsonTransitionMap, so "slide_in" becomes "kSlideIn" and then "slide_in" again.
 * The Record type makes the compiler demand a name for each FrameEffect, so an effect added above
 * does not compile until it has one here.
 */
export const effectTypeMap: Readonly<Record<FrameEffect, TransitionName>> = {
  kNone: 'none',
  kDissolve: 'dissolve',
  kMoveIn: 'move_in',
  kMoveOut: 'move_out',
  kPush: 'push',
  kSlideIn: 'slide_in',
  kSlideOut: 'slide_out',
};

/** An effect without direction has the empty name. */
export const effectDirectionMap: Readonly<Record<FrameDirection, DirectionName | ''>> = {
  kNone: '',
  kLeft: 'left',
  kRight: 'right',
  kUp: 'top',
  kDown: 'bottom',
};
