/*
 * Shown while a sign-in through the company's own page is due: it names the address, opens that
 * page on request, or lets the user begin again with another address.
 */
import { StyleSheet } from 'react-native';
import { T } from '../../i18n';
import { Button, space, TextLink, textStyles } from '../../kit';
import type { AccountSignIn } from '../methods/use-account-sign-in';
import { Paragraph, Strong } from './paragraph';
import { LoginTitle } from './title';

/**
 * Both handlers are passed on as they are, detached from their object, so they have to work
 * without "this".
 */
export const SsoPending = ({ signIn }: { signIn: AccountSignIn }) => (
  <>
    <LoginTitle type="please-sign-sso-24" style={styles.title} />
    <Paragraph value={T('login-sign-sso-info-1')}>
      <Strong value={signIn.sentTo} />
      {T('login-sign-sso-info-2')}
    </Paragraph>
    <Button text={T('login-sign-sso')} onPress={signIn.openSsoSignIn} style={styles.button} />
    <TextLink
      value={T('login-sign-sso-other-email')}
      onPress={signIn.startOver}
      style={styles.other}
    />
  </>
);

/**
 * The underline follows the spread body style, so that style can't remove it.
 */
const styles = StyleSheet.create({
  title: { alignSelf: 'center', marginBottom: space.l },
  button: { height: 48, marginTop: space.s, marginBottom: space.l },
  other: {
    alignSelf: 'center',
    ...textStyles.body,
    textDecorationLine: 'underline',
  },
});
