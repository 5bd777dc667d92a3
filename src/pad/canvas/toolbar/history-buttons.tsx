import { StyleSheet, View } from 'react-native';
import { space } from '../../kit';
import { CanvasActionButton, historyActions } from '../actions';

/** They lie on the canvas itself, and take their colour from it. */
export const UndoRedoButtons = () => (
  <View style={styles.column}>
    <CanvasActionButton action={historyActions.undo} style={styles.button} />
    <CanvasActionButton action={historyActions.redo} style={styles.button} />
  </View>
);

const styles = StyleSheet.create({
  column: { margin: space.xxs, alignItems: 'center' },
  button: { width: 36, height: 36, padding: 0 },
});
