import type { Share } from './boards';

export const FolderShareType = {
  PRIVATE: 'private',
  TEAM_VIEW: 'team_view',
  TEAM_EDIT: 'team_edit',
} as const;
export type FolderShareType = (typeof FolderShareType)[keyof typeof FolderShareType];

export interface Folder {
  readonly id: string;
  name: string;
  readonly creatorId: string;
  /** Absent in the personal space. */
  readonly teamId: string | undefined;
  shareType: FolderShareType;
  readonly createdAt: number;
  editedAt: number;
  readonly members: Map<string, Share>;
  /** Those who left the folder though their workspace still sees it. */
  readonly left: Set<string>;
  readonly stars: Set<string>;
}

/**
 * A personal folder is called private only while nobody was invited to it: before boards are moved into a
 * folder that isn't, or out of it, the client asks.
 */
export const calledShareType = ({ teamId, shareType, members }: Folder) =>
  teamId === undefined && members.size > 0 ? undefined : shareType;
