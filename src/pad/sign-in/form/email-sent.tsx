/*
 * Tells where the sign-in mail went and lets the user ask for another. It shows the address that
 * the sign-in object recorded as sent to, not the one in the field, so the two may differ without
 * misleading here.
 */
import { StyleSheet } from 'react-native';
import { T } from '../../i18n';
import { space, TextLink, textStyles } from '../../kit';
import type { AccountSignIn } from '../methods/use-account-sign-in';
import { Paragraph, Strong } from './paragraph';
import { LoginTitle } from './title';

export const EmailSent = ({ signIn }: { signIn: AccountSignIn }) => (
  <>
    <LoginTitle type="please-check-email-24" style={styles.title} />
    <Paragraph value={T('login-email-info-1')}>
      <Strong value={signIn.sentTo} />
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

/**
 * The body style is spread last, so its values win over those before it.
 */
const styles = StyleSheet.create({
  title: { alignSelf: 'center', marginBottom: space.l },
  resend: { alignSelf: 'center', ...textStyles.body },
});
