/*
 * Turns the page into the host that the script expects: start does the steps, and startHost puts
 * the message of a failure on the page. The device chosen from the page's address sets the
 * platform and names the stores of files, log and boards. One canvas engine is shared by the
 * sockets, the native modules and the views, so it exists before them. The runtime is imported
 * first, so that modules evaluated after it find its globals.
 */
import './toolkit/runtime';
import type { ComponentType } from 'react';
import { NativeModules } from 'react-native';
import { startLinks } from './application/links';
import { showSplash } from './application/splash';
import { CanvasEngine } from './canvas/engine';
import { Pages } from './canvas/pages';
import { chooseDevice } from './device';
import { FileStore } from './files/file-store';
import { formDataWithFiles } from './files/form-files';
import { PersistentLog } from './log';
import { hostModules } from './modules';
import { withDetours } from './network/detours';
import { withDeviceName } from './network/device-name';
import { numberedSockets } from './network/numbered-socket';
import { BoardDatabase } from './offline/board-database';
import { showPhoneFrame } from './phone-frame';
import { pressBack } from './toolkit/back-handler';
import { setFileAddresses } from './toolkit/image';
import { nativeViews } from './toolkit/native-parts';
import { setDevicePlatform } from './toolkit/platform';
import { keepPresses } from './toolkit/presses';
import { hostViews } from './views';

/**
 * Makes the page a native host. It must be done before the script loads, which reads its device and
 * asks for native modules at once.
 */
export async function startHost(): Promise<void> {
  try {
    await start();
  } catch (error) {
    document.body.textContent = error instanceof Error ? error.message : String(error);
    // Thrown on so that whoever awaits startHost doesn't take the host for ready.
    throw error;
  }
}

async function start(): Promise<void> {
  const device = chooseDevice(window.location.href);
  // A promise that never settles holds startHost here, so nothing that awaits it goes on in a page
  // that only shows the frame.
  if (showPhoneFrame(device)) return new Promise(() => {});
  // Fonts and screen readers go by it.
  document.documentElement.lang = `${device.language}-${device.country}`;
  showSplash();
  setDevicePlatform(device.platform);

  const [files, log] = await Promise.all([
    FileStore.open(device.name),
    PersistentLog.open(device.name),
  ]);
  setFileAddresses((path) => files.addressOf(path));
  globalThis.FormData = formDataWithFiles(files);
  // Bound before the global is replaced, so the wrappers end in the earlier fetch instead of
  // calling themselves.
  const send = withDeviceName(globalThis.fetch.bind(globalThis));
  globalThis.fetch = withDetours(send, globalThis.__PLIM_DETOURS__ ?? {});

  const database = new BoardDatabase(device.name);
  const canvas = new CanvasEngine(new Pages(database));
  // On Android the application doesn't hand its live socket over: the canvas has to find it.
  const isFound = device.platform.os === 'android';
  globalThis.WebSocket = numberedSockets((socket) => isFound && canvas.pages.listen(socket));
  Object.assign(NativeModules, hostModules(device, { files, log, database, canvas }));
  for (const [name, view] of Object.entries(hostViews(canvas))) {
    nativeViews.set(name, view as ComponentType<object>);
  }

  startLinks(device.name);
  keepPresses();
  if (device.platform.os === 'android') {
    window.addEventListener('keydown', ({ key }) => key === 'Escape' && pressBack());
  }
}
