import { StyleSheet, View } from 'react-native';
import type { NetDrive } from '#core';
import { useDropTarget } from '../../../kit';

interface FileDropTargetProps {
  onDrop: (file: NetDrive.RFile) => void;
}

/** Takes the files of drives that are dropped on the canvas, and no touches. */
export function FileDropTarget({ onDrop }: FileDropTargetProps) {
  const { ref } = useDropTarget({
    accept: 'NetDrive.RFile',
    z: 0,
    drop: ({ rfile }) => {
      onDrop(rfile);
      return { result: `accept rfile ${rfile.id}` };
    },
  });
  return <View ref={ref} collapsable={false} style={styles.target} />;
}

const styles = StyleSheet.create({
  target: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
