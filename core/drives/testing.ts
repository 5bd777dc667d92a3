import 'fake-indexeddb/auto';
import { vi } from 'vitest';
import { FileBlob } from '#native/device/file-blob';
import { fileSystem as device } from '#native/device/file-system';
import { FileStore } from '../../host/files/file-store';
import { fileSystem } from '../../host/files/file-system';
import { fileTransfer } from '../../host/files/file-transfer';
import { withDetours } from '../../host/network/detours';
import { installModules } from '../../host/testing';
import { detoursTo } from '../../scripts/settings';
import { startDrives } from '../../service/testing/drives';
import { TokenSource } from '../base/async/token-source';
import { getCachePath } from '../base/files/cache-paths';
import { buildSettings } from '../base/server/build-settings';
import type { ProviderApp } from '../model/drives/providers';
import type { NetDriveSetupConfig } from './contract/net-drive-interface';
import { cloudDrives } from './drive-classes';
import { DriveMimeTypeFilter } from './file-types/filters';

/** Gives the test a device's files, and leads its requests to drives to the stand-ins there. */
export async function installDevice(standInUrl: string, send = globalThis.fetch) {
  const files = await FileStore.open('drives');
  installModules({ FileSystem: fileSystem(files), FileTransfer: fileTransfer(files) });
  // The default for send was read when the call began, before this line replaces the global, so
  // the detour ends in the earlier fetch and not in itself. The stub stays until Vitest's stubbed
  // globals are undone.
  vi.stubGlobal('fetch', withDetours(send, detoursTo(buildSettings, standInUrl)));
}

/**
 * The default filter applies only when config is left out. An empty object, such as open in
 * startDevice passes by default, means no filter.
 */
export function openDrive(
  provider: ProviderApp,
  accessToken: string,
  config: Partial<NetDriveSetupConfig> = { mimeTypeFilter: DriveMimeTypeFilter },
) {
  // One hour from now, worked out once: a later refresh gives the same token with the same expiry.
  const expiry = Date.now() + 3_600_000;
  const tokens = new TokenSource(async () => ({ accessToken, expiry }));
  // Set by hand because this token source, unlike the one in the setup task, never asks a service
  // for the account. Different tokens give different accounts.
  tokens.account = `${accessToken}@harbour.example`;
  return new cloudDrives[provider](tokens, { provider, ...config });
}

/** Drives that the test can look into. */
export async function startDevice() {
  const standIns = await startDrives();
  await installDevice(standIns.url);
  return {
    ...standIns,
    /** A drive that is empty, and what is really on it. */
    open(provider: ProviderApp, config: Partial<NetDriveSetupConfig> = {}) {
      // Connects anew on each call; the files and the token come from the same connection, so the
      // test sees what this drive changes.
      const { files, accessToken } = standIns.connect(provider);
      return { files, drive: openDrive(provider, accessToken, config) };
    },
  };
}

export async function fileOf(content: string, type = 'application/octet-stream') {
  const path = getCachePath();
  // The text must be written before the path is opened as a blob.
  await device.writeText(path, content);
  return FileBlob.open(path, type);
}
