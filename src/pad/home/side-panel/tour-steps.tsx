import type { RefObject } from 'react';
import type { View } from 'react-native';
import { ResponsiveTypes, useResponsiveType } from '../../kit';
import { MakeTip, TipTypes } from '../../tours';

/** What the steps of the tour tell of, from the top of the column. */
const steps = [
  { index: 2, below: 108 },
  { index: 3, below: 252 },
  { index: 4, below: 318 },
];

export function FolderTourSteps({ column }: { column: RefObject<View | null> }) {
  // There the column is put away.
  if (useResponsiveType() === ResponsiveTypes.Narrow) return null;
  return steps.map(({ index, below }) => (
    <MakeTip
      key={index}
      type={TipTypes.BROWSER}
      index={index}
      tipStyleGetter={(show) =>
        column.current?.measureInWindow((x, y, width) =>
          show({
            tipStyle: { left: x + width, top: y + below },
            arrowStyle: { left: -6, top: 39 },
          }),
        )
      }
    />
  ));
}
