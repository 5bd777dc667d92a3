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
  readonly stars: Set<string>;
}
