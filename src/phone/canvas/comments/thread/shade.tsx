import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { colors } from '../../../kit';
import { useBackKey } from '../../../router';
import { CloseArea } from '../../close-area';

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
    <View role="dialog" aria-modal style={styles.shade}>
      <CloseArea onPress={onClose} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  shade: { ...StyleSheet.absoluteFill, backgroundColor: colors.shade },
});
