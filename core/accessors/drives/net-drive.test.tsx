/*
 * Tests how folders are read and drives set up when answers come late, fail or never end. The
 * first tests drive a DirLoader directly, the next ones go through folders with useNetDrive, and
 * the last ones choose drives with useNetDriveSetup. Requests are replaced by spies on netDriveApi
 * or on the drive itself, so each test decides when an answer arrives and can count what was
 * asked.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { serviceSigns } from '../../base/async/another-try';
import { delay } from '../../base/async/delay';
import { TaskError } from '../../base/errors';
import { GoogleSearch, MockNetDrive, type NetDriveInterface, netDriveApi } from '../../drives';
import type { DirPage } from '../../model/drives/drive';
import { DriveRequestError } from '../../model/drives/drive-request-error';
import { Dir } from '../../model/drives/entries';
import type { ProviderType } from '../../model/drives/providers';
import { DirLoader } from './dir-loader';
import { useNetDrive } from './net-drive';
import { useNetDriveSetup } from './net-drive-setup';

const drive = new MockNetDrive(undefined, { provider: 'mock' });
const dir = (id: string) => new Dir({ api: drive, id, name: id, lastModifiedAt: 0 });
/**
 * Each letter becomes a folder: "ab" gives the entries a and b. Without a token the loader takes
 * the page for the last one.
 */
const page = (ids: string, pageToken?: string): DirPage => ({
  files: ids.split('').map(dir),
  pageToken,
});
const idsOf = (entries: readonly { id: string }[]) => entries.map(({ id }) => id).join('');

beforeEach(() => {
  // Has to come first, as it would also undo the console spies below.
  vi.restoreAllMocks();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  vi.spyOn(console, 'debug').mockImplementation(() => {});
});

test('a folder is read page by page, and from the start after a failure', async () => {
  const openDir = vi.spyOn(netDriveApi, 'openDir');
  openDir.mockResolvedValueOnce(page('ab', '2')).mockResolvedValueOnce(page('c'));
  const loader = new DirLoader(dir('folder'));
  const first = loader.load();
  // The first load marks the loader as busy before it waits for anything, so this second request
  // is turned down at once.
  await expect(loader.loadMore()).rejects.toThrow('LoadStates was incorrect!');
  expect(idsOf(await first)).toBe('ab');
  expect(idsOf(await loader.load())).toBe('ab');
  expect(idsOf(await loader.loadMore())).toBe('abc');
  expect(idsOf(await loader.loadMore())).toBe('abc');
  // Four successful calls made two requests: the second load found files already there, and the
  // last loadMore knew that no page was left.
  expect(openDir.mock.calls.map(([, options]) => options?.pageToken)).toEqual(['', '2']);

  openDir.mockRejectedValueOnce('no network').mockResolvedValueOnce(page('d'));
  // The failure resets the loader to empty and idle, which is why the next load asks again and
  // does not return the old "abc".
  await expect(loader.refresh()).rejects.toBe('no network');
  expect(idsOf(await loader.load())).toBe('d');
});

test('a page that arrives after the folder is read anew is not added', async () => {
  let answer = (_: DirPage) => {};
  const late = new Promise<DirPage>((resolve) => {
    answer = resolve;
  });
  const openDir = vi.spyOn(netDriveApi, 'openDir').mockReturnValueOnce(late);
  openDir.mockResolvedValueOnce(page('ab'));
  const loader = new DirLoader(dir('folder'));
  const first = loader.load();
  // The first load has count 1. Refreshing raises it to 2 in reset and to 3 in ask, so the late
  // page no longer matches and the first load yields the refreshed entries: "ab", not "abab".
  const refreshed = loader.refresh();
  await expect(loader.refresh()).rejects.toThrow('Is refreshing');
  await refreshed;
  answer(page('ab'));
  expect([idsOf(await first), idsOf(loader.files)]).toEqual(['ab', 'ab']);
});

test('a search that goes on for long ends with the next one', async () => {
  const asked: string[] = [];
  const search = (keyword: string) => {
    const found = new MockNetDrive(undefined, { provider: 'mock' });
    const opendir = async () => {
      asked.push(keyword);
      await delay(1);
      // Only "photos" comes to an end. The other searches find nothing but always name a next
      // page, so they would go on until somebody stops them.
      return { files: [], pageToken: keyword === 'photos' ? '' : 'next' };
    };
    return Object.assign(found, { opendir });
  };
  const onLoading = vi.fn();
  const { rerender, unmount } = renderHook(({ found }) => useNetDrive(found, onLoading), {
    initialProps: { found: search('p') },
  });
  await waitFor(() => expect(asked.length).toBeGreaterThan(2));
  rerender({ found: search('photos') });
  await waitFor(() => expect(onLoading).toHaveBeenLastCalledWith(false));
  rerender({ found: search('q') });
  await waitFor(() => expect(asked.at(-1)).toBe('q'));
  unmount();
  // Leaves time for a request that was under way at the unmount; what is asked after that would
  // come from a search still running.
  await delay(10);
  const before = asked.length;
  await delay(20);
  expect(asked.slice(before)).toEqual([]);
});

test('the way back through folders needs no request', async () => {
  const openDir = vi.spyOn(netDriveApi, 'openDir');
  openDir.mockImplementation(async ({ id }) => page(id === 'folder' ? 'c' : 'ab'));
  const { result } = renderHook(() => useNetDrive(drive));
  const shows = (ids: string) => waitFor(() => expect(idsOf(result.current.files)).toBe(ids));
  await shows('ab');
  act(() => result.current.goToDir(dir('folder')));
  await shows('c');
  act(() => result.current.goBack());
  await shows('ab');
  // Three lists were shown with two requests, because going back returns to the root's own loader,
  // which still holds its files.
  expect(openDir).toHaveBeenCalledTimes(2);
  act(() => result.current.goToDir(dir('folder')));
  // Going to the root by its id starts the history over instead of adding a third folder.
  act(() => result.current.goToDir(drive.rootDir));
  expect(result.current.dirHistory).toHaveLength(1);
});

test('a folder that does not open leaves its parent shown, and tapped twice it is one', async () => {
  const openDir = vi.spyOn(netDriveApi, 'openDir');
  openDir.mockImplementation(async ({ id }) => {
    if (id === 'closed') throw new Error('no network');
    return page(id === 'folder' ? 'c' : 'ab');
  });
  const onError = vi.fn();
  const { result } = renderHook(() => useNetDrive(drive, undefined, onError));
  const shows = (ids: string) => waitFor(() => expect(idsOf(result.current.files)).toBe(ids));
  await shows('ab');
  act(() => result.current.goToDir(dir('closed')));
  await waitFor(() => expect(onError).toHaveBeenCalledOnce());
  await shows('ab');
  // The loader that failed has been taken off the history again, so only the root is left.
  expect(result.current.dirHistory).toHaveLength(1);
  // Both taps fall into one update. The second one sees the history that the first has made, finds
  // the folder at its end and changes nothing, so a single step back reaches the root.
  act(() => {
    result.current.goToDir(dir('folder'));
    result.current.goToDir(dir('folder'));
  });
  await shows('c');
  act(() => result.current.goBack());
  await shows('ab');
});

test('a drive that is ready too late does not replace the one that is wanted now', async () => {
  // Keeps the ends of each promise by provider, so that the test can answer in another order than
  // was asked.
  const answers = new Map<ProviderType, (drive: NetDriveInterface) => void>();
  const failures = new Map<ProviderType, (error: unknown) => void>();
  vi.spyOn(netDriveApi, 'netDriveSetup').mockImplementation(
    ({ provider }) =>
      new Promise((resolve, reject) => {
        answers.set(provider, resolve);
        failures.set(provider, reject);
      }),
  );
  const onError = vi.fn();
  const { result, rerender } = renderHook(
    ({ provider }: { provider: ProviderType }) => useNetDriveSetup({ provider, onError }),
    { initialProps: { provider: 'google' } },
  );
  rerender({ provider: 'search' });
  const search = new GoogleSearch({ provider: 'search' });
  await act(async () => answers.get('search')?.(search));
  // Google was asked first but answers last. By then the choice is "search", which this drive does
  // not match, so it is dropped.
  await act(async () => answers.get('google')?.(new GoogleSearch({ provider: 'google' })));
  expect(result.current).toBe(search);

  rerender({ provider: 'box' });
  // A canceled setup ends silently, whereas the plain "cancel" below counts as an error and is
  // passed on.
  const canceled = Object.assign(new TaskError('Canceled'), { isCanceled: true });
  await act(async () => failures.get('box')?.(canceled));
  expect(onError).not.toHaveBeenCalled();
  rerender({ provider: 'dropbox' });
  await act(async () => failures.get('dropbox')?.('cancel'));
  expect(onError.mock.calls).toEqual([['cancel']]);
  // After a failure the placeholder is offered, but its provider "mock" is not "dropbox", so the
  // former drive stays.
  expect(result.current).toBe(search);
});

test('a lost answer ends no search, nor does the space after a word begin another', async () => {
  const setUp = vi.spyOn(netDriveApi, 'netDriveSetup');
  setUp.mockImplementation(async (config) => new GoogleSearch(config));
  const onError = vi.fn();
  const { result, rerender } = renderHook(
    ({ keyword }) => useNetDriveSetup({ provider: 'search', keyword, onError }),
    { initialProps: { keyword: 'pie' } },
  );
  await waitFor(() => expect(result.current.setupConfig.keyword).toBe('pie'));
  const ofService = new TypeError('Network request failed');
  const ofDrive = new DriveRequestError('google', { message: 'timeout' });
  // Three failures would exhaust the tries for a drive not yet opened. Here a drive of the same
  // provider is already shown, so no limit applies and the fourth request succeeds.
  for (const lost of [ofService, ofDrive, ofService]) setUp.mockRejectedValueOnce(lost);
  rerender({ keyword: 'pier' });
  await waitFor(() => {
    // Repeated on each poll, since every failure starts a wait of its own.
    act(() => serviceSigns.noteReturn());
    expect(result.current.setupConfig.keyword).toBe('pier');
  });
  const asked = setUp.mock.calls.length;
  rerender({ keyword: 'pier ' });
  // The keyword is trimmed to "pier" before the effect compares it, so nothing has changed and no
  // request goes out.
  expect(setUp).toHaveBeenCalledTimes(asked);
  expect(onError).not.toHaveBeenCalled();
});
