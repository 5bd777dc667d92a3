/*
 * Covers work on boards and folders that depends on the place they are kept in, or whose
 * surroundings change before it is done. home sets up a signed-in user, a source and an active
 * channel. The tests then run a menu action, call a hook or press buttons, often change the state
 * midway, and compare what was started or dispatched with what the user had asked for.
 */
import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { holdAnswers } from '#common/testing/held-answers';
import {
  type AppAction,
  actions,
  addLocalOrDriveApi,
  type ChannelInfo,
  getApi,
  IdleBoard,
  mockTeam,
  mockUser,
} from '#core';
import { useDeleteFolder } from '../boards/actions/delete-folder';
import { MoveBoardsModal } from '../boards/move/move-boards-modal';
import { useNameFolderHandler } from '../boards/names/name-folder';
import { atWork } from '../testing/at-work';
import { BoardSelectingBar } from './header/board-selecting-bar';
import { channelActions } from './header/channel-actions';

const { auth, channel, source, team } = actions;
const user = { ...mockUser, userType: 'normal' } as const;
/**
 * Further actions come after the empty list of channels, so a test can put its own list in place.
 */
const home = (place: 'plim' | 'local' | 'box', channelId: string, ...more: AppAction[]) =>
  atWork(
    auth.setAuthDone({ accessToken: '', sessionKey: '', user }),
    source.setSource(place),
    channel.setChannels([], channelId),
    ...more,
  );

afterEach(() => {
  cleanup();
  vi.restoreAllMocks();
});

test('emptying the trash spares what others restore before it is confirmed', async () => {
  const boards = ['a', 'b'].map((boardId) => ({ ...IdleBoard, boardId, isDeleted: true }));
  const { store, started, draw } = await home(
    'plim',
    'smart.DELETED_BOARDS',
    channel.setBoards(boards),
  );
  draw(null);
  act(() => channelActions.clearTrash.run(store));
  const button = await screen.findByRole('button', { name: 'Delete' });
  // The dialog opened with both boards; one of them leaves the list before anybody confirms.
  act(() => void store.dispatch(channel.deleteBoards(['a'])));
  // Click and check are repeated together until the deletion has started, so the test does not fix
  // how many presses the confirmation takes. Only the board that is left may be deleted.
  await waitFor(() => {
    fireEvent.click(button);
    expect(started).toMatchObject([{ deleteBoards: [{ boardId: 'b' }] }]);
  });
});

test('a board is moved to a folder though its list gives way to what was searched for', async () => {
  const folder: ChannelInfo = {
    channelId: 'F',
    name: 'Plans',
    type: 'folder',
    isCreator: true,
    shareType: 'private',
  };
  const board = { ...IdleBoard, boardId: 'a', isOwner: true };
  const { store, started, draw } = await home(
    'plim',
    'smart.PRIVATE_BOARDS',
    channel.setChannels([folder], 'smart.PRIVATE_BOARDS'),
    channel.setBoards([board]),
    channel.setSelectedBoardIds(['a']),
    actions.ui.setMoveBoardsModal(true),
  );
  draw(<MoveBoardsModal />);
  fireEvent.click(await screen.findByRole('radio', { name: /Plans/ }));
  // Empties the list and the selection while the modal is open, as a search would. The modal has
  // to remember which board it was opened for.
  act(() => {
    store.dispatch(channel.setBoards([]));
    store.dispatch(channel.setSelectedBoardIds([]));
  });
  const move = screen.getByRole('button', { name: 'Move' });
  // With the chosen folder gone there is nowhere to move to, so the button must be disabled. Once
  // the folder is back, the earlier choice counts again.
  act(() => void store.dispatch(channel.deleteChannels(['F'])));
  expect(move.ariaDisabled).toBe('true');
  act(() => void store.dispatch(channel.addChannels([folder])));
  fireEvent.click(move);
  expect(started.at(-1)).toMatchObject({ addBoards: [{ boardId: 'a' }], dist: folder });
});

test('a folder that was made on a drive is not listed among those of the service', async () => {
  const { store, use } = await home('box', 'smart.PRIVATE_BOARDS');
  // Holds back the answer to createFolder, so that the source can change while the folder is being
  // made.
  const making = holdAnswers(getApi(), 'createFolder');
  const made = use(useNameFolderHandler)({ type: 'create' }, 'Plans', 'private');
  // From here on the listed channels are those of the service, and the late answer must not add a
  // folder of the drive to them.
  store.dispatch(source.setSource('plim'));
  await making.answer({ channelId: 'BOX__1', name: 'Plans', type: 'folder', isCreator: true });
  await made;
  const ids = store.getState().channel.channels.map(({ channelId }) => channelId);
  expect(ids).not.toContain('BOX__1');
});

test('a folder of the device is deleted there, though its user has gone on', async () => {
  const { store, use } = await home('local', 'smart.PRIVATE_BOARDS');
  // The executor of a promise runs at once, so this is already the resolver when the test calls
  // it.
  let answer = (_: unknown) => {};
  const listing = new Promise((resolve) => (answer = resolve));
  addLocalOrDriveApi('local', { listFolderBoards: () => listing } as never);
  const asked: string[] = [];
  const dispatch = vi.spyOn(store, 'dispatch');
  // The device is the source only while the deletion begins. It is switched back before the
  // folder's boards are listed, so the hook itself has to return to the device for what follows.
  getApi().folderSource = 'local';
  const done = use(useDeleteFolder)({ channelId: 'LOCAL__1', name: 'Plans' });
  getApi().folderSource = 'plim';
  // Set after the hook has started. From now on actions are only noted, each with the folder
  // source at the moment of its dispatch, and do not reach the store.
  dispatch.mockImplementation((action) => {
    if ('type' in action) asked.push(`${action.type} ${getApi().folderSource}`);
    return action;
  });
  answer({ boards: [{ ...IdleBoard, boardId: 'd', source: 'local' }] });
  await done;
  // The boards go before the folder that holds them, and both on the device.
  expect(asked).toEqual(['SAGA_DELETE_BOARDS local', 'SAGA_DELETE_FOLDER local']);
});

test.each([
  ['plim', 'editor'],
  ['plim', 'guest'],
  ['local', 'owner'],
  ['box', 'owner'],
] as const)(
  'several canvases on %s are deleted by its %s without a question only where they have a trash',
  async (place, role) => {
    // Ties the boards to the team below, through which the user has the role of the row.
    const teamId = 'team.1';
    const boards = ['a', 'b'].map((boardId) => ({ ...IdleBoard, boardId, teamId, source: place }));
    const { started, draw } = await home(
      place,
      'smart.PRIVATE_BOARDS',
      team.setTeams([{ ...mockTeam, teamId, isWorkspace: true, role }]),
      channel.setBoards(boards),
      channel.setSelectedBoardIds(['a', 'b']),
      channel.setBoardGridMode('deleting'),
    );
    draw(<BoardSelectingBar />);
    fireEvent.click(screen.getByRole('button', { name: 'Delete' }));
    // Only the editor on the service is spared the question. A guest there, and owners on the
    // device or a drive, must confirm, and nothing may start before they do.
    if (role !== 'editor') {
      await screen.findByText('Delete 2 canvases?');
      expect(started).toEqual([]);
      await waitFor(() => {
        // The bar has a button of the same name, so the last one found is taken for the dialog's.
        // Pressing is repeated until one request has started.
        fireEvent.click(screen.getAllByRole('button', { name: 'Delete' }).at(-1) as HTMLElement);
        expect(started).toHaveLength(1);
      });
    }
    // With or without a question, both boards go in a single request.
    expect(started).toMatchObject([{ deleteBoards: [{ boardId: 'a' }, { boardId: 'b' }] }]);
  },
);
