/*
 * Creates boards: blank ones, copies of templates or of other boards, and boards made from the
 * sheets of an uploaded PDF. A route first settles the place, personal or in a workspace, which
 * also checks the rights there. The board is then built by makeBoard or copyBoard, and every path
 * ends in add, which stores it, announces it and returns its record. The creator is always the
 * caller, whoever owns the source.
 */
import { copyBoard, makeBoard, type NewBoard } from '../../actions/make-board';
import { restrictionOf } from '../../actions/restrictions';
import { badRequest, notFound } from '../../http/refusal';
import { type SignedInCall, signedIn } from '../../http/router';
import { pagesOfSheets } from '../../pdf-import/pages-of-sheets';
import { BACKGROUND_COLORS, type Board, BoardShareType } from '../../records/boards';
import { newId } from '../../records/ids';
import { PAGE_LIMIT, TOO_MANY_PAGES } from '../../records/pages';
import { boardRecord } from '../../records/wire';
import { findBoard, findBoards, findEditableWorkspace, findFolder } from '../find';
import { Channel } from './channels';

const NAME_LENGTH = 250;

/** Where a new board goes. */
type Place = Pick<NewBoard, 'teamId' | 'folderId'>;

/** A personal board, unless the request names a folder of a workspace. */
function personalPlace(call: SignedInCall): Place {
  const folderId = call.query.text('folder_id');
  // An empty id and the smart channels name no real folder, so the board gets neither a workspace
  // nor a folder.
  if (folderId === '' || folderId.startsWith('smart.')) return {};
  const { id, teamId } = findFolder(call, folderId, 'write');
  // For a folder of a workspace, the right to write in the folder is not enough: workspacePlace
  // also checks the workspace and sets its teamId, so that board and folder agree.
  return teamId === undefined ? { folderId: id } : workspacePlace(call, teamId, id);
}

/**
 * An empty folderId stands for the top level of the workspace.
 */
function workspacePlace(call: SignedInCall, teamId: string, folderId = ''): Place {
  const team = findEditableWorkspace(call, teamId);
  if (folderId === '') return { teamId: team.id };
  const folder = findFolder(call, folderId, 'write');
  // Both ids come from the request and may not belong together. A personal folder fails here too,
  // since its teamId is undefined.
  if (folder.teamId !== team.id) throw notFound('The folder');
  return { teamId: team.id, folderId: folder.id };
}

/**
 * These are read from the body even where the name comes from the query, as in POST /boards.
 */
const options = ({ body }: SignedInCall) => ({
  backgroundColor: body.choice('background_color', BACKGROUND_COLORS) ?? BACKGROUND_COLORS.light,
  restriction: restrictionOf(body.text('restricted_type'), body.text('fixed_type')),
});

/**
 * Only the routes that pass this on let the client choose; for the others, such as the PDF import,
 * the share type is left to makeBoard.
 */
const shareType = ({ body }: SignedInCall) =>
  body.choice('share_type', BoardShareType) ?? BoardShareType.PRIVATE;

/**
 * The board is stored before the event goes out, so that a listener can already look it up by its
 * id.
 */
function add({ world, user }: SignedInCall, board: Board) {
  world.boards.set(board.id, board);
  world.changes.emit({ kind: 'boardMade', board });
  return boardRecord(world, board, user);
}

/**
 * creatorId comes after the spread, so nothing in the given values can replace the caller.
 */
const addNew = (call: SignedInCall, given: Omit<NewBoard, 'creatorId'>) =>
  add(call, makeBoard({ ...given, creatorId: call.user.id }));

/**
 * Having a template value at all is what marks a board as a template; deletion, for one, tests
 * only whether it is undefined.
 */
const OWN_TEMPLATE = { isPublic: false, tag: '' };

const addBlank = (call: SignedInCall, place: Place) => ({
  board: addNew(call, {
    ...place,
    ...options(call),
    name: call.body.text('board_name', NAME_LENGTH),
    shareType: shareType(call),
  }),
});

/**
 * Reading the template is enough, as the original is left alone. The new board takes over its name
 * without the "(copy)" that addCopy appends.
 */
function addFromTemplate(call: SignedInCall, templateId: string, place: Place) {
  const template = findBoard(call, templateId, 'read');
  return add(call, copyBoard(template, { ...place, name: template.name, creatorId: call.user.id }));
}

function addFromPdf(call: SignedInCall, place: Place) {
  const pdf = call.world.pdfs.get(call.query.text('file_id'));
  if (!pdf) throw notFound('The PDF file');
  // Checked before any page is built; a PDF with exactly PAGE_LIMIT sheets still passes.
  if (pdf.sheets.length > PAGE_LIMIT) throw badRequest(TOO_MANY_PAGES);
  // The pages are built before the board exists but need its id, so the id is made here and given
  // to both.
  const id = newId();
  // Read once, so that the pages and the board get the same restriction.
  const look = options(call);
  return addNew(call, {
    ...place,
    ...look,
    id,
    name: call.body.text('board_name', NAME_LENGTH),
    pages: pagesOfSheets(call.world, { id, restriction: look.restriction }, pdf.sheets),
  });
}

const original = (call: SignedInCall<'boardId'>) => findBoard(call, call.at.boardId, 'read');

function addCopy(call: SignedInCall, board: Board, place: Place, asTemplate = false) {
  // "Plan" becomes "Plan (copy)", and a nameless board stays nameless. The cut comes after the
  // suffix: a name of 248 characters grows to 255 and keeps only the first two characters of the
  // suffix, and one of 250 stays as it was.
  const name = board.name === '' ? '' : `${board.name} (copy)`.slice(0, NAME_LENGTH);
  const template = asTemplate ? OWN_TEMPLATE : undefined;
  return add(call, copyBoard(board, { ...place, name, creatorId: call.user.id, template }));
}

export const boardCreationRoutes = [
  signedIn('POST /boards', (call) => {
    const { query } = call;
    // The channel alone decides whether this becomes a template; the place is worked out
    // separately from folder_id.
    const isTemplate = query.text('channel_id') === Channel.TEMPLATES;
    return addNew(call, {
      ...personalPlace(call),
      ...options(call),
      name: query.text('board_name', NAME_LENGTH),
      template: isTemplate ? OWN_TEMPLATE : undefined,
    });
  }),
  signedIn('POST /boards/team/:teamId/boards', (call) =>
    addBlank(call, workspacePlace(call, call.at.teamId)),
  ),
  signedIn('POST /boards/team/:teamId/folder/:folderId/boards', (call) =>
    addBlank(call, workspacePlace(call, call.at.teamId, call.at.folderId)),
  ),
  signedIn('POST /boards/team/:teamId/templates', (call) => ({
    template: addNew(call, {
      ...workspacePlace(call, call.at.teamId),
      ...options(call),
      name: call.body.text('board_name', NAME_LENGTH),
      shareType: shareType(call),
      template: OWN_TEMPLATE,
    }),
  })),

  signedIn('POST /boards/template', (call) =>
    addFromTemplate(call, call.query.text('board_id'), personalPlace(call)),
  ),
  signedIn('POST /boards/team/:teamId/boards/template', (call) => ({
    board: addFromTemplate(
      call,
      call.query.text('template_id'),
      workspacePlace(call, call.at.teamId),
    ),
  })),
  signedIn('POST /boards/team/:teamId/folder/:folderId/boards/template', (call) => ({
    board: addFromTemplate(
      call,
      call.query.text('template_id'),
      workspacePlace(call, call.at.teamId, call.at.folderId),
    ),
  })),

  signedIn('POST /boards/pdf', (call) => addFromPdf(call, {})),
  signedIn('POST /boards/team/:teamId/boards/pdf', (call) =>
    addFromPdf(call, workspacePlace(call, call.at.teamId)),
  ),
  signedIn('POST /boards/team/:teamId/folder/:folderId/boards/pdf', (call) =>
    addFromPdf(call, workspacePlace(call, call.at.teamId, call.at.folderId)),
  ),

  signedIn('PUT /boards/clone', (call) => {
    const { query } = call;
    const asTemplate = query.text('channel_id') === Channel.TEMPLATES;
    // The place is settled once for the whole batch, and all boards are found before the first
    // copy is added.
    const place = personalPlace(call);
    for (const board of findBoards(call, query.list('board_ids'), 'read')) {
      addCopy(call, board, place, asTemplate);
    }
  }),
  signedIn('POST /boards/board/:boardId/clone-to/team/:teamId', (call) => {
    // The braces matter here: without a return, the record that addCopy gives back does not become
    // the answer.
    addCopy(call, original(call), workspacePlace(call, call.at.teamId));
  }),
  signedIn('POST /boards/board/:boardId/clone-to/team/:teamId/folder/:folderId', (call) => {
    addCopy(call, original(call), workspacePlace(call, call.at.teamId, call.at.folderId));
  }),
  signedIn('POST /boards/template/:boardId/clone-to/team/:teamId', (call) => {
    addCopy(call, original(call), workspacePlace(call, call.at.teamId), true);
  }),
];
