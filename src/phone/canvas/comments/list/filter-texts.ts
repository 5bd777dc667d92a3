import { threadFilterState } from '#core';

/** What each filter is called, in the order of the menu. */
export const filterTexts = [
  { filter: threadFilterState.All, id: 'All' },
  { filter: threadFilterState.Unread, id: 'Unread' },
  { filter: threadFilterState.Unresolved, id: 'Unresolved' },
] as const;
