import { StyleSheet, View } from 'react-native';
import { actions, makeDispatcher } from '#core';
import { T } from '../../i18n';
import {
  fixedColors,
  Lettering,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  uiColors,
  WHITE,
} from '../../kit';

const useAskToSignIn = makeDispatcher(() => actions.ui.setLoginModalVisible(true));

/** Invites people without an account to sign in. */
export function LoginBar() {
  const askToSignIn = useAskToSignIn();
  return (
    <View style={styles.place}>
      <View style={styles.bar}>
        <View style={styles.logo}>
          <Lettering text="p" size={22} weight={14} color={WHITE} />
        </View>
        <View style={styles.texts}>
          <ThemedText value={T('login-bar-info-1')} ignoreDarkMode style={styles.title} />
          <ThemedText value={T('login-bar-info-2')} ignoreDarkMode style={styles.text} />
        </View>
        <Touchable feedback="shade" onPress={askToSignIn} style={styles.button}>
          <ThemedText value={T('login-bar-button')} numberOfLines={1} style={styles.buttonText} />
        </Touchable>
      </View>
    </View>
  );
}

const LOGO = 32;

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    right: 0,
    bottom: 80,
    left: 0,
    zIndex: 1,
    alignItems: 'center',
    paddingHorizontal: space.xs,
    pointerEvents: 'box-none',
  },
  bar: {
    minHeight: 64,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    paddingHorizontal: space.m,
    paddingVertical: space.xs,
    borderRadius: radius.s,
    backgroundColor: WHITE,
    boxShadow: '0 4px 16px rgba(0, 0, 0, 0.12)',
  },
  logo: {
    width: LOGO,
    height: LOGO,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.m,
    backgroundColor: fixedColors.application,
  },
  /** Below each other where the window is narrow. */
  texts: { flexShrink: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: space.s },
  title: { ...textStyles.label, fontWeight: '500', color: uiColors.gray1 },
  text: { ...textStyles.label, color: uiColors.gray1 },
  button: {
    flexShrink: 0,
    height: 40,
    justifyContent: 'center',
    marginLeft: space.l,
    paddingHorizontal: space.m,
    borderRadius: radius.s,
    backgroundColor: fixedColors.application,
  },
  buttonText: { ...textStyles.label, fontWeight: '500', color: WHITE },
});
