/*
 * Covers the canvas with a centred layer that is tinted by theme. `Overlay` is the bare layer,
 * `LoadingTip` puts a spinner and a tip on it, and `QuickTipsOverlay` shows that while `loading`
 * is set. Theme and loading flag come from the same `useLoading` state.
 */
import type { ReactNode } from 'react';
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
export const QuickTipsOverlay = () => (useLoading().loading ? <LoadingTip /> : null);

export function LoadingTip() {
  const isDark = useIsDark();
  // `Math.random()` stays below 1, so the index is 0 to 2: 0.7 gives 2.1, hence 2 and
  // 'quick-tip-3'. It is drawn on each render, so a rerender may change the tip.
  const id = tips[Math.floor(Math.random() * tips.length)] ?? tips[0];
  return (
    <Overlay>
      <LoadingSpinner width={50} />
      <ThemedText
        value={T('white-board', { id })}
        style={[styles.tip, { color: isDark ? WHITE : fixedColors.loadingTip }]}
      />
    </Overlay>
  );
}

const useIsDark = () => useLoading().appTheme === AppThemes.Dark;

interface OverlayProps {
  /** Takes touches, but is not seen. */
  isClear?: boolean;
  children?: ReactNode;
}

/** Covers the canvas, so that nobody works on it. */
export function Overlay({ isClear, children }: OverlayProps) {
  const shade = useIsDark() ? styles.dark : styles.light;
  return <View style={[styles.overlay, !isClear && shade]}>{children}</View>;
}

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  dark: { backgroundColor: fixedColors.loadingShadeDark },
  light: { backgroundColor: fixedColors.loadingShade },
  tip: { ...textStyles.body, fontSize: textSizes.l, fontWeight: '500', marginTop: space.l },
});
