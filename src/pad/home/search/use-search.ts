import { useRef } from 'react';
import {
  AsyncStates,
  actions,
  type BoardInfo,
  isRecentChannel,
  isSearchChannel,
  Log,
  makePerformer,
  SmartChannelIds,
  useActiveSource,
  useActiveTeamId,
  useDebounce,
  useListAllBoards,
  useListAllTemplates,
} from '#core';
import { T } from '../../i18n';
import { showToast, useOnChange, useOnlyNewest } from '../../kit';
import { matchingBoards } from './matching-boards';

/** Milliseconds without typing after which a search begins. */
const PAUSE = 500;

const useIsSearching = makePerformer(({ getState }) => {
  const { activeChannelId } = getState().channel;
  return isSearchChannel(activeChannelId) || isRecentChannel(activeChannelId);
});

const useShowFound = makePerformer(({ dispatch }, found: BoardInfo[]) => {
  dispatch(actions.channel.setBoards(found));
  dispatch(actions.channel.setActiveChannelId(SmartChannelIds.SEARCH));
});

/** What was found elsewhere is no answer here. */
const useEmptyResults = makePerformer(({ dispatch, getState }) => {
  if (!isSearchChannel(getState().channel.activeChannelId)) return;
  dispatch(actions.channel.setBoardsIdle());
  dispatch(actions.channel.setBoardsPending());
});

const useGiveUp = makePerformer(({ dispatch, getState }) => {
  const { activeChannelId, boardsState } = getState().channel;
  const isEmptied = isSearchChannel(activeChannelId) && boardsState === AsyncStates.PENDING;
  if (isEmptied) dispatch(actions.channel.setBoardsIdle());
});

interface Search {
  /** Searches once the typing pauses. */
  follow: (text: string) => void;
  /** Searches for the same text at once. */
  again: () => void;
}

/**
 * Searches all boards and templates of the team. `onFound` is told which text the boards on the screen
 * belong to: the newest one, also when it was typed during the search.
 */
export function useSearch(onFound: (keyword: string) => void): Search {
  const latest = useRef('');
  /** Tells whether the answer that is on its way is still wanted. */
  const underWay = useRef<() => boolean>(undefined);
  const isSearching = useIsSearching();
  const listBoards = useListAllBoards();
  const listTemplates = useListAllTemplates();
  const showFound = useShowFound();
  const emptyResults = useEmptyResults();
  const giveUp = useGiveUp();
  const place = `${useActiveSource()} ${useActiveTeamId()}`;
  const noteQuestion = useOnlyNewest(place);

  const search = async () => {
    if (underWay.current?.() || !latest.current || !isSearching()) return;
    const counts = noteQuestion();
    underWay.current = counts;
    try {
      const [boards, templates] = await Promise.all([listBoards(), listTemplates()]);
      if (!latest.current || !isSearching() || !counts()) return;
      const keyword = latest.current.trim();
      showFound([...matchingBoards(boards, keyword), ...matchingBoards(templates, keyword)]);
      onFound(keyword);
    } catch (error) {
      Log.info('Failed to search the boards:', error);
      if (!counts()) return;
      showToast(T('home-search-failed'));
      giveUp();
    } finally {
      if (underWay.current === counts) underWay.current = undefined;
    }
  };
  const searchLater = useDebounce(search, PAUSE);
  const again = () => {
    emptyResults();
    search();
  };
  useOnChange(place, again);

  return {
    follow: (text) => {
      latest.current = text;
      if (text) searchLater();
    },
    again,
  };
}
