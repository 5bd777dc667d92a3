import { adoptDevice, openSession } from '../../actions/sign-in';
import { notSignedIn } from '../../http/refusal';
import { anyone, type Call, signedIn } from '../../http/router';
import type { User } from '../../records/accounts';
import { userRecord } from '../../records/wire';

/** Opens a session for a stored sign-in, in place of the one that the caller's cookie named. */
export function signIn(call: Call, user: User) {
  // The tablet's page and the phone's may stand side by side in one browser, with one cookie.
  if (call.session?.userId === user.id) return call.session;
  if (call.session) call.world.sessions.delete(call.session.id);
  const session = openSession(call.world, user, call.userAgent);
  call.setSession(session);
  return session;
}

export const sessionRoutes = [
  anyone('GET /ping', ({ session }) =>
    session
      ? { status: 'valid_session', csrf_token: session.csrfToken }
      : { status: 'invalid_session' },
  ),

  anyone('POST /auth/sessions', (call) => {
    const { world, query } = call;
    const token = world.accessTokens.get(query.text('access_token'));
    const user = token && world.users.get(token.userId);
    // Any other status would let a tablet go on with what it remembers of the last sign-in.
    if (!user) throw notSignedIn();
    const formerUserId = call.session?.userId ?? '';
    const session = signIn(call, user);
    adoptDevice(world, token, user, formerUserId);
    return {
      access_token: token.value,
      session_key: session.key,
      csrf_token: session.csrfToken,
      user: userRecord(world, user),
    };
  }),

  signedIn('GET /users/me', ({ world, user, session }) => ({
    user: userRecord(world, user),
    session_key: session.key,
  })),

  signedIn('DELETE /auth', ({ world, session }) => {
    world.sessions.delete(session.id);
  }),
];
