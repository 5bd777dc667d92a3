/*
 * Wraps events in the PlimMessage that goes over the wire. Each builder creates the inner event,
 * puts in the id it is about where there is one, and lets the caller's callback fill in the rest.
 * Nested events are built from the inside out through the builder of the outer one.
 */
import * as pb from '#protocol';
import type { Board } from '../records/boards';

type Fill<Event> = (event: Event) => unknown;

/**
 * The callback changes the event in place. Its own result is ignored, so a chain of setters can
 * serve as a callback.
 */
function filled<Event>(event: Event, fill: Fill<Event>): Event {
  fill(event);
  return event;
}

/** The sender stands in the envelope too: some clients read it only there. */
export const guestMessage = (fill: Fill<pb.GuestEvent>, senderId = '') =>
  new pb.PlimMessage().setGuestId(senderId).setGuestEvent(filled(new pb.GuestEvent(), fill));

/**
 * Needs no more of a board than its id.
 */
export const boardMessage = (board: Pick<Board, 'id'>, fill: Fill<pb.ComposerEvent>) =>
  new pb.PlimMessage().setComposerEvent(filled(new pb.ComposerEvent().setBoardId(board.id), fill));

export const userMessage = (userId: string, fill: Fill<pb.UserEvent>) =>
  new pb.PlimMessage().setUserEvent(filled(new pb.UserEvent().setUserId(userId), fill));

export const userBoardMessage = (userId: string, board: Board, fill: Fill<pb.UserBoardAction>) =>
  userMessage(userId, (event) =>
    event.setUserBoardAction(filled(new pb.UserBoardAction().setBoardId(board.id), fill)),
  );

export const folderMessage = (folderId: string, fill: Fill<pb.FolderEvent>) =>
  new pb.PlimMessage().setFolderEvent(filled(new pb.FolderEvent().setFolderId(folderId), fill));

export const teamMessage = (teamId: string, fill: Fill<pb.TeamEvent>) =>
  new pb.PlimMessage().setTeamEvent(filled(new pb.TeamEvent().setTeamId(teamId), fill));

export const teamBoardMessage = (teamId: string, fill: Fill<pb.TeamBoardEvent>) =>
  teamMessage(teamId, (event) => event.setTeamBoardEvent(filled(new pb.TeamBoardEvent(), fill)));
