/*
 * Chooses between the bar for templates and the one for other boards, and keeps PresentationWork
 * mounted beside either.
 */
import { StyleSheet, View } from 'react-native';
import { useIsTemplateBoard, useOnTopBarTouchStart } from '../../accessors';
import { PresentationWork } from './presentation/presentation-work';
import { TemplateTopBar } from './template-bar';
import { TopBar } from './top-bar';

export { LoginBar } from './login-bar';

/** What is done with the open board, and with the people on it. */
export function CanvasTopBar() {
  const { isTemplateBoard } = useIsTemplateBoard();
  const onTouchStart = useOnTopBarTouchStart();
  return (
    <View onTouchStart={onTouchStart} style={styles.place}>
      <PresentationWork />
      {isTemplateBoard ? <TemplateTopBar /> : <TopBar />}
    </View>
  );
}

/**
 * The wrapper itself takes no touches, so those between the controls reach what lies below, while
 * its children still respond.
 */
const styles = StyleSheet.create({ place: { pointerEvents: 'box-none' } });
