import { use, useEffect } from 'react';
import type { ViewStyle } from 'react-native';
import { TipContext } from './tip-context';
import type { TourType } from './tip-types';

/** In the window. */
export interface TipPlace {
  tipStyle: ViewStyle;
  /** In the tip, which points at nothing without it. */
  arrowStyle?: ViewStyle;
}

export interface MakeTipProps {
  type: TourType;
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
export function MakeTip({ type, index, ...data }: MakeTipProps): null {
  // Views are also drawn where nobody is guided.
  const tour = use(TipContext)?.[type];
  // Registered anew each time it is drawn, as its functions are those of that time.
  useEffect(() => {
    tour?.registerTipViewData(index, data);
    return () => tour?.unregisterTipViewData(index);
  });
  return null;
}
