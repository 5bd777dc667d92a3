import '../host/toolkit/globals';
import 'fake-indexeddb/auto';
import { netDriveApi, type ProviderApp, providerApps, TokenSource } from '#core';
import { FileBlob } from '#native/device/file-blob';
import { buildSettings } from '../core/base/server/build-settings';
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

console.debug = () => {};
const standIns = await startDrives();
const files = await FileStore.open('bench');
installModules({ FileSystem: fileSystem(files), FileTransfer: fileTransfer(files) });

/** What the client has asked, to be asked again without it. */
let requests: [address: string, options?: RequestInit][] = [];
const send = globalThis.fetch;
const noted: typeof fetch = (address, options) => {
  requests.push([String(address), options]);
  return send(address, options);
};
globalThis.fetch = withDetours(noted, detoursTo(buildSettings, standIns.url));

async function time(work: () => Promise<unknown>): Promise<number> {
  const start = performance.now();
  await work();
  return performance.now() - start;
}

async function repeatBare(): Promise<void> {
  for (const [address, options] of requests) {
    await (await send(address, { ...options, signal: null })).text();
  }
}

/** The client's time beside that of its requests alone. */
async function compare(work: () => Promise<unknown>): Promise<string> {
  const rounds = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    requests = [];
    rounds.push({ client: await time(work), bare: await time(repeatBare) });
  }
  const client = median(rounds.map((each) => each.client)).toFixed(0);
  const bare = median(rounds.map((each) => each.bare)).toFixed(0);
  return `${client.padStart(5)} ms, its ${requests.length} requests alone ${bare.padStart(5)} ms`;
}

function open(provider: ProviderApp) {
  const { files: stored, accessToken } = standIns.connect(provider);
  const tokens = new TokenSource(async () => ({ accessToken, expiry: Date.now() + 3_600_000 }));
  return { stored, drive: new cloudDrives[provider](tokens, { provider }) };
}

for (const provider of Object.values(providerApps)) {
  const { stored, drive } = open(provider);
  for (let index = 0; index < ENTRIES; index += 1) {
    const name = `Minutes of the meeting ${index}.pdf`;
    stored.add({ name, parentId: ROOT, bytes: Buffer.of(1), type: 'application/pdf' });
  }
  const listing = await compare(async () => {
    const listed = await netDriveApi.openDir(drive.rootDir, { noNeedThumbnail: true });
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
    count += 1;
    const file = { id: '', name: `large ${count}`, contentType: blob.type, blob };
    await drive.savefile(drive.rootDir.id, file);
  });
  console.log(`${provider.padEnd(8)} 100 MB up     ${upload}`);
}
standIns.close();
process.exit(0);
