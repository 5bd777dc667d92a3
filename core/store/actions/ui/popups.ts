/*
 * Describes where pop-ups open and what they hold. Coordinates are optional, so a pop-up can be
 * hidden with `visible` alone.
 */
import { action } from '../action';

/** Places are in points; what a pop-up shows is its view's own. */
export const popups = {
  updateFileMenuPopState: (visible: boolean, x?: number, y?: number) =>
    action('UI_UPDATE_FILE_MENU_POP_STATE', { visible, x, y }),
  // `content` and `placement` are unknown to the compiler, so the receiving view must narrow them
  // itself. The four numbers in between are told apart by order only.
  updateHelpInfoViewState: (
    visible: boolean,
    content?: unknown,
    left?: number,
    top?: number,
    contentWidth?: number,
    tipOffset?: number,
    placement?: unknown,
  ) =>
    action('UPDATE_HELP_INFO_VIEW_STATE', {
      visible,
      content,
      left,
      top,
      contentWidth,
      tipOffset,
      placement,
    }),
  updatePopupState: (visible: boolean, content?: unknown, left?: number, top?: number) =>
    action('UPDATE_POPUP_STATE', { visible, content, left, top }),
  updateZoomLevelControlPopState: (visible: boolean, xRight?: number, y?: number) =>
    action('UI_UPDATE_ZOOM_LEVEL_CONTROL_POP_STATE', { visible, xRight, y }),
  updateSourceSelectorPopState: (visible: boolean, x?: number, y?: number) =>
    action('UI_UPDATE_SOURCE_SELECTOR_POP_STATE', { visible, x, y }),
};
