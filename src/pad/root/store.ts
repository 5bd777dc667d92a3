import { startStore } from '#common/start/start-store';

/** One state for both windows of the tablet: the main one and the one that shows the toasts. */
export const store = startStore('tv');
