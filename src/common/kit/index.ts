/** What the kits of both interfaces are made of. */

export { useNativeDriver } from './driver';
export { EscapeKey } from './escape-key';
export { FONT_FAMILY } from './font-family';
export { growing } from './growing';
export { setInert } from './inert';
export { endsWriting, focusRing, noFocusRing, pressedByKey } from './keyboard';
export { radius, space } from './measures';
export { ModalScope } from './modal-scope';
export { Picture } from './picture';
export {
  getSpringConfig,
  type SpringShape,
  springConfig,
  springIn,
  springOut,
  springTo,
} from './spring';
export { PlainTouchable, type TouchableProps } from './touchable';
export { truncate } from './truncate';
export { useAge } from './use-age';
export { useBusEvent } from './use-bus-event';
export { useNativeEvent } from './use-native-event';
