/*
 * Draws a card with a title, a short text and a sign-in button for whoever isn't logged in. The
 * button only sets the flag of the login modal in the store; the card itself goes when the auth
 * state says so or when its close button is pressed.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { actions, useAppDispatch } from '#core';
import { useAuthState } from '../../accessors';
import { T } from '../../i18n';
import {
  Button,
  IconButton,
  radius,
  space,
  ThemedText,
  textStyles,
  useAppThemeDesign,
} from '../../kit';
import { CloseDynamicSvg } from '../../kit/icons';

/** Tells people without an account what one is good for, until they have read it. */
export function SignInCard() {
  const { themeColors } = useAppThemeDesign();
  const { isLoggedIn } = useAuthState();
  // Kept in this component alone, so the card is back after a new mount.
  const [isDismissed, setIsDismissed] = useState(false);
  const dispatch = useAppDispatch();
  // Has to stay below the hooks, since React needs the same ones in each render, also when nothing
  // is drawn.
  if (isLoggedIn || isDismissed) return null;
  return (
    <View style={[styles.card, { backgroundColor: themeColors.background_8 }]}>
      <View style={styles.head}>
        <ThemedText role="heading" value={T('home-folder-sign-in-title')} style={styles.title} />
        <IconButton
          Icon={CloseDynamicSvg}
          label={T('default-close')}
          width={20}
          onPress={() => setIsDismissed(true)}
        />
      </View>
      <ThemedText
        value={T('home-folder-sign-in-info')}
        style={[styles.info, { color: themeColors.fill_2 }]}
      />
      <Button
        text={T('default-sign-in')}
        onPress={() => dispatch(actions.ui.setLoginModalVisible(true))}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { marginTop: space.l, padding: space.m, gap: space.s, borderRadius: radius.m },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { ...textStyles.label, fontWeight: '500' },
  info: { ...textStyles.note, lineHeight: 20 },
});
