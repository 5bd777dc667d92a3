import * as pb from '#protocol';
import { isPresenting } from '../../live/session/leading';
import { quill } from '../../store/actions/quill';
import { team } from '../../store/actions/team';
import { ui } from '../../store/actions/ui';
import { makePerformer, type Performing } from '../make-accessor';
import { follow, setSpotlight } from './announcements';

const { DEFAULT, PRESENTATION } = pb.SetSpotlightAction.Type;

const myGuestIdOf = ({ getState }: Performing) => getState().team.myGuestId;

export const useStartPresentation = makePerformer((store) => {
  store.dispatch(ui.setPresentationOn(true));
  store.dispatch(team.setPresentationIds([myGuestIdOf(store)]));
  store.dispatch(ui.setShowLaser(true));
  setSpotlight(store, true, PRESENTATION);
  follow(store, '');
});

export const useStartPresentationSpotlightAndStopFollow = makePerformer((store) => {
  store.dispatch(ui.setPresentationOn(true));
  store.dispatch(team.setPresentationIds([myGuestIdOf(store)]));
  store.dispatch(team.setSpotlightedGuestId(''));
  setSpotlight(store, true, PRESENTATION);
  follow(store, '');
});

/** Lets all go who follow the user. `boardId` is that of the board on which they were asked to. */
export function stopLeading(store: Performing, boardId?: string): void {
  const { myGuestId, spotlightMeStart, isCalling } = store.getState().team;
  // Those who follow a call without a presentation only hear of the end of such a call.
  const isMereCall = spotlightMeStart && !isPresenting(store.getState());
  store.dispatch(team.deletePresenterGuestId(myGuestId));
  if (!isMereCall) setSpotlight(store, false, PRESENTATION, boardId);
  if (isMereCall || isCalling) setSpotlight(store, false, DEFAULT, boardId);
}

function leavePresentation(store: Performing): void {
  follow(store, '');
  store.dispatch(team.deleteAudience(myGuestIdOf(store)));
  store.dispatch(ui.setPresentationOn(false));
  store.dispatch(quill.setActiveFrameId(''));
  store.dispatch(ui.setCleanMode(false));
}

/** Ends the presentation of a presenter; anybody else leaves the one that they joined. */
export const useStopPresentation = makePerformer((store) => {
  const { myGuestId, presenterGuestIds } = store.getState().team;
  if (!presenterGuestIds.includes(myGuestId)) return leavePresentation(store);
  stopLeading(store);
  store.dispatch(ui.setPresentationOn(false));
  store.dispatch(team.clearAudience());
  store.dispatch(ui.setCleanMode(false));
  store.dispatch(quill.setActiveFrameId(''));
});

/** `boardId` is that of the board on which it was started, if another one is open by now. */
export const useStopPresentationSpotlightAndStopFollow = makePerformer(
  (store, boardId?: string) => {
    stopLeading(store, boardId);
    store.dispatch(ui.setPresentationOn(false));
    store.dispatch(team.setSpotlightedGuestId(''));
    follow(store, '');
    store.dispatch(quill.setActiveFrameId(''));
  },
);

export const useRemoveAllPresentationIds = makePerformer(({ dispatch }) => {
  dispatch(team.setPresentationIds([]));
});

function joinPresentation(store: Performing, presenterId: string): void {
  store.dispatch(team.addAudience(myGuestIdOf(store), presenterId));
  store.dispatch(ui.setPresentationOn(true));
  store.dispatch(ui.setShowLaser(true));
  store.dispatch(team.clearLastPresentation());
}

export const useJoinPresentation = makePerformer(joinPresentation);
export const useJoinPresentationAndFollow = makePerformer((store, presenterId: string) => {
  joinPresentation(store, presenterId);
  follow(store, presenterId);
});
export const useLeavePresentation = makePerformer(leavePresentation);
