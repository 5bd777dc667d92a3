/*
 * Runs a real service and compares three things about one canvas: the right that
 * getBoardPermission works out from what Sam's client receives, the right that the service grants
 * when Sam tries, and whether Maya's client would call the canvas shared. Each row of the table
 * builds its own workspace, folder and canvas through makeScene, applies one change, and then
 * asks. The service and the three signed-in people are shared by all rows, so a row must not rely
 * on anything but its own scene.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { type RunningService, startService } from '../../service';
import { cookieFetch } from '../../service/testing/cookie-fetch';
import { devTool } from '../../service/testing/dev-tool';
import { PlimApi } from '../api/plim-api';
import type { BoardShareTypes } from '../model/boards/sharing';
import { SmartChannelIds } from '../model/channels/smart-channels';
import { configOf } from '../testing/service-client';
import { getBoardPermission } from './permissions';

let service: RunningService;
let maya: Person;
let sam: Person;
let ada: Person;
beforeAll(async () => {
  // Comes before the sign-ins, so that the requests they make with the global fetch already go
  // through the stub.
  vi.stubGlobal('fetch', cookieFetch());
  service = await startService({ port: 0, quiet: true });
  // The table runs only after this, which is why the folder and change records below may name
  // these people inside functions but not while they are being built.
  [maya, sam, ada] = await Promise.all([enter('maya'), enter('sam'), enter('ada')]);
});
afterAll(async () => {
  vi.unstubAllGlobals();
  await service.close();
});

type Person = Awaited<ReturnType<typeof enter>>;
async function enter(name: string) {
  // All three share one mail domain, and the row that limits the canvas to a domain expects Sam to
  // keep the right to write.
  const email = `${name}@test.example`;
  const api = new PlimApi(configOf(service), { userAgent: `plim/pad (${name})` }, {});
  // The development tool hands out a token for the address, and authUser exchanges it for a
  // session and the user's identifier; no password is involved.
  const { access_token: accessToken } = await devTool(service, 'tokens', { email });
  const { user } = await api.authUser({ accessToken });
  return { api, email, userId: user.userId };
}

/** A canvas of Maya's, and where it lies. Ada owns the workspace, and Sam is who it is about. */
interface Scene {
  readonly teamId: string;
  readonly folderId: string;
  readonly boardId: string;
}

type Role = 'editor' | 'guest' | 'outsider';

/**
 * Serves both to bring someone in and to bring Sam back after he has left. It takes the address,
 * not the user identifier.
 */
const setRole = ({ email }: Person, teamId: string, role: string) =>
  devTool(service, `workspaces/${teamId}/members`, { email, role });

type FolderShare = 'private' | 'team_view' | 'team_edit';
async function makeTeamFolder(
  { api }: Person,
  teamId: string,
  shareType: FolderShare,
  members: readonly Person[] = [],
  permission: 'read' | 'write' = 'write',
) {
  const { channelId: folderId } = await api.createFolder({ folderName: 'F', teamId, shareType });
  const userIds = members.map(({ userId }) => userId);
  // Sent even when there are no members, so a folder without guests goes through the same calls as
  // one with them.
  await api.shareFolderToUsers({ folderId, userIds, permission });
  return folderId;
}

async function makeOwnFolder({ api }: Person, { email }: Person) {
  const { channelId: folderId } = await api.createFolder({ folderName: 'F' });
  // Names no permission, unlike the sharing in a workspace; the rows expect that whoever is
  // invited this way can write.
  await api.shareFolderToEmails({ folderId, emails: [email] });
  return folderId;
}

const folders = {
  // The values are functions because the workspace exists only once a scene is being made, and so
  // that a row creates just the folder it names.
  none: async () => '',
  'the team edits': (teamId: string) => makeTeamFolder(maya, teamId, 'team_edit'),
  'the team sees': (teamId: string) => makeTeamFolder(maya, teamId, 'team_view'),
  closed: (teamId: string) => makeTeamFolder(maya, teamId, 'private'),
  'closed, Sam reads': (teamId: string) => makeTeamFolder(maya, teamId, 'private', [sam], 'read'),
  'closed, Sam edits': (teamId: string) => makeTeamFolder(maya, teamId, 'private', [sam]),
  "Ada's, the team edits": (teamId: string) => makeTeamFolder(ada, teamId, 'team_edit'),
  "Ada's, closed, both edit": (teamId: string) =>
    makeTeamFolder(ada, teamId, 'private', [maya, sam]),
} satisfies Record<string, (teamId: string) => Promise<string>>;

/** Outside of workspaces. */
const ownFolders = {
  // Being a key of this record has an effect of its own: makeScene then creates the canvas without
  // a workspace.
  own: async () => '',
  "own, Sam's": () => makeOwnFolder(sam, maya),
  'own, with Sam': () => makeOwnFolder(maya, sam),
} satisfies Record<string, () => Promise<string>>;

type Place = keyof typeof folders | keyof typeof ownFolders;

const grant =
  (permission: 'read' | 'write') =>
  ({ boardId }: Scene) =>
    maya.api.grantUsersBoards({ boardIds: [boardId], userIds: [sam.userId], permission });
const openByCode = async ({ boardId }: Scene) => {
  const code = await maya.api.getWorkspaceBoardShareCode(boardId);
  await sam.api.openBoardByCodeWithoutRelation(code);
  // Given back so that a change can try the very same code again after Sam was removed.
  return code;
};
const revoke = ({ boardId }: Scene) =>
  maya.api.removeBoardMember({ boardIds: [boardId], userIds: [sam.userId] });
const leaveTeam = ({ teamId }: Scene) => sam.api.leaveTeam({ teamId });
const all =
  (...changes: readonly ((scene: Scene) => Promise<unknown>)[]) =>
  async (scene: Scene) => {
    // One after the other, since the order is the point: Sam must hold the invitation before he
    // leaves or is removed.
    for (const change of changes) await change(scene);
  };

/** What happens once the canvas lies there. */
const changes = {
  nothing: async () => {},
  'Sam is invited to read': grant('read'),
  'Sam is invited to edit': grant('write'),
  'Sam is invited and leaves the workspace': all(grant('write'), leaveTeam),
  'Sam is invited and removed': all(grant('write'), revoke),
  'Sam comes by a code': openByCode,
  'Sam comes by a code, is removed and tries again': async (scene: Scene) => {
    const code = await openByCode(scene);
    await revoke(scene);
    // The old code must not undo the removal: the row expects "none" here, but "read" when Maya
    // hands out a code anew.
    await sam.api.openBoardByCodeWithoutRelation(code);
  },
  'Sam comes by a code, is removed and gets another': async (scene: Scene) => {
    await openByCode(scene);
    await revoke(scene);
    await openByCode(scene);
  },
  'Sam leaves the workspace': leaveTeam,
  'Sam leaves the workspace and comes back': all(leaveTeam, ({ teamId }) =>
    setRole(sam, teamId, 'editor'),
  ),
  'Sam closes the folder': ({ folderId }: Scene) =>
    sam.api.updateFolderShareType({ folderId, shareType: 'private' }),
  'Maya closes the folder': ({ folderId }: Scene) =>
    maya.api.updateFolderShareType({ folderId, shareType: 'private' }),
  'Maya leaves the folder': ({ folderId }: Scene) => maya.api.leaveFolder({ folderId }),
  'Maya is removed from the folder': ({ folderId }: Scene) =>
    sam.api.revokeFolderUsers({ folderId, userIds: [maya.userId] }),
  'the canvas leaves the folder': ({ folderId, boardId }: Scene) =>
    maya.api.deleteFolderBoards({ folderId, boardIds: [boardId] }),
  'the canvas is deleted': ({ teamId, boardId }: Scene) =>
    maya.api.deleteBoards({
      ...{ boardIds: [boardId], teamId },
      channelId: SmartChannelIds.ALL_BOARDS,
    }),
  'it is limited to a domain': ({ boardId }: Scene) =>
    maya.api.updateBoard({ boardId, limitShareByDomain: 'on' }),
} satisfies Record<string, (scene: Scene) => Promise<unknown>>;

async function makeScene(role: Role, place: Place, shareType: BoardShareTypes): Promise<Scene> {
  // Ada owns the workspace, so that neither Maya nor Sam gets rights from owning it.
  const { team_id: teamId } = await devTool(service, 'workspaces', { name: 'T', email: ada.email });
  await setRole(maya, teamId, 'editor');
  // Roles come before the folder, so that Sam is already a member when a folder is shared with
  // him. An outsider can still be named in such a share, and the row for that expects "none".
  if (role !== 'outsider') await setRole(sam, teamId, role);
  const isOwn = place in ownFolders;
  const folderId = await { ...folders, ...ownFolders }[place](teamId);
  const made = { folderId, boardName: 'Plan', ...(isOwn ? {} : { teamId }) };
  const { boardId } = await maya.api.createBoard(made);
  // Set in a second call, once the canvas lies in its folder; the change of the row comes after
  // both.
  await maya.api.updateBoard({ boardId, shareType });
  return { teamId, folderId, boardId };
}

/**
 * Turns a request into a yes or no. A rejection counts as a no whatever its cause, so the
 * functions that use it need no error handling.
 */
const isAllowed = (request: Promise<unknown>) =>
  request.then(
    () => true,
    () => false,
  );

/** What Sam can really do. */
async function trueRight({ boardId }: Scene) {
  // Tries the stronger right first: a rename that succeeds proves writing, and only if it fails
  // does listing the pages tell "read" from "none".
  if (await isAllowed(sam.api.setBoardName({ boardId, boardName: 'Mine' }))) return 'write';
  return (await isAllowed(sam.api.listPages({ boardId }))) ? 'read' : 'none';
}

/** What Sam's tablet offers. */
async function shownRight({ boardId }: Scene) {
  // When the service returns no canvas, boards[0] is undefined and the answer is "none". No user
  // type is passed, so Sam counts as a normal user.
  const { boards } = await sam.api.getBoardByIds({ boardIds: [boardId] });
  const { teams } = await sam.api.listTeams();
  // A folder grants something only if it is in one of these lists, so they are gathered over all
  // of Sam's workspaces.
  const lists = await Promise.all(teams.map(({ teamId }) => sam.api.listFolders({ teamId })));
  return getBoardPermission(
    boards[0],
    teams,
    lists.flatMap((list) => list.folders),
  );
}

/** Whether Maya's tablet says of her canvas that others can open it. */
async function isCalledShared({ boardId }: Scene) {
  const [{ boards }, { users }, folder] = await Promise.all([
    maya.api.getBoardByIds({ boardIds: [boardId] }),
    maya.api.listBoardUsers({ boardId }),
    maya.api.queryBoardFolderInfo({ boardId }),
  ]);
  // One user in the list is not enough to call it shared; it takes a second one. A reported folder
  // counts by itself, without a look at who can open it.
  return boards[0]?.shareType !== 'private' || users.length > 1 || folder !== null;
}

// The groups are canvases in a workspace without a folder, those in a workspace folder, and those
// outside of workspaces. Rights add up: where the team only sees the folder, an invitation to edit
// makes "write", since the strongest grant wins.
test.each<[Role, Place, BoardShareTypes, keyof typeof changes, 'none' | 'read' | 'write']>([
  ['editor', 'none', 'private', 'nothing', 'none'],
  ['editor', 'none', 'team_view', 'nothing', 'read'],
  ['guest', 'none', 'team_edit', 'nothing', 'write'],
  ['outsider', 'none', 'team_edit', 'nothing', 'none'],
  ['outsider', 'none', 'anon_edit', 'nothing', 'write'],
  ['outsider', 'none', 'public_edit', 'it is limited to a domain', 'write'],
  ['editor', 'none', 'team_view', 'Sam is invited to edit', 'write'],
  ['editor', 'none', 'private', 'Sam is invited and leaves the workspace', 'write'],
  ['editor', 'none', 'team_edit', 'Sam leaves the workspace', 'none'],
  ['editor', 'none', 'team_edit', 'the canvas is deleted', 'read'],

  ['editor', 'the team edits', 'private', 'nothing', 'write'],
  ['guest', 'the team edits', 'private', 'nothing', 'write'],
  ['editor', 'the team sees', 'private', 'nothing', 'read'],
  ['editor', 'the team sees', 'private', 'Sam is invited to edit', 'write'],
  ['editor', 'closed', 'private', 'nothing', 'none'],
  ['editor', 'closed', 'team_view', 'nothing', 'read'],
  ['editor', 'closed, Sam reads', 'private', 'nothing', 'read'],
  ['editor', 'closed, Sam edits', 'private', 'nothing', 'write'],
  ['outsider', 'closed, Sam edits', 'private', 'nothing', 'none'],
  ['editor', 'closed, Sam edits', 'private', 'Sam leaves the workspace', 'none'],
  ['editor', 'closed, Sam edits', 'private', 'Sam leaves the workspace and comes back', 'none'],
  ['editor', 'the team edits', 'private', 'Maya closes the folder', 'none'],
  ['editor', 'the team edits', 'private', 'Sam closes the folder', 'write'],
  ['editor', "Ada's, the team edits", 'private', 'Maya closes the folder', 'none'],
  ['editor', "Ada's, closed, both edit", 'private', 'Maya is removed from the folder', 'write'],
  ['editor', 'the team edits', 'private', 'the canvas leaves the folder', 'none'],

  ['outsider', 'own', 'private', 'nothing', 'none'],
  ['outsider', 'own', 'private', 'Sam is invited to read', 'read'],
  ['outsider', 'own', 'private', 'Sam is invited and removed', 'none'],
  ['outsider', 'own', 'private', 'Sam comes by a code', 'read'],
  ['outsider', 'own', 'private', 'Sam comes by a code, is removed and tries again', 'none'],
  ['outsider', 'own', 'private', 'Sam comes by a code, is removed and gets another', 'read'],
  ['outsider', 'own, with Sam', 'private', 'nothing', 'write'],
  ['outsider', "own, Sam's", 'private', 'nothing', 'write'],
  ['outsider', "own, Sam's", 'private', 'Maya leaves the folder', 'none'],
  ['outsider', "own, Sam's", 'private', 'Maya is removed from the folder', 'none'],
])('Sam is %s, the folder "%s", the canvas %s, and %s: %s', async (...row) => {
  const [role, place, shareType, change, right] = row;
  const scene = await makeScene(role, place, shareType);
  // Not caught, so a call that rejects fails the row. When Sam closes Maya's folder, the call must
  // therefore succeed and still leave him "write", which a folder really closed would not.
  await changes[change](scene);
  const shown = await shownRight(scene);
  const isShared = await isCalledShared(scene);
  // trueRight runs last because its trial rename alters the canvas. Comparing both at once shows
  // in a failure which side departs from the expected right.
  expect([shown, await trueRight(scene)]).toEqual([right, right]);
  // Checked one way only: a canvas that Sam can open must be called shared, but one closed to him
  // may be called shared too, for instance because it lies in a folder.
  if (right !== 'none') expect(isShared).toBe(true);
});
