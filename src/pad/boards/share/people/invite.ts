import { useState } from 'react';
import { type BoardPermissions, getApi, isValidEmail } from '#core';
import { logRefusal, useActiveBoard, useAuthState } from '../../../accessors';
import { T } from '../../../i18n';
import { showToast } from '../../../kit';
import { areTeamMembers, type LoadTeamUsers } from '../email-field/check-address';

export interface Invitation {
  /** The chips, and what is still being typed. */
  emails: readonly string[];
  text: string;
}

/** What has been typed counts if it is an address. */
function addressesOf({ emails, text }: Invitation): readonly string[] {
  const typed = text.trim();
  return isValidEmail(typed) && !emails.includes(typed) ? [...emails, typed] : emails;
}

/** Sends invitations and tells the user what became of them. */
function useSending(onInvited: (emails: readonly string[]) => void, onSent: () => void) {
  const [isSending, setSending] = useState(false);
  const send = async (emails: readonly string[], request: () => Promise<unknown>) => {
    setSending(true);
    onInvited(emails);
    try {
      await request();
      showToast({ text: T('toast-invite-success'), withCheck: true });
      onSent();
    } catch (error) {
      showToast(T('toast-invite-failed'));
      logRefusal(error, 'Failed to share board via email.');
    } finally {
      setSending(false);
    }
  };
  return { isSending, send };
}

/** `onInvited` keeps the addresses at hand for the next time, `onSent` follows a success. */
export function useCanvasSendHelper(
  onInvited: (emails: readonly string[]) => void,
  onSent: () => void,
) {
  const { activeBoard } = useActiveBoard();
  const { boardId, boardType } = activeBoard;
  const { user, userName } = useAuthState();
  const { isSending, send } = useSending(onInvited, onSent);

  const onCanvasLinkSend = async (invitation: Invitation, permission: BoardPermissions) => {
    const emails = addressesOf(invitation);
    if (user.email && invitation.emails.includes(user.email)) {
      showToast({ text: T('toast-can-not-share', { name: userName }), withForbid: true });
      return;
    }
    if (emails.length === 0) return;
    const given = permission === 'write' ? 'write' : 'read';
    await send(emails, () =>
      getApi().shareBoardToEmails({ boardId, emails, permission: given, boardType }),
    );
  };
  return { onCanvasLinkSend, canvasLinkSending: isSending };
}

export function useFolderSendHelper(
  folderId: string,
  /** Given for the folders of a workspace, which are for its members alone. */
  loadTeamUsers: LoadTeamUsers | undefined,
  onInvited: (emails: readonly string[]) => void,
  onSent: () => void,
) {
  const { isSending, send } = useSending(onInvited, onSent);
  const onFolderLinkSend = async (invitation: Invitation) => {
    const emails = addressesOf(invitation);
    if (emails.length === 0) return;
    if (loadTeamUsers && !(await areTeamMembers(emails, loadTeamUsers))) return;
    await send(emails, () => getApi().shareFolderToEmails({ folderId, emails }));
  };
  return { onFolderLinkSend, folderLinkSending: isSending };
}
