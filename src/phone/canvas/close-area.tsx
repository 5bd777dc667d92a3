import { StyleSheet } from 'react-native';
import { T } from '../i18n';
import { PressArea } from '../kit';

/** Takes the touches beside what lies above it, which closes that. */
export const CloseArea = ({ onPress }: { onPress: () => void }) => (
  <PressArea
    role="button"
    aria-label={T('Navigation', { id: 'Close' })}
    onPress={onPress}
    style={StyleSheet.absoluteFill}
  />
);
