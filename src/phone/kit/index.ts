/** The kit of which the phone's pages are made. Icons stand in `./icons`. */

export { KeyboardAvoidingView } from '#common/keyboard-avoiding-view';
export {
  closeUnasked,
  EscapeKey,
  FONT_FAMILY,
  growing,
  ModalScope,
  MoveGuard,
  MovingList,
  noFocusRing,
  noteScreenChange,
  PressArea,
  slideTime,
  springTo,
  TapGuard,
  truncate,
  useAge,
  useAttempts,
  useBusEvent,
  useFocusKeeper,
  useMissingPicture,
  useNativeDriver,
  useOneAtATime,
  useOnlyNewest,
  watchingTaps,
  whileWanted,
} from '#common/kit';
export { AlertPanel } from './alert-panel';
export { Cover } from './cover';
export { NavigatorBar, type NavigatorBarHandle } from './navigator-bar';
export { PhoneText } from './phone-text';
export { Button, IconButton, TextLink, Touchable } from './press';
export { Reach } from './reach';
export { showToast } from './show-toast';
export { TextField } from './text-field';
export * from './theme';
export { PhoneToastLayer } from './toast';
