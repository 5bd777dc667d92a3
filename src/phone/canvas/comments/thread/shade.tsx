import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Cover, colors } from '../../../kit';
import { useBackKey } from '../../../router';

interface ShadeProps {
  children: ReactNode;
  /** What has to be answered. */
  label: string;
  onClose: () => void;
}

/** Lies over canvas and thread, beneath what has to be answered first. */
export function Shade({ children, label, onClose }: ShadeProps) {
  useBackKey(() => {
    onClose();
    return true;
  });
  return (
    <Cover role="dialog" aria-label={label} onClose={onClose} style={styles.shade}>
      {children}
    </Cover>
  );
}

const styles = StyleSheet.create({
  shade: { backgroundColor: colors.shade },
});
