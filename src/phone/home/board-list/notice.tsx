/*
 * Stacks a picture, a heading and a text in a centred column that takes all the room its parent
 * leaves. Callers supply the contents already translated.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { colors, PhoneText, space, textStyles } from '../../kit';

interface NoticeProps {
  picture: ReactNode;
  title: string;
  text: string;
  numberOfLines?: number;
  /**
   * Comes after the notice's own style in the array, so a value given here, such as another
   * padding, wins over the default.
   */
  style?: StyleProp<ViewStyle>;
}

/** Stands where there are no boards to show. */
export const Notice = ({ picture, title, text, numberOfLines, style }: NoticeProps) => (
  <View style={[styles.notice, style]}>
    {picture}
    <PhoneText role="heading" style={styles.title}>
      {title}
    </PhoneText>
    <PhoneText numberOfLines={numberOfLines} style={styles.text}>
      {text}
    </PhoneText>
  </View>
);

const styles = StyleSheet.create({
  notice: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: space.xl,
    paddingBottom: space.xxl,
  },
  title: { ...textStyles.title, marginTop: space.l, marginBottom: space.xs },
  text: { ...textStyles.body, textAlign: 'center', color: colors.note },
});
