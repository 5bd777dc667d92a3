import { ApiError, getApi, Log } from '#core';
import { leadingOn } from '../alerts/modal-alert';
import { T } from '../i18n';
import { showToast } from '../kit';
import { router } from '../router';

/** Whoever owns a workspace would take it along, and gets no mail however often they ask. */
function tellOfRefusal(error: unknown): void {
  const ownsWorkspace = error instanceof ApiError && error.details.status === 403;
  showToast(T('ModalAlert', { id: ownsWorkspace ? 'OwnsWorkspace' : 'SendEmailFailed' }));
}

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
        tellOfRefusal(error);
      }
    },
    cancelCallBack: () => close(),
  });
}
