import { team } from '../../store/actions/team';
import { ui } from '../../store/actions/ui';
import { makePerformer, type Performing } from '../make-accessor';
import { follow, setSpotlight } from './announcements';

export const useSetFollow = makePerformer(follow);
export const useStopFollow = makePerformer((store) => follow(store, ''));

export function pauseFollow({ dispatch, getState }: Performing, paused: boolean): void {
  if (getState().team.followGuestId) dispatch(team.pauseFollow(paused));
}

export const usePauseFollow = makePerformer(pauseFollow);

/** Whoever follows a presenter watches the presentation. */
export const useSetFollowAndStopSpotlight = makePerformer((store, guestId: string) => {
  const { myGuestId, spotlightMeStart, presenterGuestIds } = store.getState().team;
  if (guestId === myGuestId) return;
  if (spotlightMeStart && guestId) setSpotlight(store, false);
  if (guestId === presenterGuestIds[0]) store.dispatch(ui.setPresentationOn(true));
  follow(store, '');
  follow(store, guestId);
});

export const useSetSpotlightAndStopFollow = makePerformer((store, action: 'start' | 'stop') => {
  const isStart = action === 'start';
  if (isStart && store.getState().team.followGuestId) follow(store, '');
  store.dispatch(team.setSpotlightedGuestId(''));
  setSpotlight(store, isStart);
});
