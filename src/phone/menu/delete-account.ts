import { getApi, Log } from '#core';
import { leadingOn } from '../alerts/modal-alert';
import { T } from '../i18n';
import { showToast } from '../kit';
import { router } from '../router';

/** The service sends a mail, with which the user goes on; nothing changes on the phone. */
async function requestDeletion(): Promise<void> {
  try {
    await getApi().requestDeleteAccount();
    showToast(T('ModalAlert', { id: 'CheckEmail' }), T('ModalAlert', { id: 'CheckEmailSub' }));
    router.pop('ModalAlert');
  } catch (error) {
    Log.info('The deletion of the account could not be requested: ', error);
    showToast(T('ModalAlert', { id: 'SendEmailFailed' }));
  }
}

export const confirmAccountDeletion = (): void =>
  router.push('ModalAlert', {
    ...leadingOn,
    title: T('ModalAlert', { id: 'DeleteAccountTitle' }),
    message: T('ModalAlert', { id: 'DeleteAccountDescription' }),
    confirmText: T('ModalAlert', { id: 'SendEmail' }),
    cancelText: T('ModalAlert', { id: 'Cancel' }),
    okCallBack: requestDeletion,
    cancelCallBack: () => router.pop('ModalAlert'),
  });
