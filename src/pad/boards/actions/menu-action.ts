import { makePerformer, type Performing } from '#core';

/** An accessor of work that menus offer. Its callback answers `true`, on which a menu closes. */
export const makeMenuAction = <Given extends unknown[]>(
  perform: (store: Performing, ...given: Given) => void,
) =>
  makePerformer((store, ...given: Given) => {
    perform(store, ...given);
    return true;
  });
