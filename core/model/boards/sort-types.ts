/** The orders in which a channel can list its boards. */
export const SortTypes = {
  NONE: 'NONE',
  A2Z: 'A2Z',
  Z2A: 'Z2A',
  LASTVIEW: 'LASTVIEW',
  LASTMODIFIED: 'LASTMODIFIED',
  EXPIRE: 'EXPIRE',
} as const;
export type SortTypes = (typeof SortTypes)[keyof typeof SortTypes];
