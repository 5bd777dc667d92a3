/*
 * Assembles the home from two layers, the channels behind and the boards above them, and gives
 * both the same sidebar state, so a tap in either can slide the panel. Hooks for the session,
 * links, guests and version alerts run for as long as the page is mounted and draw nothing
 * themselves. The function at the end registers the page under the key that the back and Escape
 * handling compare with.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useVersionState } from '../accessors';
import { useShowVersionUpdateModal } from '../alerts/version-alerts';
import { colors, EscapeKey, Reach } from '../kit';
import { page, router, useBackKey, useCurrentScene } from '../router';
import { HomeBoardList } from './board-list';
import { useGuestList } from './guest-list';
import { useLinkedBoards } from './linked-boards';
import { NetworkMonitor } from './network-monitor';
import { useSession } from './session';
import { ChannelSidebar, type ChannelSidebarHandle } from './sidebar';
import { useSidebar } from './use-sidebar';

const KEY = 'HomePage';

/** The channels, and above them the boards of one: a panel that slides aside. */
function HomePage({ boardId }: { boardId?: string }) {
  // Lets the page move the focus and close the team menu from outside, as neither is part of the
  // props.
  const sidebarRef = useRef<ChannelSidebarHandle>(null);
  const sidebar = useSidebar();
  // Runs after React has committed the change, so the focus goes to channels that are uncovered by
  // then.
  useEffect(() => {
    if (sidebar.isShown) sidebarRef.current?.focus();
    // Only now nothing there can be tapped any more.
    else sidebarRef.current?.hideTeamSwitcher();
  }, [sidebar.isShown]);
  useSession();
  useLinkedBoards(boardId);
  useGuestList();
  useVersionAlert();
  // The home is where the way back ends.
  useBackKey(() => router.currentScene === KEY);
  // Escape belongs to whatever scene is on top. Without this check, the key would also close the
  // channels beneath a page that was opened over the home.
  const isOnTop = useCurrentScene() === KEY;

  return (
    <View style={styles.page}>
      <Reach
        isCovered={!sidebar.isShown}
        style={StyleSheet.absoluteFill}
        {...sidebar.watchingTouches}
      >
        <ChannelSidebar ref={sidebarRef} clickChannel={sidebar.clickChannel} />
      </Reach>
      <HomeBoardList
        left={sidebar.left}
        hideBtnOpacity={sidebar.hideBtnOpacity}
        sidebarIsShow={sidebar.isShown}
        showSidebarChannel={sidebar.open}
        hideSidebarChannel={sidebar.close}
        clickChannelBtn={sidebar.clickChannelBtn}
        clickScanBtn={() => router.pushOnce('ScanPage')}
        clickMoreBtn={() => router.pushOnce('MoreActionPage')}
      />
      {sidebar.isShown && isOnTop && <EscapeKey onPress={sidebar.close} />}
      <NetworkMonitor />
    </View>
  );
}

function useVersionAlert(): void {
  const { showModal } = useVersionState().versionState;
  const showVersionUpdate = useShowVersionUpdateModal();
  // Whatever showVersionUpdate returns goes to React as the cleanup, so it has to be a function or
  // undefined.
  useEffect(() => showVersionUpdate(showModal), [showModal, showVersionUpdate]);
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page, overflow: 'hidden' },
});

export const homePage = page({ key: KEY, gestureEnabled: false }, HomePage);
