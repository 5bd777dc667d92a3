import { buildSettings } from '#core';

export const isProduction = buildSettings.production;
export const isDevelopment = !isProduction;
/** Whether the interfaces offer their developer menus. */
export const showDebugEntry = buildSettings.debugEntry && !isProduction;
