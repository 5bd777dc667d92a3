import { buildSettings, type ServerAddresses } from './build-settings';

/** Where one server environment is reached. */
export interface ServerConfig {
  readonly name: string;
  /** Base of the REST API, without a closing slash. */
  readonly restBaseUrl: string;
  /** Base of the live socket, without a path. */
  readonly wsBaseUrl: string;
  /** The service's web application, with a closing slash. */
  readonly domain: string;
}

function environment(name: string, { api, socket, web }: ServerAddresses): ServerConfig {
  return { name, restBaseUrl: `${api}/v1`, wsBaseUrl: socket, domain: `${web}/` };
}

const { servers } = buildSettings;

export const prodServerConfig = environment('prod', servers.prod);
export const betaServerConfig = environment('beta', servers.beta);
export const devServerConfig = environment('debug', servers.dev);
export const cnProdServerConfig = environment('prod', servers.cnProd);
export const cnBetaServerConfig = environment('beta', servers.cnBeta);
export const cnDevServerConfig = environment('debug', { ...servers.cnDev, web: servers.dev.web });

let current = prodServerConfig;

/** To be asked at each use: a developer may switch the environment at any time. */
export function getServerConfig(): ServerConfig {
  return current;
}

export function configServer(config: ServerConfig): void {
  current = config;
}
