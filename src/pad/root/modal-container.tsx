import { FastModalProvider } from '../components';
import { UpdateAlertModal } from '../components/update-alert';

/** The dialogs that the state opens, from wherever. Those opened later lie above the earlier ones. */
export function ModalContainer() {
  return (
    <>
      <UpdateAlertModal />
      <FastModalProvider />
    </>
  );
}
