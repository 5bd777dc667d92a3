import { type AuthResult, getApi, type TeamInfo, type UserProfile } from '#core';

/**
 * Signs in with an access token or a device token. Without one the service would go by the cookies
 * and sign in whoever used the device last.
 */
export async function authenticate(token: string): Promise<AuthResult> {
  if (!token) throw new Error('There is no token to sign in with.');
  return getApi().authUser({ accessToken: token });
}

/** The teams of the user, who gets one of their own if they have none. */
export async function fetchTeams({
  userId,
  displayName,
}: Pick<UserProfile, 'userId' | 'displayName'>): Promise<TeamInfo[]> {
  const list = async () => (await getApi().listTeams()).teams;
  // The second list counts. Nobody waits for one after the other while the application starts.
  const [known, teams] = await Promise.all([list(), list()]);
  if (known.length > 0) return teams;
  await getApi().createTeam({ displayName: displayName || userId });
  return list();
}
