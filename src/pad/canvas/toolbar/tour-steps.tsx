import type { RefObject } from 'react';
import type { View } from 'react-native';
import { MakeTip, type MakeTipProps, TipTypes } from '../../tours';
import { ToolModes } from './constants';
import { useMoveToolbar } from './habits/use-presentation-tools';
import { useBrushSetters, useLayoutInfoSetters } from './state';

/** How long the panels take to trade places. */
const TRADE = 350;

interface Frame {
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** Where the card of each step stands beside the toolbar. */
const places: readonly ((toolbar: Frame) => { left: number; top: number })[] = [
  ({ width, y }) => ({ left: width + 16, top: y + 48 }),
  ({ width, y }) => ({ left: width + 16, top: y + 48 }),
  ({ width, y }) => ({ left: width + 16, top: y - 16 }),
  ...Array.from({ length: 4 }, () => ({ width, y }: Frame) => ({ left: width + 48, top: y + 36 })),
  ({ width, y, height }) => ({ left: width + 16, top: y + height - 73 }),
];

const arrowStyle = { left: -6, top: 39 };

interface TourStepsProps {
  toolbar: RefObject<View | null>;
  toolMode: ToolModes;
  openPanel: (mode: ToolModes) => void;
}

/** The tour through the toolbar. It begins with everything in its usual place. */
export function TourSteps({ toolbar, toolMode, openPanel }: TourStepsProps) {
  const { startSetup } = useBrushSetters();
  const { closeAll } = useLayoutInfoSetters();
  const moveToolbar = useMoveToolbar();
  const deeds: Readonly<Record<number, Partial<MakeTipProps>>> = {
    0: {
      onAppear() {
        moveToolbar('left');
        startSetup();
        closeAll();
      },
      delay: toolMode === ToolModes.NORMAL ? 0 : TRADE,
    },
    2: { onPositiveCallback: () => openPanel(ToolModes.PAINT) },
    3: { onNegativeCallback: () => openPanel(ToolModes.NORMAL) },
  };
  return places.map((placeOf, index) => (
    <MakeTip
      // biome-ignore lint/suspicious/noArrayIndexKey: a step is its place in the tour.
      key={index}
      type={TipTypes.CANVAS}
      index={index}
      tipStyleGetter={(show) =>
        toolbar.current?.measureInWindow((_x, y, width, height) =>
          show({ tipStyle: placeOf({ y, width, height }), arrowStyle }),
        )
      }
      {...deeds[index]}
    />
  ));
}
