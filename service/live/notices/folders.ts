/*
 * Turns changes of a folder into live messages. A personal folder, one without a team, is made
 * known through the lists of single users; a workspace folder is announced by a team event to
 * whoever can see it. Changes to its name, share type or members go out addressed to the folder
 * itself. When a change alters who can open it, the guests concerned are handed to tellReach, so
 * that the boards inside follow the folder.
 */
import * as pb from '#protocol';
import type { User } from '../../records/accounts';
import { Permission } from '../../records/boards';
import { seconds } from '../../records/clock';
import { calledShareType, type Folder, FolderShareType } from '../../records/folders';
import { folderPermission, listedFolderPermission } from '../../records/rights';
import { avatarUrl } from '../../records/wire';
import { folderMessage, teamMessage, userMessage } from '../envelopes';
import type { Guest } from '../guest';
import { guestsOf, type Live, tell } from '../live';
import { tellReach } from './boards';
import type { Notices } from './index';
import { compareSight } from './listing';
import { teamFolder } from './team-records';

const isSeenIn =
  ({ world }: Live) =>
  (folder: Folder, user: User) =>
    folderPermission(world, folder, user) !== Permission.NONE;

/**
 * Judged by present rights and not by the workspace a guest looks at, so a team event also reaches
 * members who have no workspace open.
 */
const guestsSeeing = (live: Live, folder: Folder) =>
  [...live.guests].filter(({ user }) => isSeenIn(live)(folder, user));

/** The folder enters the user's lists, where it is read again when it stands there already, or leaves them. */
function tellListed(live: Live, guest: Guest, folder: Folder) {
  // Being able to open a folder and having it listed are separate questions, hence the different
  // permission here. Reading the present state lets one call serve both a grant and a withdrawal.
  const permission = listedFolderPermission(live.world, folder, guest.user);
  if (permission === Permission.NONE) tellRemoved(live, guest, folder);
  else tellAdded(live, guest, folder);
}

function tellAdded(live: Live, guest: Guest, folder: Folder) {
  const added = new pb.UserAddFolders().setFolderIdsList([folder.id]);
  tell(
    live,
    [guest],
    userMessage(guest.user.id, (event) => event.setAddFolders(added)),
  );
}

function tellRemoved(live: Live, guest: Guest, folder: Folder) {
  const removed = new pb.UserDeleteFolders().setFolderIdsList([folder.id]);
  tell(
    live,
    [guest],
    userMessage(guest.user.id, (event) => event.setDeleteFolders(removed)),
  );
}

/**
 * The team id comes separately because it is optional on the folder; callers pass it after ruling
 * out undefined.
 */
const tellTeam = (live: Live, teamId: string, folder: Folder, event: pb.TeamFolderEvent) =>
  tell(
    live,
    guestsSeeing(live, folder),
    teamMessage(teamId, (notice) => notice.setTeamFolderEvent(event)),
  );

const tellFolder = (
  live: Live,
  guests: readonly Guest[],
  folder: Folder,
  fill: (event: pb.FolderEvent) => unknown,
) => tell(live, guests, folderMessage(folder.id, fill));

function memberInfo(live: Live, userId: string, permission: Permission) {
  const info = new pb.SharedFolder.User().setUserId(userId).setPerm(permission);
  const user = live.world.users.get(userId);
  // For an unknown user the id and permission are all that can be told, so the picture, name and
  // address stay unset.
  if (!user) return info;
  return info
    .setAvatarUrl(avatarUrl(live.world, user))
    .setDisplayName(user.displayName)
    .setEmail(user.email);
}

export const folderNotices = {
  folderMade(live, { folder }) {
    if (folder.teamId === undefined) {
      for (const guest of guestsSeeing(live, folder)) tellAdded(live, guest, folder);
      return;
    }
    const added = new pb.TeamAddFolder().setFolder(teamFolder(folder));
    tellTeam(live, folder.teamId, folder, new pb.TeamFolderEvent().setTeamAddFolder(added));
  },

  folderErased(live, { folder }) {
    if (folder.teamId === undefined) {
      for (const guest of guestsSeeing(live, folder)) tellRemoved(live, guest, folder);
      return;
    }
    const deleted = new pb.TeamDeleteFolder().setFolderId(folder.id);
    tellTeam(live, folder.teamId, folder, new pb.TeamFolderEvent().setTeamDeleteFolder(deleted));
  },

  folderChanged(live, { folder, before }) {
    const { kept, gained, lost } = compareSight(live, [folder, before], isSeenIn(live));
    // Unlike the update of a board, this one carries name, time and share type even if just one of
    // them changed.
    const update = new pb.UpdateFolder()
      .setFolderName(folder.name)
      .setLastEditAt(seconds(folder.editedAt))
      .setShareType(calledShareType(folder) ?? '');
    tellFolder(live, [...kept, ...gained], folder, (event) => event.setUpdateFolder(update));
    // Lost guests learn that the folder is private to them and nothing else: sending them the
    // other update would reveal the new name.
    const hidden = new pb.UpdateFolder().setShareType(FolderShareType.PRIVATE);
    for (const guest of lost) tellRemoved(live, guest, folder);
    tellFolder(live, lost, folder, (event) => event.setUpdateFolder(hidden));
    // Kept guests are left out, as they could open the folder before and still can.
    tellReach(live, folder, [...gained, ...lost]);
    // The share type decides what each of them may do there.
    if (folder.shareType === before.shareType) return;
    // Lost guests need no second look, since tellRemoved has already taken the folder from their
    // lists.
    for (const guest of [...kept, ...gained]) tellListed(live, guest, folder);
  },

  folderStarred(live, { folder, userId, starred }) {
    const action = new pb.UserFolderAction().setFolderId(folder.id);
    if (starred) action.setStar(new pb.UserFolderAction.StarAction());
    else action.setUnstar(new pb.UserFolderAction.UnstarAction());
    tell(
      live,
      guestsOf(live, userId),
      userMessage(userId, (event) => event.setUserFolderAction(action)),
    );
  },

  folderGranted(live, { folder, userId, permission }) {
    const isWithdrawn = permission === Permission.NONE;
    // Sight is checked after the change. A newly invited user is therefore among the receivers,
    // while one who lost all access misses this message and learns of it from the list update
    // below.
    tellFolder(live, guestsSeeing(live, folder), folder, (event) =>
      isWithdrawn
        ? event.setUnsharedFromUser(new pb.UnsharedFolder().setUserId(userId))
        : event.setSharedToUser(
            new pb.SharedFolder().setUser(memberInfo(live, userId, permission)),
          ),
    );
    // Chosen by user id and not by sight, otherwise somebody whose access was withdrawn would keep
    // the folder in their lists.
    const own = guestsOf(live, userId);
    for (const guest of own) tellListed(live, guest, folder);
    tellReach(live, folder, own);
    if (folder.teamId !== undefined) return;
    // For the others it may have become a shared one, or private again.
    for (const guest of guestsSeeing(live, folder)) {
      // The user in question was served by tellListed, and a second message would be a duplicate.
      if (guest.user.id !== userId) tellAdded(live, guest, folder);
    }
  },
} satisfies Partial<Notices>;
