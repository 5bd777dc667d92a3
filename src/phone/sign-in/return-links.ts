import { Linking } from 'react-native';
import { linkValue } from '#common/links/link-value';
import { useIncomingLinks } from '#common/links/use-incoming-links';
import { Log } from '#core';
import { authTool } from '#native/auth-tool';
import { plimModule } from '#native/plim';
import { useStartLogin } from '../accessors';
import { begunSignIn } from '../data/begun-sign-in';
import { StorageManager } from '../data/storage-manager';
import { T } from '../i18n';
import { showToast } from '../kit';

/** How links begin that lead back from a sign-in. Single sign-on returns alike on every phone. */
export const returnLinks = {
  provider: PHONE__IOS__ ? 'plim-iphone://auth?access_token' : 'plim://auth?access_token',
  singleSignOn: 'plim-iphone://auth?access_token',
} as const;

/** Set once the user has turned to any way of signing in. */
export const signInPage = { isInUse: false };

export function expectReturnLink(checkCodes?: readonly string[]): void {
  signInPage.isInUse = true;
  begunSignIn.begin(checkCodes);
}

/** Opens a page on which the user signs in; it leads back by a link. */
export function openSignInPage(address: string): void {
  expectReturnLink();
  authTool.authWithUrl(address);
}

function refuseLink(): void {
  showToast(T('LoginPage', { id: 'LoginFailed' }));
  Log.info('A link brought an access token that nobody here has asked for.');
  // It may have come back too late from the page that still covers the application.
  authTool.closeAuthView();
}

/** Signs in with the token of links that begin so. */
export function useReturnLinks(start: string): void {
  const startLogin = useStartLogin();
  useIncomingLinks(async (link) => {
    if (!link.includes(start)) return;
    if (!(await begunSignIn.isUnderWay())) {
      refuseLink();
      return;
    }
    plimModule.hideSplashAnimation(false);
    const close = () => authTool.closeAuthView();
    startLogin(linkValue(link, start, 'access_token')).then(close, close);
  });
}

/** The token of the link that started the application: the system may close it while its user signs in. */
export async function getReturnedToken(): Promise<string> {
  const link = (await Linking.getInitialURL().catch(() => null)) ?? '';
  const start = Object.values(returnLinks).find((known) => link.includes(known));
  if (!start) return '';
  if (await begunSignIn.isUnderWay()) return linkValue(link, start, 'access_token');
  // The system may hand over the same link again, to somebody who has long been signed in.
  if (!(await StorageManager.getToken())) refuseLink();
  return '';
}
