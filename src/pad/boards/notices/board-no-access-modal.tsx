import {
  AsyncStates,
  BoardPermissions,
  isLocalSource,
  useChannelsState,
  useIsHomeVisible,
} from '#core';
import { useActiveBoard } from '../../accessors';
import { T } from '../../i18n';
import { LostBoardNotice } from './lost-board-notice';

/**
 * The user may no longer see the open board, or never was allowed to. It shows for as long as that is so:
 * the folder through which the board is shared may become known after the board.
 */
export function BoardNoAccessModal() {
  const isHomeVisible = useIsHomeVisible();
  const { activeBoard, permission } = useActiveBoard();
  const areFoldersAsked = useChannelsState() === AsyncStates.PENDING;

  const { boardId, isOwner, source } = activeBoard;
  const isLost =
    !isHomeVisible &&
    boardId !== '' &&
    !isOwner &&
    !isLocalSource(source) &&
    !areFoldersAsked &&
    permission === BoardPermissions.NONE;
  return (
    <LostBoardNotice
      notice={{ isShown: isLost }}
      title={T('board-no-access-modal-title')}
      info={T('board-no-access-modal-detail')}
      positiveText={T('board-no-access-modal-okay')}
    />
  );
}
