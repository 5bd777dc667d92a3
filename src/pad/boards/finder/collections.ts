/*
 * Turns the drive modes that a drive offers into entries with translated names, in the order in
 * which the drive gives them; a mode outside the three known ones is kept, under the name
 * 'unknown'.
 */
import { NetDrive, type NetDriveInterface } from '#core';
import { T } from '../../i18n';

export interface Collection {
  id: NetDrive.DriveModes;
  displayName: string;
}

const { MY_DRIVE, SHARED_WITH_ME, TEAM_DRIVE } = NetDrive.DriveModes;

export function collectionDisplayName(mode: string): string {
  if (mode === MY_DRIVE) return T('file-finder', { id: 'my-drive' });
  if (mode === SHARED_WITH_ME) return T('file-finder', { id: 'shared-with-me' });
  if (mode === TEAM_DRIVE) return T('file-finder', { id: 'team-drive' });
  return 'unknown';
}

export const collectionsOf = ({ collections }: NetDriveInterface): Collection[] =>
  collections.map((id) => ({ id, displayName: collectionDisplayName(id) }));
