import { deviceInfo } from '#common/device-info';
import {
  actions,
  askOnce,
  buildUrl,
  getServerConfig,
  guestSocketHandler,
  isUnanswered,
  Log,
  makePerformer,
  type Performing,
  SocketStages,
} from '#core';
import { StorageManager } from '../../data/settings';
import { getUserAgent } from '../user-agent';
import { authenticate, fetchTeams } from './sign-in';

/** A check without end would keep all later ones away. */
const PING_TIMEOUT = 10_000;

/**
 * Asks past the client of the service, for which a refusal would end the session before it can be
 * renewed.
 */
async function isSessionValid(): Promise<boolean> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), PING_TIMEOUT);
  try {
    return await ping(abort.signal);
  } finally {
    clearTimeout(timer);
  }
}

async function ping(signal: AbortSignal): Promise<boolean> {
  const reply = await fetch(buildUrl(getServerConfig().restBaseUrl, '/ping'), {
    headers: {
      Accept: 'text/plain, application/json',
      'Cache-Control': 'no-cache',
      'Content-Language': deviceInfo.language,
      'User-Agent': getUserAgent(),
    },
    credentials: 'include',
    mode: 'cors',
    signal,
  });
  if (reply.status >= 500) throw new Error(`The service answered with status ${reply.status}.`);
  const { status }: { status?: string } = await reply.json();
  return status === 'valid_session';
}

/** Does nothing while the session is connected or is being connected. */
export function reconnectSocket(): void {
  const { isMocked, stage } = guestSocketHandler;
  if (isMocked || stage === SocketStages.Stopped) guestSocketHandler.reconnect();
}

async function signInAgain(
  { dispatch }: Performing,
  isStillSignedIn: () => boolean,
): Promise<void> {
  try {
    // Whoever signed in last, with an account or with the device alone, left the token.
    const isDevice = await StorageManager.getDeviceTokenAutoLogin();
    const { getAccessToken, getDeviceToken } = StorageManager;
    const result = await authenticate(await (isDevice ? getDeviceToken() : getAccessToken()));
    const teams = await fetchTeams(result.user);
    if (!isStillSignedIn()) return;
    // After a start without a network the live session needs the key of the session that holds.
    if (!isDevice) StorageManager.saveAuthResult(result).catch(() => {});
    dispatch(actions.team.setTeams(teams));
    dispatch(actions.auth.setAuthDone(result));
    reconnectSocket();
  } catch (error) {
    Log.info('The session could not be renewed:', error);
    // Who was refused must sign in; a service that is away says nothing about anybody.
    if (!isUnanswered(error) && isStillSignedIn()) dispatch(actions.auth.setAuthIdle());
  }
}

/**
 * The callback makes sure that the service still knows the signed-in user, after the application or
 * the network was away. Without an answer from the service everything stays as it is.
 */
export const useRecoverHandler = makePerformer((store) =>
  askOnce('does the session hold', () => recover(store)),
);

async function recover(store: Performing): Promise<void> {
  const currentUser = () => store.getState().auth.result?.user.userId;
  const user = currentUser();
  if (user === undefined) return;
  /** The user may sign out, or another one in, while the service is asked. */
  const isStillSignedIn = () => currentUser() === user;
  try {
    const isValid = await isSessionValid();
    if (!isStillSignedIn()) return;
    if (isValid) reconnectSocket();
    else await signInAgain(store, isStillSignedIn);
  } catch (error) {
    Log.info('The session could not be checked:', error);
  }
}
