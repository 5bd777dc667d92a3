import { T } from '../../i18n';
import { DoubleConfirm, showDialog } from '../../kit';

/** Asks before a file leaves the device to become a board of the service. */
export const confirmUpload = (onConfirm: () => void) =>
  showDialog(({ hide }) => (
    <DoubleConfirm
      title={T('pdf-canvas-in-cloud', { id: 'title' })}
      info={T('pdf-canvas-in-cloud', { id: 'info' })}
      positiveText={T('pdf-canvas-in-cloud', { id: 'confirm' })}
      positiveCallback={onConfirm}
      negativeText={T('default-cancel')}
      onRequestClose={hide}
    />
  ));
