/*
 * Places the tip by measuring the mark at the moment the tip asks for its style; without a mounted
 * mark, show isn't called.
 */
import { type RefObject, useContext } from 'react';
import type { View } from 'react-native';
import { DimensionContext } from '../../../kit';
import { MakeTip, TipTypes } from '../../../tours';

/** Shows those who don't join a presentation how they can do so later. */
export function PresentationTip({ markRef }: { markRef: RefObject<View | null> }) {
  // Turns a left edge into a right one: in a window of 1000, a mark at 900 with width 32 gives
  // right 68.
  const { windowWidth } = useContext(DimensionContext);
  return (
    <MakeTip
      type={TipTypes.PRESENTATION}
      index={0}
      tipStyleGetter={(show) =>
        markRef.current?.measureInWindow((x, _y, width) =>
          show({
            tipStyle: { right: windowWidth - x - width, top: 64, width: 360 },
            arrowStyle: { right: 19, top: -8, transform: [{ rotate: '90deg' }] },
          }),
        )
      }
    />
  );
}
