/*
 * Places the tour's tips for the home: index 0 at a fixed height in the middle, index 1 under the
 * new-board group, and the last ones under the user's controls. A tip that belongs to a group
 * measures it when its style is asked for and passes the result to `show`. If the ref is empty by
 * then, `show` is not called.
 */
import type { RefObject } from 'react';
import type { View } from 'react-native';
import { MakeTip, TipTypes } from '../../tours';

interface TopBarTourStepsProps {
  /** What belongs to the user stands elsewhere. */
  isNarrow: boolean;
  newBoards: RefObject<View | null>;
  /** What belongs to the user. */
  ownThings: RefObject<View | null>;
}

const upwards = { transform: [{ rotate: '90deg' }] };

/**
 * Both stand at the same height, 48 apart: a group at y 12 that is 40 high gives top 12 + 40 + 24
 * = 76. When narrow, `slice(0, 1)` keeps index 5 alone, without an arrow style.
 */
const lastSteps = [
  { index: 5, right: 56 },
  { index: 6, right: 8 },
];

/** The tour through the home begins in the middle, and ends with what belongs to the user. */
export const TopBarTourSteps = ({ isNarrow, newBoards, ownThings }: TopBarTourStepsProps) => (
  <>
    <MakeTip
      type={TipTypes.BROWSER}
      index={0}
      tipStyleGetter={(show) => show({ tipStyle: { alignSelf: 'center', top: 200 } })}
    />
    <MakeTip
      type={TipTypes.BROWSER}
      index={1}
      tipStyleGetter={(show) =>
        newBoards.current?.measureInWindow((x, y, _width, height) =>
          show({
            tipStyle: { left: x - 23, top: y + height + 24 },
            arrowStyle: { left: 40, top: -8, ...upwards },
          }),
        )
      }
    />
    {lastSteps.slice(0, isNarrow ? 1 : undefined).map(({ index, right }) => (
      <MakeTip
        key={index}
        type={TipTypes.BROWSER}
        index={index}
        tipStyleGetter={(show) =>
          ownThings.current?.measureInWindow((_x, y, _width, height) =>
            show({
              tipStyle: { right, top: y + height + 24 },
              arrowStyle: isNarrow ? undefined : { right: 29, top: -8, ...upwards },
            }),
          )
        }
      />
    ))}
  </>
);
