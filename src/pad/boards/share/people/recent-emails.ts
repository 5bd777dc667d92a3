import { useEffect, useState } from 'react';
import { useAuthState } from '../../../accessors';
import { LOCAL_EMAIL_CACHE_COUNT, StorageManager } from '../../../data/settings';
import { T } from '../../../i18n';
import { showToast, whileWanted } from '../../../kit';

/** The newest first; the stored text has the oldest first, and may name an address twice. */
export const readRecentEmails = (stored: string): string[] => [
  ...new Set(stored.split(',').filter(Boolean).toReversed()),
];

/** What is kept once these have been invited. */
export const withInvited = (recent: readonly string[], invited: readonly string[]): string[] =>
  [...invited.toReversed(), ...recent.filter((email) => !invited.includes(email))].slice(
    0,
    LOCAL_EMAIL_CACHE_COUNT,
  );

/** The addresses that the user has invited last, which this device keeps for each user. */
export function useRecentEmails() {
  const { userId } = useAuthState();
  const [recentUserEmails, setRecent] = useState<readonly string[]>([]);

  useEffect(
    () =>
      whileWanted((isWanted) => {
        StorageManager.getCacheEmail(userId).then((stored) => {
          if (isWanted()) setRecent(readRecentEmails(stored));
        });
      }),
    [userId],
  );

  const keep = (recent: readonly string[]) => {
    setRecent(recent);
    StorageManager.saveCacheEmails(userId, recent.toReversed().join(','));
  };
  return {
    recentUserEmails,
    onInvited: (emails: readonly string[]) => keep(withInvited(recentUserEmails, emails)),
    onDeleteRecentEmail: (email: string) => {
      keep(recentUserEmails.filter((recent) => recent !== email));
      showToast(T('toast-remove-success'));
    },
  };
}
