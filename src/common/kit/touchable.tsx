import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { focusRing } from './keyboard';
import { PressArea, type PressAreaProps } from './press-area';

interface PressState {
  readonly pressed: boolean;
  /** Only pointers hover. */
  readonly hovered?: boolean;
}

/** How something answers to pointer and touch. */
const feedbacks = {
  /** For coloured buttons, which get a shade darker. */
  shade: { hovered: { filter: 'brightness(0.94)' }, pressed: { filter: 'brightness(0.86)' } },
  /** For rows and icons, which get a ground of their own; it shows on light and dark. */
  tint: {
    hovered: { backgroundColor: 'rgba(128, 128, 128, 0.14)' },
    pressed: { backgroundColor: 'rgba(128, 128, 128, 0.26)' },
  },
  /** For texts and pictures. */
  fade: { hovered: { opacity: 0.8 }, pressed: { opacity: 0.6 } },
  /** For pictures that must be seen to answer. */
  dim: { hovered: {}, pressed: { opacity: 0.2 } },
  none: { hovered: {}, pressed: {} },
} satisfies Record<string, { hovered: ViewStyle; pressed: ViewStyle }>;

export interface TouchableProps extends Omit<PressAreaProps, 'style' | 'children'> {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  feedback?: keyof typeof feedbacks;
}

/** What can be pressed, with a ring in the given colour while a keyboard is on it. */
export function PlainTouchable({
  feedback = 'fade',
  focusColor,
  style,
  ...rest
}: TouchableProps & { focusColor: string }) {
  const answer = ({ pressed, hovered }: PressState) =>
    pressed ? feedbacks[feedback].pressed : hovered && feedbacks[feedback].hovered;
  return (
    <PressArea
      role="button"
      {...rest}
      style={(state: PressState) => [focusRing(focusColor), style, answer(state)]}
    />
  );
}
