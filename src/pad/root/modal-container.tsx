import { FastModalProvider } from '../components';
import { JoinModal } from '../components/join-modal';
import { LoginModal } from '../components/login-modal';
import { UpdateAlertModal } from '../components/update-alert';

/** The dialogs that the state opens, from wherever. Those opened later lie above the earlier ones. */
export function ModalContainer() {
  return (
    <>
      <LoginModal />
      <JoinModal />
      <UpdateAlertModal />
      <FastModalProvider />
    </>
  );
}
