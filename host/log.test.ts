/*
 * Checks that PersistentLog lets go of its oldest lines and that the archive of plimModule holds
 * what earlier pages logged. Both tests retry with vi.waitFor, because append returns before its
 * line is stored.
 */
import 'fake-indexeddb/auto';
import { unzipSync } from 'fflate';
import { expect, test, vi } from 'vitest';
import { plimModule } from './application/plim';
import { FileStore } from './files/file-store';
import { PersistentLog } from './log';

test('the log of a long day keeps its newest lines alone', async () => {
  // With 20 lines kept, the log is trimmed after every second stored line (20 / 10), so the
  // hundredth leaves exactly 20.
  const log = await PersistentLog.open('long-day', 20);
  for (let line = 1; line <= 100; line++) log.append('info', `line ${line}`);
  await vi.waitFor(() => {
    const lines = log.read('info').trim().split('\n');
    expect(lines.at(-1)).toMatch(/ line 100$/);
    expect(lines).toHaveLength(20);
  });
});

test('the archive holds the logs of earlier pages and the given files', async () => {
  const files = await FileStore.open('ipad');
  await files.write('/cache/picture.png', new Blob(['picture']));
  const earlier = plimModule(files, await PersistentLog.open('ipad'));
  earlier.persistentInfoLog('first');
  earlier.persistentErrorLog('broken');
  earlier.persistentInfoLog('second');

  const archive = await vi.waitFor(async () => {
    // Each try opens the log anew, as a later page would, until the line appended last has been
    // stored.
    const later = plimModule(files, await PersistentLog.open('ipad'));
    const path = await later.combineLogFilesToZip(['', '/cache/picture.png']);
    const content = unzipSync(new Uint8Array(await files.read(path).arrayBuffer()));
    const texts = Object.entries(content).map(([name, data]) => [
      name,
      Buffer.from(data).toString(),
    ]);
    expect(texts[0]?.[1]).toContain('second');
    return Object.fromEntries(texts);
  });
  // Anchored at both ends, so the line of the other kind can't have slipped in; each line starts
  // with its time in UTC.
  expect(archive['info.log']).toMatch(/^\S+Z first\n\S+Z second\n$/);
  expect(archive['error.log']).toMatch(/^\S+Z broken\n$/);
  expect(archive['picture.png']).toBe('picture');
});
