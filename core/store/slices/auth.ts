/*
 * Keeps who is signed in, how far signing in has come, and what belongs to the session. Each step
 * of signing in sets asyncState and result together, so a result is there only while the state is
 * DONE. Profile changes are merged into that result.
 */
import { AsyncStates } from '../../model/async-states';
import type { AuthResult } from '../../model/people/user-profile';
import type { ConnectedApp } from '../actions';
import { change, slice } from '../slice';

export interface AuthState {
  asyncState: AsyncStates;
  /** Null while nobody is signed in. */
  result: AuthResult | null;
  isAnon: boolean;
  keepLogin: boolean;
  /** The live session has spent its tries to connect. */
  haveRetried: boolean;
  connectedApps: ConnectedApp[];
  emailLoginPendingInfo: unknown;
  accessToken: string;
}

/**
 * Spread into each state but DONE, so that no earlier user lingers.
 */
const signedOut = { result: null, isAnon: false };

export const authSlice = slice<AuthState>(
  {
    asyncState: AsyncStates.IDLE,
    ...signedOut,
    keepLogin: true,
    haveRetried: false,
    connectedApps: [],
    emailLoginPendingInfo: null,
    accessToken: '',
  },
  {
    SET_AUTH_IDLE: (state) => change(state, { asyncState: AsyncStates.IDLE, ...signedOut }),
    SET_AUTH_PENDING: (state) => change(state, { asyncState: AsyncStates.PENDING, ...signedOut }),
    SET_AUTH_FAILED: (state) => change(state, { asyncState: AsyncStates.FAILED, ...signedOut }),
    // An identifier such as 'anon.7' makes isAnon true.
    SET_AUTH_DONE: (state, { result }) =>
      change(state, {
        asyncState: AsyncStates.DONE,
        result,
        isAnon: result.user.userId.startsWith('anon.'),
      }),
    // Without a result there is no profile to merge into; equal fields keep the same state.
    UPDATE_USER_PROFILE: (state, { userFields }) => {
      if (!state.result) return state;
      const user = change(state.result.user, userFields);
      return change(state, { result: change(state.result, { user }) });
    },
    // An empty token is ignored and the last one stays.
    SET_ACCESS_TOKEN: (state, { accessToken }) =>
      accessToken ? change(state, { accessToken }) : state,
    SET_KEEP_LOGIN: (state, { keepLogin }) => change(state, { keepLogin }),
    SET_HAVE_RETRIED: (state, { haveRetried }) => change(state, { haveRetried }),
    // A new empty array would count as a change, so empty after empty is skipped.
    SET_CONNECTED_APPS: (state, { connectedApps }) =>
      connectedApps.length > 0 || state.connectedApps.length > 0
        ? change(state, { connectedApps })
        : state,
    SET_EMAIL_PENDING: (state, { pending }) => change(state, { emailLoginPendingInfo: pending }),
  },
);
