import { useFollowInfo, useSetFollowAndStopSpotlight } from '#core';
import { T } from '../../i18n';
import { hideToast, showToast } from '../../kit';
import { PRESENTATION_TOAST } from './invitations';

/** Follows a guest whom the user has chosen, unless that guest follows the user. */
export function useFollowGuest(): (guestId: string) => void {
  const { followeeGuestIds } = useFollowInfo();
  const follow = useSetFollowAndStopSpotlight();
  return (guestId) => {
    if (followeeGuestIds.includes(guestId)) return void showToast(T('toast-following-you'));
    hideToast(PRESENTATION_TOAST);
    follow(guestId);
  };
}
