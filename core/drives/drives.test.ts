/*
 * Runs one set of tests against the drive of each provider, talking to a device that is started
 * once and shared by all tests. Tests open a drive on it, plant faults that disturb the requests,
 * and compare what the drive reports with the items that the device keeps. Since the device is
 * shared, faults and spies that outlast their purpose must be removed when a test ends.
 */
import { afterAll, beforeAll, describe, expect, onTestFinished, test, vi } from 'vitest';
import { readBlobAsString } from '../base/files/read-blob';
import { Dir, type RFile } from '../model/drives/entries';
import { providerApps } from '../model/drives/providers';
import { IndexFiles } from './boards/index-files';
import { UNKNOWN_TYPE } from './file-types/mime-types';
import { fileOf, startDevice } from './testing';

// Vitest hoists this above the imports, so the requester gets the replaced delay and waitAsAsked
// takes no time when a drive asks for patience.
vi.mock('../base/async/delay', () => ({ delay: async () => {} }));

let device: Awaited<ReturnType<typeof startDevice>>;
beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  device = await startDevice();
});
afterAll(() => device.close());

/**
 * A blob in memory is enough here, because savefile never reads the content of a folder.
 */
const folder = (name: string) => ({
  id: '',
  name,
  contentType: 'application/dir',
  blob: new Blob([]),
});
/**
 * The content must come as a file, since ensureStored refuses any other blob.
 */
const bytes = async (name: string, content: string) => ({
  id: '',
  name,
  contentType: UNKNOWN_TYPE,
  blob: await fileOf(content),
});

test('what others share as the folder of boards counts only where there is no other', async () => {
  const { drive } = device.open('google');
  const shared = (id: string, sharedAt = 1) =>
    new Dir({ api: drive, id, name: 'PlimBoards', sharedAt });
  const folderAmong = async (...files: Dir[]) => {
    // The method is fetched from the prototype because the next statement shadows it on the
    // instance; calling drive.opendir from the replacement would recurse without end.
    const { opendir } = Object.getPrototypeOf(drive);
    drive.opendir = async (dir, options) =>
      dir.id === 'root' ? { files } : opendir.call(drive, dir, options);
    return (await new IndexFiles(drive).rootDir).id;
  };
  expect(await folderAmong(shared('a'))).toBe('a');
  // The own folder stands between two shared ones, so neither taking the first nor taking the last
  // would pass.
  expect(await folderAmong(shared('a'), shared('own', 0), shared('b'))).toBe('own');
});

describe.each(Object.values(providerApps))('%s', (provider) => {
  // The filter names the type that bytes() gives its files, so that listings include them.
  const open = () => device.open(provider, { mimeTypeFilter: [UNKNOWN_TYPE] });
  type Drive = ReturnType<typeof open>['drive'];

  // Follows the page tokens until a page brings none; the first request goes out without one.
  async function listAll(drive: Drive, dir: Dir = drive.rootDir) {
    const files: (Dir | RFile)[] = [];
    let pageToken: string | undefined;
    do {
      const page = await drive.opendir(dir, { pageToken, noNeedThumbnail: true });
      files.push(...page.files);
      pageToken = page.pageToken;
    } while (pageToken);
    return files;
  }

  test('keeps folders and files', async () => {
    const { drive } = open();
    const plans = await drive.savefile(drive.rootDir.id, folder('Plans'));
    // Umlaut, space, ampersand, percent sign, hash and quotes each need care in some address,
    // query or header.
    const name = "Höhe & 100 % #1 'neu'";
    const file = await drive.savefile(plans.id, await bytes(name, 'first'));
    await drive.updatefile(file.id, await bytes(name, 'second'), plans.id);

    const [listedFolder, ...others] = await listAll(drive);
    expect(listedFolder).toBeInstanceOf(Dir);
    // The empty rest shows that the file went into the folder and not beside it.
    expect([listedFolder?.name, others]).toEqual(['Plans', []]);
    const [listed] = await listAll(drive, listedFolder as Dir);
    // 'first' has 5 bytes and 'second' 6, so the size tells that the replacement is listed, under
    // the same identifier.
    expect(listed).toMatchObject({ id: file.id, name, size: 6 });
    const { blob } = await (listed as RFile).open();
    expect(await readBlobAsString(blob)).toBe('second');

    const copyId = await drive.copyfile(plans.id, file.id, 'copy');
    await drive.deletefile(file.id);
    expect((await listAll(drive, listedFolder as Dir)).map(({ id }) => id)).toEqual([copyId]);
  });

  test('lists a large folder page by page', async () => {
    const { drive, files } = open();
    // Put straight into the device's store, which spares 2100 uploads. A page lost or listed twice
    // would change the count.
    for (let i = 0; i < 2100; i += 1)
      files.add({ name: `f${i}`, parentId: '', bytes: Buffer.of() });
    expect(await listAll(drive)).toHaveLength(2100);
  });

  test('takes a large file in pieces, also when answers get lost', async () => {
    const { drive, files } = open();
    // 4 × 5,500,000 makes 22,000,000 bytes, well above SINGLE_UPLOAD_LIMIT; pieces of
    // UPLOAD_CHUNK_SIZE would be three.
    const content = 'plim'.repeat(5_500_000);
    const path = `/drives/${provider === 'dropbox' ? 'dropboxContent' : provider}*`;
    if (provider === 'box') {
      device.faults.add({ kind: 'lost', method: 'PUT', path: '/drives/boxUpload/*', left: 1 });
    } else {
      device.faults.add({ kind: 'lost', method: '', path, left: 1, spared: 2 });
    }
    const { id } = await drive.savefile(drive.rootDir.id, await bytes('large', content));
    // Compared by its end, as a drive's identifier may be longer than the one in the store.
    const stored = files.items.find((item) => id.endsWith(item.id));
    // Nothing left over means that the answer really got lost; otherwise the test would prove
    // nothing.
    expect(device.faults.all).toEqual([]);
    expect(Buffer.from(stored?.bytes ?? []).equals(Buffer.from(content))).toBe(true);

    await drive.updatefile(id, await bytes('large', `${content}!`));
    expect(stored?.bytes?.length).toBe(content.length + 1);
  });

  test('tells of a refused token after one try', async () => {
    const { drive } = open();
    // Only one request is refused, so a second try would succeed and the expected rejection would
    // not come.
    device.faults.add({ kind: 'expired', method: '', path: `/drives/${provider}*`, left: 1 });
    await expect(drive.opendir(drive.rootDir)).rejects.toMatchObject({
      isAppNotAuthenticated: true,
    });
  });

  test.each(['text', 'error', 'busy', 'cut'] as const)(
    'a listing answered with %s is no empty folder',
    async (kind) => {
      const { drive } = open();
      // Without a limit the fault outlasts the three tries of the requester, and must be cleared
      // for the tests that follow.
      device.faults.add({ kind, method: '', path: `/drives/${provider}*`, left: undefined });
      onTestFinished(() => device.faults.clear());
      await expect(drive.opendir(drive.rootDir)).rejects.toThrow();
    },
  );

  // One size lies below SINGLE_UPLOAD_LIMIT and one above UPLOAD_CHUNK_SIZE, to cover short and
  // long uploads.
  test.each([1, 21_000_000])(
    'replaces and deletes %i bytes only as they are known',
    async (size) => {
      const { drive } = open();
      const plans = (await drive.savefile(drive.rootDir.id, folder('Plans'))) as Dir;
      const folderId = plans.id;
      const content = (letter: string) => bytes('list', letter.repeat(size));
      const first = (await drive.savefile(folderId, await content('a'))) as RFile;
      const [listed] = await listAll(drive, plans);
      expect((listed as RFile).revision).toBe(first.revision);

      // Unless told otherwise it expects the first revision: that holds for 'b', but is outdated
      // for 'c'.
      const replace = async (letter: string, revision = first.revision) =>
        drive.updatefile(first.id, { ...(await content(letter)), revision }, folderId);
      const second = await replace('b');
      expect(second.revision).not.toBe(first.revision);
      await expect(replace('c')).rejects.toBe('conflict_file');
      await replace('d', second.revision);
      await drive.updatefile(first.id, { name: 'elsewhere' }, folderId);
      // The second revision was valid until 'd' replaced it, so both this and the deletion below
      // must fail.
      await expect(replace('e', second.revision)).rejects.toBe('conflict_file');
      const outdated = { name: 'list', revision: second.revision };
      await expect(drive.deletefile(first.id, outdated)).rejects.toBe('conflict_file');
      const found = await listAll(drive, plans);
      // A single file that begins with 'd' shows that the refused writes neither got through nor
      // left a second file.
      expect(found).toHaveLength(1);
      const { blob } = await (found[0] as RFile).open();
      expect((await readBlobAsString(blob)).slice(0, 1)).toBe('d');
      // The listed entry serves as the KnownFile, with its current name and revision.
      await drive.deletefile(first.id, found[0] as RFile);
      expect(await listAll(drive, plans)).toEqual([]);
    },
  );

  test('leaves a file alone that others have changed during a long upload', async () => {
    const { drive, files } = open();
    const large = await bytes('large', 'a'.repeat(21_000_000));
    const { id, revision } = (await drive.savefile(drive.rootDir.id, large)) as RFile;
    const stored = files.items.find((item) => id.endsWith(item.id));
    let count = 0;
    // The device's list of requests serves as a hook: the count starts after the first upload, and
    // at the fourth request of the replacement somebody else's change is played in.
    const watch = vi.spyOn(device.requests, 'push').mockImplementation(() => {
      count += 1;
      // The upload has begun, and isn't at its end.
      if (stored && count === 4) files.change(stored, { bytes: Buffer.of(1) });
      return count;
    });
    onTestFinished(() => watch.mockRestore());
    const replacing = drive.updatefile(id, { ...large, revision }, drive.rootDir.id);
    await expect(replacing).rejects.toBe('conflict_file');
    // The single foreign byte is still there, not the 21,000,000 of the upload.
    expect(stored?.bytes).toHaveLength(1);
  });

  // Google Drive lets several files in a folder share a name, so there is no such refusal to
  // expect.
  test.skipIf(provider === 'google')('takes a new file only where there is none', async () => {
    const { drive } = open();
    const save = async (content: string) =>
      drive.savefile(drive.rootDir.id, { ...(await bytes('list', content)), mustBeNew: true });
    await save('first');
    await expect(save('second')).rejects.toBe('conflict_file');
    // Even the same content again must be refused, not taken for a repeated upload that succeeded.
    await expect(save('first')).rejects.toBe('conflict_file');
  });

  test.skipIf(provider === 'google')('refuses a name that is taken', async () => {
    const { drive } = open();
    const { id } = await drive.savefile(drive.rootDir.id, await bytes('new', 'n'));
    await drive.savefile(drive.rootDir.id, await bytes('old', 'o'));
    // The capitals check that a name counts as taken whatever its case.
    const renaming = drive.updatefile(id, { name: 'OLD' }, drive.rootDir.id);
    await expect(renaming).rejects.toBe('conflict_file');
    await drive.updatefile(id, { name: 'newer' }, drive.rootDir.id);
  });
});
