/*
 * Decides which boards a grid shows, with one independent test for each filter. The tests overlap,
 * so a board can pass several: an owner who isn't the creator passes both "mine" and
 * "shared_with_me".
 */
import { isWorkspaceTeam } from '../people/team-info';
import type { BoardInfo } from './board-info';

/** The filters that a grid of boards offers. */
export const filterIds = {
  All: 'all',
  Mine: 'mine',
  SharedWithMe: 'shared_with_me',
  Starred: 'starred',
  PublicTemplate: 'public_template',
  Team: 'team',
  TeamPublic: 'team_public',
} as const;
export type BoardFilterId = (typeof filterIds)[keyof typeof filterIds];

export interface BoardFilter {
  id: BoardFilterId;
  filter: (board: BoardInfo) => boolean;
}

/**
 * The tuple type promises at least one entry, so the first can be read without a check for
 * undefined.
 */
export const boardFilters: readonly [BoardFilter, ...BoardFilter[]] = [
  { id: 'all', filter: () => true },
  { id: 'mine', filter: ({ isCreator, isOwner }) => isCreator || isOwner },
  { id: 'shared_with_me', filter: ({ isCreator }) => !isCreator },
  { id: 'starred', filter: ({ isStarred }) => isStarred },
  { id: 'public_template', filter: ({ isPublicTemplate }) => isPublicTemplate === true },
  { id: 'team', filter: ({ teamId }) => isWorkspaceTeam(teamId) },
  {
    id: 'team_public',
    // A team board without a shareType is left out, just like a private one.
    filter: ({ teamId, shareType }) =>
      isWorkspaceTeam(teamId) && Boolean(shareType) && shareType !== 'private',
  },
];
