export interface Point {
  readonly x: number;
  readonly y: number;
}

/** Where the upper left corner of the panel may be. */
export interface Area {
  readonly left: number;
  readonly right: number;
  readonly top: number;
  readonly bottom: number;
}

export interface Surroundings {
  readonly windowWidth: number;
  readonly windowHeight: number;
  readonly panelHeight: number;
  readonly isToolbarLeft: boolean;
  readonly isPaginationLeft: boolean;
  readonly sidePanelVisible: boolean;
}

export const PANEL_WIDTH = 218;
/** Of the bars above and below, and of the toolbar. */
const BAR = 64;
const MARGIN = 8;

export function areaIn(around: Surroundings): Area {
  const { isToolbarLeft, isPaginationLeft, sidePanelVisible } = around;
  const side = sidePanelVisible ? __SIDE_WIDTH__ : 0;
  return {
    left: (isPaginationLeft ? side : 0) + (isToolbarLeft ? BAR : MARGIN),
    right:
      around.windowWidth -
      PANEL_WIDTH -
      (isPaginationLeft ? 0 : side) -
      (isToolbarLeft ? MARGIN : BAR),
    top: BAR,
    bottom: around.windowHeight - around.panelHeight - BAR,
  };
}

/** On one axis: what stood at an edge goes with it when there is more room there. */
function follow(at: number, [low, high]: Range, before?: Range): number {
  let wanted = at;
  if (before && at >= before[1] && before[1] < high) wanted += high - before[1];
  if (before && at <= before[0] && before[0] > low) wanted += low - before[0];
  return Math.min(high, Math.max(low, wanted));
}

type Range = readonly [low: number, high: number];

const across = ({ left, right }: Area): Range => [left, right];
const down = ({ top, bottom }: Area): Range => [top, bottom];

/** The place in the area that is nearest to the wanted one. */
export const placeIn = (area: Area, { x, y }: Point, before?: Area): Point => ({
  x: follow(x, across(area), before && across(before)),
  y: follow(y, down(area), before && down(before)),
});
