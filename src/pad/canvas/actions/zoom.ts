import { bottomBarTestIds, EventBus, type Performing, pauseFollow } from '#core';
import { PadEventNames, type ZoomCommand } from '../../accessors';
import { T } from '../../i18n';
import * as icons from '../../kit/icons';
import type { CanvasAction } from './canvas-action';

const SMALLEST = 0.1;
const LARGEST = 3;

const zoom = (command: ZoomCommand) =>
  EventBus.default.emit(PadEventNames.ZOOM_COMMAND_EVENT, command);

/** For how long the canvas may take to get to a scale, in milliseconds. */
const LONGEST_WAY = 500;

/** Where a store's canvas has last been sent, from which scale, and until when it may be on its way. */
const ways = new WeakMap<Performing, { from: number; to: number; end: number }>();

/** The scale that the user has asked for, though the canvas may still be on its way there. */
function wantedScale(store: Performing): number {
  const { zoomScale } = store.getState().quill;
  const way = ways.get(store);
  const isOnIt = way && Date.now() < way.end && (zoomScale - way.from) * (zoomScale - way.to) <= 0;
  return isOnIt ? way.to : zoomScale;
}

/** Whoever chooses a scale looks for themselves from then on. */
function zoomTo(store: Performing, zoomScale: number): void {
  pauseFollow(store, true);
  const from = store.getState().quill.zoomScale;
  ways.set(store, { from, to: zoomScale, end: Date.now() + LONGEST_WAY });
  zoom({ zoomScale });
}

const toPercent = (percent: 50 | 100 | 200): CanvasAction => ({
  Icon: icons.BlankIcon,
  testId: `set-scale-${percent}`,
  getText: () => T('dropdown-scale-menu', { id: `set-scale-${percent}` }),
  run: (store) => zoomTo(store, percent / 100),
});

export const zoomActions = {
  out: {
    Icon: icons.ZoomOutDynamicSvg,
    testId: `${bottomBarTestIds.zoom}_out`,
    getText: () => T('bottom-bar', { id: 'zoom-out' }),
    run: (store) => zoomTo(store, Math.max(SMALLEST, wantedScale(store) / 2)),
  },
  in: {
    Icon: icons.ZoomInDynamicSvg,
    testId: `${bottomBarTestIds.zoom}_in`,
    getText: () => T('bottom-bar', { id: 'zoom-in' }),
    run: (store) => zoomTo(store, Math.min(LARGEST, wantedScale(store) * 2)),
  },
  to50: toPercent(50),
  to100: toPercent(100),
  to200: toPercent(200),
} satisfies Record<string, CanvasAction>;

const fitting = (
  id: 'content' | 'width' | 'height' | 'screen',
  Icon: icons.IconView,
  zoomCommand: ZoomCommand['zoomCommand'],
): CanvasAction => ({
  Icon,
  testId: `set-scale-current-${id}`,
  getText: () => T('dropdown-scale-menu', { id: `set-scale-current-${id}` }),
  run: () => zoom({ zoomCommand }),
});

/** What fits a board into the window depends on the ways in which it is endless. */
export const fitActions = {
  infinite: fitting('content', icons.FitContentSvg, 'zoom_to_fit'),
  vertical: fitting('width', icons.FitWidthSvg, 'zoom_to_default'),
  horizontal: fitting('height', icons.FitHeightSvg, 'zoom_to_default'),
  fixed: fitting('screen', icons.FitScreenSvg, 'zoom_to_default'),
};
