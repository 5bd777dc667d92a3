/*
 * Loads who takes part in the open board and carries out changes to their permissions.
 * `loadBoardPeople` joins the answers about teams, board and folder into rows;
 * `useCollaboratorUsers` keeps those in `useRows` and the rest in its own state. Changes go to the
 * rows as well as to the service, and events about the open board are passed to the rows too. A
 * new load follows when the board, team, user, connection, `refreshKey` or `doubts` changes.
 */
import { useEffect, useState } from 'react';
import {
  actions,
  type BoardFolderInfo,
  type BoardInfo,
  type BoardPermissions,
  EventNames,
  FolderShareTypes,
  getActiveTeamOrMock,
  getApi,
  getUserOrMock,
  IdleBoard,
  Log,
  makePerformer,
  type Performing,
  type UserProfile,
  useActiveTeamId,
} from '#core';
import { logRefusal, useActiveBoard, useAuthState, useIsOnline } from '../../../accessors';
import { T } from '../../../i18n';
import { showToast, useBusEvent } from '../../../kit';
import { creatorFirst, type Permissions, toCollaborator } from './collaborators';
import type { FolderCollaborator, SharedPeople } from './shared-people';
import { useRows } from './use-rows';

const membersOf = async (teamId: string): Promise<UserProfile[]> =>
  (await getApi().listUsers({ teamId })).users;

/** The board's own team may be another than the active one, or one that the user isn't in. */
async function boardTeamMembers({ getState }: Performing, { teamId }: BoardInfo) {
  const isMine = getState().team.teams.some((team) => team.teamId === teamId);
  return teamId && isMine ? membersOf(teamId) : [];
}

/**
 * The board and team are read once at the start, so all requests speak of the same ones. They run
 * side by side, and if one fails the whole load fails, which leaves no half-filled list.
 */
async function loadBoardPeople(store: Performing) {
  const { activeBoard } = store.getState().channel;
  const { boardId, boardType } = activeBoard;
  const { teamId } = getActiveTeamOrMock(store.getState());
  const myId = getUserOrMock(store.getState()).userId;
  const isActiveTeams = activeBoard.teamId === teamId;
  // When the board belongs to the active team, its members are in the first answer already and
  // aren't asked for twice.
  const [teamUsers, otherTeam, { users }, folder] = await Promise.all([
    membersOf(teamId),
    isActiveTeams ? [] : boardTeamMembers(store, activeBoard),
    getApi().listBoardUsers({ teamId, boardId, boardType }),
    getApi().queryBoardFolderInfo({ boardId }),
  ]);
  // Two sets, because board rows are measured by the board's team and folder rows by the active
  // one.
  const boardTeam = new Set((isActiveTeams ? teamUsers : otherTeam).map(({ userId }) => userId));
  const activeTeam = new Set(teamUsers.map(({ userId }) => userId));
  // Without a folder the set is made from undefined and is empty.
  const folderEditors = new Set(
    folder?.users.filter(({ permission }) => permission === 'write').map(({ userId }) => userId),
  );
  const isOpenToTeam = folder?.shareType === FolderShareTypes.TEAM_EDIT;

  // Folder rights count beside the board's own: in a `TEAM_EDIT` folder a team member with read on
  // the board is still marked as a folder editor, while a guest is so only if listed in the folder
  // with write.
  const collaboratorUsers = users.map((user) => {
    const isTeamMember = boardTeam.has(user.userId);
    return toCollaborator(user, myId, {
      permission: user.permission,
      isCreator: user.isCreator,
      isTeamMember,
      isSharedFolderEditor: folderEditors.has(user.userId) || (isOpenToTeam && isTeamMember),
    });
  });
  return {
    teamUsers,
    collaboratorUsers: creatorFirst(collaboratorUsers, myId),
    folderCollaborator: folder ? describeFolder(folder, activeTeam, myId) : undefined,
  };
}

/**
 * Splits by write or not, so that whoever has any other permission is listed as a viewer and
 * nobody is lost.
 */
function describeFolder(
  { users, ...folder }: BoardFolderInfo,
  team: ReadonlySet<string>,
  myId: string,
): FolderCollaborator {
  const rows = users.map((user) =>
    toCollaborator(user, myId, {
      permission: user.permission,
      isCreator: user.isCreator,
      isTeamMember: team.has(user.userId),
      isSharedFolderEditor: user.permission === 'write',
    }),
  );
  return {
    ...folder,
    editors: rows.filter(({ permission }) => permission === 'write'),
    viewers: rows.filter(({ permission }) => permission !== 'write'),
  };
}

const useLoadBoardPeople = makePerformer(loadBoardPeople);

/** Whoever leaves a board can't stay on it, but may have gone on to another one meanwhile. */
const useLeaveOpenBoard = makePerformer(({ dispatch, getState }, boardId: string) => {
  if (getState().channel.activeBoard.boardId !== boardId) return;
  dispatch(actions.ui.setHomeVisible(true));
  dispatch(actions.channel.setActiveBoard(IdleBoard));
});

/** Who takes part in the open board; any change of `refreshKey` asks again. */
export function useCollaboratorUsers(refreshKey: unknown): SharedPeople {
  const { activeBoard } = useActiveBoard();
  const { boardId, boardType } = activeBoard;
  const teamId = useActiveTeamId();
  const { userId: myId } = useAuthState();
  const { rows, isUnknown, doubts, doubt, load, hear, setRows, changePermission, remove, putBack } =
    useRows(boardId);
  const [others, setOthers] = useState<Pick<SharedPeople, 'teamUsers' | 'folderCollaborator'>>({
    teamUsers: [],
  });
  const isOnline = useIsOnline();
  const loadPeople = useLoadBoardPeople();
  const leave = useLeaveOpenBoard();

  // biome-ignore lint/correctness/useExhaustiveDependencies: the people are those of that board
  useEffect(() => setRows([]), [boardId]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them makes another answer
  useEffect(() => {
    if (!boardId) return;
    // What `load` returns is handed to React as the cleanup of this effect.
    return load(
      loadPeople,
      ({ collaboratorUsers, ...loaded }) => {
        setRows(collaboratorUsers);
        setOthers(loaded);
      },
      (error) => Log.errorNR('useCollaboratorUsers failed cause by: ', error),
    );
  }, [boardId, teamId, myId, refreshKey, isOnline, doubts]);

  useBusEvent(EventNames.UPDATE_USER_BOARD, (told) => {
    // Events for other boards arrive here as well and must not touch these rows.
    if (told.boardId === boardId) hear(told.userId, told.permission as BoardPermissions);
  });

  const onPermissionChanged = (userId: string, permission: Permissions) => {
    const change = { userIds: [userId], boardIds: [boardId], teamId, boardType };
    const ask = () =>
      getApi().grantUsersBoards({ ...change, permission: permission as BoardPermissions });
    // `changePermission` gets the request as a function and so decides itself when to send it;
    // here a failure is only told and logged.
    changePermission(userId, permission, ask).catch((error) => {
      showToast(T('share-modal-update-user-failed'));
      logRefusal(error, 'Failed to grant user boards: ');
    });
  };

  const onRemoveCollaborator = async (userId: string) => {
    // Noted before `remove`, so that a failure can put the row back in its old place. For an
    // unknown user the index is -1 and `row` undefined, and nothing is put back.
    const index = rows.findIndex((row) => row.userId === userId);
    const row = rows[index];
    remove(userId);
    try {
      // `doubt` sees the error first: if it returns, the removal counts as done; if it throws, the
      // outer `catch` restores the row.
      await getApi()
        .removeBoardMember({ userIds: [userId], boardIds: [boardId] })
        .catch(doubt);
      showToast(T('toast-remove-success'));
      // Leaving waits for the answer, so a user whose own removal fails stays on the board.
      if (userId === myId) leave(boardId);
    } catch (error) {
      showToast(T('toast-remove-failed'));
      Log.debugError('Failed to remove user: ', error);
      if (row) putBack(row, index);
    }
  };

  return {
    collaboratorUsers: rows,
    isUnknown,
    ...others,
    onPermissionChanged,
    onRemoveCollaborator,
  };
}
