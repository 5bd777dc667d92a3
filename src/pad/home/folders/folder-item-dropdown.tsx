import {
  actions,
  type ChannelInfo,
  ChannelPermissions,
  makePerformer,
  type Performing,
  useChannelPermission,
  useFolderDeletable,
  useFolderLeavable,
  useIsActiveWorkspace,
  useIsPlimSource,
} from '#core';
import { withAccount } from '../../boards/actions/with-account';
import { showShareModal } from '../../boards/share/share-modal';
import { T } from '../../i18n';
import { useAppThemeDesign } from '../../kit';
import { ItemDropdown } from '../item-dropdown';
import { MenuGroups } from '../menu-groups';
import { type FolderMenuId, type FolderRights, folderMenu, isDestructive } from './folder-menu';

export function FolderItemDropdown({ folder }: { folder: ChannelInfo }) {
  const { themeColors } = useAppThemeDesign();
  return (
    <ItemDropdown name={folder.name} fill={themeColors.fill_13}>
      <FolderMenu folder={folder} />
    </ItemDropdown>
  );
}

interface FolderMenuProps {
  folder: ChannelInfo;
  onRequestClose?: () => void;
}

function FolderMenu({ folder, onRequestClose }: FolderMenuProps) {
  const perform = useFolderWork();
  return (
    <MenuGroups
      groups={folderMenu(useFolderRights(folder))}
      label={(id) => T('home-folder-item-dropdown-item', { id })}
      isDestructive={isDestructive}
      onChoose={(id) => perform(id, folder)}
      onRequestClose={onRequestClose}
    />
  );
}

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

type FolderWork = (store: Performing, folder: ChannelInfo) => void;

const toggleStar: FolderWork = ({ dispatch }, { channelId, isStarred }) => {
  dispatch(actions.channel.sagaToggleFolderStar(channelId, !isStarred));
};

/** What each entry does. */
const work: Record<FolderMenuId, FolderWork> = {
  invite: withAccount((_, folder: ChannelInfo) => {
    showShareModal({ type: 'selectedFolder', folder });
  }),
  star: toggleStar,
  unstar: toggleStar,
  rename: ({ dispatch }, channel) => {
    dispatch(actions.ui.setNameFolderModal(true, { type: 'update', channel }));
  },
  newFolder: ({ dispatch }) => {
    dispatch(actions.ui.setNameFolderModal(true, { type: 'create' }));
  },
  deleteFolder: ({ dispatch }, folder) => {
    dispatch(actions.ui.setDeleteFolderModal(true, folder));
  },
  leaveFolder: ({ dispatch }, { channelId }) => {
    dispatch(actions.channel.sagaLeaveFolder(channelId));
  },
};

const useFolderWork = makePerformer((store, id: FolderMenuId, folder: ChannelInfo) =>
  work[id](store, folder),
);
