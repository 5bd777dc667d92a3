import { Pressable, type PressableProps, type View } from 'react-native';
import { useTap } from './tap';

export interface PressAreaProps extends PressableProps {
  ref?: React.Ref<View>;
}

/** What all presses pass; taken by itself where nothing shows that it can be pressed. */
export function PressArea({ onPress, ...rest }: PressAreaProps) {
  return <Pressable {...rest} onPress={useTap(onPress)} />;
}
