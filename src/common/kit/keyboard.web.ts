import type { TextProps, ViewProps, ViewStyle } from 'react-native';

/** Browsers draw an outline only around what the keyboard is on; this is how it looks. */
export const focusRing = (color: string, outlineOffset = 2): ViewStyle => ({
  outlineColor: color,
  outlineWidth: 2,
  outlineOffset,
});

/** For what shows its focus in another way. */
export const noFocusRing: ViewStyle = { outlineStyle: 'solid', outlineWidth: 0 };

/** Texts inside a text are no buttons, so nobody else listens to the return key for them. */
export const pressedByKey = (onPress: () => void) =>
  ({ onKeyDown: ({ key }: KeyboardEvent) => key === 'Enter' && onPress() }) as TextProps;

/** In browsers the focus goes with a tap elsewhere by itself. */
export const endsWriting: ViewProps = {};

/** Browsers take the focus from where it is as soon as something else is pressed. */
export const keepingFocus = {
  onMouseDown: (event: Event) => event.preventDefault(),
} as ViewProps;
