import { getApi, Log } from '#core';
import { leadingOn } from '../alerts/modal-alert';
import { T } from '../i18n';
import { showToast } from '../kit';
import { router } from '../router';

/** The service sends a mail, with which the user goes on; nothing changes on the phone. */
export function confirmAccountDeletion(): void {
  const close = router.push('ModalAlert', {
    ...leadingOn,
    title: T('ModalAlert', { id: 'DeleteAccountTitle' }),
    message: T('ModalAlert', { id: 'DeleteAccountDescription' }),
    confirmText: T('ModalAlert', { id: 'SendEmail' }),
    cancelText: T('ModalAlert', { id: 'Cancel' }),
    async okCallBack() {
      try {
        await getApi().requestDeleteAccount();
        showToast(T('ModalAlert', { id: 'CheckEmail' }), T('ModalAlert', { id: 'CheckEmailSub' }));
        close();
      } catch (error) {
        Log.info('The deletion of the account could not be requested: ', error);
        showToast(T('ModalAlert', { id: 'SendEmailFailed' }));
      }
    },
    cancelCallBack: () => close(),
  });
}
