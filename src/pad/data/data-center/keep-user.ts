import { Log, UserPlans, type UserProfile, UserTypes } from '#core';
import { offlineModule } from '#native/offline';

/** The device remembers who signed in. A failure is no reason to refuse the sign-in. */
export async function keepUser(user: UserProfile): Promise<void> {
  if (!user.userId) return;
  try {
    await offlineModule.insertUsers([
      {
        userId: user.userId,
        avatarUrl: user.avatarUrl ?? '',
        displayName: user.displayName ?? '',
        email: user.email ?? '',
        userType: user.userType ?? UserTypes.NORMAL,
        plan: user.plan ?? UserPlans.FREE,
      },
    ]);
  } catch (error) {
    Log.debug('UserController', 'onAuthenticate Failed to upsertUsers:', error);
  }
}
