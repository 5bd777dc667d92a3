import { type AppState, actions, type Performing, UserTypes } from '#core';

export const isSignedIn = ({ auth }: AppState): boolean =>
  auth.result?.user.userType === UserTypes.NORMAL;

/** Does the work for people with an account; others are asked to sign in instead. */
export const withAccount =
  <Given extends unknown[]>(perform: (store: Performing, ...given: Given) => void) =>
  (store: Performing, ...given: Given): void => {
    if (isSignedIn(store.getState())) perform(store, ...given);
    else store.dispatch(actions.ui.setLoginModalVisible(true));
  };
