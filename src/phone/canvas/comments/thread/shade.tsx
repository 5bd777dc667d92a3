import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Cover, colors } from '../../../kit';
import { useBackKey } from '../../../router';

interface ShadeProps {
  children: ReactNode;
  onClose: () => void;
}

/** Lies over canvas and thread, beneath what has to be answered first. */
export function Shade({ children, onClose }: ShadeProps) {
  useBackKey(() => {
    onClose();
    return true;
  });
  return (
    <Cover role="dialog" onClose={onClose} style={styles.shade}>
      {children}
    </Cover>
  );
}

const styles = StyleSheet.create({
  shade: { backgroundColor: colors.shade },
});
