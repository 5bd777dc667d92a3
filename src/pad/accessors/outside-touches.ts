import { Keyboard } from 'react-native';
import { EventBus } from '#core';
import { type CanvasArea, canvasModule } from '#native/canvas/module';
import { PadEventNames } from './events';

/** The canvas ends what is going on there, such as writing, when something beside it is touched. */
const tellOf = (area: CanvasArea) => () => {
  Keyboard.dismiss();
  if (area === 'toolbar') EventBus.default.emit(PadEventNames.TOOLBAR_TOUCH_START);
  canvasModule.onExternalUIAction(area, 'click');
};

const [onTopBar, onBottomBar, onSidePanel, onToolbar] = [
  tellOf('top-bar'),
  tellOf('bottom-bar'),
  tellOf('side-panel'),
  tellOf('toolbar'),
];

export const useOnTopBarTouchStart = () => onTopBar;
export const useOnBottomBarTouchStart = () => onBottomBar;
export const useOnSidePanelTouchStart = () => onSidePanel;
export const useOnToolbarTouchStart = () => onToolbar;
