/*
 * Tries on one place, be it the service, the device or a drive, what the interface offers for
 * canvases, pages and folders, and checks that it survives a restart. For each row of the table,
 * testPlace makes a board, opens the menu or dialog, presses the entry and notes which board is
 * open at the end. It then saves, starts the application again, and has find gather what is left
 * for isKept to judge. The rows run in order on one tablet and one account, so they see what
 * earlier ones made.
 */
import { act, screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { BoardInfo, BoardSource, ChannelInfo, PageInfo } from '#core';
import { startService } from '../../../../service';
import {
  isOffered,
  press,
  startWholeTablet,
  type,
  type WholeTablet,
} from '../../testing/whole-tablet';

export const everywhere: readonly BoardSource[] = ['plim', 'local', 'dropbox'];
const onService: readonly BoardSource[] = ['plim'];

interface Entry {
  /** Where it is offered. */
  in: readonly BoardSource[];
  /** Opens the menu or the dialog that has it, while a board of the row's name is open. */
  show: (tablet: WholeTablet) => Promise<unknown>;
  entry: string;
  /** What the user does after having chosen it. What it yields is told to `isKept`. */
  goOn?: (tablet: WholeTablet) => Promise<unknown>;
  /** Whether that is to be found when the application has been started anew. */
  isKept: (found: Found) => unknown;
}

/**
 * What a restarted application knows about one row. Names, folders and templates cover the whole
 * account, while pages and frames belong to the open board.
 */
interface Found {
  /** The one that was open in the end, if it is still listed. */
  board?: BoardInfo;
  pages: readonly PageInfo[];
  frames: number;
  names: readonly (string | undefined)[];
  folders: readonly ChannelInfo[];
  templateIds: readonly string[];
  boardId: string;
  /**
   * What goOn returned before the restart, such as the id of the page that was then in front.
   */
  told: unknown;
}

/**
 * Reads the state at each call, so it must be called again after anything that may open another
 * board.
 */
export const openBoard = ({ state }: WholeTablet) => state.channel.activeBoard;
const menu = () => screen.findAllByRole('menuitem');
const give = (name: string) => async () => {
  await type(name);
  await press('Done');
};

async function boardMenu(tablet: WholeTablet) {
  const { BoardItemDropdown } = await import('../../home/board-items/board-item-dropdown');
  tablet.show(<BoardItemDropdown board={openBoard(tablet)} />);
  await press(`More for “${openBoard(tablet).boardName}”`);
  await menu();
}

/**
 * Shows the side panel in a mode and returns its list, through which a test sends events such as
 * tapMenu or moveItem. The tab Pages is awaited in both modes.
 */
export async function panel(tablet: WholeTablet, mode: 'pages' | 'presentation') {
  const { installList } = await import('../../canvas/side-panels/testing');
  const { SidePanel, SidePanelWork } = await import('../../canvas/side-panels');
  const { dispatch, core, show } = tablet;
  const list = installList();
  show(
    <>
      <SidePanelWork />
      <SidePanel position={core.SidePanelPositions.RIGHT} />
    </>,
  );
  await act(async () => {
    dispatch(core.actions.ui.setSidePanelMode(mode));
    dispatch(core.actions.ui.setSidePanelVisible(true));
  });
  await screen.findByRole('tab', { name: 'Pages' });
  return list;
}

async function pageMenu(tablet: WholeTablet) {
  const list = await panel(tablet, 'pages');
  await list.send({ key: 'tapMenu', itemId: tablet.state.quill.pages[0]?.pageId });
  await menu();
}

/** The canvas says what it shows. */
export async function setView({ use }: WholeTablet) {
  const { useOnSetView } = await import('../../boards/pages/pending-view');
  const take = use(useOnSetView);
  await act(async () => take('', 1, 2, 30, 40));
}

/**
 * Turns the callback of the action into a promise, inside act so that the updates are applied
 * before the test goes on. It yields the new folder, and rejects with the folder's name unless the
 * message is success and there is data.
 */
export async function makeFolder({ dispatch, core }: WholeTablet, name: string) {
  const { sagaAddFolder } = core.actions.channel;
  return act(
    () =>
      new Promise<ChannelInfo>((resolve, reject) => {
        dispatch(
          sagaAddFolder(name, '', 'private', ({ errMsg, data }) =>
            errMsg === 'success' && data ? resolve(data) : reject(new Error(name)),
          ),
        );
      }),
  );
}

const folderMenu = (name: string) => async (tablet: WholeTablet) => {
  const { FolderItemDropdown } = await import('../../home/folders/folder-item-dropdown');
  tablet.show(<FolderItemDropdown folder={await makeFolder(tablet, name)} />);
  await press(`More for “${name}”`);
  await menu();
};

/**
 * Runs after Move to folder has been pressed once already. The folder is made only now, so the
 * board menu is shown anew and the dialog opened again to have it among the choices.
 */
async function moveToFolder(tablet: WholeTablet, name: string) {
  await makeFolder(tablet, name);
  await boardMenu(tablet);
  await press('Move to folder');
  await act(async () => (await screen.findByRole('radio', { name })).click());
  await press('Move');
  await waitFor(() => expect(openBoard(tablet).folderId).toBeTruthy());
}

/**
 * Opens the dialog for a new canvas and presses the given tabs; without tabs it stays as it opens.
 * The outer call yields a function that fits the show of a row, and tests can call it with their
 * tablet.
 */
export const newCanvas =
  (...tabs: string[]) =>
  async ({ show, dispatch, core, rest }: WholeTablet) => {
    show(null);
    await act(async () => void dispatch(core.actions.ui.setNewCanvasModal(true)));
    await rest();
    await press(...tabs);
    await rest();
  };

/** What was made has opened. The boards that are there before have the names of their rows. */
const showsAnother = (tablet: WholeTablet) =>
  waitFor(() => expect(Object.keys(entries)).not.toContain(openBoard(tablet).boardName));

/**
 * The key is also the name of the board that is made for the row, and the order counts: the row
 * for a page from an own template uses what the own template row has made. A place missing from a
 * row's list must not offer the entry at all.
 */
const entries: Record<string, Entry> = {
  'star of a canvas': {
    in: everywhere,
    show: boardMenu,
    entry: 'Star',
    isKept: ({ board }) => board?.isStarred,
  },
  'name of a canvas': {
    in: everywhere,
    show: boardMenu,
    entry: 'Rename',
    goOn: give('Garden'),
    isKept: ({ board }) => board?.boardName === 'Garden',
  },
  'copy of a canvas': {
    in: everywhere,
    show: boardMenu,
    entry: 'Duplicate',
    // The board itself bears this name and the copy's name has to contain it, which makes 2.
    isKept: ({ names }) => names.filter((name) => name?.includes('copy of a canvas')).length === 2,
  },
  'deleted canvas': {
    in: everywhere,
    show: boardMenu,
    entry: 'Delete',
    goOn: () => press('Delete'),
    isKept: ({ board }) => !board,
  },
  'canvas in a folder': {
    in: everywhere,
    show: boardMenu,
    entry: 'Move to folder',
    goOn: (tablet) => moveToFolder(tablet, 'Plans'),
    isKept: ({ board, folders }) =>
      folders.find(({ channelId }) => channelId === board?.folderId)?.name === 'Plans',
  },

  'another page': {
    in: everywhere,
    show: pageMenu,
    entry: 'Add page below',
    isKept: ({ pages }) => pages.length === 2,
  },
  'copy of a page': {
    in: everywhere,
    show: pageMenu,
    entry: 'Duplicate',
    isKept: ({ pages }) => pages.length === 2,
  },
  'deleted page': {
    in: everywhere,
    // A second page is added first, so that deleting one of 2 leaves 1.
    show: async (tablet) => {
      await pageMenu(tablet);
      await press('Add page below');
      await waitFor(() => expect(tablet.state.quill.pages).toHaveLength(2));
      await pageMenu(tablet);
    },
    entry: 'Delete',
    goOn: () => press('Delete'),
    isKept: ({ pages }) => pages.length === 1,
  },
  'order of pages': {
    in: everywhere,
    show: pageMenu,
    entry: 'Add page below',
    goOn: async (tablet) => {
      await waitFor(() => expect(tablet.state.quill.pages).toHaveLength(2));
      const [first, second] = tablet.state.quill.pages.map(({ pageId: itemId }) => ({ itemId }));
      const list = await panel(tablet, 'pages');
      await list.send({ key: 'moveItem', source: first, destination: second });
      // Taken after the move, and compared with the first page after the restart.
      return tablet.state.quill.pages[0]?.pageId;
    },
    isKept: ({ pages, told }) => pages.length === 2 && pages[0]?.pageId === told,
  },
  'name of a page': {
    in: onService,
    show: pageMenu,
    entry: 'Add name',
    goOn: give('Beds'),
    isKept: ({ pages }) => pages[0]?.name === 'Beds',
  },
  'first view of a page': {
    in: onService,
    show: pageMenu,
    entry: 'First view',
    goOn: async (tablet) => {
      await press('Edit');
      await setView(tablet);
    },
    // The view that setView reports has the numbers 1, 2, 30 and 40, and the 30 comes back as the
    // right edge.
    isKept: ({ pages }) => pages[0]?.landingRect.right === 30,
  },
  'frame of a presentation': {
    in: onService,
    show: (tablet) => panel(tablet, 'presentation'),
    entry: 'Add a frame',
    goOn: setView,
    isKept: ({ frames }) => frames === 2,
  },

  'new folder': {
    in: everywhere,
    show: folderMenu('Old'),
    entry: 'New folder',
    goOn: give('New'),
    isKept: ({ folders }) => folders.some(({ name }) => name === 'New'),
  },
  'name of a folder': {
    in: everywhere,
    show: folderMenu('Shed'),
    entry: 'Rename',
    goOn: give('Barn'),
    // The old name has to be gone as well, so a folder added under the new name would not do.
    isKept: ({ folders }) =>
      folders.some(({ name }) => name === 'Barn') && folders.every(({ name }) => name !== 'Shed'),
  },
  'deleted folder': {
    in: everywhere,
    show: folderMenu('Waste'),
    entry: 'Delete folder',
    goOn: () => press('Delete'),
    isKept: ({ folders }) => folders.every(({ name }) => name !== 'Waste'),
  },
  'star of a folder': {
    in: onService,
    show: folderMenu('Bright'),
    entry: 'Star',
    isKept: ({ folders }) => folders.find(({ name }) => name === 'Bright')?.isStarred,
  },
  'people in a folder': {
    in: onService,
    show: folderMenu('Ours'),
    entry: 'Invite people',
    // Waits until the owner is shown; after the restart only the folder itself is looked for.
    goOn: () => screen.findByText('Owner'),
    isKept: ({ folders }) => folders.some(({ name }) => name === 'Ours'),
  },

  'canvas of a size': {
    in: everywhere,
    show: newCanvas('Blank'),
    entry: 'A4',
    goOn: showsAnother,
    isKept: ({ board }) => board?.restrictedType === 'fixed' && board.restrictedWidth === 2480,
  },
  'own template': {
    in: ['plim', 'local'],
    show: newCanvas(),
    entry: 'My templates',
    goOn: async (tablet) => {
      await press('Create a template');
      await showsAnother(tablet);
    },
    isKept: ({ templateIds, boardId }) => templateIds.includes(boardId),
  },
  'canvas from a public template': {
    in: onService,
    show: newCanvas('Templates'),
    entry: 'Mind map',
    goOn: showsAnother,
    isKept: ({ board }) => board,
  },
  'page from an own template': {
    in: ['plim', 'local'],
    show: async ({ show, dispatch, core, rest }) => {
      show(null);
      await act(async () => void dispatch(core.actions.ui.setImportModalVisible(true)));
      await press('Templates');
      await rest();
      // The board of a row above.
      if (isOffered('Untitled')) await press('Untitled');
    },
    entry: 'Insert',
    isKept: ({ pages }) => pages.length === 2,
  },
};

async function makeBoard({ dispatch, core, rest }: WholeTablet, name: string) {
  const { sagaNewBoard } = core.actions.channel;
  const make = (onEnd: () => void) =>
    dispatch(sagaNewBoard(core.SmartChannels.PRIVATE_BOARDS, name, {}, onEnd));
  await act(() => new Promise<void>((resolve) => void make(resolve)));
  await rest();
}

/**
 * Opens the board if it is still listed and gathers what the rows ask about. If it is not, nothing
 * is opened, board is undefined, and pages and frames are whatever the state held before.
 */
export async function find(tablet: WholeTablet, boardId: string): Promise<Omit<Found, 'told'>> {
  const { core } = tablet;
  const { boards } = tablet.state.channel;
  const board = boards.find((listed) => listed.boardId === boardId);
  if (board) {
    await tablet.open(board);
    // The canvas asks for them when it is ready.
    tablet.dispatch(core.actions.quill.sagaLoadBoardFrames());
    await tablet.rest();
  }
  const { channel, quill } = tablet.state;
  // A place that fails to list templates counts as having none, so that the other rows can still
  // be judged.
  const templates = await core
    .getApi()
    .listBoards({ channelId: core.SmartChannelIds.TEMPLATES })
    .catch(() => ({ boards: [] }));
  return {
    boardId,
    board: board && channel.activeBoard,
    pages: quill.pages,
    frames: quill.frames[0]?.frames.length ?? 0,
    names: boards.map(({ boardName }) => boardName),
    folders: channel.channels,
    templateIds: templates.boards.map((template) => template.boardId),
  };
}

/** Presses each entry in a place, starts the application anew, and looks what is left. */
export const testPlace = (source: BoardSource) =>
  test(`what is offered on ${source} is still so after a restart`, {
    timeout: 200_000,
  }, async () => {
    const service = await startService({ port: 0, quiet: true });
    const of = { service, email: 'maya@places.example', source };
    const tablet = await startWholeTablet({ ...of, device: 'first' });
    const outcome: Record<string, unknown> = {};
    // Only rows that went through to the end get in; the others already have their outcome as a
    // text.
    const made = new Map<string, { boardId: string; told: unknown }>();
    for (const [name, { show, entry, goOn }] of Object.entries(entries)) {
      await makeBoard(tablet, name);
      try {
        await show(tablet);
        if (isOffered(entry)) {
          await press(entry);
          const told = await goOn?.(tablet);
          await tablet.rest();
          made.set(name, { boardId: openBoard(tablet).boardId, told });
        } else outcome[name] = 'not offered';
      } catch (error) {
        // A failing row is noted and the rest go on, so one comparison at the end shows every row.
        outcome[name] = String(error).slice(0, 300);
      }
    }
    await tablet.save();
    tablet.stop();

    // Local boards are to be found only on the device that made them. For the other places a new
    // device shows that the service or the drive has kept them.
    const device = source === 'local' ? 'first' : 'second';
    const again = await startWholeTablet({ ...of, device });
    again.show(null);
    for (const [name, { boardId, told }] of made) {
      const found = { ...(await find(again, boardId)), told };
      outcome[name] = Boolean(entries[name]?.isKept(found)) || 'lost';
    }
    again.stop();
    // Builds the same shape as the outcome. On dropbox, for example, the star of a canvas is
    // expected as true and the star of a folder as 'not offered'; an error text or 'lost' matches
    // neither.
    const expected = Object.entries(entries).map(([name, { in: places }]) => [
      name,
      places.includes(source) || 'not offered',
    ]);
    expect(outcome).toEqual(Object.fromEntries(expected));
    await service.close();
  });
