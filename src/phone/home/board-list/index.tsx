/*
 * Puts together the home panel: a bar, and below it either the network notice, the empty notice,
 * or the page strip with the board grid. Which of the three is drawn follows from
 * `useCanShowBoards` and from whether the store's boards belong here. A tap on a tile selects a
 * board, whose pages fill the strip, and `openPage` leads on from there. The panel slides by the
 * `left` value of its parent, which the edge strip moves while the channels are closed; once they
 * are open, a veil takes the presses.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { useAreBoardsFromHere } from '#common/boards/are-boards-from-here';
import { useSteadyTries } from '#common/network/steady-tries';
import {
  AsyncStates,
  actions,
  getChannelDisplayName,
  makePerformer,
  makeReader,
  NetStatuses,
  SmartChannels,
} from '#core';
import { useBoards, useChannels, useNetStatus } from '../../accessors';
import { getChannelName, T } from '../../i18n';
import {
  BAR_HEIGHT,
  colors,
  NavigatorBar,
  type NavigatorBarHandle,
  PressArea,
  Reach,
} from '../../kit';
import { ChannelsIcon, MoreIcon, ScanIcon } from '../../kit/icons';
import { BoardGrid } from './board-grid';
import { EdgeStrip } from './edge-strip';
import { EmptyView } from './empty-view';
import { NetFailedView } from './net-failed-view';
import { PageStrip, STRIP_HEIGHT } from './page-strip';
import { StripShadow } from './strip-shadow';
import { useOpenPage } from './use-open-page';
import { useSelectedBoard } from './use-selected-board';

interface HomeBoardListProps {
  /** How far the panel has slid aside. */
  left: Animated.Value;
  /** Of the veil over the panel while it is aside. */
  hideBtnOpacity: Animated.Value;
  sidebarIsShow: boolean;
  /**
   * Called when a finger lets go of the edge strip far enough to the right; `hideSidebarChannel`
   * is called when it doesn't get there.
   */
  showSidebarChannel: () => void;
  hideSidebarChannel: () => void;
  clickChannelBtn: () => void;
  clickScanBtn: () => void;
  clickMoreBtn: () => void;
}

/** The boards of a channel, and above them the pages of one. */
export function HomeBoardList(props: HomeBoardListProps) {
  const { left, hideBtnOpacity, sidebarIsShow, clickChannelBtn } = props;
  const { boards, boardsState } = useBoards();
  const canShowBoards = useCanShowBoards();
  // The hook stands before `&&` so that it runs on every drawing; the other way round, an empty
  // list would skip it and break the order of hooks.
  const hasBoards = useAreBoardsFromHere() && boards.length > 0;
  const { selected, pages, arePagesUnknown, select } = useSelectedBoard();
  const { openPage, isOpening } = useOpenPage(selected);
  const [isScrolled, setIsScrolled] = useState(false);
  const navigatorBar = useRef<NavigatorBarHandle>(null);
  const channelName = useChannelName();
  // The title is set through the bar's handle, after the first drawing and again when the name
  // changes.
  useEffect(() => navigatorBar.current?.changeTitle(channelName), [channelName]);

  // Exactly one of the three contents is drawn. The strip's key is the board's id, so another
  // board gets a new strip and no state of the old one. The order of the right icons is what
  // `rightPressed` goes by: 0 scans, 1 opens the menu.
  return (
    <Animated.View style={[styles.panel, { transform: [{ translateX: left }] }]}>
      <Reach isCovered={sidebarIsShow} style={styles.content}>
        <NavigatorBar
          ref={navigatorBar}
          titleStyle={styles.title}
          leftNavImage={{ Icon: ChannelsIcon, label: T('Navigation', { id: 'Channels' }) }}
          leftPressed={clickChannelBtn}
          rightNavImageArray={[
            { Icon: ScanIcon, label: T('Navigation', { id: 'Scan' }) },
            { Icon: MoreIcon, label: T('Navigation', { id: 'Menu' }) },
          ]}
          rightPressed={(index) => (index === 0 ? props.clickScanBtn() : props.clickMoreBtn())}
        />
        {!canShowBoards && <NetFailedView />}
        {canShowBoards && !hasBoards && (
          <EmptyView isLoading={boardsState === AsyncStates.PENDING} />
        )}
        {canShowBoards && hasBoards && (
          <>
            <PageStrip
              key={selected.boardId}
              pages={pages}
              areUnknown={arePagesUnknown}
              openPage={openPage}
            />
            <BoardGrid
              boards={boards}
              selectedId={selected.boardId}
              select={(board) => {
                // Asked at the moment of the press, so a board can't be changed under a page that
                // is just being opened.
                if (!isOpening()) select(board);
              }}
              onScrolled={setIsScrolled}
            />
            {isScrolled && <StripShadow style={styles.shadow} />}
          </>
        )}
      </Reach>
      {sidebarIsShow ? (
        <Animated.View style={[StyleSheet.absoluteFill, styles.veil, { opacity: hideBtnOpacity }]}>
          <PressArea
            role="button"
            aria-label={T('Navigation', { id: 'Close' })}
            onPress={clickChannelBtn}
            style={styles.close}
          />
        </Animated.View>
      ) : (
        <EdgeStrip left={left} open={props.showSidebarChannel} close={props.hideSidebarChannel} />
      )}
    </Animated.View>
  );
}

/**
 * Boards that are already there outweigh a failed listing: they stay visible, and no new tries are
 * made.
 */
const useIsListUnknown = makeReader(
  ({ channel }) => channel.isListUnknown && channel.boards.length === 0,
);

/**
 * Reads the state at the time of each try, so a listing under way isn't doubled by the next one.
 */
const useListAgain = makePerformer(({ dispatch, getState }) => {
  if (getState().channel.boardsState !== AsyncStates.PENDING) {
    dispatch(actions.channel.sagaLoadBoards());
  }
});

/** A list that could not be had is no empty one: it is asked for until it comes. */
function useCanShowBoards(): boolean {
  // Both conditions count: with a valid network the notice stays until a list has come, and with a
  // known list it still shows when the network is lost.
  const isListUnknown = useIsListUnknown();
  useSteadyTries(isListUnknown, useListAgain());
  return useNetStatus().netStatus === NetStatuses.Valid && !isListUnknown;
}

/**
 * The user's own channels are searched before the smart ones, so they win if an id is in both. An
 * id found in neither is shown under the name of `RECENT`.
 */
function useChannelName(): string {
  const { channels, activeChannelId } = useChannels();
  const known = [...channels, ...Object.values(SmartChannels)];
  const channel = known.find(({ channelId }) => channelId === activeChannelId);
  return getChannelDisplayName(channel ?? SmartChannels.RECENT, getChannelName);
}

const TITLE = 17;
/** What the icons take at the right. */
const ICONS = 88;
/**
 * Keeps the title from vanishing on narrow screens: a width of 390 leaves 390 - 176 = 214, but 200
 * would leave 24 and gets 56 instead.
 */
const LEAST = 56;

const styles = StyleSheet.create({
  panel: {
    flex: 1,
    backgroundColor: colors.page,
    boxShadow: '0 0 12px rgba(0, 0, 0, 0.12)',
  },
  title: { fontSize: TITLE, maxWidth: Math.max(PHONE__WIDTH__ - 2 * ICONS, LEAST) },
  shadow: { position: 'absolute', left: 0, right: 0, top: BAR_HEIGHT + STRIP_HEIGHT },
  veil: { backgroundColor: colors.cover },
  content: { flex: 1 },
  close: { flex: 1 },
});
