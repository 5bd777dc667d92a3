import 'fake-indexeddb/auto';
import { setTimeout as delay } from 'node:timers/promises';
import { type RunningService, startService } from '../service/index.ts';
import { command } from './command.ts';
import { Device } from './devices/device.ts';
import type { DeviceKind } from './devices/host-modules.ts';
import { readSettings, withStandIn } from './settings.ts';

const EMAIL = 'maya@harbour.example';
const BOARD = 'Summer in the north';

const devices: readonly (DeviceKind & { readonly bundle: string; readonly views: string })[] = [
  {
    ...{ name: 'iPad', isPad: true, isIos: true, window: { width: 1366, height: 1024 } },
    ...{ bundle: 'dist/plim.ios.js', views: 'plim-canvas plim-toast-window' },
  },
  {
    ...{ name: 'iPhone', isPad: false, isIos: true, window: { width: 390, height: 844 } },
    ...{ bundle: 'dist/plim.ios.js', views: 'plim-canvas' },
  },
  {
    ...{ name: 'Android', isPad: false, isIos: false, window: { width: 412, height: 892 } },
    ...{ bundle: 'dist/plim.android.js', views: 'plim-canvas' },
  },
];

/** Only what hangs is to end here: a busy machine may take its time. */
const PATIENCE = 60_000;

async function until(what: string, isDone: () => boolean | Promise<boolean>): Promise<void> {
  for (const end = Date.now() + PATIENCE; !(await isDone()); await delay(50)) {
    if (Date.now() > end) throw new Error(`${what} takes too long.`);
  }
}

/** Answers the newest mail, once there are so many. */
async function openMail({ url }: RunningService, count: number): Promise<void> {
  let mails: { readonly link: string }[] = [];
  await until('The mail', async () => {
    ({ mails } = await (await fetch(`${url}/dev-tools/mails`)).json());
    return mails.length === count;
  });
  await fetch(mails[0]?.link ?? '', { method: 'POST' });
}

/** Signs in and opens a board, as somebody does who has got the device just now. */
async function use(device: Device, isPad: boolean, signIn: () => Promise<void>) {
  const { screen, canvas } = device;
  await until('The start', () => device.isShown);
  if (!isPad) await screen.press('Sign in with Email');
  await screen.type('Email address', EMAIL);
  await screen.press('Continue');
  await signIn();
  await screen.press(BOARD);
  // On phones that only shows which pages the board has.
  if (!isPad) await screen.press('Page 1');
  await until('Opening the board', () => canvas.showsBoard);
}

await command(async () => {
  const service = await startService({ port: 0, quiet: true });
  const settings = withStandIn(readSettings(), service.url);
  for (const [index, { bundle, views, ...kind }] of devices.entries()) {
    const { name, isPad } = kind;
    const device = new Device(kind);
    await device.load(bundle, settings);
    const registered = device.rootViews.join(' ');
    if (registered !== views)
      throw new Error(`${name}: registered "${registered}", not "${views}".`);
    if (device.stores !== 2) throw new Error(`${name}: ${device.stores} state stores, not 2.`);
    device.draw();
    const signIn = () => openMail(service, index + 1);
    await Promise.race([use(device, isPad, signIn), device.failing]).catch(({ message }) => {
      throw new Error(`${name}: ${message}`);
    });
    console.log(`${name}: starts, signs in, shows the home and opens a board`);
  }
  // Whatever the scripts go on with in the background does not matter here.
  process.exit(0);
});
