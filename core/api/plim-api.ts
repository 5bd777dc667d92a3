import type { ServerConfig } from '../base/server/server-config';
import { type Operations, operationsOf, type Variants, variantsOf } from './operations';
import { type ApiOptions, type ApiState, RequestFrame } from './request/request-frame';

type WithOperations = new (
  config: ServerConfig,
  state: ApiState,
  options: ApiOptions,
) => RequestFrame & Operations & Variants;

/**
 * The client of the service. Each operation is a function of its own that remembers its client, so
 * it may be passed around.
 */
export class PlimApi extends (RequestFrame as WithOperations) {
  constructor(config: ServerConfig, state: ApiState, options: ApiOptions) {
    super(config, state, options);
    Object.assign(this, operationsOf(this), variantsOf(this));
  }

  /** A second client for other options; what either learns of the session stays its own. */
  readonly withOptions = (options: ApiOptions): PlimApi => {
    const client = new PlimApi(this._config, { ...this._state }, { ...this._options, ...options });
    client.endedSignIns = this.endedSignIns;
    return client;
  };
}
