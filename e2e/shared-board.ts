import { addressOf, type Device, openDevice } from './device.ts';
import { linkOf } from './service.ts';
import { signInByMail } from './sign-in.ts';

interface Board {
  readonly id: string;
  readonly name: string;
}

/** Maya's. Everybody in her team may draw on it, and nobody else sees it. */
export const ferryTimetable: Board = { id: '3yLFfWwG2wZpD9E0C3O3Wk', name: 'Ferry timetable' };

/** Everybody may see it, also without an account. */
export const openWorkshop: Board = { id: '1H8PbxNg0ISz9aDHrUDclh', name: 'Open workshop' };

/** Signs somebody in on the tablet, and follows a link to the board. */
export async function goToBoard(
  tablet: Device,
  email: string,
  { id, name } = ferryTimetable,
): Promise<void> {
  const { page } = tablet;
  await signInByMail(tablet, email);
  await page.getByRole('button', { name: 'Your account' }).waitFor();
  await page.goto(addressOf('ipad', `&link=${encodeURIComponent(linkOf(id))}`));
  await page.getByRole('heading', { name }).waitFor();
}

/** The board on a tablet of their own. */
export async function openSharedBoard(email: string, board = ferryTimetable): Promise<Device> {
  const tablet = await openDevice('ipad');
  await goToBoard(tablet, email, board);
  return tablet;
}
