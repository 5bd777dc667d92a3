/*
 * Loads who takes part in a folder, keeps the rows up to date and carries out changes of rights
 * and removals. The rows themselves live in useRows, while this hook supplies the requests, the
 * messages and the list of team members. An effect fetches members and participants together and
 * joins them by user id; events of the bus then correct single rows. The promise of the member
 * list is shared, so the effect and later callers of loadTeamUsers don't each send a request.
 */
import { useEffect, useRef, useState } from 'react';
import {
  actions,
  type ChannelPermissions,
  EventNames,
  getApi,
  Log,
  type UserProfile,
  useActiveTeamId,
  useAppDispatch,
} from '#core';
import { useAuthState, useIsOnline } from '../../../accessors';
import { T } from '../../../i18n';
import { showToast, useBusEvent } from '../../../kit';
import { creatorFirst, type Permissions, toCollaborator } from './collaborators';
import type { SharedPeople } from './shared-people';
import { useRows } from './use-rows';

interface FolderPeople extends SharedPeople {
  /** The members of the active team, of whom alone a workspace lets people into its folders. */
  loadTeamUsers(): Promise<readonly UserProfile[]>;
}

/** Who takes part in a folder. */
export function useFolderCollaborators(folderId: string): FolderPeople {
  const teamId = useActiveTeamId();
  const { userId: myId } = useAuthState();
  const dispatch = useAppDispatch();
  const { rows, isUnknown, doubts, doubt, load, hear, setRows, changePermission, remove } =
    useRows(folderId);
  const [teamUsers, setTeamUsers] = useState<readonly UserProfile[]>([]);
  const isOnline = useIsOnline();
  // A ref and not state, since callers need the running request at once and a new promise needn't
  // draw anything again.
  const loading = useRef<Promise<readonly UserProfile[]>>(undefined);

  const loadTeamUsers = () => {
    loading.current ??= getApi()
      .listUsers({ teamId })
      .then(({ users }) => users)
      .catch((error) => {
        // The next one who needs them asks again.
        loading.current = undefined;
        throw error;
      });
    return loading.current;
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them makes another answer
  useEffect(() => {
    // The kept promise may belong to the previous team, so it must go before loadTeamUsers is
    // called below, or the old members would be returned.
    loading.current = undefined;
    return load(
      () => Promise.all([loadTeamUsers(), getApi().listFolderUsers({ folderId })]),
      ([team, users]) => {
        // Answers two questions by user id: which email to show, with the participant's own as the
        // fallback, and whether somebody belongs to the team. Somebody missing here becomes a row
        // with isTeamMember false.
        const members = new Map(team.map((member) => [member.userId, member]));
        const collaborators = users.map((user) =>
          toCollaborator({ ...user, email: members.get(user.userId)?.email ?? user.email }, myId, {
            permission: user.permission,
            isCreator: user.isCreator,
            isTeamMember: members.has(user.userId),
          }),
        );
        setTeamUsers(team);
        setRows(creatorFirst(collaborators, myId));
      },
      (error) => Log.error('useBoardCollaborators failed cause by: ', error),
    );
  }, [folderId, teamId, myId, isOnline, doubts]);

  useBusEvent(EventNames.UPDATE_USER_FOLDER, (told) => {
    // The event is told for other folders as well; without this test their changes would land in
    // these rows.
    if (told.folderId === folderId) hear(told.userId, told.permission as ChannelPermissions);
  });

  const onPermissionChanged = (userId: string, permission: Permissions) => {
    const ask = async () => {
      const change = { userIds: [userId], permission: permission as ChannelPermissions };
      const refused = await getApi().shareFolderToUsers({ folderId, ...change });
      // The request can succeed and still name users it refused. Throwing turns that into a
      // failure, so that the catch below tells the user.
      if (refused.includes(userId)) throw new Error('The service refused the permission.');
    };
    changePermission(userId, permission, ask).catch((error) => {
      showToast(T('share-modal-update-user-failed'));
      Log.error('Failed to grant user folder: ', error);
    });
  };

  // Revokes first and drops the row only afterwards, so a failure leaves the list as it was. A
  // rejected request goes through doubt, and the failure message appears only if that throws in
  // turn.
  const onRemoveCollaborator = async (userId: string) => {
    try {
      await getApi()
        .revokeFolderUsers({ folderId, userIds: [userId] })
        .catch(doubt);
    } catch {
      showToast(T('share-modal-remove-failed'));
      return;
    }
    remove(userId);
    // Whoever removes themselves loses the folder, so it is taken out of their own store too.
    if (userId === myId) dispatch(actions.channel.deleteChannels([folderId]));
    showToast(T('share-modal-remove-success'));
  };

  return {
    collaboratorUsers: rows,
    isUnknown,
    teamUsers,
    loadTeamUsers,
    onPermissionChanged,
    onRemoveCollaborator,
  };
}
