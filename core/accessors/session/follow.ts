/*
 * Changes whom the user follows and whether the user leads others. Both go through `follow` and
 * `setSpotlight`, which tell the other guests and update the store. Leading ends before following
 * begins, and the other way round.
 */
import { EventBus } from '../../base/events/event-bus';
import { isPresenting } from '../../live/session/leading';
import { quill } from '../../store/actions/quill';
import { team } from '../../store/actions/team';
import { ui } from '../../store/actions/ui';
import { makePerformer, type Performing } from '../make-accessor';
import { follow, setSpotlight } from './announcements';
import { stopLeading } from './presentation';

export const useSetFollow = makePerformer(follow);
export const useStopFollow = makePerformer((store) => follow(store, ''));

declare module '../../base/events/event-bus' {
  interface BusEvents {
    /** The user, who follows nobody, has begun something on the canvas. */
    moved_on: [];
  }
}

export function pauseFollow({ dispatch, getState }: Performing, paused: boolean): void {
  if (getState().team.followGuestId) dispatch(team.pauseFollow(paused));
  else if (paused) EventBus.default.emit('moved_on');
}

export const usePauseFollow = makePerformer(pauseFollow);

/** Whoever follows a presenter watches the presentation, and leaves any other one. */
export const useSetFollowAndStopSpotlight = makePerformer((store, guestId: string) => {
  const { myGuestId, spotlightMeStart } = store.getState().team;
  if (guestId === myGuestId) return;
  if (guestId && (spotlightMeStart || isPresenting(store.getState()))) stopLeading(store);
  // Read again because `stopLeading` takes the user off the presenters: with ['me', 'bob'] only
  // this second look finds 'bob' first.
  const { team: session, ui: view } = store.getState();
  // An empty `guestId` equals no presenter, not even a missing first one, so ending a follow also
  // turns the presentation off.
  const isWatching = guestId === session.presenterGuestIds[0];
  if (view.presentationOn && !isWatching) store.dispatch(quill.setActiveFrameId(''));
  store.dispatch(ui.setPresentationOn(isWatching));
  // The old follow is ended before the new one is announced.
  follow(store, '');
  follow(store, guestId);
});

export const useSetSpotlightAndStopFollow = makePerformer((store, action: 'start' | 'stop') => {
  const isStart = action === 'start';
  if (isStart && store.getState().team.followGuestId) follow(store, '');
  store.dispatch(team.setSpotlightedGuestId(''));
  setSpotlight(store, isStart);
});
