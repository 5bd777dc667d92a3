/*
 * Maps the actions of guest, channel, folder, control, user and team messages to the names of live
 * events. The exported tables become rows of the table for the whole envelope, and the team table
 * has three more tables inside it. A plain name gives listeners the action, the message around it
 * and the envelope; a list gives them what it names, in that order.
 */
import * as pb from '#protocol';
import { actionTable } from './action-table';

/** Who is connected, and what they look at. */
export const guestEvents = actionTable(
  pb.GuestEvent,
  {
    addGuest: 'add_guest',
    deleteGuest: 'delete_guest',
    setGuestChannel: 'set_guest_channel',
    setGuestBoard: 'set_guest_board',
    welcome: 'welcome',
    setGuestAction: 'set_guest_action',
    updateGuestViewport: 'update_guest_viewport',
    setGuestFolder: 'set_guest_folder',
    setGuestFollowee: ['set_guest_followee', 'action', 'envelope'],
    setSpotlightAction: ['set_spotlight_action', 'action', 'envelope'],
    setLiveAction: ['guest_live_event', 'action'],
    updateGuestMeeting: ['update_guest_meeting', 'action'],
  },
  'GuestEvent',
);

export const channelEvents = actionTable(
  pb.ChannelEvent,
  { addBoards: 'add_boards', deleteBoards: 'delete_boards' },
  'ChannelEvent',
);

export const folderEvents = actionTable(
  pb.FolderEvent,
  {
    updateFolder: 'update_folder',
    addBoardsToFolder: 'add_boards_to_folder',
    deleteBoardsFromFolder: 'delete_boards_from_folder',
    sharedToUser: 'share_folder_to_user',
    unsharedFromUser: 'unshare_folder_from_user',
  },
  'FolderEvent',
);

/**
 * The type of the rows checks the field names against the message, so a misspelt one doesn't
 * compile. The event names have no such check here, and listeners are typed by them.
 */
export const controlEvents = actionTable(
  pb.ControlEvent,
  { setImpersonation: 'ctrl_set_impersonation', composerAck: 'ctrl_composer_ack' },
  'ControlEvent',
);

/** What concerns the signed-in user alone, on whichever device it was done. */
export const userEvents = actionTable(
  pb.UserEvent,
  {
    addFolders: 'user_add_folders',
    deleteFolders: 'user_delete_folders',
    attachmentAction: actionTable(pb.UserAttachmentAction, { readThread: 'user_read_thread' }),
    userBoardAction: 'user_board_action',
    userFolderAction: 'user_folder_action',
  },
  'UserEvent',
);

/**
 * The name of a table appears in the log when a message holds an action without a row, as in
 * "Unknown action case in TEAM_FOLDER_EVENT: 9".
 */
const teamFolderEvents = actionTable(
  pb.TeamFolderEvent,
  {
    teamAddFolder: ['team_add_folder', 'action'],
    teamDeleteFolder: ['team_delete_folder', 'action'],
  },
  'TEAM_FOLDER_EVENT',
);

const teamBoardEvents = actionTable(
  pb.TeamBoardEvent,
  {
    createBoard: ['team_create_board', 'action'],
    moveBoard: ['team_move_board', 'action'],
    undeleteBoard: ['team_undelete_board', 'action'],
    softDeleteBoard: ['team_soft_delete_board', 'action'],
    hardDeleteBoard: ['team_hard_delete_board', 'action'],
    createTemplate: ['team_create_template', 'action'],
  },
  'TEAM_BOARD_EVENT',
);

/**
 * The team's identifier lies in the TeamEvent, one level above the TeamUserEvent that holds the
 * action. These rows therefore ask for teamEvent, which findEvent takes from the envelope.
 */
const teamUserEvents = actionTable(
  pb.TeamUserEvent,
  {
    addUser: ['team_add_user', 'action', 'teamEvent'],
    removeUser: ['team_remove_user', 'action', 'teamEvent'],
    assignUserRole: ['team_assign_user_role', 'action', 'teamEvent'],
  },
  'TEAM_USER_EVENT',
);

/** What happens in the workspace for which the socket was opened. */
export const teamEvents = actionTable(
  pb.TeamEvent,
  {
    teamFolderEvent: teamFolderEvents,
    teamBoardEvent: teamBoardEvents,
    teamUserEvent: teamUserEvents,
  },
  'TeamEvent',
);
