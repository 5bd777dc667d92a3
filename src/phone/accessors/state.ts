/*
 * Gives the phone's pages narrow hooks onto the shared state, each picking a few fields from one
 * slice, and passes on the team hooks of the core, one of them under another name.
 */
import { signedInUser } from '#common/session/signed-in-user';
import { makeReader, memoizeLast, type PageInfo } from '#core';

export {
  useActiveTeam,
  useSetActiveTeam as useSetActiveTeamId,
  useWorkspaceTeams,
} from '#core';

/**
 * Builds the set of ids from the list of pages and keeps it for the last list, so that readers get
 * the same set until the pages change. A new set on each read would never equal the one before.
 */
const pageIdsOf = memoizeLast(
  (pages: readonly PageInfo[]) => new Set(pages.map(({ pageId }) => pageId)),
);

/** The signed-in user, or nobody. */
export const useAuth = makeReader(({ auth }) => signedInUser(auth));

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
