import type { Device } from './device.ts';
import { servicePage } from './service.ts';

/** Asks for a mail on the tablet and opens the link in it, as from any other device. */
export async function signInByMail(
  { page, context }: Pick<Device, 'page' | 'context'>,
  email: string,
): Promise<void> {
  await page.getByRole('textbox', { name: 'Email address' }).fill(email);
  await page.getByRole('button', { name: 'Continue', exact: true }).click();
  await page.getByRole('heading', { name: 'Check your email' }).waitFor();
  await openMail(context, email);
}

/** Follows the link in the newest mail to this address, in another window. */
export async function openMail(context: Device['context'], email: string): Promise<void> {
  const mailbox = await context.newPage();
  await mailbox.goto(servicePage);
  const mail = mailbox.getByRole('listitem').filter({ hasText: `to ${email}` });
  await mail.first().getByRole('link', { name: 'Open' }).click();
  await mailbox.getByRole('button', { name: 'Sign in' }).click();
  await mailbox.getByRole('heading', { name: 'You are signed in' }).waitFor();
  await mailbox.close();
}
