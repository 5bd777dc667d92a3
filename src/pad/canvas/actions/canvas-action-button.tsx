/*
 * Turns a CanvasAction into an icon button: the state decides whether it is drawn, can be tapped
 * and is lit, and a tap runs the action on the store.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { IconButton, useThemeDesign } from '../../kit';
import { type CanvasAction, useCanvasActionState, useRunCanvasAction } from './canvas-action';

interface CanvasActionButtonProps {
  action: CanvasAction;
  style?: StyleProp<ViewStyle>;
}

/** The icon of an action, to tap on. It stays away where the action isn't offered. */
export function CanvasActionButton({ action, style }: CanvasActionButtonProps) {
  const { themeColors } = useThemeDesign();
  const { isOffered, isEnabled, isOn } = useCanvasActionState(action);
  // Called before the early return, as React needs the same hooks in each render.
  const run = useRunCanvasAction();
  if (!isOffered) return null;
  // Counts only while the action is enabled; a disabled one gets fill_3 even when it is on.
  const fill = isOn ? themeColors.plim_blue : themeColors.fill_1;
  return (
    <IconButton
      Icon={action.Icon}
      label={action.getText()}
      testID={action.testId}
      aria-current={isOn || undefined}
      disabled={!isEnabled}
      fill={isEnabled ? fill : themeColors.fill_3}
      onPress={() => run(action)}
      style={style}
    />
  );
}
