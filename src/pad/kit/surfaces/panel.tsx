import { StyleSheet, View } from 'react-native';
import { type ThemeName, useAppThemeDesign } from '../theme';

export interface PanelProps {
  corner: 4 | 8;
  withTheme?: ThemeName;
}

/** The ground of a toolbar or panel over the canvas. It fills what it stands in, and follows the app’s theme. */
export function Panel({ corner, withTheme }: PanelProps) {
  const { themeStyles } = useAppThemeDesign(withTheme);
  return <View style={[StyleSheet.absoluteFill, themeStyles.panel, { borderRadius: corner }]} />;
}
