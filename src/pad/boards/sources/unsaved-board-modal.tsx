/*
 * Draws the question from the state, where confirmDiscardModal holds both whether it is visible
 * and the callback that leads on. Confirming calls that callback, while cancelling only hides the
 * modal, so the board stays open.
 */
import {
  actions,
  isDriveSource,
  useAppDispatch,
  useIsHomeVisible,
  useShallowEqualSelector,
} from '#core';
import { useActiveBoard } from '../../accessors';
import { T } from '../../i18n';
import { DoubleConfirm, FastModal } from '../../kit';

/** Asks before a board is left whose last changes have not reached its drive yet. */
export function UnsavedBoardModal() {
  const { visible, cb } = useShallowEqualSelector(({ ui }) => ui.confirmDiscardModal);
  const { source } = useActiveBoard().activeBoard;
  const dispatch = useAppDispatch();
  const close = () => dispatch(actions.ui.setConfirmDiscardVisible(false));
  // Only a drive has a name to look up under its source, so the id is narrowed by isDriveSource
  // before T is asked.
  const appName = isDriveSource(source) ? T('network-drive-name', { id: source }) : '';
  return (
    <FastModal
      visible={visible}
      animationType="slide"
      effectFlag={useIsHomeVisible()}
      onRequestClose={close}
    >
      <DoubleConfirm
        title={T('confirm-unsaved-board-title')}
        info={T('confirm-unsaved-board-info', { appName })}
        positiveText={T('confirm-unsaved-board-commit')}
        positiveCallback={cb}
        negativeText={T('default-cancel')}
        onRequestClose={close}
      />
    </FastModal>
  );
}
