import type { Tables } from './board-database';

/**
 * Whoever draws without an account is a user of the device's own, until somebody signs in there with one:
 * the service then gives the boards to the account, and what waits for it must follow.
 */
export async function adoptUnsentSteps({ users, unsent }: Tables, userId: string): Promise<void> {
  const [user] = await users.find([userId]);
  if (user?.userType !== 'normal') return;
  for (const former of await users.all()) {
    if (former.userType === 'mobile') await unsent.takeOver(former.userId);
  }
}
