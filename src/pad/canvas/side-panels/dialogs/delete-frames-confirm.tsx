/*
 * Asks for confirmation before frames are deleted. The owner holds the set of keys, which both
 * opens the dialog and says what goes; closing is reported back through onRequestClose.
 */
import { useEffectFlag } from '../../../accessors';
import { useDeleteFrames } from '../../../boards/pages/frame-actions';
import { T } from '../../../i18n';
import { DoubleConfirm, FastModal } from '../../../kit';
import { frameOfKey } from '../frame-key';
import { NoWayBack } from './no-way-back';

interface DeleteFramesConfirmProps {
  /** Keys of frames. With that of an overview its whole page goes. */
  deleteIds?: ReadonlySet<string>;
  onRequestClose(): void;
}

export function DeleteFramesConfirm({ deleteIds, onRequestClose }: DeleteFramesConfirmProps) {
  // On confirmation, each key is turned back into its frame by frameOfKey and all go in a single
  // call. Without a set, nothing is deleted.
  const deleteFrames = useDeleteFrames();
  return (
    <FastModal
      visible={deleteIds}
      animationType="slide"
      effectFlag={useEffectFlag()}
      onRequestClose={onRequestClose}
    >
      <DoubleConfirm
        title={T('modal-delete-pages-frames-title')}
        info={T('modal-delete-pages-frames-info')}
        isDestructive
        positiveText={T('default-delete')}
        positiveCallback={() => deleteIds && deleteFrames([...deleteIds].map(frameOfKey))}
        onRequestClose={onRequestClose}
      >
        <NoWayBack />
      </DoubleConfirm>
    </FastModal>
  );
}
