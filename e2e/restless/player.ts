import { type Device, type DeviceKind, openDevice } from '../device.ts';
import { Network } from '../network.ts';
import { servicePage } from '../service.ts';
import { controlsOf, press } from './controls.ts';

/** Somebody with a device, and all that went wrong there. */
export interface Player extends Device {
  /** Names the device in a story. */
  readonly name: string;
  readonly kind: DeviceKind;
  readonly owner: string;
  /** Who uses it now. */
  email: string;
  readonly network: Network;
  /** Sentences in which the device said that something failed, and when. */
  readonly failures: { text: string; at: number }[];
}

export async function openPlayer(name: string, kind: DeviceKind, email: string): Promise<Player> {
  const device = await openDevice(kind);
  const { context, page } = device;
  const network = await Network.of(context);
  const failures: Player['failures'] = [];
  await context.exposeBinding('tellFailure', (_source, text: string) => {
    failures.push({ text, at: Date.now() });
  });
  await context.addInitScript(watchFailures);
  page.on('filechooser', () => {});
  await page.reload();
  const player = { ...device, name, kind, owner: email, email, network, failures };
  await signIn(player);
  return player;
}

/** Tells of each sentence about a failure as soon as it is on the screen. */
function watchFailures(): void {
  const tell = (node: Node) => {
    const text = node.textContent ?? '';
    if (text.length < 200 && /couldn.t/i.test(text)) {
      (window as unknown as { tellFailure(text: string): void }).tellFailure(text);
    }
  };
  const observe = () =>
    new MutationObserver((changes) => {
      for (const { addedNodes } of changes) for (const node of addedNodes) tell(node);
    }).observe(document.body, { childList: true, subtree: true });
  if (document.body) observe();
  else addEventListener('DOMContentLoaded', observe);
}

/** Opens the mails to this address, as from any other device; several may wait for theirs. */
export async function openMails(email: string): Promise<void> {
  const reply = await fetch(`${servicePage}/dev-tools/mails`);
  const { mails } = (await reply.json()) as { mails: { to: string; link: string }[] };
  await Promise.all(mails.filter(({ to }) => to === email).map(({ link }) => fetch(link)));
}

export async function signIn(player: Player): Promise<void> {
  const { page, email } = player;
  const names = (await controlsOf(page)).map(({ name }) => name);
  if (!names.includes('Email address') && player.kind !== 'ipad') {
    await press(page, 'Sign in with Email');
  }
  await page.getByRole('textbox', { name: 'Email address' }).fill(email);
  await press(page, 'Continue');
  await openMails(email);
  await homeMark(player).waitFor();
}

/** Signs out, wherever that can be done. */
export async function signOut(player: Player): Promise<void> {
  const { page, kind } = player;
  await press(page, kind === 'ipad' ? 'Your account' : 'Menu');
  await press(page, /^Sign out$/i);
  await press(page, /^Sign out$/i);
}

/** What stands on the home, and nowhere else. */
export const homeMark = ({ page, kind }: Pick<Player, 'page' | 'kind'>) =>
  page.getByRole('button', { name: kind === 'ipad' ? 'Your account' : 'Menu', exact: true });

const MOST_STEPS_HOME = 12;

/** Names of the ways out of whatever stands open, the best first. */
const waysOut = [
  /^(Back to the canvases|Exit|Back)$/,
  /^(Cancel|Close|Not now|Got it|Skip|Done|OK|Later)$/i,
];

/** Leaves whatever is open, as somebody would who has lost the way. Says whether that led home. */
export async function goHome(player: Player): Promise<boolean> {
  const { page } = player;
  for (let step = 0; step < MOST_STEPS_HOME; step += 1) {
    const controls = await controlsOf(page);
    const isHome = controls.some(({ name }) =>
      player.kind === 'ipad' ? name === 'Your account' : name === 'Menu',
    );
    if (isHome) return true;
    if (controls.some(({ name }) => name === 'Email address' || name === 'Sign in with Email')) {
      await signIn(player);
      return true;
    }
    const way = waysOut.flatMap((names) => controls.filter(({ name }) => names.test(name)))[0];
    if (way) await page.mouse.click(way.x, way.y);
    else await page.keyboard.press('Escape');
    await page.waitForTimeout(600);
  }
  return false;
}

/** Gives the device back to whom it belongs. */
export async function takeBack(player: Player): Promise<void> {
  if (player.email === player.owner) return;
  await goHome(player);
  await signOut(player);
  player.email = player.owner;
  await signIn(player);
}
