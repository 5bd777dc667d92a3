import * as pb from '#protocol';

interface ChannelActions {
  addBoards?: pb.ChannelEvent.AddBoards;
  deleteBoards?: pb.ChannelEvent.DeleteBoards;
}

/** Boards that enter or leave a channel; given both, those that enter. */
export const makeChannelEvent = (channelId: string, actions: ChannelActions): pb.ChannelEvent =>
  new pb.ChannelEvent()
    .setChannelId(channelId)
    .setDeleteBoards(actions.deleteBoards)
    .setAddBoards(actions.addBoards);
