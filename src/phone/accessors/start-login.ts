import { useCallback } from 'react';
import { useStore } from 'react-redux';
import { isProduction } from '#common/build-flags';
import { deviceInfo } from '#common/device-info';
import { userAgentOf } from '#common/user-agent';
import { type AppStore, actions, getApi, isUnanswered, Log, setupFeatureFlags } from '#core';
import { plimModule } from '#native/plim';
import { begunSignIn } from '../data/begun-sign-in';
import { StorageManager } from '../data/storage-manager';
import { T } from '../i18n';
import { showToast } from '../kit';

const useAppStore = useStore.withTypes<AppStore>();

/** Milliseconds until the home has something to show beneath the splash. */
const HOME_TIME = 2000;

type Asks = () => boolean;

async function signIn({ dispatch }: AppStore, token: string, isWanted: Asks): Promise<void> {
  const insist = () => {
    if (!isWanted()) throw new Error('Somebody else signs in.');
  };
  insist();
  // Without a token the service would go by the cookies, and sign in whoever was here last.
  if (!token) throw new Error('There is no token to sign in with.');
  StorageManager.saveToken(token);
  getApi().setState({ userAgent: userAgentOf('mobile') });
  const result = await getApi().authUser({ accessToken: token });
  insist();
  const { userId } = result.user;
  const version = deviceInfo.appVersionNum;
  setupFeatureFlags({ dispatch, app: 'ipad', version, isProduction, userId });
  const { teams } = await getApi().listTeams();
  insist();

  // Links that bring a token from now on were not asked for.
  begunSignIn.end();
  dispatch(actions.auth.setAuthDone(result));
  Log.info('App login and status change to: ', userId);
  dispatch(actions.team.setTeams(teams));
  dispatch(actions.ui.clearLandingInfo());
  dispatch(actions.source.setSource('plim'));
  dispatch(actions.ui.setBoardEditable(true));
  setTimeout(() => plimModule.hideSplashAnimation(true), HOME_TIME);
}

function tellFailure(error: unknown): void {
  setTimeout(() => {
    plimModule.hideSplashAnimation(true);
    showToast(T('LoginPage', { id: isUnanswered(error) ? 'NetworkFailed' : 'LoginFailed' }));
  });
  Log.info('Phone use token to login error occur: ', error);
}

interface Login {
  readonly token: string;
  run: Promise<void>;
}

/** How many their user has asked for that haven't failed. */
let accepted = 0;

/** The function given back tells whether nobody has signed in since, in whatever way. */
export function noteSignIns(): () => boolean {
  const before = accepted;
  return () => accepted === before;
}

/** The last one that was asked for, until it has ended. */
let newest: Login | undefined;

/**
 * Sign-ins take turns, because the service's client has one session, and only the newest goes on. One that
 * nobody has asked for tells nothing, and ends when it is no longer wanted.
 */
function startLogin(store: AppStore, token: string, isWantedUnasked?: Asks): Promise<void> {
  // A link may reach several pages at once.
  if (newest?.token === token) return newest.run;
  const login: Login = { token, run: Promise.resolve() };
  const isWanted = () => newest === login && (isWantedUnasked?.() ?? true);
  const turn = newest?.run.catch(() => {}) ?? login.run;
  newest = login;
  if (!isWantedUnasked) accepted += 1;
  login.run = turn
    .then(() => signIn(store, token, isWanted))
    .catch((error) => {
      if (!isWantedUnasked) accepted -= 1;
      if (isWanted() && !isWantedUnasked) tellFailure(error);
      throw error;
    })
    .finally(() => {
      if (newest === login) newest = undefined;
    });
  return login.run;
}

/** The callback signs in with an access token. It tells the user of a failure, and fails then. */
export function useStartLogin(): (token: string) => Promise<void> {
  const store = useAppStore();
  return useCallback((token) => startLogin(store, token), [store]);
}

/** The same for a token that is tried by itself, for as long as the function says so. */
export function useTryLogin(): (token: string, isWanted: Asks) => Promise<void> {
  const store = useAppStore();
  return useCallback((token, isWanted) => startLogin(store, token, isWanted), [store]);
}
