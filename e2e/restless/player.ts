import { type Device, type DeviceKind, openDevice } from '../device.ts';
import { Network } from '../network.ts';
import { servicePage } from '../service.ts';
import { keepFromAvoided } from './avoided.ts';
import { controlsOf, press } from './controls.ts';
import { readUntil } from './patience.ts';
import { followWords, type Words } from './words.ts';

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
  /** When somebody asked to sign out. */
  readonly farewells: number[];
  readonly words: Words;
  /** Links that were copied here, the newest last. */
  readonly links: { address: string; email: string }[];
}

export async function openPlayer(name: string, kind: DeviceKind, email: string): Promise<Player> {
  const device = await openDevice(kind);
  const { context, page } = device;
  const network = await Network.of(context);
  const failures: Player['failures'] = [];
  await context.exposeBinding('tellFailure', (_source, text: string) => {
    failures.push({ text, at: Date.now() });
  });
  const farewells: number[] = [];
  await context.exposeBinding('tellFarewell', () => void farewells.push(Date.now()));
  const links: Player['links'] = [];
  await context.exposeBinding('tellCopy', (_source, address: string) => {
    if (address.startsWith('http')) links.push({ address, email: player.email });
  });
  const words = await followWords(context, page);
  await context.addInitScript(watchFailures);
  await context.addInitScript(watchFarewells);
  await context.addInitScript(watchCopies);
  await keepFromAvoided(context);
  page.on('filechooser', () => {});
  const player: Player = {
    ...{ ...device, name, kind, owner: email, email },
    ...{ network, failures, farewells, words, links },
  };
  await page.reload();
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
      for (const { type, target, addedNodes } of changes) {
        // One message may take the place of another.
        for (const node of type === 'characterData' ? [target] : addedNodes) tell(node);
      }
    }).observe(document.body, { childList: true, subtree: true, characterData: true });
  if (document.body) observe();
  else addEventListener('DOMContentLoaded', observe);
}

function watchFarewells(): void {
  const tell = ({ target }: Event) => {
    const pressed = target instanceof Element && target.closest('button, [role]');
    if (!pressed || !/^sign out$/i.test(pressed.textContent.trim())) return;
    (window as unknown as { tellFarewell(): void }).tellFarewell();
  };
  addEventListener('pointerdown', tell, { capture: true });
}

/** All devices of a story have one clipboard, in which the next copy takes the place of this one. */
function watchCopies(): void {
  const { clipboard } = navigator;
  if (!clipboard) return;
  clipboard.writeText = async (text) => {
    (window as unknown as { tellCopy(text: string): void }).tellCopy(text);
  };
}

/** Answers the mails to this address, as from any other device; several may wait for theirs. */
export async function openMails(email: string): Promise<void> {
  const reply = await fetch(`${servicePage}/dev-tools/mails`);
  const { mails } = (await reply.json()) as { mails: { to: string; link: string }[] };
  const links = mails.filter(({ to }) => to === email).map(({ link }) => link);
  const signIns = links.filter((link) => link.includes('/sign-in/'));
  await Promise.all(signIns.map((link) => fetch(link, { method: 'POST' })));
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
  await page.getByRole('button', { name: homeMark(player), exact: true }).waitFor();
}

/** Signs out, from the home. */
export async function signOut(player: Player): Promise<void> {
  const { page, kind } = player;
  await press(page, homeMark(player));
  await press(page, /^Sign out$/i);
  // Phones ask whether that is meant.
  if (kind !== 'ipad') await press(page, /^Sign out$/i);
  const signIn = kind === 'ipad' ? 'Email address' : 'Sign in with Email';
  await readUntil(
    async () => (await controlsOf(page)).some(({ name }) => name === signIn),
    Boolean,
  );
}

/** What stands on the home, and nowhere else. */
const homeMark = ({ kind }: Player) => (kind === 'ipad' ? 'Your account' : 'Menu');

/** Whether nothing lies above the home. */
export const isHome = async (player: Player): Promise<boolean> =>
  (await controlsOf(player.page)).some(({ name }) => name === homeMark(player));

const MOST_STEPS_HOME = 12;

/** Names of the ways out of whatever stands open, the best first. */
const waysOut = [
  /^(Back to the canvases|Back to sign-in|Exit|Back|Show everything again)$/,
  /^(Cancel|Close|Not now|Got it|Skip|Done|OK|Later)$/i,
];

/** Leaves whatever is open, as somebody would who has lost the way. */
export async function goHome(player: Player): Promise<void> {
  const { page } = player;
  for (let step = 0; step < MOST_STEPS_HOME; step += 1) {
    const controls = await controlsOf(page);
    const offers = (offered: string) => controls.some(({ name }) => name === offered);
    // Where canvases are being selected, they don't open.
    if (offers(homeMark(player)) && !offers('Cancel')) return;
    if (offers('Email address') || offers('Sign in with Email')) return signIn(player);
    const way = waysOut.flatMap((names) => controls.filter(({ name }) => names.test(name)))[0];
    if (way) await page.mouse.click(way.x, way.y);
    else await page.keyboard.press('Escape');
    await page.waitForTimeout(600);
  }
  const offer = (await controlsOf(page)).map(({ name }) => `“${name}”`).join(', ');
  throw new Error(`There is no way home from ${offer || 'where nothing is offered'}`);
}

/** Somebody else goes on with the device. */
export async function changeHands(player: Player, email: string): Promise<string> {
  await goHome(player);
  await signOut(player);
  player.email = email;
  await signIn(player);
  return `signs out, and ${email} signs in`;
}

const wayToSlides = ['New canvas', 'Presentations', /Import PDF$/, 'Harbour walk.pdf'];

/** Somebody else goes on with the tablet while a canvas is still being made from a file. */
export async function changeHandsInHaste(player: Player, email: string): Promise<string> {
  await goHome(player);
  const chooseSlides = async () => {
    for (const name of wayToSlides) await press(player.page, name);
    return 'chooses a PDF, ';
  };
  // Some are no longer asked what a canvas is to be.
  const choice = await chooseSlides().catch(() => '');
  return choice + (await changeHands(player, email));
}

/** Gives the device back to whom it belongs. */
export async function takeBack(player: Player): Promise<void> {
  if (player.email !== player.owner) await changeHands(player, player.owner);
}
