export const SocketStages = {
  Connecting: 'CONNECTING',
  Connected: 'CONNECTED',
  Stopped: 'STOPPED',
} as const;
export type SocketStages = (typeof SocketStages)[keyof typeof SocketStages];

/** How far the live session has come. */
export interface SocketState {
  stage: SocketStages;
  /** The service has greeted this client on the present connection. */
  welcomed: boolean;
  /** The session runs without the service. */
  isMocked: boolean;
}
