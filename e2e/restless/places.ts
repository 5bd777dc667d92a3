import { controlsOf, press } from './controls.ts';
import { readUntil } from './patience.ts';
import { isHome, type Player } from './player.ts';

/** Where canvases can lie. */
export const places = ['Personal space', 'Lighthouse Project', 'This device', 'OneDrive'] as const;
export type Place = (typeof places)[number];

export const inCloud = (place: Place) =>
  place === 'Personal space' || place === 'Lighthouse Project';

/** Shows all of a user's own canvases on the home of a phone. */
export async function showOwnBoards(player: Player): Promise<void> {
  const { page } = player;
  await press(page, 'Channels');
  const [space] = await controlsOf(page);
  await press(page, space?.name ?? '');
  await press(page, 'Personal Space');
  await press(page, 'All boards');
  // What they are chosen from closes by and by.
  await readUntil(() => isHome(player), Boolean);
}

/** Names the workspace, and where canvases lie if that isn't the cloud. */
export const spaces = /^(Personal space|Harbour Studio|Lighthouse Project|Fieldnote Labs)/;

const openSpaces = (page: Player['page']) => press(page, spaces);

async function isShown(page: Player['page'], place: Place): Promise<boolean> {
  const shown = (await controlsOf(page)).find(({ name }) => spaces.test(name))?.name ?? '';
  return inCloud(place) ? shown === place : shown.endsWith(place);
}

/** Shows the private canvases of a place on the home of a tablet. */
export async function showPlace({ page }: Player, place: Place): Promise<void> {
  if (!(await isShown(page, place))) {
    if (inCloud(place)) {
      await openSpaces(page);
      await press(page, place);
    }
    await openSpaces(page);
    await press(page, /^Canvases from/);
    await press(page, inCloud(place) ? 'Plim cloud' : place);
    // A drive whose answer got lost stays closed.
    if (!(await readUntil(() => isShown(page, place), Boolean))) {
      throw new Error(`${place} does not open`);
    }
  }
  await press(page, 'Private');
}

/** Lets the tablet's user keep canvases on a drive. */
export async function connectDrive({ page, context }: Player, drive: string): Promise<void> {
  await openSpaces(page);
  await press(page, /^Canvases from/);
  await press(page, 'Manage cloud drives');
  const opening = context.waitForEvent('page');
  await press(page, `Connect ${drive}`);
  const consent = await opening;
  await consent.getByRole('button', { name: 'Allow', exact: true }).click();
  await page.getByRole('radio', { name: drive, checked: true }).waitFor();
  await press(page, 'Close');
  await press(page, drive);
}
