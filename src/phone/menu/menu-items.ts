/*
 * Keeps the items of the menu as plain data, apart from what they do. The menu draws `menuItems`
 * in their order and looks up the `key` of the pressed one in the record that `useMenuActions`
 * returns. Signing out and deleting the account first push a question, and only its confirm button
 * goes on.
 */
import { actions, makePerformer } from '#core';
import { StorageManager } from '../data/storage-manager';
import { T } from '../i18n';
import {
  AboutIcon,
  ClipboardIcon,
  DeleteIcon,
  type IconView,
  KeypadIcon,
  ScanIcon,
  SignInIcon,
  SignOutIcon,
} from '../kit/icons';
import { router } from '../router';
import { joinByClipboard } from './clipboard-board';
import { confirmAccountDeletion } from './delete-account';

/**
 * A new key must get an action in `useMenuActions`, or the record there no longer type-checks.
 * Nothing demands an entry in `menuItems`, without which the key is never shown.
 */
type ActionKey =
  'JoinByCode' | 'JoinByQRCode' | 'JoinByClip' | 'Scan' | 'About' | 'DeleteAccount' | 'SignOut';

/**
 * Taken from the parameters of `T`, so that an item can name only what `T` accepts as an id for
 * 'MoreAlert'.
 */
type TextId = Parameters<typeof T<'MoreAlert'>>[1]['id'];

export interface MenuItem {
  readonly key: ActionKey;
  readonly text: TextId;
  readonly Icon: IconView;
  /** Begins with this item. */
  readonly section?: TextId;
  /**
   * Sets a thin line and some space above the item.
   */
  readonly isApart?: boolean;
  readonly isRed?: boolean;
}

export const menuItems: readonly MenuItem[] = [
  { key: 'JoinByCode', text: 'Code', Icon: KeypadIcon, section: 'JoinBoard' },
  { key: 'JoinByQRCode', text: 'Scan', Icon: ScanIcon },
  { key: 'JoinByClip', text: 'Clipboard', Icon: ClipboardIcon },
  { key: 'Scan', text: 'Login', Icon: SignInIcon, section: 'More' },
  { key: 'About', text: 'About', Icon: AboutIcon, isApart: true },
  { key: 'DeleteAccount', text: 'DeleteAccount', Icon: DeleteIcon },
  { key: 'SignOut', text: 'SignOut', Icon: SignOutIcon, isRed: true },
];

/** Forgets the user on this phone; the service isn't told. */
const useSignOut = makePerformer(({ dispatch }) => {
  StorageManager.clearDiskCache();
  dispatch(actions.ui.clearLandingInfo());
  dispatch(actions.auth.setAuthIdle());
  router.reset('modal');
});

/**
 * Gets `signOut` handed in because it comes from a hook, which can't be called from within a
 * button's callback.
 */
const confirmSignOut = (signOut: () => void) =>
  router.pushOnce('ModalAlert', {
    title: T('ModalAlert', { id: 'SignOut' }),
    message: T('ModalAlert', { id: 'Message' }),
    warn: T('ModalAlert', { id: 'Warn' }),
    confirmText: T('ModalAlert', { id: 'SignOut' }),
    cancelText: T('ModalAlert', { id: 'Cancel' }),
    okCallBack: signOut,
    cancelCallBack: () => router.pop('ModalAlert'),
  });

/** What the items of the menu do once it has made room. */
export function useMenuActions(): Readonly<Record<ActionKey, () => void>> {
  const signOut = useSignOut();
  return {
    JoinByCode: () => router.pushOnce('JoinBoardPage'),
    JoinByQRCode: () => router.pushOnce('ScanPage'),
    JoinByClip: joinByClipboard,
    // Opens the same page as `JoinByQRCode`; the two items differ only in text, icon and section.
    Scan: () => router.pushOnce('ScanPage'),
    About: () => router.pushOnce('AboutPlimPage'),
    DeleteAccount: confirmAccountDeletion,
    SignOut: () => confirmSignOut(signOut),
  };
}
