/*
 * Turns changes of a board into live messages and decides which guests get them, and in what form.
 * The handlers in boardNotices choose guests with compareSight, which sets the board against its
 * earlier state, or with guestsListing, which looks at the present one. They then hand them to
 * small tell functions. A guest who looks at the board's workspace gets a team event; the rest get
 * a user action, or a message addressed to the board or its folder. Folders and rights come from
 * live.world at the moment of the call. Changes of a folder enter through tellReach.
 */
import * as pb from '#protocol';
import type { User } from '../../records/accounts';
import { type Board, BoardShareType, looksDifferent, Permission } from '../../records/boards';
import { seconds } from '../../records/clock';
import type { Folder } from '../../records/folders';
import { boardPermission, folderPermission } from '../../records/rights';
import { boardMessage, folderMessage, teamBoardMessage, userBoardMessage } from '../envelopes';
import type { Guest } from '../guest';
import { guestsOf, type Live, tell } from '../live';
import type { Notices } from './index';
import { compareSight, guestsListing, isListed } from './listing';
import { tellPictures } from './pages';
import { teamBoard } from './team-records';

const {
  CreateAction,
  CreateTemplateAction,
  DeleteTemplateAction,
  HardDeleteAction,
  RecoverAction,
  SharedAction,
  SoftDeleteAction,
  StarAction,
  UnsharedAction,
  UnstarAction,
} = pb.UserBoardAction;

const isListedIn =
  ({ world }: Live) =>
  (board: Board, user: User) =>
    isListed(world, board, user);

/** The guest looks at the workspace that the board belongs to. */
const isInWorkspace = (guest: Guest, { teamId }: Board) =>
  teamId !== undefined && guest.teamId === teamId;

/**
 * The team id can be undefined here, because tellPlace also serves guests who merely have a
 * personal board open; the message then carries an empty id.
 */
const tellTeam = (
  live: Live,
  guest: Guest,
  board: Board,
  fill: (event: pb.TeamBoardEvent) => unknown,
) => tell(live, [guest], teamBoardMessage(board.teamId ?? '', fill));

/**
 * Addressed to the user but sent to this one guest, since another guest of the same user may look
 * at a workspace and need the team event instead.
 */
const tellOwn = (
  live: Live,
  guest: Guest,
  board: Board,
  fill: (action: pb.UserBoardAction) => unknown,
) => tell(live, [guest], userBoardMessage(guest.user.id, board, fill));

/**
 * The state that is passed in picks the wording, so callers hand over the board as it was before:
 * its old team tells which list it has to leave. The board itself may well live on.
 */
const tellErased = (live: Live, guest: Guest, board: Board) =>
  isInWorkspace(guest, board)
    ? tellTeam(live, guest, board, (event) =>
        event.setHardDeleteBoard(new pb.HardDeleteBoard().setBoardId(board.id)),
      )
    : tellOwn(live, guest, board, (action) => action.setHardDelete(new HardDeleteAction()));

/** Whether the guest has the board before their eyes, even after losing the right to see it. */
const hasOpen = ({ shown }: Guest, board: Board) => shown.boardId === board.id;

const tellShareType = (live: Live, guest: Guest, board: Board, shareType: BoardShareType) =>
  tell(
    live,
    [guest],
    boardMessage(board, (event) =>
      event.setUpdateBoard(new pb.UpdateBoard().setShareType(shareType)),
    ),
  );

/** The board appears to somebody who could not see it until now. */
function tellAppeared(live: Live, guest: Guest, board: Board) {
  // A guest to whom neither branch applies hears nothing, such as the creator of a workspace board
  // who is not looking at that workspace.
  if (isInWorkspace(guest, board)) {
    const record = teamBoard(live.world, board, guest.user);
    tellTeam(live, guest, board, (event) =>
      board.template
        ? event.setCreateTemplate(new pb.CreateTemplate().setBoard(record))
        : event.setCreateBoard(new pb.CreateBoard().setBoard(record)),
    );
  } else if (board.teamId === undefined && board.creatorId === guest.user.id) {
    tellOwn(live, guest, board, (action) =>
      board.template
        ? action.setCreateTemplate(new CreateTemplateAction())
        : action.setCreate(new CreateAction()),
    );
  }
}

/**
 * Somebody may no longer see the board. Who has it open is told of its rights, and keeps it
 * before their eyes; from everybody else's lists it goes.
 */
function tellLost(live: Live, guest: Guest, board: Board, before: Board) {
  // PRIVATE is what this guest is told whatever share type the board really has. When the board
  // opens to them again, boardChanged has to send the true one.
  if (hasOpen(guest, board)) tellShareType(live, guest, board, BoardShareType.PRIVATE);
  else tellErased(live, guest, before);
}

/**
 * Passes on news about one folder, but just to those of the guests who can open that folder now. A
 * board outside of any folder, or in one that is gone from the world, causes no message.
 */
function tellFolder(
  live: Live,
  guests: readonly Guest[],
  folderId: string | undefined,
  fill: (event: pb.FolderEvent) => unknown,
) {
  const folder = folderId && live.world.folders.get(folderId);
  if (!folder) return;
  const seeing = guests.filter(
    ({ user }) => folderPermission(live.world, folder, user) !== Permission.NONE,
  );
  tell(live, seeing, folderMessage(folder.id, fill));
}

const tellFiled = (live: Live, guests: readonly Guest[], board: Board) =>
  tellFolder(live, guests, board.folderId, (event) =>
    event.setAddBoardsToFolder(new pb.AddBoardsToFolder().setBoardIdsList([board.id])),
  );

/**
 * Reads the folder from the board it is given, so it needs the state before the move; the present
 * state would name the new folder.
 */
const tellTakenOut = (live: Live, guests: readonly Guest[], { id, folderId }: Board) =>
  tellFolder(live, guests, folderId, (event) =>
    event.setDeleteBoardsFromFolder(new pb.DeleteBoardsFromFolder().setBoardIdsList([id])),
  );

/** Where a board of a workspace lies now, as far as the guest may know. */
function tellPlace(live: Live, guest: Guest, board: Board, source = '') {
  // The record is built anew for this guest, as teamBoard takes the user into account. An empty
  // source means that no earlier folder is named.
  const moved = new pb.MoveBoard()
    .setSource(source)
    .setBoard(teamBoard(live.world, board, guest.user));
  tellTeam(live, guest, board, (event) => event.setMoveBoard(moved));
}

/** Personal boards move between the folders of their people. */
function tellRefiled(live: Live, board: Board, before: Board) {
  const { kept, gained, lost } = compareSight(live, [board, before], isListedIn(live));
  // Kept guests get both messages, the removal first. With a move from folder F to folder G,
  // somebody who can open just F hears of the removal alone, because tellFolder checks each folder
  // by itself.
  tellTakenOut(live, [...kept, ...lost], before);
  tellFiled(live, [...kept, ...gained], board);
}

/** The board came into a workspace, left one, or moved inside of it. */
function tellMoved(live: Live, board: Board, before: Board) {
  const { kept, gained, lost } = compareSight(live, [board, before], isListedIn(live));
  // The old folder counts as the source when the workspace stays the same: from F to G inside one
  // workspace gives F, while a private board that enters a workspace gives an empty source.
  const source = board.teamId === before.teamId ? (before.folderId ?? '') : '';
  for (const guest of lost) tellLost(live, guest, board, before);
  // Else the folder that it has left would go on allowing them to draw.
  const witnesses = lost.filter((guest) => hasOpen(guest, board));
  // Goes out after tellLost, and tellFolder still drops those witnesses who cannot open the old
  // folder.
  tellTakenOut(live, witnesses, before);
  for (const guest of [...kept, ...gained]) {
    const isOwner = board.creatorId === guest.user.id;
    // Having the board open is enough to be told its new place, even when the guest looks at
    // another workspace or at none.
    if (isInWorkspace(guest, board) || hasOpen(guest, board)) {
      tellPlace(live, guest, board, source);
    } else if (isInWorkspace(guest, before) || (isOwner && before.teamId === undefined)) {
      // The board leaves the list it stood in: that of the old workspace, or the creator's own if
      // it was personal. The earlier state is passed so that tellErased chooses between these two.
      tellErased(live, guest, before);
    }
    // Comes on top of the branches above. A creator looking at the old workspace hears of a hard
    // delete there and then of a create among their own boards, in that order.
    if (isOwner && board.teamId === undefined) tellAppeared(live, guest, board);
  }
}

/** These guests can open the folder only now, or no longer: the same may hold for the boards in it. */
export function tellReach(live: Live, folder: Folder, guests: readonly Guest[]): void {
  const boards = [...live.world.boards.values()].filter(({ folderId }) => folderId === folder.id);
  for (const board of boards) {
    for (const guest of guests) {
      // The board stands for both states, since the folder changed and the board did not. Just the
      // present rights are looked at, so a guest who knew the board already can be told its place
      // again.
      if (!isListedIn(live)(board, guest.user)) tellLost(live, guest, board, board);
      else if (board.teamId === undefined) tellFiled(live, [guest], board);
      else if (isInWorkspace(guest, board) || hasOpen(guest, board)) tellPlace(live, guest, board);
    }
  }
}

/** Only what changed: a value that comes along could undo what somebody else is changing. */
function differences(board: Board, before: Board): pb.UpdateBoard {
  // Fields that are left unset stay out of the update. A rename sets the name, and the time of the
  // edit if that moved too, but leaves the colour and grid alone.
  const update = new pb.UpdateBoard();
  if (board.backgroundColor !== before.backgroundColor) {
    update.setBackgroundColor(board.backgroundColor);
  }
  if (board.backgroundGrid !== before.backgroundGrid)
    update.setBackgroundGrid(board.backgroundGrid);
  if (board.shareType !== before.shareType) update.setShareType(board.shareType);
  if (board.name !== before.name) update.setBoardName(board.name);
  if (board.editedAt !== before.editedAt) update.setLastEditAt(seconds(board.editedAt));
  return update;
}

/** Tells everybody who lists the board, each in the words of the place that they look at. */
function tellListing(
  live: Live,
  board: Board,
  inWorkspace: (event: pb.TeamBoardEvent, record: pb.Board) => unknown,
  own: (action: pb.UserBoardAction) => unknown,
) {
  for (const guest of guestsListing(live, board)) {
    if (isInWorkspace(guest, board)) {
      // Made inside the loop because the record depends on the user. The callbacks also run once
      // per guest, so no two guests share an event.
      const record = teamBoard(live.world, board, guest.user);
      tellTeam(live, guest, board, (event) => inWorkspace(event, record));
    } else {
      tellOwn(live, guest, board, own);
    }
  }
}

export const boardNotices = {
  boardMade(live, { board }) {
    for (const guest of guestsListing(live, board)) tellAppeared(live, guest, board);
    // Workspace boards skip this step; their guests have just received the whole record from
    // tellAppeared.
    if (board.teamId === undefined) tellFiled(live, guestsListing(live, board), board);
  },

  boardChanged(live, { board, before }) {
    const { kept, gained, lost } = compareSight(live, [board, before], isListedIn(live));
    const update = differences(board, before);
    // Goes to those who saw the board before and still do. Gained and lost guests are handled
    // apart, as a bare update would neither add the board to a list nor remove it.
    tell(
      live,
      kept,
      boardMessage(board, (event) => event.setUpdateBoard(update)),
    );
    for (const guest of gained) {
      tellAppeared(live, guest, board);
      // A guest with the board open may have been told PRIVATE by tellLost earlier, and
      // tellAppeared does not correct that on the open board.
      if (hasOpen(guest, board)) tellShareType(live, guest, board, board.shareType);
    }
    for (const guest of lost) tellLost(live, guest, board, before);
    if (looksDifferent(board, before)) tellPictures(live, board, board.pages);
  },

  boardMoved(live, { board, before }) {
    // If either state has a workspace, the move concerns team lists too, and tellMoved takes over.
    const isPersonal = board.teamId === undefined && before.teamId === undefined;
    if (isPersonal) tellRefiled(live, board, before);
    else tellMoved(live, board, before);
  },

  boardTrashed(live, { board }) {
    tellListing(
      live,
      board,
      (event, record) => event.setSoftDeleteBoard(new pb.SoftDeleteBoard().setBoard(record)),
      (action) => action.setSoftDelete(new SoftDeleteAction()),
    );
  },

  boardRestored(live, { board }) {
    tellListing(
      live,
      board,
      (event, record) => event.setUndeleteBoard(new pb.UndeleteBoard().setBoard(record)),
      (action) => action.setRecover(new RecoverAction()),
    );
  },

  boardErased(live, { board }) {
    // Workspace guests get the same event for boards and templates, carrying just the id; the
    // template flag matters in the user action alone.
    tellListing(
      live,
      board,
      (event) => event.setHardDeleteBoard(new pb.HardDeleteBoard().setBoardId(board.id)),
      (action) =>
        board.template
          ? action.setDeleteTemplate(new DeleteTemplateAction())
          : action.setHardDelete(new HardDeleteAction()),
    );
  },

  boardStarred(live, { board, userId, starred }) {
    const message = userBoardMessage(userId, board, (action) =>
      starred ? action.setStar(new StarAction()) : action.setUnstar(new UnstarAction()),
    );
    tell(live, guestsOf(live, userId), message);
  },

  boardJoined(live, { board, userId }) {
    const message = userBoardMessage(userId, board, (action) =>
      action.setCreate(new CreateAction()),
    );
    tell(live, guestsOf(live, userId), message);
  },

  boardVisited(live, { board, userId }) {
    tellPermission(live, board, userId, Permission.READ);
  },

  boardGranted(live, { board, userId, permission }) {
    // NONE stands for a withdrawn share and becomes an unshare; other values travel with the
    // share.
    const message = userBoardMessage(userId, board, (action) =>
      permission === Permission.NONE
        ? action.setUnshared(new UnsharedAction())
        : action.setShared(new SharedAction().setPerm(permission)),
    );
    tell(live, guestsOf(live, userId), message);
    tellPermission(live, board, userId, permission);
  },
} satisfies Partial<Notices>;

/** To the user a share counts by itself; to others, all that the user may do. */
function tellPermission(live: Live, board: Board, userId: string, shared: Permission) {
  const user = live.world.users.get(userId);
  // A user who is not in the world counts as having no permission.
  const effective = user ? boardPermission(live.world, board, user) : Permission.NONE;
  // These guests are addressed even if the board is no longer in their lists, so somebody who has
  // just lost their share still hears of it. They are taken out of the others, so nobody gets both
  // messages.
  const own = guestsOf(live, userId);
  const others = guestsListing(live, board).filter((guest) => !own.includes(guest));
  // If a share is withdrawn but a folder still lets the user read, their own guests hear NONE
  // while the others hear READ.
  for (const [guests, permission] of [
    [own, shared],
    [others, effective],
  ] as const) {
    const update = new pb.UpdatePermission().setUserId(userId).setPermission(permission);
    tell(
      live,
      guests,
      boardMessage(board, (event) => event.setUpdatePermission(update)),
    );
  }
}
