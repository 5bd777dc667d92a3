import { useState } from 'react';
import {
  actions,
  type ChannelInfo,
  ChannelPermissions,
  getChannelPermission,
  getListedBoards,
  makePerformer,
  mockChannel,
  useAppDispatch,
  useIsHomeVisible,
  useSelectedBoardIds,
  useShallowEqualSelector,
} from '#core';
import { T } from '../../i18n';
import { Container, FastModal, Footer, Header, showToast, useTallBox } from '../../kit';
import { doesMoveConcernOthers, findFolderOf, moveSelectedBoards } from '../actions/move-boards';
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
const useMove = makePerformer((store, folder: ChannelInfo, onMoved: () => void) => {
  const state = store.getState();
  const { channels, selectedBoardIds } = state.channel;
  if (getChannelPermission(channels, folder.channelId) !== ChannelPermissions.WRITE) {
    showToast(T('toast-move-board-to-folder-forbidden'));
    return;
  }
  const onConfirm = () => {
    moveSelectedBoards(store, folder);
    onMoved();
  };
  const boards = getListedBoards(state, selectedBoardIds);
  if (!doesMoveConcernOthers(state, boards, folder)) onConfirm();
  else confirmMove({ from: findFolderOf(state, boards), to: folder, boards, onConfirm });
});

function MoveBoardsModalBody({ onRequestClose }: { onRequestClose: () => void }) {
  const [folder, setFolder] = useState<ChannelInfo>(mockChannel);
  // The selection ends with the move, and the dialog is seen a moment longer.
  const [count] = useState(useSelectedBoardIds().length);
  const move = useMove();
  return (
    <Container contentContainerStyle={useTallBox()}>
      <Header title={T('move-boards-modal-title', { count })} onRequestClose={onRequestClose} />
      <SelectedBoardList />
      <FolderList selectedFolder={folder} setSelectedFolder={setFolder} />
      <Footer
        negativeText={T('default-cancel')}
        negativeCallback={onRequestClose}
        positiveText={T('default-move')}
        positiveCallback={() => move(folder, onRequestClose)}
        positiveDisable={folder.channelId === ''}
      />
    </Container>
  );
}
