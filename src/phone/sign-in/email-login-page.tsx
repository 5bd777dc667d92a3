/*
 * Lets somebody sign in by email, in one page whose middle part changes with the state of
 * useEmailSignIn. That hook's result is handed down whole: the parts keep no state, but show its
 * values and call its functions. The picture, the bar and the keyboard handling stay mounted while
 * the parts change.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { addressField } from '#common/sign-in/address-field';
import { T } from '../i18n';
import {
  BAR_HEIGHT,
  Button,
  colors,
  KeyboardAvoidingView,
  NavigatorBar,
  PhoneText,
  space,
  TextField,
  TextLink,
  textStyles,
} from '../kit';
import { page, router } from '../router';
import { Illustration } from './illustration';
import { returnLinks, useReturnLinks } from './return-links';
import { type EmailSignIn, useEmailSignIn } from './use-email-sign-in';

/**
 * Serves both the registration and the bar's back button. Because pop gets the key, a second press
 * after the page has closed doesn't close the one below.
 */
const KEY = 'EmailLoginPage';

function EmailLoginPage() {
  // Called here and not in SingleSignOn, so it is active whichever part shows.
  useReturnLinks(returnLinks.singleSignOn);
  const signIn = useEmailSignIn();
  // Sits on the wrapper and not on a part, so it stays valid when the view changes; the live
  // region must also outlast the change to have it read out.
  const form = useRef<View>(null);
  // The parts are constants from further down, which works because this lookup runs on rendering,
  // after the module has loaded. Each view needs an entry here: 'emailCheck' gives MailCheck, and
  // a missing one would give undefined, which React can't render.
  const Content = { email: Address, emailCheck: MailCheck, ssoPending: SingleSignOn }[signIn.view];
  return (
    <View style={styles.page}>
      <KeyboardAvoidingView keyboardAvoidRef={form} style={styles.page}>
        <View style={styles.belowBar} />
        <Illustration style={styles.illustration} />
        <View style={styles.content}>
          <View ref={form} aria-live="polite">
            <Content signIn={signIn} />
          </View>
        </View>
      </KeyboardAvoidingView>
      <NavigatorBar headerStyle={styles.bar} leftPressed={() => router.pop(KEY)} />
    </View>
  );
}

interface ContentProps {
  signIn: EmailSignIn;
}

const Address = ({ signIn }: ContentProps) => (
  <>
    <TextField
      placeholder={T('LoginPage', { id: 'EmailAddress' })}
      value={signIn.email}
      // Keyboards add a blank after a word that they complete.
      onChangeText={(text) => signIn.setEmail(text.trim())}
      {...addressField}
    />
    <Button
      text={T('LoginPage', { id: 'EmailLogin' })}
      disabled={!signIn.canSend}
      onPress={() => signIn.send({ isResend: false })}
      style={styles.button}
    />
  </>
);

/**
 * Shows sentTo, not the field's email, and differs from the first sending only by isResend.
 */
const MailCheck = ({ signIn }: ContentProps) => (
  <>
    <Title text={T('LoginPage', { id: 'CheckEmailTitle' })} />
    <PhoneText style={styles.paragraph}>
      {T('LoginPage', { id: 'EmailSignInDescription1' })}{' '}
      <PhoneText style={styles.strong}>{signIn.sentTo}</PhoneText>
    </PhoneText>
    <PhoneText style={styles.paragraph}>
      {T('LoginPage', { id: 'EmailSignInDescription2' })}
    </PhoneText>
    <PhoneText style={styles.paragraph}>
      {T('LoginPage', { id: 'EmailSignInDescription3' })}{' '}
      <TextLink
        text={T('LoginPage', { id: 'EmailSignInResend' })}
        onPress={() => signIn.send({ isResend: true })}
      />
    </PhoneText>
  </>
);

/**
 * The sentence is joined from two translations with the address between them, so both must read
 * well around it.
 */
const SingleSignOn = ({ signIn }: ContentProps) => (
  <>
    <Title text={T('LoginPage', { id: 'WithSSOTitle' })} />
    <PhoneText style={styles.paragraph}>
      {T('LoginPage', { id: 'SSOSignInDescription1' })}{' '}
      <PhoneText style={styles.strong}>{signIn.sentTo}</PhoneText>{' '}
      {T('LoginPage', { id: 'SSOSignInDescription2' })}
    </PhoneText>
    <Button
      text={T('LoginPage', { id: 'SSOSignIn' })}
      onPress={signIn.openSso}
      style={styles.button}
    />
    <TextLink
      text={T('LoginPage', { id: 'SSOSignInBack' })}
      onPress={signIn.startOver}
      style={styles.back}
    />
  </>
);

const Title = ({ text }: { text: string }) => (
  <PhoneText role="heading" style={styles.title}>
    {text}
  </PhoneText>
);

/**
 * The bar lies over the page, so belowBar keeps its height free. The rest is split 40 to 60: of
 * 500 points, 200 go to the picture.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  bar: { position: 'absolute', top: 0, left: 0, right: 0, backgroundColor: colors.clear },
  belowBar: { height: BAR_HEIGHT },
  illustration: { flex: 40 },
  content: { flex: 60, paddingHorizontal: space.xl, paddingTop: space.l },
  title: { ...textStyles.headline, textAlign: 'center', marginBottom: space.m },
  paragraph: { ...textStyles.body, textAlign: 'center', marginBottom: space.s },
  strong: { fontWeight: '600' },
  button: { marginTop: space.m },
  back: { ...textStyles.body, alignSelf: 'center', marginTop: space.l },
});

/**
 * As a login page it opens above the other sign-in pages; pushed from a signed-in branch, it would
 * replace all that is open.
 */
export const emailLoginPage = page({ key: KEY, type: 'login' }, EmailLoginPage);
