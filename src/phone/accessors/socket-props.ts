/*
 * Carries the phone's state to the live session in two steps. `selectSocketProps` gathers values
 * from the store, and `useAllState` offers them to components. `getSocketProps` then takes that
 * selection together with `dispatch` and renames or drops fields, adding a few that don't come
 * from the store. A new field therefore reaches the session only when both functions name it.
 */
import { AppInfo } from '#common/app-info';
import {
  type AppDispatch,
  type AppState,
  getActiveBoardPermission,
  getPersonalTeam,
  getWorkspaceTeams,
  makeReader,
  UserTypes,
} from '#core';

/** What the phone tells the live session of. */
export function selectSocketProps(state: AppState) {
  // The team is the first workspace team, or the personal one if there is none, so `teamId` is
  // undefined when both are missing. Without a sign-in `userId` is an empty string, not undefined.
  const { auth, channel, quill, source, team, ui } = state;
  return {
    boardPermission: getActiveBoardPermission(state),
    tipVisible: ui.tipVisible,
    teamId: (getWorkspaceTeams(state)[0] ?? getPersonalTeam(state))?.teamId,
    channelId: channel.activeChannelId,
    channelBoardsState: channel.boardsState,
    activeBoardId: channel.activeBoard.boardId,
    activeBoard: channel.activeBoard,
    activePageId: quill.activePageId,
    channels: channel.channels,
    followGuestId: team.followGuestId,
    isMultiWindow: ui.isMultiWindow,
    guestAction: quill.guestAction,
    boardsSorting: ui.boardsSorting,
    pages: quill.pages,
    viewport: quill.viewport,
    guests: team.guests,
    followPaused: team.followPaused,
    sidebarContainerVisible: ui.sidebarContainerVisible,
    deviceName: ui.deviceName,
    myGuestId: team.myGuestId,
    landingBoardId: ui.landingBoardId,
    landingChannelId: ui.landingChannelId,
    boards: channel.boards,
    userId: auth.result?.user.userId ?? '',
    source: source.source,
    userType: UserTypes.NORMAL,
    starredBoardIds: channel.starredBoardIds,
    loading: ui.loading,
    exportingPDF: ui.exportingPDF,
  };
}

export const useAllState = makeReader(selectSocketProps);

/**
 * Derived from the selection, so removing a field that `getSocketProps` still reads fails to
 * compile. `dispatch` isn't part of the selection and has to be added by the caller.
 */
type SocketState = ReturnType<typeof selectSocketProps> & { dispatch: AppDispatch };

/** The same under the names that the live session has for it. */
export const getSocketProps = (state: SocketState) => ({
  teamId: state.teamId,
  channelId: state.channelId,
  channels: state.channels,
  channelBoardsState: state.channelBoardsState,
  pageId: state.activePageId,
  boardId: state.activeBoardId,
  followGuestId: state.followGuestId,
  guestAction: state.guestAction,
  boardsSorting: state.boardsSorting,
  viewport: state.viewport,
  dispatch: state.dispatch,
  pages: state.pages,
  guests: state.guests,
  deviceName: state.deviceName,
  enableDropIn: false,
  activeBoard: state.activeBoard,
  landingBoardId: state.landingBoardId,
  landingChannelId: state.landingChannelId,
  boards: state.boards,
  source: state.source,
  canvasVersion: AppInfo.canvasVersion,
  userType: state.userType,
  userId: state.userId,
  starredBoardIds: state.starredBoardIds,
});
