import { Linking } from 'react-native';
import { actions, buildSettings, Log, makePerformer, VersionStatues } from '#core';
import { isOldAppInstalled } from '../accessors';
import { T } from '../i18n';
import { type ModalAlertProps, router } from '../router';
import { leadingOn } from './modal-alert';

async function openStorePage(): Promise<void> {
  const { storePage } = buildSettings;
  try {
    if (await Linking.canOpenURL(storePage)) await Linking.openURL(storePage);
  } catch (error) {
    Log.errorNR(error);
  }
}

/** The callback offers the newer version when it is asked to. */
export const useShowVersionUpdateModal = makePerformer(({ dispatch }, showModal: boolean) => {
  if (!showModal) return;
  const close = router.push('ModalAlert', {
    ...leadingOn,
    title: T('ModalAlert', { id: 'UpdateTitle' }),
    message: T('ModalAlert', { id: 'UpdateMessage' }),
    confirmText: T('ModalAlert', { id: 'UpdateConfirm' }),
    cancelText: T('ModalAlert', { id: 'UpdateCancel' }),
    okCallBack: openStorePage,
    cancelCallBack() {
      close();
      dispatch(actions.ui.updateVersionState(false, VersionStatues.UPTODATE));
    },
  });
});

/** The question as it was asked last. It also goes with the pages that a sign-in forgets. */
let question: ModalAlertProps | undefined;
const isAsked = () => router.getState().open.some(({ props }) => props === question);

/**
 * Asks to remove the old application for as long as it is installed. Only on iPhones its scheme is
 * not also this application's own.
 */
async function checkOldApp(): Promise<void> {
  if (!PHONE__IOS__ || isAsked() || !(await isOldAppInstalled()) || isAsked()) return;
  question = {
    ...leadingOn,
    title: T('ModalAlert', { id: 'RemoveOldApp' }),
    message: T('ModalAlert', { id: 'RemoveOldAppDesc' }),
    confirmText: T('ModalAlert', { id: 'RemoveDone' }),
    confirmButtonStyle: [leadingOn.confirmButtonStyle, { marginBottom: BELOW_LAST }],
    isCancelShow: false,
    async okCallBack() {
      if (!(await isOldAppInstalled())) close();
    },
  };
  const close = router.push('ModalAlert', question);
}

/** The button stands alone. */
const BELOW_LAST = 30;

export const useCheckOldAppInstalled = () => checkOldApp;
