import { type AppStore, AsyncStates, updateHandler } from '#core';

/**
 * Signing out resets the state, which to the update handler looks like news: it would list boards
 * again, for nobody. Whoever subscribes first is told first.
 */
export function endUpdatesWithSignIn(store: AppStore): void {
  store.subscribe(() => {
    if (store.getState().auth.asyncState !== AsyncStates.DONE) updateHandler.isOn = false;
  });
}
