/*
 * Draws the title of the active channel with its menu, and a way back to all folders when the
 * channel is a folder. The channel and the rights from useChannelRights go into channelMenu,
 * MenuGroups draws the resulting groups, and a choice goes to the performer from
 * useRunChannelAction. When another channel object takes the place of the current one, even for
 * the same channel, the effect asks an open menu to close.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  ChannelPermissions,
  CustomChannelIds,
  getChannelDisplayName,
  isFolderChannel,
  isRecentChannel,
  mockChannel,
  SmartChannels,
  useBoardIds,
  useChannelPermission,
  useFolderDeletable,
  useFolderLeavable,
  useIsActiveWorkspace,
  useIsActiveWorkspaceWritable,
  useIsPlimSource,
  useSetActiveChannelId,
} from '#core';
import { useActiveChannel } from '../../accessors';
import { getChannelName, T } from '../../i18n';
import { type DropdownHandle, IconButton, space } from '../../kit';
import { ArrowLeftwardDynamicSvg } from '../../kit/icons';
import { MenuGroups } from '../menu-groups';
import { channelActions, useRunChannelAction } from './channel-actions';
import { type ChannelRights, channelMenu } from './channel-menu';
import { TitleMenu } from './title-menu';

/** Names the active channel, and offers what can be done with its boards. */
export function BoardGridDropdown() {
  // The fallback keeps the id, the rights and the title defined while no channel is active, so the
  // hooks below can run on every render.
  const channel = useActiveChannel() ?? mockChannel;
  const { channelId } = channel;
  const setActiveChannelId = useSetActiveChannelId();
  const run = useRunChannelAction();
  const menu = useRef<DropdownHandle>(null);
  const groups = channelMenu(channel, useChannelRights(channelId));
  // Recent boards go under the title of the search channel.
  const title = getChannelDisplayName(
    isRecentChannel(channelId) ? SmartChannels.SEARCH : channel,
    getChannelName,
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: what it offers belongs to the channel as it was
  useEffect(() => menu.current?.onRequestClose(), [channel]);

  // Flattening makes groups that are all empty count as none: the trash without boards gives [[]],
  // which flattens to zero entries. TitleMenu then receives false as its content and draws a plain
  // title. Since sort and view ids are the stored values themselves, comparing them is enough to
  // mark the current ones.
  return (
    <View style={styles.title}>
      {isFolderChannel(channel) && (
        <IconButton
          Icon={ArrowLeftwardDynamicSvg}
          label={T('home-folders-back')}
          onPress={() => setActiveChannelId(CustomChannelIds.ALL_FOLDERS)}
          style={styles.back}
        />
      )}
      <TitleMenu ref={menu} title={title}>
        {groups.flat().length > 0 && (
          <MenuGroups
            groups={groups}
            label={(id) => T('home-board-grid-dropdown-item', { id })}
            isActive={(id) => id === channel.sort || id === channel.viewType}
            isDestructive={(id) => channelActions[id].isDestructive === true}
            onChoose={run}
          />
        )}
      </TitleMenu>
    </View>
  );
}

/**
 * Every hook runs whatever the channel is, as hooks must. The folder rights are therefore asked
 * for smart channels too, where channelMenu does not read them.
 */
function useChannelRights(channelId: string): ChannelRights {
  return {
    writable: useIsActiveWorkspaceWritable(),
    isWorkspace: useIsActiveWorkspace(),
    isPlimSource: useIsPlimSource(),
    hasBoards: useBoardIds().length > 0,
    canWriteFolder: useChannelPermission(channelId) === ChannelPermissions.WRITE,
    canDeleteFolder: useFolderDeletable(channelId),
    canLeaveFolder: useFolderLeavable(channelId),
  };
}

const styles = StyleSheet.create({
  title: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: space.xs },
  back: { marginLeft: -space.xs },
});
