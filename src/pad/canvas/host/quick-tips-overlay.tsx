/*
 * Covers the canvas with a spinner and a randomly picked tip for as long as loading is on, in
 * colours that suit the theme.
 */
import { StyleSheet, View } from 'react-native';
import { AppThemes } from '#core';
import { useLoading } from '../../accessors';
import { T } from '../../i18n';
import {
  fixedColors,
  LoadingSpinner,
  space,
  ThemedText,
  textSizes,
  textStyles,
  WHITE,
} from '../../kit';

const tips = ['quick-tip-1', 'quick-tip-2', 'quick-tip-3'] as const;

/** Lies over the canvas while something is loaded, with a tip for the time. */
export function QuickTipsOverlay() {
  const { loading, appTheme } = useLoading();
  return loading ? <Tip isDark={appTheme === AppThemes.Dark} /> : null;
}

function Tip({ isDark }: { isDark: boolean }) {
  // Math.random stays below 1, so the index runs from 0 to 2: 0.7 gives 2.1 and thus the third
  // tip. The pick is made at each drawing, so a change of theme during loading may change the tip.
  // The fallback satisfies the type of an indexed access.
  const id = tips[Math.floor(Math.random() * tips.length)] ?? tips[0];
  return (
    <View style={[styles.overlay, isDark ? styles.dark : styles.light]}>
      <LoadingSpinner width={50} />
      <ThemedText
        value={T('white-board', { id })}
        style={[styles.tip, { color: isDark ? WHITE : fixedColors.loadingTip }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  dark: { backgroundColor: fixedColors.loadingShadeDark },
  light: { backgroundColor: fixedColors.loadingShade },
  tip: { ...textStyles.body, fontSize: textSizes.l, fontWeight: '500', marginTop: space.l },
});
