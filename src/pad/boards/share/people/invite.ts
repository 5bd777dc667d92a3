import { useRef } from 'react';
import { ApiError, type BoardPermissions, getApi, isSameEmail, isValidEmail } from '#core';
import { logRefusal, useActiveBoard, useAuthState } from '../../../accessors';
import { T } from '../../../i18n';
import { showToast, useOneAtATime } from '../../../kit';
import type { Entered } from '../email-field';
import { areTeamMembers, type LoadTeamUsers } from '../email-field/check-address';

/** What has been typed counts if it is an address. If not, it stays to be finished. */
const withoutRest = ({ emails, text }: Entered): Entered => ({
  emails,
  text: isValidEmail(text.trim()) ? text : '',
});

function addressesOf(entered: Entered): readonly string[] {
  const { emails, text } = withoutRest(entered);
  return [...new Set([...emails, text.trim()])].filter(Boolean);
}

interface Following {
  /** Keeps the addresses at hand for the next time. */
  onInvited: (emails: readonly string[]) => void;
  /** After a success, with what was sent of what stood in the field. */
  onSent: (entered: Entered) => void;
}

/** Sends an invitation and tells the user what became of it. */
async function send(
  entered: Entered,
  { onInvited, onSent }: Following,
  request: (emails: readonly string[]) => Promise<unknown>,
): Promise<void> {
  const emails = addressesOf(entered);
  onInvited(emails);
  try {
    await request(emails);
    showToast({ text: T('toast-invite-success'), withCheck: true });
    onSent(withoutRest(entered));
  } catch (error) {
    const isForbidden = error instanceof ApiError && error.details.status === 403;
    showToast(T(isForbidden ? 'toast-invite-refused' : 'toast-invite-failed'));
    logRefusal(error, 'Failed to share board via email.');
  }
}

export function useCanvasSendHelper(following: Following) {
  const { activeBoard } = useActiveBoard();
  const { boardId, boardType } = activeBoard;
  const { user, userName } = useAuthState();
  const [start, isSending] = useOneAtATime();

  const onCanvasLinkSend = async (entered: Entered, permission: BoardPermissions) => {
    if (entered.emails.some((email) => isSameEmail(email, user.email))) {
      showToast({ text: T('toast-can-not-share', { name: userName }), withForbid: true });
      return;
    }
    if (addressesOf(entered).length === 0) return;
    const given = permission === 'write' ? 'write' : 'read';
    await start(() =>
      send(entered, following, (emails) =>
        getApi().shareBoardToEmails({ boardId, emails, permission: given, boardType }),
      ),
    );
  };
  return { onCanvasLinkSend, canvasLinkSending: isSending };
}

/** Such folders are for the members of their workspace alone. */
interface WorkspaceFolder {
  loadTeamUsers: LoadTeamUsers;
  /** Those who may edit it by name, before others are invited. */
  editorIds: readonly string[];
}

export function useFolderSendHelper(
  folderId: string,
  workspace: WorkspaceFolder | undefined,
  following: Following,
) {
  const [start, isSending] = useOneAtATime();
  /** An invitation by mail says nothing of rights, and lets everybody edit until these are set. */
  const unset = useRef(new Set<string>()).current;

  const inviteMembers = async (
    emails: readonly string[],
    permission: BoardPermissions,
    { loadTeamUsers, editorIds }: WorkspaceFolder,
  ) => {
    const members = (await loadTeamUsers()).filter((user) =>
      emails.some((email) => isSameEmail(email, user.email)),
    );
    const invitedIds = members.map(({ userId }) => userId);
    for (const userId of invitedIds) if (!editorIds.includes(userId)) unset.add(userId);
    await getApi().shareFolderToEmails({ folderId, emails });
    const userIds = invitedIds.filter((userId) => unset.has(userId));
    if (userIds.length === 0) return;
    const refused = await getApi().shareFolderToUsers({
      folderId,
      userIds,
      permission: permission === 'write' ? 'write' : 'read',
    });
    if (refused.length > 0) throw new Error('The service refused the permission.');
    for (const userId of userIds) unset.delete(userId);
  };

  const invite = async (entered: Entered, permission: BoardPermissions) => {
    const isOpen =
      !workspace || (await areTeamMembers(addressesOf(entered), workspace.loadTeamUsers));
    if (!isOpen) return;
    await send(entered, following, (emails) =>
      workspace
        ? inviteMembers(emails, permission, workspace)
        : getApi().shareFolderToEmails({ folderId, emails }),
    );
  };
  const onFolderLinkSend = async (entered: Entered, permission: BoardPermissions) => {
    if (addressesOf(entered).length > 0) await start(() => invite(entered, permission));
  };
  return { onFolderLinkSend, folderLinkSending: isSending };
}
