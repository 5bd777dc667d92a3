/*
 * Shows the active team, its smart channels and its folders in one scrolling list, and opens the
 * team switcher over them. Channels, team and user come from the accessors; the folders are
 * filtered from them on each render, while a press on a row is handed to the parent through
 * `clickChannel`. The parent can also focus the active row or close the switcher through the ref.
 * A separate hook turns to the shared boards after a bus event, but only in the personal space.
 */
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';
import {
  type ChannelInfo,
  getChannelDisplayName,
  isWorkspaceTeam,
  SmartChannels,
  type TeamInfo,
  useSetActiveChannelId,
} from '#core';
import {
  PhoneEventNames,
  useActiveTeam,
  useAuth,
  useChannels,
  useSetActiveTeamId,
} from '../../accessors';
import { getChannelName, T } from '../../i18n';
import { colors, HOME_BAR, PhoneText, STATUS_BAR, space, textStyles, useBusEvent } from '../../kit';
import { ChannelItem } from './channel-item';
import { foldersOf } from './folders';
import { smartChannelsOf } from './smart-channels';
import { TEAM_ROW, TeamRow } from './team-row';
import { TeamSwitcher } from './team-switcher';
import { SIDEBAR_WIDTH } from './width';

export interface ChannelSidebarHandle {
  /** Gives a keyboard the chosen channel. */
  focus(): void;
  hideTeamSwitcher(): void;
}

interface ChannelSidebarProps {
  ref: Ref<ChannelSidebarHandle>;
  clickChannel: (channel: ChannelInfo) => void;
}

/** The active team with its channels, uncovered by the panel of boards. */
export function ChannelSidebar({ ref, clickChannel }: ChannelSidebarProps) {
  const { channels, activeChannelId } = useChannels();
  const team = useActiveTeam();
  const { userId } = useAuth();
  const setActiveTeamId = useSetActiveTeamId();
  const [isSwitcherOpen, setIsSwitcherOpen] = useState(false);
  const chosen = useRef<View>(null);
  // The handle is made once. That is enough, since `chosen` is read at the time of the call and a
  // state setter stays the same between renders.
  useImperativeHandle(
    ref,
    () => ({
      focus: () => chosen.current?.focus(),
      hideTeamSwitcher: () => setIsSwitcherOpen(false),
    }),
    [],
  );
  useSharedWithMe(team);

  const folders = foldersOf(channels, team, userId);
  // A ref keeps the last rows over renders. Whether it is replaced depends on `channels`, not on
  // `folders`: a loaded list without a visible folder empties the section, while an empty
  // `channels` leaves the former rows in place.
  const shownFolders = useRef(folders);
  // While another list is on its way, the last one stays.
  if (channels.length > 0) shownFolders.current = folders;

  // Serves the smart channels in the list's header as well as the folders, so `chosen` points to
  // the active row in either place. If no such row is mounted, the ref is null and focusing does
  // nothing.
  const item = (channel: ChannelInfo) => (
    <ChannelItem
      key={channel.channelId}
      ref={channel.channelId === activeChannelId ? chosen : undefined}
      title={getChannelDisplayName(channel, getChannelName)}
      selected={channel.channelId === activeChannelId}
      click={() => clickChannel(channel)}
    />
  );
  const heading = isWorkspaceTeam(team.teamId) ? 'InfoWorkspaceFolders' : 'InfoPrivateFolders';
  return (
    <View style={styles.sidebar}>
      <TeamRow
        team={team}
        mark="switch"
        aria-haspopup="menu"
        aria-expanded={isSwitcherOpen}
        onPress={() => setIsSwitcherOpen(true)}
      />
      <SectionList
        sections={[{ key: team.teamId, data: shownFolders.current }]}
        keyExtractor={({ channelId }) => channelId}
        renderItem={({ item: channel }) => item(channel)}
        renderSectionHeader={() => (
          <PhoneText role="heading" style={styles.heading}>
            {T('HomePage', { id: heading })}
          </PhoneText>
        )}
        ListHeaderComponent={<View>{smartChannelsOf(team.teamId).map(item)}</View>}
        ListFooterComponent={<View style={styles.foot} />}
        stickySectionHeadersEnabled
        showsVerticalScrollIndicator={false}
      />
      {isSwitcherOpen && (
        <TeamSwitcher
          teamSwitcherPosition={{ y: STATUS_BAR + TEAM_ROW }}
          onClose={(teamId) => {
            // A dismissed switcher passes the empty text, so the menu closes and the team stays as
            // it was.
            setIsSwitcherOpen(false);
            if (teamId) setActiveTeamId(teamId);
          }}
        />
      )}
    </View>
  );
}

const PAUSE = 500;

/** Turns to the boards of others once one of them was opened, in the personal space. */
function useSharedWithMe({ teamId }: TeamInfo): void {
  const setActiveChannelId = useSetActiveChannelId();
  const [isPending, setIsPending] = useState(false);
  useBusEvent(PhoneEventNames.SHARED_WITH_ME, () => setIsPending(true));
  useEffect(() => {
    // In a workspace the event stays pending, as the shared boards have no row there. `teamId` is
    // a dependency, so the effect runs again and takes it up when the personal space becomes
    // active.
    if (!isPending || isWorkspaceTeam(teamId)) return;
    // Leaving for a workspace within this pause clears the timer but keeps the event pending. A
    // further event during the pause changes no state and so doesn't restart it.
    const timer = setTimeout(() => {
      setActiveChannelId(SmartChannels.SHARED_WITH_ME.channelId);
      setIsPending(false);
    }, PAUSE);
    return () => clearTimeout(timer);
  }, [isPending, teamId, setActiveChannelId]);
}

const styles = StyleSheet.create({
  sidebar: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    width: SIDEBAR_WIDTH,
    paddingTop: STATUS_BAR,
    paddingBottom: HOME_BAR,
  },
  heading: {
    ...textStyles.note,
    fontWeight: '500',
    color: colors.note,
    backgroundColor: colors.page,
    paddingHorizontal: space.l,
    paddingTop: space.l,
    paddingBottom: space.xs,
  },
  foot: { height: 30 },
});
