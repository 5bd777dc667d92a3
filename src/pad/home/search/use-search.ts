import { useRef } from 'react';
import {
  actions,
  type BoardInfo,
  isRecentChannel,
  isSearchChannel,
  Log,
  makePerformer,
  SmartChannelIds,
  useActiveTeamId,
  useDebounce,
  useListAllBoards,
  useListAllTemplates,
} from '#core';
import { T } from '../../i18n';
import { showToast, useOnlyNewest } from '../../kit';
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

/**
 * Searches all boards and templates of the team once the typing pauses. `onFound` is told which text
 * the boards on the screen belong to: the newest one, also when it was typed during the search.
 */
export function useSearch(onFound: (keyword: string) => void): (text: string) => void {
  const latest = useRef('');
  const isUnderWay = useRef(false);
  const isSearching = useIsSearching();
  const listBoards = useListAllBoards();
  const listTemplates = useListAllTemplates();
  const showFound = useShowFound();
  const noteQuestion = useOnlyNewest(useActiveTeamId());

  const search = async () => {
    if (isUnderWay.current || !isSearching()) return;
    isUnderWay.current = true;
    const counts = noteQuestion();
    try {
      const [boards, templates] = await Promise.all([listBoards(), listTemplates()]);
      if (!latest.current || !isSearching() || !counts()) return;
      const keyword = latest.current.trim();
      showFound([...matchingBoards(boards, keyword), ...matchingBoards(templates, keyword)]);
      onFound(keyword);
    } catch (error) {
      Log.info('Failed to search the boards:', error);
      showToast(T('home-search-failed'));
    } finally {
      isUnderWay.current = false;
    }
  };
  const searchLater = useDebounce(search, PAUSE);

  return (text) => {
    latest.current = text;
    if (text) searchLater();
  };
}
