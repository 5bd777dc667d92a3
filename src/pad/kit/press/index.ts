export {
  endsWriting,
  focusRing,
  keepingFocus,
  noFocusRing,
  noteScreenChange,
  PressArea,
  setInert,
  useAttempts,
  useOneAtATime,
  useOnlyNewest,
  watchingTaps,
} from '#common/kit';
export { ignoreNextClick, scrollUnless } from './browser-habits';
export { Button } from './button';
export { holdGesture } from './hold-gesture';
export { IconButton, type IconButtonProps } from './icon-button';
export { useListKeys } from './list-keys';
export * from './pointer';
export { TextLink } from './text-link';
export { Touchable, type TouchableProps } from './touchable';
