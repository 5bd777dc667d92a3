/*
 * Works the finder as a user would, by pressing, choosing, searching and scrolling, against a mock
 * drive whose folder listing is a spy on netDriveApi.openDir. The browse helper sets the active
 * board, opens the import modal, draws the finder and waits for its list, then returns the
 * callbacks to check. The spy answers with the same four files unless a test queues other answers,
 * which are used up in order, one per call. Entries and spy are shared between tests, while browse
 * makes new callbacks.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { useState } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import {
  actions,
  delay,
  IdleBoard,
  Log,
  MockNetDrive,
  NetDrive,
  netDriveApi,
  type OpenedNetFile,
} from '#core';
import { atWork } from '../../testing/at-work';
import { FileFinder, type FileFinderProps } from './file-finder';
import { FinderModes } from './finder-modes';

const drive = new MockNetDrive([], { provider: 'mock' });
const entry = (name: string, contentType: string, size = 100) =>
  new NetDrive.RFile({ api: drive, id: name, name, contentType, size });
const folder = new NetDrive.Dir({ api: drive, id: 'z', name: 'z folder' });
/**
 * At 250 × 2^20 bytes a.pdf is over the limit and c.gif at 30 × 2^20 is not. The folder stands
 * last, so a list that begins with it has been sorted.
 */
const files = [
  entry('a.pdf', 'application/pdf', 250 * 2 ** 20),
  entry('b.png', 'image/png'),
  entry('c.gif', 'image/gif', 30 * 2 ** 20),
  folder,
];

afterEach(cleanup);
const openDir = vi.spyOn(netDriveApi, 'openDir').mockResolvedValue({ files });

/** Until files are handed on, after the dialog has closed. */
const handingOn = () => act(() => delay(350));

const board = (boardId: string) => actions.channel.setActiveBoard({ ...IdleBoard, boardId });

/** Each search has a drive of its own. */
function Searching(props: Omit<FileFinderProps, 'netDrive' | 'searchText' | 'setSearchText'>) {
  // Text and drive change in one update. The finder holds its list back while the drive's keyword
  // differs from the text, so they have to arrive together.
  const [search, setSearch] = useState({ text: '', drive });
  return (
    <FileFinder
      {...props}
      netDrive={search.drive}
      searchText={search.text}
      setSearchText={(text) =>
        setSearch({ text, drive: new MockNetDrive([], { provider: 'mock', keyword: text }) })
      }
    />
  );
}

async function browse(mode: FinderModes) {
  const onDownload = vi.fn();
  const handleFileFromDrive = vi.fn();
  const setProvider = vi.fn();
  const tablet = await atWork(board('one'), actions.ui.setImportModalVisible(true));
  const view = tablet.draw(
    <Searching
      mode={mode}
      provider="dropbox"
      activeDriveMode="my_drive"
      setActiveDriveMode={() => {}}
      collections={[]}
      showAnimated={false}
      setShowAnimated={() => {}}
      loading={false}
      setLoading={() => {}}
      setProvider={setProvider}
      onDownload={onDownload}
      handleFileFromDrive={handleFileFromDrive}
    />,
  );
  // The first listing must hold b.png, or this waits until it times out; a test that queues its
  // own first answer has to include it.
  await screen.findByLabelText('b.png');
  return { ...tablet, ...view, onDownload, handleFileFromDrive, setProvider };
}

const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
/**
 * Entries carry their file name as label, whether they are drawn as a radio, a checkbox or a
 * folder.
 */
const choose = (name: string) => fireEvent.click(screen.getByLabelText(name));

test('folders come first, and files that are too large cannot be chosen', async () => {
  const { takeTexts } = await browse(FinderModes.Import);
  const names = screen.getAllByTestId(/^file_finder_item/).map((item) => item.ariaLabel);
  expect(names).toEqual(['z folder', 'a.pdf', 'b.png', 'c.gif']);
  // The press is answered with a toast and does not reach the choice, so the radio stays
  // unchecked.
  choose('a.pdf');
  expect(screen.getByLabelText('a.pdf').ariaChecked).toBe('false');
  expect(await takeTexts()).toEqual(['This file is too large. The limit is 200 MB.']);
});

test('a file goes once to the board for which it was chosen, and to no other', async () => {
  const { store, onDownload, unmount } = await browse(FinderModes.Import);
  choose('c.gif');
  press('Import');
  // The second press comes before the hand-over and must not add a call: one call with c.gif,
  // which is files[2], is expected although the finder is unmounted by then.
  press('Import');
  unmount();
  await handingOn();
  expect(onDownload.mock.calls).toEqual([[files[2]]]);
  store.dispatch(board('two'));

  const other = await browse(FinderModes.Import);
  choose('b.png');
  press('Import');
  // The board changes between the press and the hand-over, so the chosen file no longer has its
  // board in front of it.
  other.store.dispatch(board('two'));
  await handingOn();
  expect(other.onDownload).not.toHaveBeenCalled();
});

test('pictures stay chosen when they are found again', async () => {
  await browse(FinderModes.Import);
  fireEvent.click(screen.getByRole('checkbox', { name: 'Choose several pictures' }));
  choose('b.png');
  // These are new objects, so the b.png found here is the same as the chosen one by its id and not
  // by reference.
  const found = ['b.png', 'd.png'].map((name) => entry(name, 'image/png'));
  openDir.mockResolvedValueOnce({ files: found });
  fireEvent.change(screen.getByPlaceholderText('Search Dropbox'), { target: { value: 'png' } });
  await screen.findByLabelText('d.png');
  expect(screen.getByLabelText('b.png').ariaChecked).toBe('true');
  // This takes b.png out again and leaves nothing to import. Had the search added a second b.png
  // to the choice, one would remain and the button would stay enabled.
  choose('b.png');
  expect(screen.getByRole('button', { name: 'Import' }).ariaDisabled).toBe('true');
});

test('a file that opens after the finder was cancelled makes no canvas', async () => {
  // The promise below puts its resolver here, so the test decides when the file arrives, which is
  // after Cancel.
  let open = (_file: OpenedNetFile) => {};
  vi.spyOn(netDriveApi, 'openFile').mockReturnValue(
    new Promise((resolve) => {
      open = resolve;
    }),
  );
  const { handleFileFromDrive, setProvider } = await browse(FinderModes.Create);
  choose('b.png');
  press('Create');
  press('Cancel');
  expect(setProvider).toHaveBeenCalledWith('');
  // The async act lets the handlers of the resolved promise run first; without it the check below
  // could pass merely by coming too early.
  await act(async () =>
    open({ id: 'b', name: 'b', contentType: 'image/png', blob: new Blob(), provider: 'dropbox' }),
  );
  expect(handleFileFromDrive).not.toHaveBeenCalled();
});

test('the canvas begins with the file that was chosen last', async () => {
  // Resolvers are kept by file id, so that the files can be answered one at a time and in a chosen
  // order.
  const open = new Map<string, () => void>();
  const openFile = vi.spyOn(netDriveApi, 'openFile').mockImplementation(
    ({ id, contentType }) =>
      new Promise((resolve) => {
        open.set(id, () =>
          resolve({ id, name: id, contentType, blob: new Blob(), provider: 'dropbox' }),
        );
      }),
  );
  const { handleFileFromDrive } = await browse(FinderModes.Create);
  // Only the recorded calls are dropped, the implementation above stays. The spied method may
  // still carry calls from earlier tests, which would spoil the count below.
  openFile.mockClear();
  choose('b.png');
  // Whoever loses patience asks for nothing new.
  for (const _ of [1, 2]) {
    press('Create');
    await act(() => delay(550));
  }
  choose('c.gif');
  press('Create');
  // Two presses for b.png and one for c.gif make two calls, since the second press for b.png finds
  // its file already on the way.
  expect(openFile).toHaveBeenCalledTimes(2);
  // b.png is answered first, yet c.gif was chosen after it, so the file of b.png has to be dropped
  // when it arrives.
  for (const name of ['b.png', 'c.gif']) await act(async () => open.get(name)?.());
  expect(handleFileFromDrive.mock.calls).toEqual([[[expect.objectContaining({ id: 'c.gif' })]]]);
});

test('a file that cannot be opened is told of, and can be tried again', async () => {
  vi.spyOn(Log, 'errorNR').mockReturnValue();
  vi.spyOn(netDriveApi, 'openFile').mockRejectedValue(new Error('No network'));
  const { takeTexts } = await browse(FinderModes.Create);
  choose('b.png');
  press('Create');
  // An empty act gives the rejection time to reach the finder's handler.
  await act(async () => {});
  expect(await takeTexts()).toEqual(['Couldn’t import the file']);
  // Written as a negation because the attribute may be missing altogether on an enabled button.
  expect(screen.getByRole('button', { name: 'Create' }).ariaDisabled).not.toBe('true');
});

test('a search without results does not call the folder empty', async () => {
  await browse(FinderModes.Import);
  // Queued after browse, so that the empty answer goes to the search and not to the first listing.
  openDir.mockResolvedValueOnce({ files: [] });
  fireEvent.change(screen.getByPlaceholderText('Search Dropbox'), { target: { value: 'none' } });
  await screen.findByText('Nothing found');
  expect(screen.queryByText('This folder is empty')).toBeNull();
});

test('what cannot be searched is not called empty, nor without results', async () => {
  vi.spyOn(Log, 'errorNR').mockReturnValue();
  await browse(FinderModes.Import);
  const search = (value: string) =>
    fireEvent.change(screen.getByPlaceholderText('Search Dropbox'), { target: { value } });
  // The order of the queue matches the two searches below: the first is refused, the second
  // answered with nothing.
  openDir.mockRejectedValueOnce(new Error('No network')).mockResolvedValueOnce({ files: [] });
  search('any');
  await screen.findByText('Couldn’t open the folder');
  expect(screen.queryByText('Nothing found')).toBeNull();
  search('none');
  await screen.findByText('Nothing found');
});

test('the rest of a folder is asked for again when its user comes back to the end', async () => {
  const pictures = (name: string, pageToken = '') => ({
    files: [entry(name, 'image/png')],
    pageToken,
  });
  // The page token tells the finder that more follows, without which reaching the end would ask
  // for nothing.
  openDir.mockResolvedValueOnce(pictures('b.png', 'next'));
  await browse(FinderModes.Import);
  const scrollTo = async (scrollTop: number) => {
    // The sizes are set by hand so that the end can be worked out: 9600 scrolled plus 400 in view
    // makes the full 10,000.
    const size = { scrollHeight: 10_000, offsetHeight: 400, scrollTop };
    let view = screen.getByLabelText('b.png').parentElement;
    // Every ancestor gets the sizes and the event, so the scrolling one is reached wherever it
    // sits above the item.
    for (; view; view = view.parentElement) {
      for (const [name, value] of Object.entries(size)) {
        // Without configurable, the next call could not give scrollTop another value and would
        // throw.
        Object.defineProperty(view, name, { value, configurable: true });
      }
      fireEvent.scroll(view);
    }
    await act(() => delay(50));
  };
  openDir.mockRejectedValueOnce(new Error('no answer'));
  // After a failure the folder is read from its start.
  openDir.mockResolvedValueOnce(pictures('b.png', 'next'));
  openDir.mockResolvedValueOnce(pictures('d.png'));
  // Going to the top and back makes arriving at the end a new event. Several rounds leave time for
  // the failure, the reading from the start and the last page.
  for (let times = 0; times < 6; times += 1) {
    await scrollTo(0);
    await scrollTo(9600);
  }
  // This throws if d.png is missing, so it is the check itself.
  screen.getByLabelText('d.png');
});
