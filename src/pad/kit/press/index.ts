export { Button, type ButtonProps } from './button';
export { IconButton, type IconButtonProps } from './icon-button';
export { noFocusRing } from './keyboard';
export * from './pointer';
export { TextLink, type TextLinkProps } from './text-link';
export { Touchable, type TouchableProps } from './touchable';
