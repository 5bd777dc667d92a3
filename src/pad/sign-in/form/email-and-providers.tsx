/*
 * Offers the two ways to begin a sign-in: an e-mail address or one of the providers. The address
 * isn't kept here but in the sign-in object, which gets every change and hands the value back to
 * the field. Submitting the field, the button and the logos all end in a call to that object,
 * which decides on the step that follows.
 */
import type { Ref } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { AppleLogo, GoogleLogo, MicrosoftLogo, SlackLogo } from '#common/brand-logos';
import { addressField } from '#common/sign-in/address-field';
import { T } from '../../i18n';
import {
  Button,
  radius,
  space,
  TextField,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../kit';
import { ThirdPartyTypes } from '../methods/types';
import type { AccountSignIn } from '../methods/use-account-sign-in';
import { LoginTitle } from './title';

/**
 * The ref comes from the caller, which needs the input for its own layout around the keyboard.
 */
interface EmailAndProvidersProps {
  signIn: AccountSignIn;
  inputRef: Ref<TextInput>;
}

export function EmailAndProviders({ signIn, inputRef }: EmailAndProvidersProps) {
  const { themeColors } = useAppThemeDesign();
  // Submitting from the keyboard passes the text of the event itself, so it doesn't depend on the
  // state having caught up with the last key. The button passes none and leaves the address to the
  // sign-in object. Both are first requests, hence the fixed flag.
  const requestEmailLogin = (typed?: string) =>
    signIn.requestEmailLogin({ isResend: false, typed });
  // The order of the field's props counts: the shared address props are spread after the value and
  // the handlers and would win over any of the same name, while the selection colour comes later
  // and wins over theirs.
  return (
    <>
      <LoginTitle type="sign-24" style={styles.title} />
      <TextField
        ref={inputRef}
        placeholder={T('default-email-address')}
        value={signIn.email}
        // Keyboards add a blank after a word that they complete.
        onChangeText={(text) => signIn.setEmail(text.trim())}
        onSubmitEditing={({ nativeEvent }) => requestEmailLogin(nativeEvent.text.trim())}
        // An address with a mistake is there to be mended.
        submitBehavior="submit"
        {...addressField}
        selectionColor={themeColors.plim_blue}
      />
      <Button
        text={T('default-continue')}
        disabled={signIn.isRequesting}
        onPress={() => requestEmailLogin()}
        style={styles.button}
      />
      <View style={styles.others}>
        <View style={[styles.line, { backgroundColor: themeColors.border_3 }]} />
        <ThemedText
          value={T('login-or-use-other-accounts')}
          style={[styles.label, { color: themeColors.fill_2 }]}
        />
        <View style={[styles.line, { backgroundColor: themeColors.border_3 }]} />
      </View>
      <View style={styles.providers}>
        {providers.map(({ id, Logo }) => (
          <Touchable
            key={id}
            feedback="tint"
            aria-label={T('login-provider', { id })}
            onPress={() => signIn.signInWithProvider(id)}
            style={styles.provider}
          >
            <Logo fill={themeColors.fill_1} />
          </Touchable>
        ))}
      </View>
    </>
  );
}

/**
 * The order here is the order on the screen. An id serves three times: as the key, to choose the
 * spoken label and to start the sign-in, so a new entry needs a label in the strings as well,
 * since a logo alone says nothing to a screen reader.
 */
const providers = [
  { id: ThirdPartyTypes.GOOGLE, Logo: GoogleLogo },
  { id: ThirdPartyTypes.MICROSOFT, Logo: MicrosoftLogo },
  { id: ThirdPartyTypes.SLACK, Logo: SlackLogo },
  { id: ThirdPartyTypes.APPLE, Logo: AppleLogo },
];

/**
 * The two lines share the width that the label leaves, which keeps the label in the middle
 * whatever the length of its translation.
 */
const styles = StyleSheet.create({
  title: { alignSelf: 'center', marginBottom: space.xl },
  button: { height: 48, marginTop: space.m },
  others: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    marginTop: space.xl + space.xs,
    marginBottom: space.m,
  },
  line: { flex: 1, height: 1 },
  label: textStyles.note,
  providers: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: space.l },
  provider: { padding: space.s, borderRadius: radius.m },
});
