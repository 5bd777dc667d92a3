import {
  actions,
  type BoardInfo,
  boardTypes,
  makePerformer,
  useAppDispatch,
  useShallowEqualSelector,
} from '#core';
import { useEffectFlag } from '../../accessors';
import { T } from '../../i18n';
import { FastModal, InputModal, showToast } from '../../kit';

const useRenameBoard = makePerformer(({ dispatch }, board: BoardInfo, name: string) => {
  dispatch(
    actions.channel.sagaRenameBoard(board, name, ({ errMsg }) => {
      if (errMsg === 'success') return;
      showToast(T('toast-board-rename-fail', { type: board.boardType ?? boardTypes.NORMAL }));
    }),
  );
});

export function NameBoardModal() {
  const { visible, board } = useShallowEqualSelector(({ ui }) => ui.nameBoardModalInfo);
  const dispatch = useAppDispatch();
  const renameBoard = useRenameBoard();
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
        positiveCallback={(text) => board && renameBoard(board, text.trim())}
        onRequestClose={close}
      />
    </FastModal>
  );
}
