import { makeReader, memoizeLast, type PageInfo, type UserProfile, UserTypes } from '#core';

export {
  useActiveTeam,
  useSetActiveTeam as useSetActiveTeamId,
  useWorkspaceTeams,
} from '#core';

const pageIdsOf = memoizeLast(
  (pages: readonly PageInfo[]) => new Set(pages.map(({ pageId }) => pageId)),
);

const nobody: Partial<UserProfile> = {};

/** The signed-in user, or nobody. */
export const useAuth = makeReader(({ auth }) => {
  const user = auth.result?.user ?? nobody;
  const { userType, userId = '', displayName: userName = '', email = '' } = user;
  return {
    userType,
    userId,
    authState: auth.asyncState,
    userName,
    email,
    user,
    connectedApps: auth.connectedApps,
    isLoggedIn: userType === UserTypes.NORMAL,
  };
});

export const useBoards = makeReader(({ channel: { boards, activeBoard, boardsState } }) => ({
  boards,
  activeBoard,
  boardsState,
}));
export const useChannels = makeReader(({ channel: { channels, activeChannelId } }) => ({
  channels,
  activeChannelId,
}));
export const useTeams = makeReader(({ team: { teams } }) => ({ teams }));
export const useGuests = makeReader(({ team: { guests, myGuestId, followGuestId } }) => ({
  guests,
  myGuestId,
  followGuestId,
}));
export const useCanvasMode = makeReader(({ quill: { canvasMode } }) => ({ canvasMode }));
export const usePages = makeReader(({ quill: { pages, pageReady, activePageId } }) => ({
  pages,
  pageReady,
  activePageId,
}));
export const usePageIds = makeReader(({ quill }) => pageIdsOf(quill.pages));
export const useNetStatus = makeReader(({ ui: { netStatus } }) => ({ netStatus }));
export const useVersionState = makeReader(({ ui: { versionState } }) => ({ versionState }));
