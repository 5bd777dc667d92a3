import type { ViewStyle } from 'react-native';
import type { TipTypes } from './tip-types';

/** In the window. */
export interface TipPlace {
  tipStyle: ViewStyle;
  /** In the tip. */
  arrowStyle: ViewStyle;
}

export interface MakeTipProps {
  type: TipTypes;
  /** Of the step in its tour. */
  index: number;
  /** Tells the place at which the tip is to be shown, or nothing while that is not on the screen. */
  tipStyleGetter: (show: (place: TipPlace) => void) => void;
  onAppear?: () => void;
  /** When the user goes on from this step, or back. */
  onPositiveCallback?: () => void;
  onNegativeCallback?: () => void;
  /** Milliseconds that what is shown needs to come to rest. */
  delay?: number;
}

/** A step of a guided tour, which is part of it for as long as this is mounted. */
export function MakeTip(_: MakeTipProps): null {
  return null;
}
