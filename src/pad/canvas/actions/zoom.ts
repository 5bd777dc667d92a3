import { bottomBarTestIds, EventBus, type Performing, pauseFollow } from '#core';
import { PadEventNames, type ZoomCommand } from '../../accessors';
import { T } from '../../i18n';
import * as icons from '../../kit/icons';
import type { CanvasAction } from './canvas-action';

const SMALLEST = 0.1;
const LARGEST = 3;

const zoom = (command: ZoomCommand) =>
  EventBus.default.emit(PadEventNames.ZOOM_COMMAND_EVENT, command);

/** Whoever chooses a scale looks for themselves from then on. */
function zoomTo(store: Performing, zoomScale: number): void {
  pauseFollow(store, true);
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
    run: (store) => zoomTo(store, Math.max(SMALLEST, store.getState().quill.zoomScale / 2)),
  },
  in: {
    Icon: icons.ZoomInDynamicSvg,
    testId: `${bottomBarTestIds.zoom}_in`,
    getText: () => T('bottom-bar', { id: 'zoom-in' }),
    run: (store) => zoomTo(store, Math.min(LARGEST, store.getState().quill.zoomScale * 2)),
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
