import { useContext, useEffect, useEffectEvent, useState } from 'react';
import { LayoutAnimation } from 'react-native';
import { animationConfigs, DimensionContext } from '../kit';
import type { TipPlace } from './make-tip';
import type { TourState } from './tip-context';

/** Where the card of a step stands. It stays at the last step's place until that is known. */
export function useTipPlace({ tipViewData }: TourState, index: number): TipPlace | undefined {
  const { windowWidth, windowHeight } = useContext(DimensionContext);
  const [place, setPlace] = useState<TipPlace>();

  const appear = useEffectEvent(() => tipViewData.get(index)?.onAppear?.());
  // biome-ignore lint/correctness/useExhaustiveDependencies: each step appears once
  useEffect(() => appear(), [index]);

  const measure = useEffectEvent((show: (place: TipPlace) => void) =>
    tipViewData.get(index)?.tipStyleGetter(show),
  );
  const delayOf = useEffectEvent(() => tipViewData.get(index)?.delay ?? 0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: with the window all places change
  useEffect(() => {
    let isWanted = true;
    const timer = setTimeout(
      () =>
        measure((measured) => {
          if (!isWanted) return;
          LayoutAnimation.configureNext(animationConfigs.quickSpring);
          setPlace(measured);
        }),
      delayOf(),
    );
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [index, windowWidth, windowHeight]);
  return place;
}
