/** What becomes of the files that are picked. */
export const FinderModes = {
  /** They go onto the open board. */
  Import: 'import',
  /** A new canvas begins with them. */
  Create: 'create',
} as const;
export type FinderModes = (typeof FinderModes)[keyof typeof FinderModes];
