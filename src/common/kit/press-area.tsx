import { Pressable, type PressableProps, type View } from 'react-native';
import { keepingFocus } from './keyboard';
import { useTap } from './tap';

export interface PressAreaProps extends PressableProps {
  ref?: React.Ref<View>;
}

/** What all presses pass; taken by itself where nothing shows that it can be pressed. */
export function PressArea({ onPress, ...rest }: PressAreaProps) {
  // What no key stops at, such as the ground behind a dialog, has no use for the focus.
  const habits = rest.tabIndex === -1 && keepingFocus;
  return <Pressable {...habits} {...rest} onPress={useTap(onPress)} />;
}
