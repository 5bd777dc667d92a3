import type { AppAction } from './index';

/** What is loaded or opened shows whether it has come. Of news, and of what has been read, nobody is to hear. */
type Untold = `SAGA_${
  | 'CHANGE_ACTIVE_BOARD'
  | 'JOIN'
  | 'LIST'
  | 'LOAD'
  | 'ON_'
  | 'OPEN'
  | 'READ'
  | 'SET_NET_DRIVE_AUTH'
  | 'SORT'
  | 'STICKERS_READ'
  | 'THREAD_READ'
  | 'UI'
  | 'UPDATE_ACTIVE_BOARD'
  | 'UPDATE_CONNECTED_SOURCE'}${string}`;

type Work = Extract<AppAction, { type: `SAG${string}` }>;

/** Starts what users have changed: they always hear when it fails. */
export type UserChange = Exclude<Work, { type: Untold }>;

/** All that views may dispatch without a word about its failure. */
export type ViewAction = Exclude<AppAction, UserChange>;
