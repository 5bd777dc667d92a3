import { useCallback } from 'react';
import { useStore } from 'react-redux';
import { isProduction } from '#common/build-flags';
import { deviceInfo } from '#common/device-info';
import { userAgentOf } from '#common/user-agent';
import { type AppStore, actions, getApi, Log, setupFeatureFlags } from '#core';
import { plimModule } from '#native/plim';
import { StorageManager } from '../data/storage-manager';
import { T } from '../i18n';
import { showToast } from '../kit';

const useAppStore = useStore.withTypes<AppStore>();

/** Milliseconds until the home has something to show beneath the splash. */
const HOME_TIME = 2000;

async function signIn({ dispatch }: AppStore, token: string): Promise<void> {
  // Without a token the service would go by the cookies, and sign in whoever was here last.
  if (!token) throw new Error('There is no token to sign in with.');
  StorageManager.saveToken(token);
  getApi().setState({ userAgent: userAgentOf('mobile') });
  const result = await getApi().authUser({ accessToken: token });
  const { userId } = result.user;
  const version = deviceInfo.appVersionNum;
  setupFeatureFlags({ dispatch, app: 'ipad', version, isProduction, userId });
  const { teams } = await getApi().listTeams();

  dispatch(actions.auth.setAuthDone(result));
  Log.info('App login and status change to: ', userId);
  dispatch(actions.team.setTeams(teams));
  dispatch(actions.ui.clearLandingInfo());
  dispatch(actions.source.setSource('plim'));
  dispatch(actions.ui.setBoardEditable(true));
  setTimeout(() => plimModule.hideSplashAnimation(true), HOME_TIME);
}

/** Sign-ins that are under way, by their token: a link may reach several pages at once. */
const running = new Map<string, Promise<void>>();

function startLogin(store: AppStore, token: string): Promise<void> {
  const begun = running.get(token);
  if (begun) return begun;
  const run = signIn(store, token)
    .catch((error) => {
      setTimeout(() => {
        plimModule.hideSplashAnimation(true);
        showToast(T('LoginPage', { id: 'LoginFailed' }));
      });
      Log.info('Phone use token to login error occur: ', error);
      throw error;
    })
    .finally(() => running.delete(token));
  running.set(token, run);
  return run;
}

/** The callback signs in with an access token. It tells the user of a failure, and fails then. */
export function useStartLogin(): (token: string) => Promise<void> {
  const store = useAppStore();
  return useCallback((token) => startLogin(store, token), [store]);
}
