/*
 * Draws the button that opens a folder's menu and joins that menu to the table of folder actions.
 * The rights of the folder are gathered from hooks and turned into groups of ids; the id the user
 * chooses is run together with the same folder.
 */
import {
  type ChannelInfo,
  ChannelPermissions,
  useChannelPermission,
  useFolderDeletable,
  useFolderLeavable,
  useIsActiveWorkspace,
  useIsPlimSource,
} from '#core';
import { T } from '../../i18n';
import { useAppThemeDesign } from '../../kit';
import { ItemDropdown } from '../item-dropdown';
import { MenuGroups } from '../menu-groups';
import {
  type FolderRights,
  folderActions,
  listFolderActions,
  useRunFolderAction,
} from './folder-actions';

export function FolderItemDropdown({ folder }: { folder: ChannelInfo }) {
  const { themeColors } = useAppThemeDesign();
  return (
    <ItemDropdown name={folder.name} fill={themeColors.fill_13}>
      <FolderMenu folder={folder} />
    </ItemDropdown>
  );
}

function FolderMenu({ folder }: { folder: ChannelInfo }) {
  const run = useRunFolderAction();
  return (
    <MenuGroups
      groups={listFolderActions(useFolderRights(folder))}
      label={(id) => T('home-folder-item-dropdown-item', { id })}
      isDestructive={(id) => folderActions[id].isDestructive === true}
      onChoose={(id) => run(id, folder)}
    />
  );
}

/**
 * Calls all its hooks on each render, so none of them may move behind a condition. Away from the
 * Plim source neither inviting nor stars are granted, while writing, deleting and leaving are
 * looked up by the folder's id. A folder without `isStarred` counts as unstarred.
 */
function useFolderRights({ channelId, isStarred = false }: ChannelInfo): FolderRights {
  const isWorkspace = useIsActiveWorkspace();
  const isPlimSource = useIsPlimSource();
  return {
    canInvite: isPlimSource,
    canStar: !isWorkspace && isPlimSource,
    isStarred,
    canWrite: useChannelPermission(channelId) === ChannelPermissions.WRITE,
    canDelete: useFolderDeletable(channelId),
    canLeave: useFolderLeavable(channelId),
  };
}
