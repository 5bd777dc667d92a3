/*
 * Calls startStore once, on first import, so importers share its result.
 */
import { startStore } from '#common/start/start-store';

export const store = startStore('ipad');
