export { endsWriting, focusRing, noFocusRing, setInert } from '#common/kit';
export { ignoreNextClick, keepingFocus, scrollUnless } from './browser-habits';
export { Button, type ButtonProps } from './button';
export { holdGesture } from './hold-gesture';
export { IconButton, type IconButtonProps } from './icon-button';
export { type ListKeys, useListKeys } from './list-keys';
export * from './pointer';
export { TextLink, type TextLinkProps } from './text-link';
export { Touchable, type TouchableProps } from './touchable';
