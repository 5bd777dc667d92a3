/*
 * Leads test clients to a running service and signs users in there. One address gives both the
 * REST and the socket address.
 */
import type { RunningService } from '../../service';
import { devTool } from '../../service/testing/dev-tool';
import type { ApiDispatcher } from '../api/dispatch/api-dispatcher';
import type { ServerConfig } from '../base/server/server-config';

/** Leads clients to a stand-in service. */
export const configOf = ({ url }: RunningService): ServerConfig => ({
  name: 'test',
  restBaseUrl: `${url}/v1`,
  wsBaseUrl: url.replace('http', 'ws'),
  domain: `${url}/`,
});

/**
 * The order matters: the token is needed for `authUser`, and `listTeams` names no user, so it
 * follows the sign-in.
 */
export async function signIn(api: ApiDispatcher, service: RunningService, email: string) {
  const { access_token: accessToken } = await devTool(service, 'tokens', { email });
  const result = await api.authUser({ accessToken });
  const { teams } = await api.listTeams();
  return { result, teams };
}
