/*
 * Sets three pieces of translated text and two links as one centred paragraph. The links pass a
 * path to a shared function, which opens the page.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { openSitePage } from '../../accessors';
import { T } from '../../i18n';
import { fixedColors, TextLink, ThemedText, textStyles } from '../../kit';

/** What everybody agrees to by signing in. */
export function PadLoginFooter({ style }: { style?: StyleProp<ViewStyle> }) {
  // The links are nested in the text so that they wrap with it. Line breaks between elements add
  // no blanks in JSX, so any space around a link has to come from the pieces themselves.
  return (
    <View style={style}>
      <ThemedText style={styles.text}>
        {T('login-footer-info-1')}
        <TextLink
          value={T('login-footer-link-1')}
          onPress={() => openSitePage('terms-of-service/')}
          style={styles.link}
        />
        {T('login-footer-info-2')}
        <TextLink
          value={T('login-footer-link-2')}
          onPress={() => openSitePage('privacy/')}
          style={styles.link}
        />
        {T('login-footer-info-3')}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  text: {
    ...textStyles.small,
    lineHeight: 18,
    color: fixedColors.smallText,
    textAlign: 'center',
  },
  link: { color: fixedColors.smallText, textDecorationLine: 'underline' },
});
