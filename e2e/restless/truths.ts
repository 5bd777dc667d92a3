/*
 * Looks for what is wrong once the devices are at rest, and returns each finding as a sentence.
 * One part judges every device by itself: its errors, the failures it told of and where its focus
 * is. The other compares devices with each other and with themselves after a reload, first by the
 * names they list, then by how canvases look. That second part signs owners in again, reloads
 * pages and opens canvases, so it changes the state that the first part judges.
 */
import { differenceOf } from '../canvas.ts';
import { type Cast, meetingPlace } from './cast.ts';
import { controlsOf, press } from './controls.ts';
import { followLink, type Look, listedBoards, lookOf } from './outlook.ts';
import { inCloud, type Place, showOwnBoards, showPlace } from './places.ts';
import { goHome, type Player, takeBack } from './player.ts';

/** A failure is told soon after the answer that it comes from. */
const TELLING_TIME = 12_000;
/** What he types himself can't always be right. */
const ownFaults = /with this code/;
/**
 * Counts canvases, not looks: two canvases on two tablets make four looks, and eight with those
 * after the reload.
 */
const MOST_LOOKS = 2;

/** What is wrong on a device that nobody touches any more, whatever was done there. */
export async function findAfterRest(players: readonly Player[]): Promise<string[]> {
  const findings: string[] = [];
  for (const player of players) {
    const { name, errors, failures, network } = player;
    findings.push(...errors.map((error) => `${name} has an error: ${error}`));
    for (const { text, at } of failures) {
      // A sentence told at 20,000 ms is borne out by a mishap later than 8,000 and no later than
      // 20,500. The half second allows for a mishap that is noted just after the sentence it led
      // to.
      const isTrue = network.mishaps.some(
        (mishap) => mishap.at <= at + 500 && mishap.at > at - TELLING_TIME,
      );
      if (!isTrue && !ownFaults.test(text))
        findings.push(`${name} says “${text}”, but nothing had failed`);
    }
    const lost = await misplacedFocus(player);
    if (lost) findings.push(`${name} has the focus ${lost}`);
  }
  return findings;
}

const misplacedFocus = ({ page }: Player): Promise<string | undefined> =>
  page.evaluate(() => {
    // No focus at all counts as focus on the body, which is fine unless a modal dialog is open.
    const focused = document.activeElement;
    if (!focused || focused === document.body) {
      return document.querySelector('[aria-modal=true]') ? 'outside of the open dialog' : undefined;
    }
    if (!focused.closest('[inert], [aria-hidden=true]')) return undefined;
    return `on something hidden: ${focused.outerHTML.slice(0, 300)}`;
  });

/** What one device shows and another one doesn't, or not again after a reload. */
export async function findDifferences(cast: Cast): Promise<string[]> {
  const { all, place, twins } = cast;
  const findings: string[] = [];
  // Order counts, so “A | B” and “B | A” differ. A missing list is taken as an empty one, and an
  // empty one is told as a dash.
  const compare = (what: string, one: string[] = [], other: string[] = []) => {
    const [before, after] = [one.join(' | '), other.join(' | ')];
    if (before !== after) findings.push(`${what} ${before || '–'}, and ${after || '–'}`);
  };
  const listAll = async () => {
    const lists = new Map<Player, string[]>();
    for (const player of all) {
      if (await goHome(player)) lists.set(player, await listOf(player, place));
      else findings.push(`${player.name} finds no way home from ${await offerOf(player)}`);
    }
    return lists;
  };

  // Lists belong to whoever is signed in, so a device that changed hands would otherwise be
  // compared under the wrong user.
  for (const player of all) await takeBack(player);
  const before = await listAll();
  const looksBefore = await lookAtAll(cast, before);
  for (const { page } of all) await page.reload();
  const after = await listAll();
  const looksAfter = await lookAtAll(cast, after);
  for (const [player, list] of after) {
    // Others' work on a drive shows when its list is read again.
    if (place === 'OneDrive') continue;
    compare(`${player.name} lists before and after a reload`, before.get(player), list);
  }
  // Both rounds go into one comparison, which thereby covers tablet against tablet as well as each
  // tablet before and after the reload.
  const looks = [...looksBefore, ...looksAfter];
  if (place !== 'This device') {
    compare('The tablets of one user list', after.get(twins[0]), after.get(twins[1]));
    findings.push(...differencesOf(looks));
  }
  // This comes last, as following the link takes the tablets away from their homes and nothing
  // here leads them back.
  if (inCloud(place)) findings.push(...differencesOf(await lookTogether(cast)));
  return findings;
}

const offerOf = async ({ page }: Player) =>
  (await controlsOf(page)).map(({ name }) => name).join(' | ');

/**
 * A phone shows all of its user's own canvases, whatever the place is. The two seconds afterwards
 * give the list time to fill before it is read.
 */
async function listOf(player: Player, place: Place): Promise<string[]> {
  await (player.kind === 'ipad' ? showPlace(player, place) : showOwnBoards(player));
  await player.page.waitForTimeout(2000);
  return listedBoards(player);
}

interface Seen {
  readonly board: string;
  readonly where: string;
  readonly look: Look;
}

/** Some canvases that both tablets of one user list. */
async function lookAtAll({ twins }: Cast, lists: Map<Player, string[]>): Promise<Seen[]> {
  const [names = [], others = []] = twins.map((player) => lists.get(player));
  // Canvases are opened by name, so a name that stands twice in a list could lead to different
  // ones. From A, B, B, C on one tablet and C, A, B on the other, A and C remain.
  const isUnique = (name: string, list: string[]) => list.indexOf(name) === list.lastIndexOf(name);
  const boards = names
    .filter((name) => others.includes(name) && isUnique(name, names) && isUnique(name, others))
    .slice(0, MOST_LOOKS);
  const seen: Seen[] = [];
  for (const player of twins) {
    for (const board of boards) {
      await press(player.page, board);
      seen.push({ board, where: player.name, look: await lookOf(player.page) });
      // The next canvas is pressed by its name in the list, so each one has to be left first.
      await goHome(player);
    }
  }
  return seen;
}

/** The canvas on which all have met, as each of them sees it. */
async function lookTogether({ tablets }: Cast): Promise<Seen[]> {
  const seen: Seen[] = [];
  for (const { name, page } of tablets) {
    await followLink(page, meetingPlace);
    seen.push({ board: 'The common canvas', where: name, look: await lookOf(page) });
  }
  return seen;
}

function differencesOf(seen: readonly Seen[]): string[] {
  return seen.flatMap(({ board, where, look }) => {
    // The first look at a canvas is the measure for all looks at it. If that one is the odd one
    // out, each of the others is reported against it.
    const first = seen.find((other) => other.board === board);
    const difference = first ? differenceOf(first.look, look) : 0;
    if (difference === 0) return [];
    return [`${board} looks different on ${first?.where} and ${where}, by ${difference} pixels`];
  });
}
