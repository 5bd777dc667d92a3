/*
 * Lays out the last row of a dialog: free content at the left, then an optional quiet button, then
 * the main one. It holds no state and closes nothing; the callbacks do that.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../press/button';
import { space } from '../theme';

export interface FooterProps {
  /** At the left end of the row. */
  leftNode?: ReactNode;
  /**
   * Without this text there is no negative button, even if its callback is given.
   */
  negativeText?: string;
  negativeCallback?: () => void;
  positiveText: string;
  positiveCallback?: () => void;
  positiveDisable?: boolean;
  isDestructive?: boolean;
}

export function Footer({
  leftNode,
  negativeText,
  negativeCallback,
  positiveText,
  positiveCallback,
  positiveDisable,
  isDestructive,
}: FooterProps) {
  // The left view is drawn even when empty, since its `flex: 1` pushes the buttons to the right
  // end.
  return (
    <View style={styles.footer}>
      <View style={styles.left}>{leftNode}</View>
      {negativeText && <Button kind="quiet" text={negativeText} onPress={negativeCallback} />}
      <Button
        kind={isDestructive ? 'destructive' : 'main'}
        text={positiveText}
        onPress={positiveCallback}
        disabled={positiveDisable}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { flexDirection: 'row', alignItems: 'center', gap: space.s, padding: space.l },
  left: { flex: 1 },
});
