import * as pb from '#protocol';

interface LiveEvents {
  composerEvent?: pb.ComposerEvent;
  channelEvent?: pb.ChannelEvent;
  folderEvent?: pb.FolderEvent;
  guestEvent?: pb.GuestEvent;
}

/** The envelope of one frame of the live socket, with the event that stands first in `LiveEvents`. */
export const makePlimMessage = (events: LiveEvents, recipients?: string[]): pb.PlimMessage =>
  // An envelope holds the event that was set last.
  new pb.PlimMessage()
    .setGuestEvent(events.guestEvent)
    .setFolderEvent(events.folderEvent)
    .setChannelEvent(events.channelEvent)
    .setComposerEvent(events.composerEvent)
    .setRecipientsList(recipients);
