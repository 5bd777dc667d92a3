/*
 * Measures what the drive clients cost on top of their network traffic, against local servers for
 * each provider. The first two parts list a large folder and upload a large file; compare runs the
 * client, records its requests through the replaced fetch, and then sends the same requests bare.
 * The last part adds a delay to each request and counts what opening and saving a canvas ask of
 * the drive. The parts share the requests list and the global fetch and setTimeout, so they must
 * run one after another, and the delays must come last.
 */
import '../host/toolkit/globals';
import 'fake-indexeddb/auto';
import {
  DriveApi,
  DriveMimeTypeFilter,
  EventBus,
  netDriveApi,
  type ProviderApp,
  providerApps,
  TokenSource,
} from '#core';
import { FileBlob } from '#native/device/file-blob';
import type { BusEvents } from '../core/base/events/event-bus';
import { buildSettings } from '../core/base/server/build-settings';
import { storeOf } from '../core/drives/boards/testing/storage';
import { cloudDrives } from '../core/drives/drive-classes';
import { FileStore } from '../host/files/file-store';
import { fileSystem } from '../host/files/file-system';
import { fileTransfer } from '../host/files/file-transfer';
import { withDetours } from '../host/network/detours';
import { installModules } from '../host/testing';
import { detoursTo } from '../scripts/settings';
import { ROOT } from '../service/records/drive-files';
import { startDrives } from '../service/testing/drives';
import { median } from './median';

const ENTRIES = 5000;
const FILE_SIZE = 100 * 1024 * 1024;
const ROUNDS = 5;

// Logging by the clients would cost time and clutter the figures.
console.debug = () => {};
console.info = () => {};
const standIns = await startDrives();
const files = await FileStore.open('bench');
installModules({ FileSystem: fileSystem(files), FileTransfer: fileTransfer(files) });

/** What the client has asked, to be asked again without it. */
let requests: [address: string, options?: RequestInit][] = [];
/**
 * Kept from before fetch is replaced. Bare repeats go through it, so they aren't recorded;
 * otherwise repeatBare would lengthen the very list it walks through.
 */
const send = globalThis.fetch;
const noted: typeof fetch = (address, options) => {
  requests.push([String(address), options]);
  return send(address, options);
};
// The recorder sits inside the detours, so it notes requests as withDetours hands them on, and
// they can be repeated without it.
globalThis.fetch = withDetours(noted, detoursTo(buildSettings, standIns.url));

async function time(work: () => Promise<unknown>): Promise<number> {
  const start = performance.now();
  await work();
  return performance.now() - start;
}

async function repeatBare(): Promise<void> {
  for (const [address, options] of requests) {
    // The client's signal may have been aborted by now, which would end the repeat at once.
    // Reading the text makes the time include the whole answer.
    await (await send(address, { ...options, signal: null })).text();
  }
}

/** The client's time beside that of its requests alone. */
async function compare(work: () => Promise<unknown>): Promise<string> {
  const rounds = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    // Emptied before each round, so that the bare run repeats just what the client asked in this
    // one. The client has to go first, since its run fills the list.
    requests = [];
    rounds.push({ client: await time(work), bare: await time(repeatBare) });
  }
  const client = median(rounds.map((each) => each.client)).toFixed(0);
  const bare = median(rounds.map((each) => each.bare)).toFixed(0);
  // The times are medians of all rounds, but the number of requests is that of the last round.
  return `${client.padStart(5)} ms, its ${requests.length} requests alone ${bare.padStart(5)} ms`;
}

function open(provider: ProviderApp, mimeTypeFilter?: readonly string[]) {
  const { files: stored, accessToken } = standIns.connect(provider);
  // The token is good for another hour, so that it doesn't expire in the middle of a measurement.
  const tokens = new TokenSource(async () => ({ accessToken, expiry: Date.now() + 3_600_000 }));
  return { stored, drive: new cloudDrives[provider](tokens, { provider, mimeTypeFilter }) };
}

for (const provider of Object.values(providerApps)) {
  const { stored, drive } = open(provider);
  for (let index = 0; index < ENTRIES; index += 1) {
    const name = `Minutes of the meeting ${index}.pdf`;
    stored.add({ name, parentId: ROOT, bytes: Buffer.of(1), type: 'application/pdf' });
  }
  const listing = await compare(async () => {
    const listed = await netDriveApi.openDir(drive.rootDir, { noNeedThumbnail: true });
    // A listing that stopped after some of its pages would look fast, so a wrong number of entries
    // ends the run.
    if (listed.files.length !== ENTRIES) throw new Error(`${listed.files.length} entries listed`);
  });
  console.log(`${provider.padEnd(8)} ${ENTRIES} entries ${listing}`);
}

const path = `${files.cacheDirectory}/large`;
await files.write(path, new Blob([new Uint8Array(FILE_SIZE).fill(7)]));
for (const provider of Object.values(providerApps)) {
  const { drive } = open(provider);
  let count = 0;
  // Asked again, the drive reads the pieces to their end before it refuses them.
  const upload = await compare(async () => {
    const blob = await FileBlob.open(path, 'application/octet-stream');
    // Gives the file a new name in each round, so that no upload meets one of the same name from
    // the round before.
    count += 1;
    const file = { id: '', name: `large ${count}`, contentType: blob.type, blob };
    await drive.savefile(drive.rootDir.id, file);
  });
  console.log(`${provider.padEnd(8)} 100 MB up     ${upload}`);
}

/** Milliseconds that each request to a drive takes on the way. */
const DISTANCE = 100;
/** Changes are gathered for ten seconds before they go up, which is no part of the saving. */
const wait = globalThis.setTimeout;
// Just a delay of exactly 10,000 ms becomes 0; others pass unchanged. The code below that needs a
// real delay calls wait directly.
globalThis.setTimeout = ((work: () => void, time = 0) =>
  wait(work, time === 10_000 ? 0 : time)) as typeof setTimeout;
const far: typeof fetch = async (...request) => {
  await new Promise((resolve) => wait(resolve, DISTANCE));
  return noted(...request);
};
// Replaces the earlier fetch. The delay comes before the request is noted and sent, so three
// requests in a row cost at least 300 ms, while three at once cost about 100 ms.
globalThis.fetch = withDetours(far, detoursTo(buildSettings, standIns.url));

/** What the user waits for, and how often the drive is asked for that. */
async function count(work: () => Promise<unknown>): Promise<string> {
  requests = [];
  const spent = await time(work);
  return `${String(requests.length).padStart(2)} requests ${spent.toFixed(0).padStart(5)} ms`;
}

const hears = <Name extends 'on_drive_board_loaded' | 'board_sync_state'>(
  name: Name,
  fits: (...event: BusEvents[Name]) => boolean,
) =>
  new Promise<void>((resolve) => {
    // Takes itself off the bus after the first event that fits, so that it can't answer for a
    // later canvas.
    const listen = (...event: BusEvents[Name]) => {
      if (!fits(...event)) return;
      EventBus.default.removeListener(name, listen);
      resolve();
    };
    EventBus.default.addListener(name, listen);
  });

for (const source of Object.values(providerApps)) {
  const { drive: netDrive } = open(source, DriveMimeTypeFilter);
  const startTablet = () =>
    new DriveApi({ userId: 'maya', offlineModule: storeOf(new Map(), source), netDrive });
  // One tablet makes the board and closes. The next starts with an empty store of its own, so it
  // has to get the board from the drive.
  const first = startTablet();
  await first.listFolders();
  const { boardId } = await first.createBoard({ boardName: 'Garden' });
  first.close();

  const tablet = startTablet();
  await tablet.listFolders();
  const opened = await count(async () => {
    // The listener must be on the bus before the request is emitted, or an early answer would be
    // missed and the wait would not end.
    const isOpen = hears('on_drive_board_loaded', () => true);
    const isNoted = tablet.updateBoard({ boardId, openAt: new Date().toISOString() });
    EventBus.default.emit('request_load_drive_board', { boardId, source });
    await Promise.all([isOpen, isNoted]);
  });
  const saved = await count(async () => {
    const isSaved = hears('board_sync_state', (state) => state === 'done');
    EventBus.default.emit('notify_board_update', { boardId, source });
    await isSaved;
  });
  tablet.close();
  console.log(`${source.padEnd(8)} a canvas opened ${opened}, saved ${saved}`);
}
standIns.close();
// Ends the process even if timers or connections are still open.
process.exit(0);
