/*
 * Builds the menu entries for the open board and for a template as CanvasAction values. One id
 * serves each entry as test id and as key of its text, and small predicates on the state decide
 * whether it is offered or enabled. Several entries pass the active board on to boardActions;
 * others open a modal, ask for confirmation first or call the native canvas. The board is read
 * from the store when an entry runs, so the entries themselves hold no state.
 */
import {
  type AppState,
  actions,
  askOnce,
  isOfflineBoard,
  isPlimSource,
  type Performing,
} from '#core';
import { canvasModule } from '#native/canvas/module';
import { isActiveBoardEditable } from '../../accessors';
import { boardActions } from '../../boards/actions/board-actions';
import { deleteBoards } from '../../boards/actions/delete-boards';
import { makeFromTemplate } from '../../boards/actions/make-board';
import { canNewBoard } from '../../boards/actions/new-board';
import { isSignedIn, withAccount } from '../../boards/actions/with-account';
import { confirmDeletion, showNoEditPermission } from '../../boards/notices';
import { T } from '../../i18n';
import * as icons from '../../kit/icons';
import { chooseDriveForExport } from '../export/drive-select-modal';
import { exportPdf } from '../export/export-pdf';
import { offerToTakeOffline } from '../offline/secure-board-modal';
import type { CanvasAction } from './canvas-action';

/**
 * Taken from the parameters of T, so an id that this menu has no text for doesn't compile.
 */
type MenuText = Parameters<typeof T<'dropdown-canvas-menu'>>[1]['id'];

const menuAction = (
  id: MenuText,
  action: Omit<CanvasAction, 'testId' | 'getText'>,
): CanvasAction => ({
  ...action,
  testId: id,
  // T is asked on each call and not while the module loads, so a text isn't fixed for good.
  getText: () => T('dropdown-canvas-menu', { id }),
});

const openBoardOf = ({ channel }: AppState) => channel.activeBoard;

const isStarred = (state: AppState) => openBoardOf(state).isStarred;
/**
 * Used to enable and not to offer: a deleted board keeps its star entry in the menu, but disabled.
 */
const isInUse = (state: AppState) => !openBoardOf(state).isDeleted;
const isOwned = (state: AppState) => openBoardOf(state).isOwner;

/** Only the service draws boards as PDF files, one at a time. */
const isExportable = (state: AppState) =>
  isPlimSource(openBoardOf(state).source) && isInUse(state) && !state.ui.exportingPDF;

/**
 * Looks the action up by its id and reads the board only on running, so an entry acts on the board
 * that is open then, not on one from when the menu was drawn.
 */
const onOpenBoard =
  (id: keyof typeof boardActions): CanvasAction['run'] =>
  (store) =>
    boardActions[id].run(store, openBoardOf(store.getState()));

/**
 * The entry stays enabled without the permission, and choosing it then explains why no board can
 * be made.
 */
function makeNewBoard({ dispatch, getState }: Performing): void {
  if (canNewBoard(getState())) dispatch(actions.ui.setNewCanvasModal(true));
  else showNoEditPermission();
}

function deleteOpenBoard(store: Performing): void {
  // Read before the question is asked, so the board that the dialog names is the one that is
  // deleted, even if another becomes active meanwhile.
  const board = openBoardOf(store.getState());
  // The account is asked for around the deletion, not around the question, so it matters only once
  // the user has confirmed.
  const deleteIt = withAccount(() => {
    // Home comes first, so that the user isn't left on a board that is going away.
    store.dispatch(actions.ui.setHomeVisible(true));
    deleteBoards(store, [board]);
  });
  confirmDeletion({ boards: [board], onConfirm: () => deleteIt(store) });
}

/** Only one, however often that is chosen before it is there. */
function makeBoardFromTemplate(store: Performing): Promise<void> {
  // The id becomes part of the key for askOnce: two taps on board "b1" share "begin with b1",
  // while board "b2" has a key of its own.
  const { boardId } = openBoardOf(store.getState());
  store.dispatch(actions.ui.setSidebarContainerVisible(false));
  return askOnce(`begin with ${boardId}`, () => makeFromTemplate(store, boardId));
}

/** What is done with the open board, or with a template that is being edited. */
export const openBoardActions = {
  new: menuAction('new', { Icon: icons.AddDynamicSvg, run: makeNewBoard }),
  join: menuAction('join', {
    Icon: icons.JoinDynamicSvg,
    run: ({ dispatch }) => dispatch(actions.ui.setJoinModalVisible(true)),
  }),
  star: menuAction('star', {
    Icon: icons.StarDynamicSvg,
    // The opposite of the condition of unstar, so exactly one of the two is in the menu.
    isOffered: (state) => !isStarred(state),
    isEnabled: isInUse,
    run: onOpenBoard('star'),
  }),
  unstar: menuAction('unstar', {
    Icon: icons.UnstarDynamicSvg,
    isOffered: isStarred,
    isEnabled: isInUse,
    run: onOpenBoard('unstar'),
  }),
  rename: menuAction('rename', {
    Icon: icons.RenameDynamicSvg,
    isEnabled: isActiveBoardEditable,
    run: onOpenBoard('rename'),
  }),
  secure: menuAction('secure', {
    Icon: icons.OfflineDynamicSvg,
    getHelp: () => T('help-info-secure'),
    // When one of these fails the entry is left out, not disabled as rename is. A board that is
    // offline already has nothing left to take there.
    isOffered: (state) =>
      isActiveBoardEditable(state) &&
      isOwned(state) &&
      isSignedIn(state) &&
      !isOfflineBoard(openBoardOf(state).boardId),
    run: offerToTakeOffline,
  }),
  exportPdf: menuAction('export-pdf', {
    Icon: icons.ExportDynamicSvg,
    isEnabled: isExportable,
    run: withAccount(exportPdf),
  }),
  exportToDrives: menuAction('export-to-drives', {
    Icon: icons.ExportToDriveDynamicSvg,
    isEnabled: isExportable,
    run: chooseDriveForExport,
  }),
  clear: menuAction('clear', {
    Icon: icons.ClearPageDynamicSvg,
    isEnabled: isActiveBoardEditable,
    // Goes straight to the native canvas without passing through the store, so isEnabled is the
    // check that stands before it here.
    run: () => canvasModule.eraseCanvas(),
  }),
  delete: menuAction('delete', {
    Icon: icons.DeleteDynamicSvg,
    isDestructive: true,
    isOffered: isOwned,
    run: deleteOpenBoard,
  }),

  newFromTemplate: menuAction('template-new', {
    Icon: icons.AddDynamicSvg,
    run: makeBoardFromTemplate,
  }),
  renameTemplate: menuAction('template-rename', {
    Icon: icons.RenameDynamicSvg,
    isEnabled: isActiveBoardEditable,
    run: onOpenBoard('renameTemplate'),
  }),
  deleteTemplate: menuAction('template-delete', {
    Icon: icons.DeleteDynamicSvg,
    isDestructive: true,
    run: onOpenBoard('deleteTemplate'),
  }),
} satisfies Record<string, CanvasAction>;
