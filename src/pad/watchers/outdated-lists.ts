import {
  guestSocketHandler,
  isPlimSource,
  SmartChannelIds,
  Sources,
  useActiveSource,
  useTeams,
} from '#core';
import { useActiveBoard, useActiveChannelId, useIsPlimApiValid } from '../accessors';
import { folderListOf, pageListOf, useAreOutdated, useSparingTries } from '../data/data-center';

/** In this time the live session, which has come back as well, catches up by itself. */
const GRACE = 2000;

/** Lists of the service in whose place the device shows its own. */
function useHasStandIns(): boolean {
  const { activeChannelId } = useActiveChannelId();
  const { boardId, source } = useActiveBoard().activeBoard;
  const folderLists = useTeams().map(({ teamId }) => folderListOf(teamId));
  const ofHome = [activeChannelId, SmartChannelIds.STARRED_BOARDS, ...folderLists];
  return useAreOutdated(Sources.PLIM, [
    ...(isPlimSource(useActiveSource()) ? ofHome : []),
    ...(isPlimSource(source) ? [pageListOf(boardId)] : []),
  ]);
}

/** What the device has listed, because an answer got lost, is asked of the service again. */
export function useOutdatedListWatcher(): void {
  const hasStandIns = useHasStandIns();
  const { isPlimApiValid } = useIsPlimApiValid();
  useSparingTries(hasStandIns && isPlimApiValid, () => guestSocketHandler.catchUp(), GRACE);
}
