import { actions, type Performing, UserTypes } from '#core';

/** Does the work for people with an account; others are asked to sign in instead. */
export const withAccount =
  <Given extends unknown[]>(perform: (store: Performing, ...given: Given) => void) =>
  (store: Performing, ...given: Given): void => {
    const isSignedIn = store.getState().auth.result?.user.userType === UserTypes.NORMAL;
    if (isSignedIn) perform(store, ...given);
    else store.dispatch(actions.ui.setLoginModalVisible(true));
  };
