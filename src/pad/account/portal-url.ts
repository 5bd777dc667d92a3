import { betaServerConfig, devServerConfig, prodServerConfig, type ServerConfig } from '#core';

const portalOf = ({ domain }: ServerConfig) => `${domain}portal/`;

/** Where teams are administered, by the name of the server configuration. */
export const PORTAL_URL: Readonly<Record<string, string>> = {
  prod: portalOf(prodServerConfig),
  beta: portalOf(betaServerConfig),
  dev: portalOf(devServerConfig),
  debug: portalOf(devServerConfig),
};
