import { useActiveBoard } from '../../accessors';
import { T } from '../../i18n';
import { FastModal, InputModal } from '../../kit';

interface ShareRenameModalProps {
  visible: boolean;
  onConfirmPress: (name: string) => void;
  /** The user goes on without a name, by whichever way out. */
  onSkipPress: () => void;
}

/** Asks for a name before others see the board. */
export function ShareRenameModal({ visible, onConfirmPress, onSkipPress }: ShareRenameModalProps) {
  const { activeBoard } = useActiveBoard();
  return (
    <FastModal visible={visible} animationType="slide" onRequestClose={onSkipPress}>
      <InputModal
        title={T('share-rename-modal-title')}
        withClose={false}
        tips={T('share-rename-modal-text')}
        placeholder={T('share-rename-modal-placeholder')}
        textStart={activeBoard.boardName}
        positiveText={T('share-rename-modal-save')}
        positiveCallback={onConfirmPress}
        negativeText={T('share-rename-modal-skip')}
        negativeCallback={onSkipPress}
      />
    </FastModal>
  );
}
