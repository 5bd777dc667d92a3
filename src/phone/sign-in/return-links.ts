import { linkValue } from '#common/links/link-value';
import { useIncomingLinks } from '#common/links/use-incoming-links';
import { Log } from '#core';
import { authTool } from '#native/auth-tool';
import { plimModule } from '#native/plim';
import { useStartLogin } from '../accessors';
import { T } from '../i18n';
import { showToast } from '../kit';

/** Anybody can send a link with a token of theirs; only a sign-in begun here has one to come. */
let isLinkExpected = false;

export const expectReturnLink = (): void => {
  isLinkExpected = true;
};

/** Opens a page on which the user signs in; it leads back by a link. */
export function openSignInPage(address: string): void {
  expectReturnLink();
  authTool.authWithUrl(address);
}

/** Signs in with an access token; links that come afterwards were not asked for. */
export function useSignIn(): (token: string) => Promise<void> {
  const startLogin = useStartLogin();
  return async (token) => {
    await startLogin(token);
    isLinkExpected = false;
  };
}

/** Signs in with the token of links that begin so. */
export function useReturnLinks(start: string): void {
  const signIn = useSignIn();
  useIncomingLinks((link) => {
    if (!link.includes(start)) return;
    if (!isLinkExpected) {
      showToast(T('LoginPage', { id: 'LoginFailed' }));
      Log.info('A link brought an access token that nobody here has asked for.');
      return;
    }
    plimModule.hideSplashAnimation(false);
    const close = () => authTool.closeAuthView();
    signIn(linkValue(link, start, 'access_token')).then(close, close);
  });
}
