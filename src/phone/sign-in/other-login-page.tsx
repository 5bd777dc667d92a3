/*
 * Offers the ways to sign in and carries each to the point where a token reaches `startLogin`.
 * Google, Microsoft and Slack open a web page, and their token comes back as a link that
 * `useReturnLinks` takes up. Apple answers within the application, with a code that is first
 * exchanged for a token. Email moves on to its own page, but a mail left from before is still
 * followed up here. Whatever way is begun sets `signInPage.isInUse`, except the mere step to the
 * email page, and that flag stops the silent tries with a stored token.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { AppleLogo, GoogleLogo, MicrosoftLogo, SlackLogo } from '#common/brand-logos';
import { useEarlierMail } from '#common/sign-in/use-earlier-mail';
import { buildUrl, getApi, getServerConfig, Log } from '#core';
import { authTool } from '#native/auth-tool';
import { plimModule } from '#native/plim';
import { noteSignIns, useStartLogin } from '../accessors';
import { begunSignIn } from '../data/begun-sign-in';
import { T } from '../i18n';
import {
  BAR_HEIGHT,
  colors,
  HAIRLINE,
  HOME_BAR,
  NavigatorBar,
  PhoneText,
  radius,
  space,
  Touchable,
  textStyles,
} from '../kit';
import { MailIcon } from '../kit/icons';
import { page, router, useCurrentScene } from '../router';
import { Illustration } from './illustration';
import { openSignInPage, returnLinks, signInPage, useReturnLinks } from './return-links';

/**
 * One key for registering the page, for popping it and for asking whether it is in front; these
 * have to agree.
 */
const KEY = 'OtherLoginPage';

/** By this the pages of the providers know where to lead back to. */
function thisApp() {
  if (PHONE__IOS__) return { app: 'iphoneV3' };
  return PHONE__ANDROID__ ? { app: 'android-phone' } : { token_only: 1 };
}

/**
 * Goes through `openSignInPage` because that notes the sign-in as begun; a link that returns
 * without such a note is refused.
 */
const openProvider = (provider: 'google' | 'microsoft' | 'slack') =>
  openSignInPage(buildUrl(getServerConfig().restBaseUrl, `/oauth/r/${provider}`, thisApp()));

/**
 * Milliseconds between a failed Apple dialog and the hiding of the splash animation.
 */
const SPLASH = 200;

/**
 * Apple's answer may come long after the press, even once the page is gone, so it is checked for
 * being overtaken after each wait that precedes the login.
 */
function useAppleSignIn() {
  const startLogin = useStartLogin();
  return async (): Promise<void> => {
    // Set before the first wait, so that a try with the stored token cannot start while the dialog
    // is open. No return link is expected here.
    signInPage.isInUse = true;
    const isNewest = noteSignIns();
    // The handler returns nothing, so a failure leaves `credential` undefined and ends at the
    // check below instead of rejecting.
    const credential = await authTool.authWithApple().catch((error) => {
      Log.info('Failed to auth withe Apple: ', error);
      setTimeout(() => plimModule.hideSplashAnimation(true), SPLASH);
    });
    if (!credential || !isNewest()) return;
    const { authorizationCode: code, name } = credential;
    try {
      const { accessToken } = await getApi().requestIphoneV3TokenByAppleCode({ code, name });
      // Asked again because another sign-in may have begun during the exchange; its user must not
      // be replaced by this token.
      if (!isNewest()) return;
      // Started but not yet awaited: the Apple view closes at once rather than after the service
      // has answered. The await that follows keeps a failed login inside this `try`.
      const signingIn = startLogin(accessToken);
      authTool.closeAuthView();
      await signingIn;
    } catch (error) {
      Log.info('Apple’s answer did not lead to a sign-in: ', error);
    }
  };
}

/**
 * Takes up mails whose codes an earlier visit or run has kept. The second argument turns false as
 * soon as another scene, such as the email page, is in front.
 */
function useLeftMail(): void {
  const startLogin = useStartLogin();
  useEarlierMail(begunSignIn, useCurrentScene() === KEY, (token) => {
    plimModule.hideSplashAnimation(false);
    startLogin(token).catch(() => {});
  });
}

/** Where a phone without a user begins. */
function OtherLoginPage({ showBack }: { showBack: boolean }) {
  useReturnLinks(returnLinks.provider);
  useLeftMail();
  const signInWithApple = useAppleSignIn();
  const openEmail = () => {
    // A second quick tap finds the email page already in front and does not push it twice.
    if (router.currentScene === KEY) router.push('EmailLoginPage');
  };
  return (
    <View style={styles.page}>
      {showBack ? (
        <NavigatorBar headerStyle={styles.bar} leftPressed={() => router.pop(KEY)} />
      ) : (
        <View style={styles.emptyBar} />
      )}
      <ScrollView contentContainerStyle={styles.content} alwaysBounceVertical={false}>
        <Illustration style={styles.illustration} />
        <View style={styles.heading}>
          <PhoneText role="heading" style={textStyles.headline}>
            {T('LoginPage', { id: 'SignIn' })}
          </PhoneText>
        </View>
        <View style={styles.buttons}>
          <Provider
            text={T('LoginPage', { id: 'Google' })}
            logo={<GoogleLogo width={LOGO} />}
            onPress={() => openProvider('google')}
          />
          <Provider
            text={T('LoginPage', { id: 'Microsoft' })}
            logo={<MicrosoftLogo width={LOGO} />}
            onPress={() => openProvider('microsoft')}
          />
          <Provider
            text={T('LoginPage', { id: 'Slack' })}
            logo={<SlackLogo width={LOGO} />}
            onPress={() => openProvider('slack')}
          />
          {PHONE__IOS__ && (
            <Provider
              text={T('LoginPage', { id: 'Apple' })}
              logo={<AppleLogo width={LOGO} fill={colors.black} />}
              onPress={signInWithApple}
            />
          )}
          <Provider
            text={T('LoginPage', { id: 'Email' })}
            logo={<MailIcon width={LOGO} />}
            onPress={openEmail}
          />
        </View>
      </ScrollView>
    </View>
  );
}

/**
 * The logo is positioned absolutely, so it takes no room in the row and the text is centred by the
 * button's padding alone.
 */
const Provider = (props: { text: string; logo: ReactNode; onPress: () => void }) => (
  <Touchable feedback="shade" onPress={props.onPress} style={styles.provider}>
    <View style={styles.logo}>{props.logo}</View>
    <PhoneText style={styles.label}>{props.text}</PhoneText>
  </Touchable>
);

const LOGO = 22;
/** A small phone whose user has enlarged everything. */
const NARROW = 300;
/** Leaves the longest text its room on narrow phones. */
const [EDGE, LOGO_LEFT] = PHONE__WIDTH__ < 375 ? [space.m, space.m] : [space.xl, space.l];

/**
 * The growth factors 35, 15 and 50 share out only the height that the buttons leave. With 700
 * units and buttons of 300, the spare 400 go as 140, 60 and 200. The left padding of a provider
 * keeps text from running under the logo, and the right one mirrors it to keep the text centred,
 * except below `NARROW`, where room counts more.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  bar: { backgroundColor: colors.clear },
  emptyBar: { height: BAR_HEIGHT },
  content: { flexGrow: 1, paddingHorizontal: EDGE, paddingBottom: HOME_BAR + space.m },
  illustration: { flexGrow: 35, flexBasis: 0, minHeight: 132 },
  heading: {
    flexGrow: 15,
    flexBasis: 0,
    minHeight: 56,
    justifyContent: 'center',
    alignItems: 'center',
  },
  buttons: { flexGrow: 50, flexBasis: 'auto', gap: space.s },
  provider: {
    minHeight: 48,
    paddingVertical: space.xxs,
    borderRadius: radius.round,
    borderWidth: HAIRLINE,
    borderColor: colors.edge,
    backgroundColor: colors.white,
    alignItems: 'center',
    justifyContent: 'center',
    paddingLeft: LOGO_LEFT + LOGO + space.xs,
    paddingRight: PHONE__WIDTH__ < NARROW ? space.m : LOGO_LEFT + LOGO + space.xs,
  },
  logo: { position: 'absolute', left: LOGO_LEFT },
  label: { ...textStyles.label, fontWeight: '500', textAlign: 'center' },
});

export const otherLoginPage = page({ key: KEY, type: 'login' }, OtherLoginPage);
