import * as pb from '#protocol';

interface GuestActions {
  addGuest?: pb.AddGuest;
  deleteGuest?: pb.DeleteGuest;
  setGuestChannel?: pb.SetGuestChannel;
  setGuestBoard?: pb.SetGuestBoard;
  welcome?: pb.Welcome;
  setGuestAction?: pb.SetGuestAction;
  updateGuestViewport?: pb.UpdateGuestViewport;
  setGuestFolder?: pb.SetGuestFolder;
  setGuestFollowee?: pb.SetGuestFollowee;
  setSpotlightAction?: pb.SetSpotlightAction;
}

/** A change of a guest's presence, with the action that stands first in `GuestActions`. */
export function makeGuestEvent(actions: GuestActions): pb.GuestEvent {
  // An event holds the action that was set last.
  return new pb.GuestEvent()
    .setSetSpotlightAction(actions.setSpotlightAction)
    .setSetGuestFollowee(actions.setGuestFollowee)
    .setSetGuestFolder(actions.setGuestFolder)
    .setUpdateGuestViewport(actions.updateGuestViewport)
    .setSetGuestAction(actions.setGuestAction)
    .setWelcome(actions.welcome)
    .setSetGuestBoard(actions.setGuestBoard)
    .setSetGuestChannel(actions.setGuestChannel)
    .setDeleteGuest(actions.deleteGuest)
    .setAddGuest(actions.addGuest);
}
