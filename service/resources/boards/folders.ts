/*
 * Routes for folders, personal or in a workspace: listing and creating them, changing and starring
 * them, filing boards in them and sharing them with people. Folders live in world.folders, and a
 * folder without a teamId is a personal one. Rights are settled first, by the finders and by
 * stricter checks for acts that only some of the editors may do. Changes then go through the small
 * helpers here, which emit events, or through the imported actions for moving, sharing and
 * erasing.
 */
import { sendMail } from '../../actions/mails';
import { moveBoard, takeOutOfFolder } from '../../actions/move-board';
import { grantFolder, leaveFolder, revokeFolder } from '../../actions/shares';
import { userForEmail } from '../../actions/sign-in';
import { eraseFolder } from '../../actions/trash';
import { forbidden, notFound } from '../../http/refusal';
import { type SignedInCall, signedIn } from '../../http/router';
import { type Board, Permission, Share } from '../../records/boards';
import { type Folder, FolderShareType } from '../../records/folders';
import { newId } from '../../records/ids';
import { folderPermission, mayEditTeam } from '../../records/rights';
import { boardMemberRecord, folderMemberRecord, folderRecord } from '../../records/wire';
import {
  findBoard,
  findBoards,
  findEditableWorkspace,
  findFolder,
  findMovable,
  findWorkspace,
} from '../find';
import { parseEmails } from './sharing';

const NAME_LENGTH = 250;

/**
 * A folder that the caller may not see is left out without an error. So a request by ids can bring
 * back fewer folders than it named, and unknown ids simply match nothing.
 */
function visibleFolders({ world, user }: SignedInCall, test: (folder: Folder) => boolean) {
  const folders = [...world.folders.values()].filter(
    (folder) => test(folder) && folderPermission(world, folder, user) !== Permission.NONE,
  );
  return { folders: folders.map((folder) => folderRecord(world, folder, user)) };
}

/**
 * An undefined teamId makes a personal folder. The creator is not entered among the members, which
 * is why members() below puts creatorId in front.
 */
function addFolder(call: SignedInCall, teamId: string | undefined, shareType: FolderShareType) {
  const { world, user, body } = call;
  const now = Date.now();
  const folder: Folder = {
    id: `folder.${newId(16)}`,
    name: body.required('folder_name', NAME_LENGTH),
    creatorId: user.id,
    teamId,
    shareType,
    createdAt: now,
    editedAt: now,
    members: new Map(),
    left: new Set(),
    stars: new Set(),
  };
  world.folders.set(folder.id, folder);
  world.changes.emit({ kind: 'folderMade', folder });
  return folderRecord(world, folder, user);
}

/** Its creator shares and deletes a folder, or somebody who may change its workspace. */
function findOwnFolder(call: SignedInCall, folderId: string): Folder {
  const folder = findFolder(call, folderId, 'write');
  // The right to write was asked for above but is not enough here: an editor who merely had the
  // folder shared with them is refused, unless they may edit its workspace.
  if (folder.creatorId !== call.user.id && !mayEditTeam(call.world, folder.teamId, call.user)) {
    throw forbidden('only its creator may change the folder');
  }
  return folder;
}

/** Boards that somebody has filed elsewhere meanwhile stay there. */
function takeOut(call: SignedInCall, folderId = '') {
  // Boards are first found for reading, to see where they lie, and only those that remain after
  // the filter need the right to be taken out. With A in folder F, B in folder G and C in none,
  // naming F takes out A alone, and an empty folderId takes out A and B.
  const boards = findBoards(call, call.query.list('board_ids'), 'read')
    .filter((board) => board.folderId && (folderId === '' || board.folderId === folderId))
    .map(({ id }) => findBoard(call, id, 'take out'));
  for (const board of boards) takeOutOfFolder(call.world, board);
}

/**
 * Stars are a set of user ids, so starring twice leaves one entry, though the event is sent each
 * time.
 */
function setStar({ world, user }: SignedInCall, folder: Folder, starred: boolean) {
  if (starred) folder.stars.add(user.id);
  else folder.stars.delete(user.id);
  world.changes.emit({ kind: 'folderStarred', folder, userId: user.id, starred });
}

/**
 * Unlike the function of this name for boards, it does not compare: every call sets a new editedAt
 * and emits, even if nothing else differs. The copy is shallow, so before shares its members, left
 * and stars with the folder.
 */
function change({ world }: SignedInCall, folder: Folder, values: Partial<Folder>) {
  const before = { ...folder };
  Object.assign(folder, values, { editedAt: Date.now() });
  world.changes.emit({ kind: 'folderChanged', folder, before });
}

export const folderRoutes = [
  signedIn('GET /folders/list_folders', (call) =>
    visibleFolders(call, (folder) => folder.teamId === undefined),
  ),
  signedIn('GET /folders/team/:teamId/folders', (call) => {
    const team = findWorkspace(call, call.at.teamId);
    return visibleFolders(call, (folder) => folder.teamId === team.id);
  }),
  signedIn('GET /folders/folders', (call) => {
    const ids = new Set(call.query.list('folder_ids'));
    return visibleFolders(call, (folder) => ids.has(folder.id));
  }),

  signedIn('POST /folders/create_folder', (call) =>
    addFolder(call, undefined, FolderShareType.PRIVATE),
  ),
  signedIn('POST /folders/team/:teamId/folders', (call) => {
    const team = findEditableWorkspace(call, call.at.teamId);
    // A workspace folder made without a share type can be seen by the team; a personal one is
    // always created as PRIVATE.
    const shareType = call.body.choice('share_type', FolderShareType) ?? FolderShareType.TEAM_VIEW;
    return { folder: addFolder(call, team.id, shareType) };
  }),

  signedIn('PUT /folders/folder/:folderId/name', (call) => {
    const folder = findFolder(call, call.at.folderId, 'write');
    change(call, folder, { name: call.body.required('folder_name', NAME_LENGTH) });
  }),
  signedIn('PUT /folders/folder/:folderId/share-type', (call) => {
    const folder = findOwnFolder(call, call.at.folderId);
    // Without a share type in the body the present one is kept, but the folder still counts as
    // edited.
    const shareType = call.body.choice('share_type', FolderShareType) ?? folder.shareType;
    // Whoever closes a folder to others goes on deciding over it.
    if (shareType !== FolderShareType.TEAM_EDIT) {
      // Granted before the share type changes, so the caller already holds a share of their own
      // when the folder closes. It also runs if the type stays the same, as long as that is not
      // TEAM_EDIT.
      grantFolder(call.world, folder, call.user, Share.WRITE);
    }
    change(call, folder, { shareType });
  }),
  signedIn('PUT /folders/folder/:folderId/star', (call) =>
    setStar(call, findFolder(call, call.at.folderId, 'read'), true),
  ),
  signedIn('DELETE /folders/folder/:folderId/star', (call) =>
    setStar(call, findFolder(call, call.at.folderId, 'read'), false),
  ),
  signedIn('POST /folders/folder/:folderId/leave', (call) =>
    leaveFolder(call.world, findFolder(call, call.at.folderId, 'leave'), call.user.id),
  ),

  signedIn('DELETE /folders/folders', (call) => {
    // All folders are checked before the first is erased, so one refusal leaves the whole list as
    // it was.
    const folders = call.query.list('folder_ids').map((folderId) => findOwnFolder(call, folderId));
    for (const folder of folders) eraseFolder(call.world, folder, call.user);
  }),
  signedIn('DELETE /folders/folder/:folderId', (call) =>
    eraseFolder(call.world, findOwnFolder(call, call.at.folderId), call.user),
  ),

  signedIn('PUT /folders/add_boards', (call) => {
    const given = call.query.required('folder_id');
    // The smart channel of private boards stands for the space outside all folders.
    const folder = given.startsWith('smart.') ? undefined : findFolder(call, given, 'write');
    const boards = findBoards(call, call.query.list('board_ids'), 'file');
    // Without a folder no board is foreign. With one, board and folder must share a workspace, or
    // both be personal, since this route never changes a board's workspace.
    const isForeign = (board: Board) => folder !== undefined && folder.teamId !== board.teamId;
    if (boards.some(isForeign)) throw notFound('The folder');
    // The board's own teamId is passed back in. For a smart channel, a board of workspace T thus
    // ends up at the top level of T and not in the caller's private space.
    for (const board of boards)
      moveBoard(call.world, board, { teamId: board.teamId, folderId: folder?.id });
  }),
  signedIn('POST /folders/team/:teamId/boards/move-to/folder/:folderId', (call) => {
    const team = findWorkspace(call, call.at.teamId);
    const folder = findFolder(call, call.at.folderId, 'write');
    if (folder.teamId !== team.id) throw notFound('The folder');
    // Here boards may change their workspace, so findMovable is told the target, where add_boards
    // above asks for 'file'. The list is complete before the first board moves.
    for (const board of findMovable(call, call.query.list('board_ids'), team.id)) {
      moveBoard(call.world, board, { teamId: team.id, folderId: folder.id });
    }
  }),
  // The boards may belong to several workspaces; the request names only that of the first.
  signedIn('POST /folders/team/:teamId/boards/move-to/root', (call) => takeOut(call)),
  signedIn('DELETE /folders/delete_boards', (call) => takeOut(call, call.query.text('folder_id'))),

  signedIn('GET /folders/folder/:folderId/users', (call) => {
    const folder = findFolder(call, call.at.folderId, 'read');
    return {
      users: members(call, folder).map((user) => folderMemberRecord(call.world, folder, user)),
    };
  }),
  signedIn('POST /folders/folder/:folderId/share', (call) => {
    const { world, body } = call;
    const folder = findFolder(call, call.at.folderId, 'write');
    const user = world.users.get(body.text('user_id'));
    if (!user) throw notFound('The user');
    // Sharing by user id grants READ unless the body says more; sharing by email below always
    // grants 'write'.
    grantFolder(world, folder, user, body.choice('perm', Share) ?? Share.READ);
  }),
  signedIn('PUT /folders/share_folder', (call) => {
    const { world, user, query } = call;
    const folder = findFolder(call, query.text('folder_id'), 'write');
    for (const email of parseEmails(query.list('emails'))) {
      // The share is granted before the mail goes out, so the folder is open to the recipient by
      // the time they read it.
      grantFolder(world, folder, userForEmail(world, email), 'write');
      sendMail(world, {
        to: email,
        subject: `${user.displayName} shares the folder "${folder.name}" with you`,
        link: `${world.origin}/`,
      });
    }
  }),
  signedIn('PUT /folders/revoke_users', (call) => {
    const { world, user, query } = call;
    const userIds = query.list('user_ids');
    // Naming only oneself means leaving, which asks for a weaker right. An empty list counts as
    // leaving too, and the loop at the end then does nothing. A list of oneself and one other
    // person is a removal for both.
    const leaves = userIds.every((userId) => userId === user.id);
    const folder = findFolder(call, query.text('folder_id'), leaves ? 'leave' : 'write');
    // Everybody in a personal folder may edit it, but not send the others away.
    if (!leaves && folder.teamId === undefined && folder.creatorId !== user.id) {
      throw forbidden('only its creator removes people from the folder');
    }
    // The two are not interchangeable: one is for going of one's own accord, the other for being
    // sent away. The whole list gets the same treatment.
    const take = leaves ? leaveFolder : revokeFolder;
    for (const userId of userIds) take(world, folder, userId);
  }),

  signedIn('GET /boards/granted_folders', (call) => {
    const { world, user } = call;
    // The right is checked on the board alone; what may be told about its folder is decided
    // separately below.
    const board = findBoard(call, call.query.text('board_id'), 'read');
    const folder = board.folderId && world.folders.get(board.folderId);
    // Whoever made the board is told who can open it, also when the folder itself is closed to them.
    const mayKnow =
      board.creatorId === user.id ||
      (folder && folderPermission(world, folder, user) !== Permission.NONE);
    // A board outside any folder and a folder the caller may not know about give the same empty
    // answer, so the difference is not revealed.
    if (!folder || !mayKnow) return { folders: [] };
    const users = members(call, folder);
    // The creator counts as one of the users. A PRIVATE folder with its creator alone gives 1 and
    // is not shared; one further member makes it 2. Any other share type counts as shared even
    // without members.
    const isShared = folder.shareType !== FolderShareType.PRIVATE || users.length > 1;
    if (!isShared) return { folders: [] };
    // A board lies in one folder at most, so the list never holds more than one entry.
    return {
      folders: [
        {
          folder_id: folder.id,
          folder_name: folder.name,
          team_id: folder.teamId,
          share_type: folder.shareType,
          users: users.map((member) => ({
            ...boardMemberRecord(world, board, member),
            is_creator: folder.creatorId === member.id,
            permission: folderPermission(world, folder, member),
          })),
        },
      ],
    };
  }),
];

/** The creator first, then everybody whom the folder was shared with, unless they have left its workspace. */
function members({ world }: SignedInCall, folder: Folder) {
  // flatMap drops ids without a user record, because the empty array adds nothing to the result.
  // The filter then asks for the permission as it stands now, so an old entry in members does not
  // suffice.
  return [folder.creatorId, ...folder.members.keys()]
    .flatMap((userId) => world.users.get(userId) ?? [])
    .filter((user) => folderPermission(world, folder, user) !== Permission.NONE);
}
