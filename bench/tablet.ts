/*
 * Builds the application for production, starts it, signs the given person in on a tablet and
 * returns the handles that a bench works with; its `close` ends the whole system.
 */
import { openSystem } from './system';

/** The application as a device would have it, with somebody signed in on a tablet's screen. */
export async function openTablet(email: string) {
  const system = await openSystem({
    define: { __DEV__: 'false', 'process.env.NODE_ENV': '"production"' },
  });
  // Imports at the top of the file would run before openSystem has started the service, too early
  // for modules that take their addresses from it.
  const { addressOf } = await import('../e2e/device');
  const { linkOf } = await import('../e2e/service');
  const tablet = await system.openDevice('ipad', '', { deviceScaleFactor: 2 });
  const { page } = tablet;
  const browser = tablet.context.browser();
  if (!browser) throw new Error('The browser has gone.');
  page.on('pageerror', (error) => {
    throw error;
  });
  await system.signInByMail(tablet, email);
  await page.getByRole('button', { name: 'Your account' }).waitFor();
  return {
    service: system.service,
    browser,
    page,
    // The link is encoded so that its own special characters cannot split it into further
    // parameters.
    openBoard: (boardId: string) =>
      page.goto(addressOf('ipad', `&link=${encodeURIComponent(linkOf(boardId))}`)),
    close: system.close,
  };
}
