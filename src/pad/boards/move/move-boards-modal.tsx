/*
 * Lets the user choose a folder for the selected boards and moves them there. The body keeps the
 * id of the chosen folder, and the boards as they were when it opened. Its positive button hands
 * both to useMove, which checks the permission, has the move confirmed if it concerns others, then
 * moves the boards and closes the dialog.
 */
import { useState } from 'react';
import {
  actions,
  type BoardInfo,
  type ChannelInfo,
  ChannelPermissions,
  getChannelPermission,
  makePerformer,
  useAppDispatch,
  useChannelById,
  useIsHomeVisible,
  useSelectedBoards,
  useShallowEqualSelector,
} from '#core';
import { T } from '../../i18n';
import { Container, FastModal, Footer, Header, showToast, useTallBox } from '../../kit';
import { doesMoveConcernOthers, findFolderOf, moveBoards } from '../actions/move-boards';
import { confirmMove } from '../notices';
import { FolderList } from './folder-list';
import { SelectedBoardList } from './selected-board-list';

/** Files the selected boards in a folder. */
export function MoveBoardsModal() {
  const dispatch = useAppDispatch();
  const close = () => dispatch(actions.ui.setMoveBoardsModal(false));
  return (
    <FastModal
      visible={useShallowEqualSelector(({ ui }) => ui.moveBoardsModalInfo.visible)}
      animationType="slide"
      effectFlag={useIsHomeVisible()}
      onRequestClose={close}
    >
      <MoveBoardsModalBody onRequestClose={close} />
    </FastModal>
  );
}

/** Asks first where others gain or lose sight of the boards. */
const useMove = makePerformer(
  (store, folder: ChannelInfo, boards: readonly BoardInfo[], onMoved: () => void) => {
    const state = store.getState();
    const { channels } = state.channel;
    // Read from the store at the press, as the permission may have changed since the folder was
    // chosen. A refusal doesn't call onMoved, so the dialog stays open for another choice.
    if (getChannelPermission(channels, folder.channelId) !== ChannelPermissions.WRITE) {
      showToast(T('toast-move-board-to-folder-forbidden'));
      return;
    }
    // Runs at once or is handed to confirmMove, so both ways end alike. The dialog closes as soon
    // as moveBoards returns; its outcome isn't awaited here.
    const onConfirm = () => {
      moveBoards(store, folder, boards);
      onMoved();
    };
    if (!doesMoveConcernOthers(state, boards, folder)) onConfirm();
    else confirmMove({ from: findFolderOf(state, boards), to: folder, boards, onConfirm });
  },
);

function MoveBoardsModalBody({ onRequestClose }: { onRequestClose: () => void }) {
  // The id is kept rather than the folder, so that the lookup below gives the folder as the store
  // has it now. While it finds none, the positive button is disabled.
  const [folderId, setFolderId] = useState('');
  // Somebody may delete it in the meantime.
  const folder = useChannelById(folderId);
  // The selection may end before the dialog, as when the list changes.
  const [boards] = useState(useSelectedBoards());
  const move = useMove();
  return (
    <Container contentContainerStyle={useTallBox()}>
      <Header
        title={T('move-boards-modal-title', { count: boards.length })}
        onRequestClose={onRequestClose}
      />
      <SelectedBoardList boards={boards} />
      <FolderList selectedId={folderId} select={setFolderId} />
      <Footer
        negativeText={T('default-cancel')}
        negativeCallback={onRequestClose}
        positiveText={T('default-move')}
        positiveCallback={() => folder && move(folder, boards, onRequestClose)}
        positiveDisable={!folder}
      />
    </Container>
  );
}
