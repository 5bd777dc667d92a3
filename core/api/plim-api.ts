import type { ServerConfig } from '../base/server/server-config';
import { type Operations, operationsOf, type Variants, variantsOf } from './operations';
import { AHEAD_TIME, AnswersAhead } from './request/answers-ahead';
import {
  type ApiOptions,
  type ApiRequest,
  type ApiState,
  RequestFrame,
} from './request/request-frame';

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
    client.answersAhead = this.answersAhead;
    return client;
  };

  /**
   * Asks what this user will ask once they are signed in; the same questions then find their answers.
   * All go by the cookie of the last session, so `ask` has to find out whether that is the user's.
   */
  readonly askAhead = (userId: string, ask: (ahead: PlimApi) => Promise<boolean>): void => {
    const ahead = this.withOptions({ requestTimeout: AHEAD_TIME });
    ahead.answersAhead = new AnswersAhead();
    // That an old session has run out says nothing of the sign-in.
    ahead.setState({ onNotAuthenticated: null });
    const send = ahead.json.bind(ahead);
    ahead.json = <Data>(request: ApiRequest) => {
      const answer = send<Data>(request);
      this.answersAhead.keep(ahead.addressOf(request), answer);
      return answer;
    };
    this.answersAhead.expect(userId, ask(ahead));
  };
}
