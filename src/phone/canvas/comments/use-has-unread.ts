import { ALL_PAGES, useGetThreadSidePanelData } from '../../accessors';

/** Whether the user has yet to read a thread of the board. */
export const useHasUnread = (): boolean => useGetThreadSidePanelData()(ALL_PAGES).unReadNum > 0;
