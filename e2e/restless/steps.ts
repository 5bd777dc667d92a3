/*
 * Plays one random act of a restless user on a device and returns a phrase that tells of it. A
 * single random number settles the rare acts first; otherwise a control on the page is pressed,
 * carried or written in, and the bare canvas is touched where no control is chosen. The controls
 * are read once in a step, and the act relies on the positions found then. Chance comes from the
 * generator passed in, so its seed and what the page offers shape the step.
 */
import type { SeededRandom } from '#core/testing/seeded-random';
import { drag } from '../canvas.ts';
import { avoided } from './avoided.ts';
import { type Control, controlsOf } from './controls.ts';
import type { Habits } from './habits.ts';
import { changeHands, isHome, openMails, type Player } from './player.ts';

/** Where people are told to look for a mail. */
const waitsForMail = /^(Send it again|Resend)$/;

/** Until a mail has come, or the device has heard that it was opened. */
const MAIL_TIME = 1500;

/** Where nothing but the canvas lies. */
const free = {
  tablet: { left: 350, top: 120, width: 650, height: 700 },
  phone: { left: 40, top: 150, width: 300, height: 450 },
};

/** Does one thing on the device, and tells what. */
export async function takeStep(
  player: Player,
  habits: Habits,
  random: SeededRandom,
): Promise<string> {
  const { page } = player;
  // One number is held against rising limits, so the share of an act is the gap to the limit
  // before it: 0.01 reloads, 0.05 presses a key, 0.065 changes the user. With 0.2 none of these
  // fits, but an open canvas may still be touched, as that limit is 0.3. New limits have to keep
  // this order.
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
  if (controls.some(({ name }) => waitsForMail.test(name)) && random.isLucky(0.5)) {
    await openMails(player.email);
    await page.waitForTimeout(MAIL_TIME);
    return 'opens the mail';
  }
  const isCanvas = controls.some(({ name }) =>
    /^(Back to the canvases|Next page|All comments)$/.test(name),
  );
  if (isCanvas && chance < 0.3) return touchCanvas(player, random);

  const control = habits.choose(controls, random.below(2 ** 31));
  if (!control) return touchCanvas(player, random);
  if (control.role === 'textbox') return write(player, control, random);
  if (random.isLucky(0.03)) return carry(player, control, random.pick(controls) ?? control);
  await page.mouse.click(control.x, control.y);
  const what = `${control.role} “${control.name}”`;
  if (!random.isLucky(1 / 3)) return `presses ${what}`;
  // The second press goes to the same spot without another look at the page, so it may hit
  // whatever the first one brought there.
  const pause = 60 + random.below(300);
  await page.waitForTimeout(pause);
  await page.mouse.click(control.x, control.y);
  return `presses ${what} twice, ${pause} ms apart`;
}

const people = ['maya@harbour.example', 'maya@harbour.example', 'ines@harbour.example'];

/** Somebody else takes the device, from the home. */
async function changeUser(player: Player, random: SeededRandom): Promise<string> {
  // An open canvas isn't left for this, although changeHands would find the way home by itself.
  // The address picked may be the present one, who then signs out and in again.
  if (!(await isHome(player))) return 'stays signed in';
  return changeHands(player, random.pick(people) ?? player.email);
}

/** Draws, moves or marks something, or asks for something new there, whatever is in the hand. */
async function touchCanvas({ page, kind }: Player, random: SeededRandom): Promise<string> {
  const { left, top, width, height } = kind === 'ipad' ? free.tablet : free.phone;
  // On a tablet, draws of 50 and 80 give the point 400,200, which is also how it reads in the
  // phrase returned.
  const point = () => [left + random.below(width), top + random.below(height)] as const;
  const points = [point(), point(), point()] as const;
  if (random.isLucky(0.4)) {
    await page.mouse.click(...points[0]);
    return `taps at ${points[0]}`;
  }
  await drag(page, points);
  await page.mouse.up();
  return `draws from ${points.join(' to ')}`;
}

const LONG_PRESS = 700;

/** Holds something until it can be moved, and lets it go on something else. */
async function carry({ page }: Player, control: Control, target: Control): Promise<string> {
  await page.mouse.move(control.x, control.y);
  await page.mouse.down();
  await page.waitForTimeout(LONG_PRESS);
  // The way is sent as eight moves, so that the page sees something being dragged and not a single
  // jump.
  await page.mouse.move(target.x, target.y, { steps: 8 });
  await page.mouse.up();
  return `carries “${control.name}” to “${target.name}”`;
}

async function write(player: Player, field: Control, random: SeededRandom): Promise<string> {
  const { page, email } = player;
  const isAddress = /email/i.test(field.name);
  const text = isAddress ? email : `${player.name} ${random.below(100_000)}`;
  await page.mouse.click(field.x, field.y);
  // An address has to stand alone in its field, so it replaces what is there.
  if (isAddress) await page.keyboard.press('Control+a');
  await page.keyboard.type(text);
  if (!isAddress && random.isLucky(0.5)) return `writes “${text}” in “${field.name}”`;
  await page.keyboard.press('Enter');
  // Here the mail has yet to be sent, so the wait comes before it is opened; in takeStep it comes
  // after.
  if (isAddress) {
    await page.waitForTimeout(MAIL_TIME);
    await openMails(email);
  }
  return `writes “${text}” in “${field.name}”, and Enter`;
}
