/*
 * Turns actions into the next state of the user's teams and of the live session: its guests, and
 * who follows, presents or watches. Four groups of cases share one TeamState and are spread into a
 * single slice. The guest list is what the other ids lean on, so the cases that replace it or
 * delete from it also clear follow, presenter and spotlight ids that name someone who has gone.
 * Several cases hand back the very same state object when an action brings nothing new, so a
 * comparison by identity sees no change.
 */
import type * as pb from '#protocol';
import { getApi } from '../../api/current-api';
import type { TeamInfo } from '../../model/people/team-info';
import { removeItems } from '../lists';
import { shouldUpdateFields } from '../map-state';
import { getPersonalTeamFromTeams } from '../selectors/teams';
import { change, type SliceCases, slice } from '../slice';
import { changeGuest } from './change-guest';

export interface Audience {
  guestId: string;
  /** The presenter whom the guest follows. */
  joinedGuestId: string;
}

/** The user's teams, and who takes part in the live session. */
export interface TeamState {
  /** The personal team first, then the workspaces. */
  teams: TeamInfo[];
  /**
   * Empty until one is chosen. It may name a team that isn't listed, because SET_TEAMS leaves it
   * alone.
   */
  activeTeamId: string;
  /**
   * The order carries no rank: an updated guest moves to the end.
   */
  guests: pb.Guest[];
  myGuestId: string;
  myCastId: string;
  /** The guest whom this user follows. */
  followGuestId: string;
  /**
   * The guests who follow this user, despite the name; the one whom the user follows is in
   * followGuestId.
   */
  followeeGuestIds: string[];
  followPaused: boolean;
  landingFollow: boolean;
  spotlightedGuestId: string;
  spotlightMeStart: boolean;
  /** The user has asked everyone to follow, which goes on below a presentation. */
  isCalling: boolean;
  requestPermissionGuest: pb.Guest | null;
  /** In the order in which they started. */
  presenterGuestIds: string[];
  /**
   * Stays when that presenter stops, until CLEAR_LAST_PRESENTATION or a new list of presenters
   * replaces it; empty for none.
   */
  lastPresentationGuestId: string;
  audiences: Audience[];
}

const initial: TeamState = {
  teams: [],
  activeTeamId: '',
  guests: [],
  myGuestId: '',
  myCastId: '',
  followGuestId: '',
  followeeGuestIds: [],
  followPaused: false,
  landingFollow: false,
  spotlightedGuestId: '',
  spotlightMeStart: false,
  isCalling: false,
  requestPermissionGuest: null,
  presenterGuestIds: [],
  lastPresentationGuestId: '',
  audiences: [],
};

/**
 * Curried, so that the result can go straight to find, some or removeItems.
 */
const isGuest = (guestId: string) => (guest: pb.Guest) => guest.getGuestId() === guestId;

const teamCases: SliceCases<TeamState> = {
  SET_TEAMS: (state, { teams }) => {
    const personalTeam = getPersonalTeamFromTeams(teams);
    // Requests that name no team mean this one.
    if (personalTeam) getApi('plim').setState({ personalTeamId: personalTeam.teamId });
    const workspaces = teams.filter(({ isWorkspace }) => isWorkspace);
    // A team that is neither the personal one nor a workspace is dropped here.
    const listed = personalTeam ? [personalTeam, ...workspaces] : workspaces;
    // Compares place by place, so the same teams in another order count as news.
    const isKnown = (listed: TeamInfo, place: number) => {
      const known = state.teams[place];
      return known !== undefined && !shouldUpdateFields<TeamInfo>(known, listed);
    };
    // The length has to be compared too: if [a, b] shrinks to [a], every listed team is still
    // known at its place.
    const isNews = listed.length !== state.teams.length || !listed.every(isKnown);
    return isNews ? change(state, { teams: listed }) : state;
  },
  /** An identifier that arrives before the teams is taken on trust. */
  SET_ACTIVE_TEAM_ID: (state, { teamId }) =>
    state.teams.length === 0 || state.teams.some((team) => team.teamId === teamId)
      ? change(state, { activeTeamId: teamId })
      : state,
};

const guestCases: SliceCases<TeamState> = {
  /** After a break the user is another guest, whom nobody follows yet. What they present goes on. */
  SET_GUESTS: (state, { guests, myGuestId }) => {
    const isHere = (id: string) => id === myGuestId || guests.some(isGuest(id));
    const isSelf = myGuestId === state.myGuestId;
    // The user's old id is swapped for the new one before the filter below runs, or it would be
    // dropped as absent. With presenters [a, b], a change of the user's id from a to c gives [c,
    // b].
    const presenterGuestIds = isSelf
      ? state.presenterGuestIds
      : state.presenterGuestIds.map((id) => (id === state.myGuestId ? myGuestId : id));
    return change(state, {
      guests,
      myGuestId,
      followGuestId: isHere(state.followGuestId) ? state.followGuestId : '',
      followeeGuestIds: isSelf ? state.followeeGuestIds.filter(isHere) : [],
      presenterGuestIds: removeItems(presenterGuestIds, (id) => !isHere(id)),
      spotlightedGuestId: isHere(state.spotlightedGuestId) ? state.spotlightedGuestId : '',
    });
  },
  // A guest who is already listed is replaced, so an id never appears twice through this case.
  ADD_GUEST: (state, { guest }) =>
    change(state, { guests: [...removeItems(state.guests, isGuest(guest.getGuestId())), guest] }),
  DELETE_GUEST: (state, { guestId }) =>
    change(state, {
      guests: removeItems(state.guests, isGuest(guestId)),
      followGuestId: state.followGuestId === guestId ? '' : state.followGuestId,
      // Whoever loses the network follows nobody any more, and can't tell.
      followeeGuestIds: removeItems(state.followeeGuestIds, (id) => id === guestId),
      presenterGuestIds: removeItems(state.presenterGuestIds, (id) => id === guestId),
      spotlightedGuestId: state.spotlightedGuestId === guestId ? '' : state.spotlightedGuestId,
    }),
  UPDATE_GUEST: (state, { guestId, params }) => {
    const guest = state.guests.find(isGuest(guestId));
    // A report about a guest who isn't listed is ignored and doesn't add one.
    if (!guest) return state;
    return change(state, {
      guests: [...removeItems(state.guests, isGuest(guestId)), changeGuest(guest, params)],
    });
  },
  SET_CAST_ID: (state, { castId }) => change(state, { myCastId: castId }),
  SET_REQUEST_PERMISSION_GUEST: (state, { guest }) =>
    change(state, { requestPermissionGuest: guest }),
};

const followCases: SliceCases<TeamState> = {
  // An empty id stops following; an id that no listed guest has leaves the present choice as it
  // is.
  SET_FOLLOWED_GUESTID: (state, { guestId }) =>
    guestId === '' || state.guests.some(isGuest(guestId))
      ? change(state, { followGuestId: guestId })
      : state,
  SET_FOLLOWEE_GUESTIDS: (state, { value }) => change(state, { followeeGuestIds: value }),
  PAUSE_FOLLOW: (state, { value }) => change(state, { followPaused: value }),
  SET_LANDING_FOLLOW: (state, { value }) => change(state, { landingFollow: value }),
  // An action that leaves out isCalling keeps the current value.
  SET_SPOTLIGHT_ME_START: (state, { value, isCalling = state.isCalling }) =>
    change(state, { spotlightMeStart: value, isCalling }),
  SET_SPOTLIGHTED_GUESTID: (state, { value }) => change(state, { spotlightedGuestId: value }),
};

const presentationCases: SliceCases<TeamState> = {
  // The last presenter other than the user is remembered: [g1, me] gives g1, and [me] alone gives
  // an empty id. This relies on myGuestId being set already.
  SET_PRESENTATION_GUEST_IDS: (state, { guestIds }) =>
    change(state, {
      presenterGuestIds: guestIds,
      lastPresentationGuestId: guestIds.findLast((guestId) => guestId !== state.myGuestId) ?? '',
    }),
  ADD_PRESENTER_GUEST_ID: (state, { guestId }) =>
    state.presenterGuestIds.includes(guestId)
      ? state
      : change(state, {
          presenterGuestIds: [...state.presenterGuestIds, guestId],
          lastPresentationGuestId: guestId,
        }),
  // Leaves lastPresentationGuestId alone, so it is still known who presented last.
  DELETE_PRESENTER_GUEST_ID: (state, { guestId }) =>
    change(state, {
      presenterGuestIds: removeItems(state.presenterGuestIds, (id) => id === guestId),
    }),
  CLEAR_LAST_PRESENTATION: (state) => change(state, { lastPresentationGuestId: '' }),
  // The pair is what must be unique: one guest may be listed with several presenters, and
  // DELETE_AUDIENCE then removes all of those pairs.
  ADD_AUDIENCE: (state, { guestId, joinedGuestId }) =>
    state.audiences.some(
      (audience) => audience.guestId === guestId && audience.joinedGuestId === joinedGuestId,
    )
      ? state
      : change(state, { audiences: [...state.audiences, { guestId, joinedGuestId }] }),
  DELETE_AUDIENCE: (state, { guestId }) =>
    change(state, {
      audiences: removeItems(state.audiences, (audience) => audience.guestId === guestId),
    }),
  // A fresh empty array would be a different object, so an empty list keeps the state as it is.
  CLEAR_AUDIENCE: (state) =>
    state.audiences.length > 0 ? change(state, { audiences: [] }) : state,
};

export const teamSlice = slice<TeamState>(initial, {
  ...teamCases,
  ...guestCases,
  ...followCases,
  ...presentationCases,
  // Returns the shared initial object itself, so a second sign-out gives the same state again.
  // Nothing may modify that object in place.
  SET_AUTH_IDLE: () => initial,
});
