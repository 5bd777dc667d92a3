/*
 * Fixes its children to the foot of the screen and hands a ref of the view around them to
 * KeyboardAvoidingView, as what the keyboard must not cover. The lower padding includes HOME_BAR,
 * which keeps the content clear of that strip.
 */
import { type ReactNode, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { colors, HOME_BAR, KeyboardAvoidingView, space } from '../../kit';

/** A sheet at the foot of the screen that stays above the keyboard. */
export function KeyboardSheet({ children }: { children: ReactNode }) {
  const content = useRef<View>(null);
  return (
    <KeyboardAvoidingView keyboardAvoidRef={content} style={styles.sheet}>
      <View ref={content}>{children}</View>
    </KeyboardAvoidingView>
  );
}

const CORNER = 16;

const styles = StyleSheet.create({
  sheet: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingTop: space.s,
    paddingHorizontal: space.m,
    paddingBottom: space.m + HOME_BAR,
    borderTopLeftRadius: CORNER,
    borderTopRightRadius: CORNER,
    backgroundColor: colors.white,
    boxShadow: colors.lightShadow,
  },
});
