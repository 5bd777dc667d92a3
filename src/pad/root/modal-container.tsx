import { JoinModal } from '../boards/join/join-modal';
import { FastModalProvider } from '../kit';
import { LoginModal } from '../sign-in/dialog';
import { UpdateAlertModal } from './update-alert';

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
