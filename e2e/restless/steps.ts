import { SeededRandom } from '#core/testing/seeded-random';
import { drag } from '../canvas.ts';
import { type Control, controlsOf } from './controls.ts';
import { openMails, type Player, signOut } from './player.ts';

/** Leads to other sites, or takes from the user the only means to go on. */
const avoided =
  /^(Continue with|Sign in with (?!Email)|Join with SSO|Terms|Privacy|Upgrade|Manage workspace|Manage$|Disconnect|Delete( my| your)? account|Help|Contact)|window/i;

/** Where nothing but the canvas lies on a tablet. */
const free = { left: 350, top: 120, width: 650, height: 700 };

/**
 * One of them by chance, and most often the same one when others have come or gone: so a story goes the
 * same way again although answers come a little earlier or later.
 */
function choose(controls: readonly Control[], seed: number): Control | undefined {
  const weigh = ({ role, name }: Control) =>
    new SeededRandom(
      [...role, ...name].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) | 0, seed),
    ).next();
  const weights = new Map(controls.map((control) => [control, weigh(control)]));
  const heaviest = Math.max(...weights.values());
  return controls.find((control) => weights.get(control) === heaviest);
}

/** Does one thing on the device, and tells what. */
export async function takeStep(player: Player, random: SeededRandom): Promise<string> {
  const { page, kind } = player;
  const chance = random.next();
  if (chance < 0.015) {
    await page.reload();
    return 'reloads';
  }
  if (chance < 0.06) {
    const key = random.pick(['Escape', 'Escape', 'Enter', 'Control+z']) ?? 'Escape';
    await page.keyboard.press(key);
    return `presses ${key}`;
  }
  if (chance < 0.07) return changeUser(player, random);
  const controls = (await controlsOf(page)).filter(({ name }) => !avoided.test(name));
  const isCanvas = controls.some(({ name }) => name === 'Back to the canvases');
  if (kind === 'ipad' && isCanvas && chance < 0.3) return draw(player, random);

  const control = choose(controls, random.below(2 ** 31));
  if (!control) {
    await page.mouse.click(free.left, free.top);
    return 'finds nothing to press, and taps beside it';
  }
  if (control.role === 'textbox') return write(player, control, random);
  await page.mouse.click(control.x, control.y);
  const what = `${control.role} “${control.name}”`;
  if (!random.isLucky(1 / 3)) return `presses ${what}`;
  const pause = 60 + random.below(300);
  await page.waitForTimeout(pause);
  await page.mouse.click(control.x, control.y);
  return `presses ${what} twice, ${pause} ms apart`;
}

const people = ['maya@harbour.example', 'maya@harbour.example', 'ines@harbour.example'];

/** Somebody else takes the device, from the home. */
async function changeUser(player: Player, random: SeededRandom): Promise<string> {
  const names = (await controlsOf(player.page)).map(({ name }) => name);
  if (!names.includes('Your account') && !names.includes('Menu')) return 'stays signed in';
  await signOut(player);
  player.email = random.pick(people) ?? player.email;
  return `signs out, and goes on as ${player.email}`;
}

async function draw({ page }: Player, random: SeededRandom): Promise<string> {
  const point = () =>
    [free.left + random.below(free.width), free.top + random.below(free.height)] as const;
  const points = [point(), point(), point()];
  await drag(page, points);
  await page.mouse.up();
  return `draws from ${points.map((each) => each.join(',')).join(' to ')}`;
}

async function write(player: Player, field: Control, random: SeededRandom): Promise<string> {
  const { page, email } = player;
  const isAddress = /email/i.test(field.name);
  const text = isAddress ? email : `${player.name} ${random.below(1000)}`;
  await page.mouse.click(field.x, field.y);
  if (isAddress) await page.keyboard.press('Control+a');
  await page.keyboard.type(text);
  if (!isAddress && random.isLucky(0.5)) return `writes “${text}” in “${field.name}”`;
  await page.keyboard.press('Enter');
  if (isAddress) {
    await page.waitForTimeout(1500);
    await openMails(email);
  }
  return `writes “${text}” in “${field.name}”, and Enter`;
}
