import { Linking, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { getServerConfig, Log } from '#core';
import { T } from '../../i18n';
import { fixedColors, TextLink, ThemedText, textStyles } from '../../kit';

const openPage = (path: string) => () => {
  Linking.openURL(getServerConfig().domain + path).catch((error) => Log.errorNR(error));
};

/** What everybody agrees to by signing in. */
export function PadLoginFooter({ style }: { style?: StyleProp<ViewStyle> }) {
  return (
    <View style={style}>
      <ThemedText style={styles.text}>
        {T('login-footer-info-1')}
        <TextLink
          value={T('login-footer-link-1')}
          onPress={openPage('terms-of-service/')}
          style={styles.link}
        />
        {T('login-footer-info-2')}
        <TextLink
          value={T('login-footer-link-2')}
          onPress={openPage('privacy/')}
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
