/*
 * Sets up one shared bus and ties the name of an event to the values it carries. The table
 * supplies the names at run time, and `BusEvents` maps them to tuples from which the emitter takes
 * the types of its methods. Delivery is synchronous: `emit` returns after the listeners have run,
 * and an event that nobody listens to is lost.
 */
import { EventEmitter } from './event-emitter';

/**
 * `as const` keeps the literal strings, without which the names could not be keys of `BusEvents`.
 * The strings must differ, since two equal ones would be the same event to the emitter.
 */
export const EventNames = {
  DISCONNECT_SOURCE: 'disconnect_source',
  AUTHENTICATE: 'authenticate',
  AUTH_IPAD_USER: 'authIpadUser',
  DEVICE_LOGIN: 'deviceLogin',
  LIST_TEAMS: 'listTeams',
  GET_USER: 'getUser',
  LIST_USERS: 'listUsers',
  GET_USERS_BY_EMAIL: 'getUsersByEmail',
  SET_GUEST_FOLLOWEE: 'setGuestFollowee',
  SET_SPOTLIGHT_ACTION: 'setSpotlightAction',
  CREATE_BOARD_FROM_TEMPLATE: 'createBoardFromTemplate',
  CREATE_PDF_BOARD: 'createPdfBoard',
  CREATE_BOARD: 'createBoard',
  LIST_FOLDERS: 'listFolders',
  LIST_BOARDS: 'listBoards',
  LIST_FOLDER_BOARDS: 'listFolderBoards',
  LIST_PUBLIC_TEMPLATES: 'listPublicTemplates',
  LIST_TEAM_TEMPLATES: 'listTeamTemplates',
  LIST_PAGES: 'listPages',
  SET_PAGE_ORDER: 'setPageOrder',
  GET_BOARD_BY_IDS: 'getBoardByIds',
  LIST_BOARD_USERS: 'listBoardUsers',
  DELETE_BOARDS_NOW: 'deleteBoardsNow',
  UPDATE_USER_BOARD: 'updateUserBoard',
  UPDATE_USER_FOLDER: 'updateUserFolder',
  NET_DRIVE_UN_AUTHENTICATE: 'netDriveUnAuthenticate',
  FF_ON_APP_AUTHED: 'ff:app_authed',
  CLEAR_SEARCH_HISTORY: 'clearSearchHistory',
  LOCAL_PAGE_FAILED: 'bc:local_page_failed',
  BOARD_SEARCH_KEYWORD_UPDATE: 'board_search_keyword_update',
  UPDATE_PAGE_FILE: 'update_page_file',
  UPDATE_COMPOSER_EVENT: 'update_composer_event',
  EFFECT_COMPONENT_EVENT: 'effect_component_event',
  TOAST_SHOW_SLOW_REQUEST: 'toast_show_slow_request',
  SIGN_IN_ENDED: 'sign_in_ended',
} as const;
/**
 * The union of the strings in the table; it may share the table's name because types and values
 * are separate in TypeScript.
 */
export type EventNames = (typeof EventNames)[keyof typeof EventNames];

/**
 * The values that each event carries. The two interfaces and the layers above add their own events
 * by declaration merging, next to the table that names them.
 */
export interface BusEvents {
  /**
   * A tuple gives the arguments that follow the name in `emit`, in the order in which listeners
   * receive them.
   */
  [EventNames.DISCONNECT_SOURCE]: [source: string];
  [EventNames.SET_GUEST_FOLLOWEE]: [followeeId: string, followerId: string];
  [EventNames.SET_SPOTLIGHT_ACTION]: [
    spotlight: {
      guestId: string;
      lockFollower: boolean;
      spotlightAction: number;
      spotlightBoardId: string;
      spotlightType: number;
    },
  ];
  /**
   * An empty tuple means that the event is emitted with its name alone.
   */
  [EventNames.DELETE_BOARDS_NOW]: [];
  [EventNames.UPDATE_USER_BOARD]: [change: { userId: string; boardId: string; permission: string }];
  [EventNames.UPDATE_USER_FOLDER]: [
    change: { userId: string; folderId: string; permission: string },
  ];
  [EventNames.NET_DRIVE_UN_AUTHENTICATE]: [provider: string, error: Error];
  [EventNames.FF_ON_APP_AUTHED]: [configuration: { provider: string }];
  [EventNames.CLEAR_SEARCH_HISTORY]: [];
  [EventNames.LOCAL_PAGE_FAILED]: [];
  [EventNames.TOAST_SHOW_SLOW_REQUEST]: [];
  [EventNames.SIGN_IN_ENDED]: [];
}

/** Short-lived notices, and a few requests, between parts that hold no reference to each other. */
export const EventBus = { default: new EventEmitter<BusEvents>(100) };
