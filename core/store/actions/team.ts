import type * as pb from '#protocol';
import type { TeamInfo } from '../../model/people/team-info';
import { action } from './action';
import type { ActionCallback } from './callback';

/** What the live session can report to have changed about a guest. */
export interface GuestFields {
  channelId: string;
  boardId: string;
  pageId: string;
  guestAction: pb.GuestAction;
  centerX: number;
  centerY: number;
  zoomScale: number;
  viewportPageId: string;
  viewportLeft: number;
  viewportTop: number;
  viewportRight: number;
  viewportBottom: number;
  permission: string;
  meetingId: string;
}

export type GuestChanges = Partial<GuestFields>;

export const team = {
  setTeams: (teams: TeamInfo[]) => action('SET_TEAMS', { teams }),
  setActiveTeamId: (teamId: string) => action('SET_ACTIVE_TEAM_ID', { teamId }),

  setGuests: (guests: pb.Guest[], myGuestId: string) => action('SET_GUESTS', { guests, myGuestId }),
  addGuest: (guest: pb.Guest) => action('ADD_GUEST', { guest }),
  deleteGuest: (guestId: string) => action('DELETE_GUEST', { guestId }),
  updateGuest: (guestId: string, params: GuestChanges) =>
    action('UPDATE_GUEST', { guestId, params }),
  setCastId: (castId: string) => action('SET_CAST_ID', { castId }),
  setRequestPermissionGuest: (guest: pb.Guest | null) =>
    action('SET_REQUEST_PERMISSION_GUEST', { guest }),

  setFollowedGuestId: (guestId: string) => action('SET_FOLLOWED_GUESTID', { guestId }),
  setFolloweeGuestsIds: (value: string[]) => action('SET_FOLLOWEE_GUESTIDS', { value }),
  pauseFollow: (value: boolean) => action('PAUSE_FOLLOW', { value }),
  setLandingFollow: (value: boolean) => action('SET_LANDING_FOLLOW', { value }),
  /** `isCalling` is given when a call to follow begins or ends, and not a presentation. */
  setSpotlightMeStart: (value: boolean, isCalling?: boolean) =>
    action('SET_SPOTLIGHT_ME_START', { value, isCalling }),
  setSpotlightedGuestId: (value: string) => action('SET_SPOTLIGHTED_GUESTID', { value }),

  setPresentationIds: (guestIds: string[]) => action('SET_PRESENTATION_GUEST_IDS', { guestIds }),
  addPresenterGuestId: (guestId: string) => action('ADD_PRESENTER_GUEST_ID', { guestId }),
  deletePresenterGuestId: (guestId: string) => action('DELETE_PRESENTER_GUEST_ID', { guestId }),
  clearLastPresentation: () => action('CLEAR_LAST_PRESENTATION'),
  /** The guest follows the presenter `joinedGuestId`. */
  addAudience: (guestId: string, joinedGuestId: string) =>
    action('ADD_AUDIENCE', { guestId, joinedGuestId }),
  deleteAudience: (guestId: string) => action('DELETE_AUDIENCE', { guestId }),
  clearAudience: () => action('CLEAR_AUDIENCE'),

  sagaListTeams: (callback?: ActionCallback<TeamInfo[]>) => action('SAGA_LIST_TEAMS', { callback }),
  sagaLeaveTeam: (teamId: string, callback?: ActionCallback) =>
    action('SAGA_LEAVE_TEAM', { teamId, callback }),
};
