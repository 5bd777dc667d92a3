import type { Device } from './device.ts';
import { openMail } from './sign-in.ts';

/** Asks for a mail on the phone and opens the link in it, as from any other device. */
export async function signInOnPhone(
  { page, context }: Pick<Device, 'page' | 'context'>,
  email: string,
): Promise<void> {
  await page.getByRole('button', { name: 'Sign in with Email' }).click();
  await page.getByRole('textbox', { name: 'Email address' }).fill(email);
  await page.getByRole('button', { name: 'Continue', exact: true }).click();
  await page.getByRole('heading', { name: 'Please Check Your Email' }).waitFor();
  await openMail(context, email);
}
