import { controlsOf, press } from './controls.ts';
import type { Player } from './player.ts';

/** Where canvases can lie. */
export const places = ['Personal space', 'Lighthouse Project', 'This device', 'OneDrive'] as const;
export type Place = (typeof places)[number];

export const inCloud = (place: Place) =>
  place === 'Personal space' || place === 'Lighthouse Project';

/** Shows all of a user's own canvases on the home of a phone. */
export async function showOwnBoards({ page }: Player): Promise<void> {
  await press(page, 'Channels');
  const [space] = await controlsOf(page);
  await press(page, space?.name ?? '');
  await press(page, 'Personal Space');
  await press(page, 'All boards');
}

/** Shows the private canvases of a place on the home of a tablet. */
export async function showPlace({ page }: Player, place: Place): Promise<void> {
  if (inCloud(place)) {
    await openSpaces(page);
    await press(page, place);
  }
  await openSpaces(page);
  await press(page, /^Canvases from/);
  await press(page, inCloud(place) ? 'Plim cloud' : place);
  await press(page, 'Private');
}

const openSpaces = (page: Player['page']) =>
  press(page, /^(Personal space|Harbour Studio|Lighthouse Project|Fieldnote Labs)/);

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
