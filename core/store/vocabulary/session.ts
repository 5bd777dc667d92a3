/** Whether the service still accepts this version of the client. */
export const VersionStatues = {
  UPTODATE: 'uptodate',
  NOTSUPPORT: 'notsupport',
  DEPRECATED: 'deprecated',
} as const;
export type VersionStatues = (typeof VersionStatues)[keyof typeof VersionStatues];

/** A connection can stand while the service does not answer through it. */
export const NetStatuses = {
  Valid: 'connected_valid',
  Invalid: 'connected_invalid',
  Disconnected: 'disconnected',
} as const;
export type NetStatuses = (typeof NetStatuses)[keyof typeof NetStatuses];

/** How far the open board is behind the service. */
export const SyncStatuses = {
  Normal: 'normal',
  Delayed: 'delayed',
  Disconnected: 'disconnected',
} as const;
export type SyncStatuses = (typeof SyncStatuses)[keyof typeof SyncStatuses];

/** What the live session reports that the user did to a board, or had done to it. */
export const UserBoardActions = {
  STAR: 'star',
  UNSTAR: 'unstar',
  CREATE: 'create',
  SOFT_DELETE: 'softDelete',
  RECOVER: 'recover',
  HARD_DELETE: 'hard_delete',
  CREATE_TEMPLATE: 'create_template',
  DELETE_TEMPLATE: 'delete_template',
  SHARED: 'shared',
  UNSHARED: 'unshared',
  OPEN: 'open',
} as const;
export type UserBoardActions = (typeof UserBoardActions)[keyof typeof UserBoardActions];
