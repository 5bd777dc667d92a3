/*
 * Asks whether boards shall move between folders, and words the question by which ends of the move
 * are folders. `confirmMove` opens it as a dialog and passes the dialog's `hide` as
 * `onRequestClose`, so callers supply just the move and what to do on consent.
 */
import { type BoardInfo, type ChannelInfo, isFolderChannel } from '#core';
import { T } from '../../i18n';
import { DoubleConfirm, showDialog } from '../../kit';

interface Move {
  from?: ChannelInfo;
  to?: ChannelInfo;
  boards: readonly BoardInfo[];
  onConfirm: () => void;
}

export interface MoveCanvasConfirmModalProps extends Move {
  onRequestClose: () => void;
}

/**
 * The target decides first. From “Plans” to “Sketches” gives `move-in-from` with the name
 * “Sketches”; out of “Plans” to no folder gives `move-out` with “Plans”. If neither end is a
 * folder, type and name stay empty.
 */
function describe(from?: ChannelInfo, to?: ChannelInfo) {
  const isFromFolder = isFolderChannel(from);
  if (isFolderChannel(to)) {
    return { type: isFromFolder ? 'move-in-from' : 'move-in', name: to?.name ?? '' };
  }
  return isFromFolder ? { type: 'move-out', name: from?.name ?? '' } : { type: '', name: '' };
}

/** Asks before a move that lets other people see boards, or takes them from their sight. */
export function MoveCanvasConfirmModal({
  from,
  to,
  boards,
  onConfirm,
  onRequestClose,
}: MoveCanvasConfirmModalProps) {
  const move = { ...describe(from, to), count: boards.length };
  return (
    <DoubleConfirm
      title={T('move-canvas-confirm-title', move)}
      info={T('move-canvas-confirm-content', move)}
      positiveText={T('default-move')}
      negativeText={T('default-cancel')}
      positiveCallback={onConfirm}
      onRequestClose={onRequestClose}
    />
  );
}

export const confirmMove = (move: Move) =>
  showDialog(({ hide }) => <MoveCanvasConfirmModal {...move} onRequestClose={hide} />);
