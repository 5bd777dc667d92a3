/*
 * Takes the user through deleting the account in three steps: a row that opens the question, the
 * typed confirmation, and a dialog for what the service says. The confirmation sends the request,
 * whose result is kept as the outcome; as long as there is one, the last dialog is open.
 */
import { useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { ApiError, getApi, Log } from '#core';
import { useAuthState, useSignOut } from '../../accessors';
import { T } from '../../i18n';
import { DoubleConfirm, FastModal, showToast, space, TextField, useOneAtATime } from '../../kit';
import { ProfileOptionRow } from '../option-rows/profile-option-row';
import { useOnManagerTeamPress } from '../teams';

/** What the service says to the wish: it has sent a mail, or the user still owns a workspace. */
type Outcome = 'next' | 'failed';

/**
 * Turns the request into an outcome and does not reject when it fails: status 403 becomes
 * 'failed', while other errors show a toast and give undefined, by which no further dialog opens.
 */
async function askForDeletion(): Promise<Outcome | undefined> {
  Keyboard.dismiss();
  try {
    await getApi().requestDeleteAccount();
    return 'next';
  } catch (error) {
    Log.info('Error on delete account: ', error);
    if (error instanceof ApiError && error.details.status === 403) return 'failed';
    showToast(T('toast-delete-account-fail'));
  }
}

export function TabAccountSetting() {
  const [isAsked, setAsked] = useState(false);
  const [outcome, setOutcome] = useState<Outcome>();
  // Return key and button can both confirm before the service has answered; the second call is
  // dropped while the first runs.
  const [start] = useOneAtATime();
  const close = () => setAsked(false);
  return (
    <>
      <ProfileOptionRow
        text={T('modal-personal-profile-delete-account')}
        info={T('modal-personal-profile-delete-account-info')}
        isDestructive
        action={{
          label: T('modal-personal-profile-delete-account'),
          onPress: () => setAsked(true),
        }}
      />
      <FastModal visible={isAsked} animationType="slide" onRequestClose={close}>
        <DeleteAccountConfirm
          onConfirm={() => start(async () => setOutcome(await askForDeletion()))}
          onRequestClose={close}
        />
      </FastModal>
      <OutcomeModal outcome={outcome} onRequestClose={() => setOutcome(undefined)} />
    </>
  );
}

interface DeleteAccountConfirmProps {
  onConfirm: () => void;
  onRequestClose: () => void;
}

/** Nobody deletes an account by a slip: its address has to be typed, letter for letter. */
function DeleteAccountConfirm({ onConfirm, onRequestClose }: DeleteAccountConfirmProps) {
  const { email } = useAuthState();
  const [text, setText] = useState('');
  // The return key is not stopped by the disabled button, so both go by this one condition. An
  // empty text does not count, not even for an account whose address is empty; one capital letter
  // or space too many is enough to fail.
  const isSure = text !== '' && text === email;
  return (
    <DoubleConfirm
      title={T('modal-delete-account-title')}
      info={T('modal-delete-account-info')}
      isDestructive
      keyboardAvoid
      positiveText={T('default-continue')}
      positiveDisable={!isSure}
      positiveCallback={onConfirm}
      negativeText={T('default-cancel')}
      onRequestClose={onRequestClose}
    >
      <TextField
        placeholder={T('modal-delete-account-input-placeholder')}
        value={text}
        onChangeText={setText}
        onSubmitEditing={() => isSure && onConfirm()}
        maxLength={64}
        autoCorrect={false}
        autoCapitalize="none"
        keyboardType="email-address"
        returnKeyType="done"
        returnKeyLabel={T('input-modal-keyboard-done')}
        style={styles.field}
      />
    </DoubleConfirm>
  );
}

interface OutcomeModalProps {
  /**
   * Undefined keeps the dialog closed.
   */
  outcome?: Outcome;
  onRequestClose: () => void;
}

/**
 * After 'next' the button signs the user out, as the mail is already on its way; after 'failed' it
 * leads to the teams, since an owned workspace stands in the way.
 */
function OutcomeModal({ outcome, onRequestClose }: OutcomeModalProps) {
  const signOut = useSignOut();
  const manageTeams = useOnManagerTeamPress();
  return (
    <FastModal visible={outcome} animationType="slide" onRequestClose={onRequestClose}>
      {outcome && (
        <DoubleConfirm
          title={T('modal-delete-account-check-title', { id: outcome })}
          info={T('modal-delete-account-check-info', { id: outcome })}
          positiveText={T('modal-delete-account-check-button', { id: outcome })}
          positiveCallback={outcome === 'next' ? signOut : manageTeams}
          onRequestClose={onRequestClose}
        />
      )}
    </FastModal>
  );
}

const styles = StyleSheet.create({ field: { marginTop: space.xxs } });
