/*
 * Puts together the page of the active channel: a bar on top, and below it one list that also
 * carries the header and whatever stands in for missing boards. Ids from the store are narrowed by
 * the search text and grouped by sectionsOf, and reach the list only once loading is done. Hooks
 * beside this end a selection, leave a folder that was closed and bring the view type into line.
 * The search ref links pills and retry to the search field, which is mounted only in normal mode,
 * hence the optional calls.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  actions,
  boardGridModes,
  boardTypes,
  ChannelPermissions,
  isRecentChannel,
  isSearchChannel,
  makeReader,
  SmartChannelIds,
  useAppDispatch,
  useBoardGridMode,
  useBoardIds,
  useBoardsFilter,
  useChannelPermission,
  useFilteredBoardIds,
  useIsActiveWorkspaceWritable,
  ViewTypes,
} from '#core';
import { useActiveChannel, useActiveChannelId, useActiveChannelViewType } from '../../accessors';
import { useUntilDriveLists } from '../../data/data-center';
import { BoardSelectingBar } from '../header/board-selecting-bar';
import { BoardGridDropdown } from '../header/channel-title';
import { HomeRightContentHeader } from '../header/home-right-content-header';
import { type BoardSearchHandle, BoardSearchLayout } from '../search/board-search-layout';
import { KeywordPills } from '../search/keyword-pills';
import { useMatchingIds } from '../search/matching-boards';
import { useSearchHistory } from '../search/use-search-history';
import { SkeletonBoardGrid, SkeletonBoardList } from '../skeletons/boards';
import { BoardEmptyPage } from './board-empty-page';
import { BoardSectionList } from './board-section-list';
import { ListHeader } from './list-header';
import { sectionsOf } from './sections';
import { useDevicePictures } from './use-device-pictures';
import { useLoadingState } from './use-loading-state';

/** The boards of the active channel. */
export function BoardGridPage() {
  const { activeChannelId } = useActiveChannelId();
  const isNormal = useBoardGridMode() === boardGridModes.NORMAL;
  // Recent boards have the search field and its pills too, though their sections and their way to
  // try again differ from those of a search.
  const isSearch = isSearchChannel(activeChannelId) || isRecentChannel(activeChannelId);
  const isGrid = useActiveChannelViewType() === ViewTypes.GRID;
  const dispatch = useAppDispatch();
  const history = useSearchHistory();
  const search = useRef<BoardSearchHandle>(null);
  const [searchText, setSearchText] = useState('');
  const loadingState = useLoadingState();
  const sections = useSections(searchText);
  // In any other state the list gets no sections and draws its empty part: a skeleton while
  // loading, else the empty page. The list of templates keeps its one section even with no boards
  // in it, so once loaded it shows its title instead of the empty page.
  const shown = loadingState === 'shown' ? sections : [];
  useEndOfSelection(activeChannelId);
  useLeaveClosedFolder();
  useViewTypeOfChannel();
  useDevicePictures();
  useUntilDriveLists(activeChannelId, () =>
    dispatch(actions.channel.sagaLoadBoards(undefined, true)),
  );

  const hasPills = isSearch && history.keywords.length > 0;
  return (
    <View role="main" style={styles.page}>
      {isNormal ? (
        <>
          <HomeRightContentHeader>
            <BoardGridDropdown />
          </HomeRightContentHeader>
          {isSearch && (
            <BoardSearchLayout
              ref={search}
              onKeywordAdd={history.add}
              setSearchText={setSearchText}
            />
          )}
        </>
      ) : (
        <BoardSelectingBar />
      )}
      <BoardSectionList
        sections={shown}
        header={
          hasPills ? (
            <KeywordPills
              keywords={history.keywords}
              onKeywordPress={(keyword) => search.current?.onPressKeyword(keyword)}
              onKeywordDelete={history.remove}
            />
          ) : (
            !isGrid && shown.length > 0 && <ListHeader />
          )
        }
        empty={
          loadingState !== 'loading' ? (
            <BoardEmptyPage
              searchText={searchText}
              hasFailed={loadingState === 'failed'}
              onTryAgain={() => {
                // Only the search channel repeats its search. Recent boards load again like those
                // of any other channel, although they have a search field as well.
                if (isSearchChannel(activeChannelId)) search.current?.tryAgain();
                else dispatch(actions.channel.sagaLoadBoards());
              }}
            />
          ) : isGrid ? (
            <SkeletonBoardGrid />
          ) : (
            <SkeletonBoardList />
          )
        }
      />
    </View>
  );
}

/**
 * An empty array from flatMap adds nothing, so boards of other types drop out: a, t, b with only t
 * a template gives just t, and the order of the boards is kept.
 */
const useTemplateIds = makeReader(({ channel }) =>
  channel.boards.flatMap(({ boardId, boardType }) =>
    boardType === boardTypes.TEMPLATE ? boardId : [],
  ),
);

/** Made anew when boards come, go or change places, but not when one of them changes. */
function useSections(searchText: string) {
  const { activeChannelId: channelId } = useActiveChannelId();
  const listedIds = useBoardIds();
  const matchingIds = useMatchingIds(searchText);
  const templateIds = useTemplateIds();
  const { id } = useBoardsFilter();
  const filteredIds = useFilteredBoardIds();
  const isNormal = useBoardGridMode() === boardGridModes.NORMAL;
  // While boards are being selected there is no tile for a new template.
  const canCreateTemplate = useIsActiveWorkspaceWritable() && isNormal;
  return useMemo(() => {
    // No list of matches lets every board through, while an empty list lets none through. The
    // results keep the order of the channel, not that of the matches.
    const matching = matchingIds && new Set(matchingIds);
    const isMatching = (boardId: string) => matching?.has(boardId) ?? true;
    return sectionsOf({
      channelId,
      boardIds: listedIds.filter(isMatching),
      templateIds: templateIds.filter(isMatching),
      filter: { id, boardIds: filteredIds },
      canCreateTemplate,
    });
  }, [channelId, listedIds, matchingIds, templateIds, id, filteredIds, canCreateTemplate]);
}

/** What was selected in one channel is not at hand in the next. */
function useEndOfSelection(channelId: string): void {
  const dispatch = useAppDispatch();
  useEffect(() => {
    // Runs on the first mount as well. Without a channel id the mode is left alone, but the
    // selected boards are dropped all the same.
    if (channelId) dispatch(actions.channel.setBoardGridMode(boardGridModes.NORMAL));
    dispatch(actions.channel.setSelectedBoardIds([]));
  }, [dispatch, channelId]);
}

/**
 * A folder can be taken from the user, or left, while it is open. One that was left before opens again
 * from the list of all folders, as long as its workspace sees it.
 */
function useLeaveClosedFolder(): void {
  const dispatch = useAppDispatch();
  const channel = useActiveChannel();
  const channelId = channel?.channelId ?? '';
  // Someone who created the folder is never shut out by this, whatever the share permission says.
  const isClosed =
    channel?.sharePermission === ChannelPermissions.NONE && channel.isCreator !== true;
  const isHidden = useChannelPermission(channelId) === ChannelPermissions.NONE;
  // The last channel seen while not closed, which tells a folder that closes under the user from
  // one opened when already closed. If f was open and its permission becomes NONE, this holds f
  // and the page leaves. If the user comes from p to a closed f, it still holds p, and f stays
  // open unless isHidden.
  const openId = useRef('');
  useEffect(() => {
    // Written only while the channel is not closed. If it were also written for closed ones, a
    // folder that was left before could not be opened again.
    if (!isClosed) openId.current = channelId;
    else if (isHidden || openId.current === channelId) {
      dispatch(actions.channel.setActiveChannelId(SmartChannelIds.PRIVATE_BOARDS));
    }
  }, [dispatch, channelId, isClosed, isHidden]);
}

/** The record of the channel says how it is shown. */
function useViewTypeOfChannel(): void {
  const dispatch = useAppDispatch();
  const viewType = useActiveChannelViewType();
  const channel = useActiveChannel();
  // Turns false once the record agrees, so the effect does not dispatch again. With no active
  // channel there is no record to compare, and nothing is sent.
  const isOther = channel !== undefined && channel.viewType !== viewType;
  useEffect(() => {
    if (isOther) dispatch(actions.channel.setViewType(viewType));
  }, [dispatch, viewType, isOther]);
}

const styles = StyleSheet.create({ page: { flex: 1 } });
