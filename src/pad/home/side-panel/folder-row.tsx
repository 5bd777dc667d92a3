/*
 * Draws one folder in the side column and handles boards dropped on it. A drop goes through
 * DragCatchBoard to a performer, which checks the open list first and the folder second, then
 * selects the boards and moves them, asking beforehand where folders can be shared. Taps open the
 * folder unless a drag is going on.
 */
import { use, useMemo } from 'react';
import {
  actions,
  activeTeamFolders,
  type BoardInfo,
  type ChannelInfo,
  ChannelPermissions,
  getChannelDisplayName,
  getChannelPermission,
  isKeptBy,
  isRecentChannel,
  isSearchChannel,
  isSharedChannel,
  isStarredChannel,
  isTemplatesChannel,
  isTrashChannel,
  makePerformer,
  useSetActiveChannelId,
} from '#core';
import { findFolderOf, moveBoards } from '../../boards/actions/move-boards';
import { confirmMove, showNoEditPermission } from '../../boards/notices';
import { getChannelName, T } from '../../i18n';
import { showToast } from '../../kit';
import { FolderDynamicSvg, SharedFolderDynamicSvg } from '../../kit/icons';
import { BoardDragContext, DragCatchBoard } from '../dragging';
import { isSharedByOthers } from '../shared-folder';
import { ChannelRow } from './channel-row';

/** Lists from which boards can't be filed: they don't show where a board lies. */
const isClosedList = (channelId: string) =>
  [
    isSearchChannel,
    isRecentChannel,
    isSharedChannel,
    isStarredChannel,
    isTrashChannel,
    isTemplatesChannel,
  ].some((isKind) => isKind(channelId));

const useDropOn = makePerformer(
  (store, folder: ChannelInfo, boards: readonly BoardInfo[]): void => {
    // Read at the moment of the drop, so the checks use the current list and permissions, not
    // those of the last render.
    const state = store.getState();
    const { channels, activeChannelId } = state.channel;
    // Comes before the check of the folder: from the recent boards even a folder with write
    // permission is refused, and the notice names the list as the reason.
    if (isClosedList(activeChannelId)) {
      showNoEditPermission({ isFromOtherList: true });
      return;
    }
    // Both are needed: the folder must belong to the active team, and the user must be able to
    // write to it. A folder shared for viewing fails the second condition.
    const isTarget =
      activeTeamFolders(state).some(({ channelId }) => channelId === folder.channelId) &&
      getChannelPermission(channels, folder.channelId) === ChannelPermissions.WRITE;
    if (!isTarget) {
      showNoEditPermission();
      return;
    }
    // What moves is the selection.
    store.dispatch(actions.channel.setSelectedBoardIds(boards.map(({ boardId }) => boardId)));
    // Runs at once or after the user confirms, depending on the source. The selection is already
    // set by then.
    const onConfirm = () => moveBoards(store, folder, boards);
    // Nobody else opens folders that are not on the service.
    if (!isKeptBy(state.source.source, 'folderShares')) onConfirm();
    else confirmMove({ from: findFolderOf(state, boards), to: folder, boards, onConfirm });
  },
);

/** A folder of the column, on which boards can be dropped. */
export function FolderRow({ folder }: { folder: ChannelInfo }) {
  const drag = use(BoardDragContext);
  const setActiveChannelId = useSetActiveChannelId();
  const dropOn = useDropOn();
  // Memoized so that the catch area gets a new object only when the folder or the handler changes,
  // not on each render.
  const catchData = useMemo(
    () => ({ onCatch: (boards: readonly BoardInfo[]) => dropOn(folder, boards) }),
    [dropOn, folder],
  );
  // The drag state is read when the tap comes. Opening another folder then would change the list
  // from which the boards are being dragged.
  const onItemClick = (id: string) => {
    // Another finger taps while one drags.
    if (drag.getState().payloads.length > 0) showToast(T('grid-move-board-disable'));
    else setActiveChannelId(id);
  };
  return (
    <DragCatchBoard catchData={catchData}>
      {(isCatching) => (
        <ChannelRow
          id={folder.channelId}
          label={getChannelDisplayName(folder, getChannelName)}
          LeftSource={isSharedByOthers(folder) ? SharedFolderDynamicSvg : FolderDynamicSvg}
          onItemClick={onItemClick}
          isCatching={isCatching}
        />
      )}
    </DragCatchBoard>
  );
}
