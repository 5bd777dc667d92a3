/*
 * Asks for another name for the board that the store has on record for this dialog, starting from
 * its present name. The text is trimmed and goes to renameBoard, which tells of a failure itself,
 * as the dialog has closed by then.
 */
import { actions, makePerformer, useAppDispatch, useShallowEqualSelector } from '#core';
import { useEffectFlag } from '../../accessors';
import { T } from '../../i18n';
import { FastModal, InputModal } from '../../kit';
import { renameBoard } from './rename-board';

/**
 * Supplies the store as the first argument, so the component passes just the board and the name.
 */
const useRenameBoard = makePerformer(renameBoard);

export function NameBoardModal() {
  // The board is undefined while the dialog is closed; then there is no text to start from and
  // nothing to rename.
  const { visible, board } = useShallowEqualSelector(({ ui }) => ui.nameBoardModalInfo);
  const dispatch = useAppDispatch();
  const rename = useRenameBoard();
  const close = () => dispatch(actions.ui.setNameBoardModal(false));
  return (
    <FastModal
      visible={visible}
      animationType="slide"
      effectFlag={useEffectFlag()}
      onRequestClose={close}
    >
      <InputModal
        title={T('name-board-modal-title')}
        textStart={board?.boardName}
        placeholder={T('default-untitled')}
        positiveText={T('default-done')}
        // The board is that of this drawing: the dialog closes first, which clears the record.
        positiveCallback={(text) => board && rename(board, text.trim())}
        onRequestClose={close}
      />
    </FastModal>
  );
}
