import { addressOf, type Device } from './device.ts';
import { linkOf } from './service.ts';
import { signInByMail } from './sign-in.ts';

/** Everybody in the team of Maya and Inés may draw on it. */
const ferryTimetable = '3yLFfWwG2wZpD9E0C3O3Wk';

/** Signs a member of that team in and follows a link to the board. */
export async function openSharedBoard(tablet: Device, email: string): Promise<void> {
  const { page } = tablet;
  await signInByMail(tablet, email);
  await page.getByRole('button', { name: 'Your account' }).waitFor();
  await page.goto(addressOf('ipad', `&link=${encodeURIComponent(linkOf(ferryTimetable))}`));
  await page.getByRole('heading', { name: 'Ferry timetable' }).waitFor();
}
