/*
 * Asks the user to look for the sign-in mail and offers to have it sent again. All state belongs
 * to the object passed in; this only reads the address from it and calls it back.
 */
import { StyleSheet } from 'react-native';
import { TextLink, textSizes } from '../../../components';
import { T } from '../../../i18n';
import type { AccountSignIn } from '../sign-in/use-account-sign-in';
import { LoginTitle } from '../title';
import { Paragraph, Strong } from './paragraph';

/**
 * The request to resend carries no address, only the flag that tells it from a first one.
 */
export const EmailCheck = ({ signIn }: { signIn: AccountSignIn }) => (
  <>
    <LoginTitle type="please-check-email-24" style={styles.title} />
    <Paragraph value={T('login-email-info-1')}>
      <Strong value={signIn.email} />
    </Paragraph>
    <Paragraph value={T('login-email-info-2')} />
    <Paragraph value={T('login-email-info-3')} />
    <TextLink
      value={T('login-email-resend')}
      onPress={() => signIn.requestEmailLogin({ isResend: true })}
      style={styles.resend}
    />
  </>
);

const styles = StyleSheet.create({
  title: { alignSelf: 'center', marginBottom: 24 },
  resend: { alignSelf: 'center', fontSize: textSizes.m, lineHeight: 24 },
});
