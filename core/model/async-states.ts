/** Where a piece of the state that is loaded or changed asynchronously stands. */
export const AsyncStates = {
  IDLE: 'IDLE',
  PENDING: 'PENDING',
  DONE: 'DONE',
  FAILED: 'FAILED',
} as const;
export type AsyncStates = (typeof AsyncStates)[keyof typeof AsyncStates];
