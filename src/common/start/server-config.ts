import { prodServerConfig, type ServerConfig } from '#core';

/** What each interface starts with; the developer menus may switch to another for the rest of a run. */
export const getServerConfig = (): ServerConfig => prodServerConfig;
