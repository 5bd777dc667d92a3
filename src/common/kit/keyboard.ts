import { Keyboard, type TextProps, type ViewProps, type ViewStyle } from 'react-native';

/** The system itself marks what a hardware keyboard is on, and presses it. */
export const focusRing = (_color: string, _offset?: number): ViewStyle | undefined => undefined;
export const noFocusRing: ViewStyle | undefined = undefined;
export const pressedByKey = (_onPress: () => void): TextProps => ({});

/** For a view around inputs: a tap beside them ends the writing. */
export const endsWriting: ViewProps = {
  onStartShouldSetResponder: () => true,
  onResponderRelease: () => Keyboard.dismiss(),
};

export const keepingFocus: ViewProps = {};
