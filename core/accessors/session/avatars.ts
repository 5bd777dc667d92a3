import { useEffect, useState } from 'react';
import { shallowEqual } from 'react-redux';
import type { Avatar } from '../../model/guests/avatar';
import { guestManager } from '../../model/guests/guest-manager';
import { team } from '../../store/actions/team';
import type { TeamState } from '../../store/slices/team';
import { makeDispatcher, makeReader } from '../make-accessor';

type Avatars = readonly Avatar[];

/** The guest manager makes all avatars anew when anybody comes or goes. */
const areAlike = (before?: Avatars, after?: Avatars): boolean =>
  before?.length === after?.length &&
  (after ?? []).every((avatar, index) => shallowEqual(avatar, before?.[index]));

/** An accessor of the others on the open board who pass the test. */
function makeAvatarReader(isShown: (team: TeamState, guestId: string) => boolean): () => Avatars {
  const useAvatarsOnBoard = makeReader(({ channel, team }): Avatars | undefined => {
    const { boardId } = channel.activeBoard;
    if (!boardId) return undefined;
    const others = team.guests.filter(
      (guest) => guest.getBoardId() === boardId && guest.getGuestId() !== team.myGuestId,
    );
    const shown = new Set(
      others.map((guest) => guest.getGuestId()).filter((guestId) => isShown(team, guestId)),
    );
    return guestManager.avatars.filter(({ guestId }) => shown.has(guestId));
  }, areAlike);

  return () => {
    const avatars = useAvatarsOnBoard();
    // A view that closes with its board keeps what it shows.
    const [kept, keep] = useState<Avatars>([]);
    if (avatars && avatars !== kept) keep(avatars);
    return avatars ?? kept;
  };
}

export const useOnlineAvatars = makeAvatarReader(() => true);
export const usePresenters = makeAvatarReader((team, guestId) =>
  team.presenterGuestIds.includes(guestId),
);
/** Those who joined the presentation of this user. */
export const useMyAudiences = makeAvatarReader(({ audiences, myGuestId }, guestId) =>
  audiences.some(
    (audience) => audience.guestId === guestId && audience.joinedGuestId === myGuestId,
  ),
);

const useJoinedGuestIds = makeReader(({ team: { audiences, myGuestId } }) =>
  audiences
    .filter(({ guestId }) => guestId === myGuestId)
    .map((audience) => audience.joinedGuestId),
);

/** The presenter whose presentation the user has joined. */
export function useJoinedPresentation(): Avatar | undefined {
  const presenters = usePresenters();
  const joinedGuestIds = useJoinedGuestIds();
  return presenters.find(({ guestId }) => joinedGuestIds.includes(guestId));
}

const useLastPresentationInfo = makeReader(({ team, ui }) => ({
  presenterId: team.lastPresentationGuestId,
  presentationOn: ui.presentationOn,
}));
export const useClearLastPresentationInfo = makeDispatcher(team.clearLastPresentation);

/** The presenter whose presentation the user can still join; the news is old once one is on. */
export function useLastPresentation(): Avatar | undefined {
  const presenters = usePresenters();
  const { presenterId, presentationOn } = useLastPresentationInfo();
  const clear = useClearLastPresentationInfo();
  useEffect(() => {
    if (presenterId && presentationOn) clear();
  }, [presenterId, presentationOn, clear]);
  return presentationOn ? undefined : presenters.find(({ guestId }) => guestId === presenterId);
}
