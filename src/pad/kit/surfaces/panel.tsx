import { StyleSheet, View } from 'react-native';
import { type ThemeName, useThemeDesign } from '../theme';

export interface PanelProps {
  corner: 4 | 8;
  withTheme?: ThemeName;
}

/** The ground of a toolbar or panel over the canvas; it fills what it stands in. */
export function Panel({ corner, withTheme }: PanelProps) {
  const { themeStyles } = useThemeDesign(withTheme);
  return <View style={[StyleSheet.absoluteFill, themeStyles.panel, { borderRadius: corner }]} />;
}
