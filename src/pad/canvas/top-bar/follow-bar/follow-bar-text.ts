/*
 * Chooses the sentence of the follow bar from the state of following and presenting. The cases are
 * tried in order: a followed presenter, another followed guest, then the user's own call to
 * follow. A followed guest gives three parts, so that the name can be styled or left out by
 * itself. Undefined means that there is nothing to say, and the bar is not drawn.
 */
import { useFollowInfo } from '#core';
import { usePresentationState } from '../../../accessors';
import { T } from '../../../i18n';
import { usePadResponsiveLayout } from '../../../kit';
import { type GuestAvatarInfo, useBoardGuestAvatarsInfo } from '../../following/guest-avatars';

/** What the bar says: one text, or a name between two. */
export type FollowBarText =
  { title: string } | { start: string; name: string; end: string } | undefined;

const nameOf = ({ data }: GuestAvatarInfo) => data.displayName || T('default-name');
/** Only where it tells apart which device of a person is meant. */
const deviceOf = ({ data, isMultipleLogin }: GuestAvatarInfo) =>
  isMultipleLogin ? data.deviceType : '';

export function useFollowBarText(): FollowBarText {
  const { presentationOn } = usePresentationState();
  const { isSmallWidth } = usePadResponsiveLayout();
  const { followPaused, followGuestId, spotlightMeStart } = useFollowInfo();
  const guests = useBoardGuestAvatarsInfo();
  const { presenterGuestAvatar: presenter, followGuestAvatar: followed } = guests;

  // The short wording goes into the start alone, since a narrow bar leaves out the end.
  const pausedText = isSmallWidth ? 'true-short' : 'true';
  const start = { location: 'start', lost: followPaused ? pausedText : 'false' } as const;
  const end = { location: 'end', lost: followPaused ? 'true' : 'false' } as const;

  // A presenter whom the user doesn't follow falls through to the cases below.
  if (presenter && presenter.data.guestId === followGuestId) {
    // A missing page index counts as 0, which leaves the end out until a page above 0 is known.
    const page = presenter.pageIndex ?? 0;
    const place = { device: deviceOf(presenter), page };
    return {
      start: T('presenting-user', { ...start, ...place }),
      name: nameOf(presenter),
      // A page that the presenter has just added comes a moment later than they go there.
      end: page > 0 ? T('presenting-user', { ...end, ...place }) : '',
    };
  }
  if (followed) {
    const device = deviceOf(followed);
    return {
      start: T('following-user', { ...start, device }),
      name: nameOf(followed),
      end: T('following-user', { ...end, device }),
    };
  }
  if (!spotlightMeStart) return undefined;
  const followersCount = guests.followeeGuestAvatars.length;
  if (followersCount > 0) {
    // Two guests who follow and three who don't give 2 followers of 5 users.
    const usersCount = followersCount + guests.notFolloweeGuestAvatars.length;
    const type = presentationOn ? 'presentation' : 'default';
    return { title: T('followed-by-users', { followersCount, usersCount, type }) };
  }
  return presentationOn ? undefined : { title: T('follow-waiting') };
}
