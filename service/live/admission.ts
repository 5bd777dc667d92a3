import type { IncomingMessage } from 'node:http';
import { badRequest, forbidden, Refusal } from '../http/refusal';
import type { Session, User } from '../records/accounts';
import type { World } from '../records/world';

export const PROTOCOL = 'chat';

export interface Admission {
  readonly session: Session;
  readonly user: User;
  readonly teamId: string;
  readonly acceptsGzip: boolean;
}

/**
 * Refuses before the socket is open: a client whose open socket is closed comes back at once,
 * and without end.
 */
export function admit(world: World, request: IncomingMessage, query: URLSearchParams): Admission {
  const protocols = (request.headers['sec-websocket-protocol'] ?? '').split(/\s*,\s*/);
  if (!protocols.includes(PROTOCOL)) throw badRequest(`the protocol is "${PROTOCOL}"`);

  const key = query.get('session_id');
  const session = world.sessions.values().find((each) => each.key === key);
  const user = session && world.users.get(session.userId);
  if (!user) throw new Refusal(401, 'the session is not known');

  const teamId = query.get('team_id') ?? '';
  if (!world.teams.get(teamId)?.members.has(user.id)) throw forbidden('not a member of this team');
  return { session, user, teamId, acceptsGzip: query.get('accept_gzip') === '1' };
}
