import { type ChannelInfo, useActiveTeam, useActiveTeamFolders, useIsPlimSource } from '#core';

/**
 * A workspace shows the folders that one works in; the personal space those with a star. The device and
 * drives know no stars, so that all of their folders are there.
 */
export function useListedFolders(): ChannelInfo[] {
  const folders = useActiveTeamFolders();
  const { isWorkspace } = useActiveTeam();
  const hasStars = useIsPlimSource();
  return folders.filter(({ isCreator, isStarred, sharePermission }) =>
    isWorkspace ? isCreator || sharePermission !== 'none' : isStarred || !hasStars,
  );
}
