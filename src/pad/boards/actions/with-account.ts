import { type AppState, actions, type Performing, UserTypes } from '#core';

export const isSignedIn = ({ auth }: AppState): boolean =>
  auth.result?.user.userType === UserTypes.NORMAL;

/** Does the work for people with an account; others are asked to sign in instead. */
export const withAccount =
  <Given extends unknown[], Result>(perform: (store: Performing, ...given: Given) => Result) =>
  (store: Performing, ...given: Given): Result | undefined => {
    if (isSignedIn(store.getState())) return perform(store, ...given);
    store.dispatch(actions.ui.setLoginModalVisible(true));
    return undefined;
  };
