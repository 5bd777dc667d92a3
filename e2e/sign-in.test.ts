/*
 * Goes through the ways into the app: by mail, with a Google or Apple account, by join code and by
 * the link of a board. It also covers the way out, a refused link, and a stroke drawn offline by a
 * guest who signs in later. Providers and legal texts open as popups, which are awaited from
 * before the click that opens them. Codes, links and rights come straight from the service, so no
 * second person has to prepare them in the app.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { drag, expectSameLook, expectSeenBy } from './canvas.ts';
import { addressOf, closeBrowser, openBrowser, openDevice } from './device.ts';
import { boardCalled } from './home.ts';
import { Network } from './network.ts';
import { joinCodeOf, linkOf, openToAll } from './service.ts';
import { ferryTimetable, openWorkshop } from './shared-board.ts';
import { signInByMail } from './sign-in.ts';
import { takeTool } from './toolbar.ts';

beforeAll(openBrowser);
afterAll(closeBrowser);

test('by e-mail, until one signs out again', async () => {
  const { page, context, errors } = await openDevice('ipad');
  await signInByMail({ page, context }, 'maya@harbour.example');
  await boardCalled(page, 'Summer in the north').waitFor();
  // The first reload shows that the sign-in lasts, the one further down that signing out does too.
  await page.reload();
  await boardCalled(page, 'Summer in the north').waitFor();

  await page.getByRole('button', { name: 'Your account' }).click();
  await page.getByRole('menuitem', { name: 'Sign out' }).click();
  await page.getByRole('heading', { name: 'Sign in or sign up' }).waitFor();
  await page.reload();
  await page.getByRole('heading', { name: 'Sign in or sign up' }).waitFor();
  expect(errors).toEqual([]);
});

test('with an account elsewhere, on the page of its provider', async () => {
  const { page, errors } = await openDevice('ipad');
  const opening = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Continue with Google' }).click();
  const provider = await opening;
  const jonas = provider.getByRole('listitem').filter({ hasText: 'Jonas Okafor' });
  await jonas.getByRole('button', { name: 'Continue' }).click();
  await boardCalled(page, 'Vegetable beds').waitFor();
  expect(errors).toEqual([]);
});

test('with an Apple account, once its owner agrees', async () => {
  const { page, errors } = await openDevice('ipad');
  const apple = page.getByRole('button', { name: 'Continue with Apple' });
  const question = page.getByRole('dialog', { name: 'Sign in with Apple' });
  await apple.click();
  // Refusing comes first, to show that the same button can ask again after the failure.
  await question.getByRole('button', { name: 'Cancel' }).click();
  await page.getByText('Couldn’t sign you in').waitFor();
  await apple.click();
  await question.getByRole('textbox', { name: 'Name' }).fill('Noor Haddad');
  await question.getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('button', { name: 'Your account' }).click();
  // The name was typed into the question only, so it must have come to the account from there.
  await page.getByText('Noor Haddad').waitFor();
  expect(errors).toEqual([]);
});

test('after reading what one agrees to', async () => {
  const { page } = await openDevice('ipad');
  for (const name of ['Terms of Service', 'Privacy Policy']) {
    const opening = page.waitForEvent('popup');
    await page.getByRole('link', { name }).click();
    await (await opening).getByRole('heading', { name }).waitFor();
  }
});

test('without an account, by a join code', async () => {
  const { page, errors } = await openDevice('ipad');
  await page.getByRole('button', { name: 'Join with a code' }).click();
  const code = page.getByRole('textbox', { name: 'Join code of ten digits' });
  // A refused code must leave the field usable, as the right one is filled into it next. Nothing
  // is pressed in between: a complete code is tried by itself.
  await code.fill('000-000-0000');
  await page.getByText('Couldn’t join with this code').waitFor();
  // The owner's code opens a board that only her team can see otherwise.
  await code.fill(await joinCodeOf(ferryTimetable.id, 'maya@harbour.example'));
  await page.getByRole('heading', { name: 'Ferry timetable' }).waitFor();
  expect(errors).toEqual([]);
});

test('without an account, by the link of a board', async () => {
  const link = encodeURIComponent(linkOf(openWorkshop.id));
  const { page, errors } = await openDevice('ipad', `&link=${link}`);
  await page.getByRole('heading', { name: 'Open workshop' }).waitFor();
  expect(errors).toEqual([]);
});

test('and keeps what was drawn without an account while the service was away', async () => {
  // The guest has to be able to draw, not just to look, and only the owner can allow that.
  await openToAll(openWorkshop.id, 'jonas@fieldnote.example');
  const link = encodeURIComponent(linkOf(openWorkshop.id));
  const { page, context, errors } = await openDevice('ipad');
  const network = await Network.of(context);
  await page.goto(addressOf('ipad', `&link=${link}`));
  await page.getByRole('heading', { name: 'Open workshop' }).waitFor();
  const other = await openDevice('ipad', `&link=${link}`);
  // Both tablets must show the same before the cut, so that a later difference can only come from
  // the stroke.
  await expectSameLook(page, other.page);

  await network.cut();
  await takeTool(page, 'Pen');
  await drag(page, [
    [500, 700],
    [900, 700],
  ]);
  // The release ends the stroke while the network is still cut, so it exists on this tablet alone.
  await page.mouse.up();
  // By then the client has given up connecting.
  await page.waitForTimeout(15_000);
  await network.restore();

  // Signing in is the action after which the other tablet has to show the stroke. It replaces the
  // guest by Jonas while the stroke may still be unsent, which is where it could get lost.
  await expectSeenBy(other.page, async () => {
    await page.getByRole('button', { name: 'Sign in' }).click();
    const opening = page.waitForEvent('popup');
    await page.getByRole('button', { name: 'Continue with Google' }).click();
    const provider = await opening;
    const jonas = provider.getByRole('listitem').filter({ hasText: 'Jonas Okafor' });
    await jonas.getByRole('button', { name: 'Continue' }).click();
  });
  await page.getByRole('button', { name: 'Sign in' }).waitFor({ state: 'detached' });
  // Signing in must lead back to the board, not to the home.
  await page.getByRole('heading', { name: 'Open workshop' }).waitFor();
  expect(errors).toEqual([]);
});

// The same board opens by its join code above, but its link alone gives a stranger no right. The
// app says so and then offers the sign-in.
test('not by the link of a board that is private', async () => {
  const link = encodeURIComponent(linkOf(ferryTimetable.id));
  const { page } = await openDevice('ipad', `&link=${link}`);
  await page.getByText('Couldn’t open the canvas from this link').waitFor();
  await page.getByRole('heading', { name: 'Sign in or sign up' }).waitFor();
});
