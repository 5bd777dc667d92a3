/** What the kits of both interfaces are made of. */

export { ArrivalGuard } from './arrival-guard';
export { BackKey } from './back-key';
export { ChoiceGroup } from './choice-group';
export { useNativeDriver } from './driver';
export { EscapeKey } from './escape-key';
export {
  endWriting,
  enterPlace,
  useFocusInside,
  useFocusKeeper,
  useFocusOnFirst,
} from './focus-keeper';
export { FONT_FAMILY } from './font-family';
export { growing } from './growing';
export { setInert } from './inert';
export { endsWriting, focusRing, keepingFocus, noFocusRing, pressedByKey } from './keyboard';
export { radius, space } from './measures';
export { useMissingPicture } from './missing-picture';
export { ModalScope } from './modal-scope';
export { MoveGuard, MovingList } from './move-guard';
export { isModalOpen, useIsModalOpen } from './open-modals';
export { ownLayer } from './own-layer';
export { usePageTitle } from './page-title';
export { Picture } from './picture';
export { PressArea } from './press-area';
export { isMotionReduced } from './reduced-motion';
export {
  getSpringConfig,
  type SpringShape,
  slideTime,
  springConfig,
  springIn,
  springOut,
  springTo,
} from './spring';
export {
  closeUnasked,
  isStrayInList,
  noteCanvasTap,
  noteScreenChange,
  useTap,
  watchingTaps,
} from './tap';
export { TapGuard } from './tap-guard';
export { PlainTouchable, type TouchableProps } from './touchable';
export { truncate } from './truncate';
export { useAge } from './use-age';
export { useAttempts } from './use-attempts';
export { useBusEvent } from './use-bus-event';
export { useNativeEvent } from './use-native-event';
export { useOneAtATime } from './use-one-at-a-time';
export { useOnlyNewest } from './use-only-newest';
export { useToasts } from './use-toasts';
export { whileWanted } from './while-wanted';
