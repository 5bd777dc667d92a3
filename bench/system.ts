import { build, type InlineConfig } from 'vite';
import { startSystem } from '../scripts/running-system';

/** The built page, a service for it, and a browser in which devices can be opened. */
export async function openSystem(config: InlineConfig = {}) {
  await build({ logLevel: 'error', ...config });
  const stop = await startSystem();
  // These read the addresses when they are loaded.
  const { closeBrowser, openBrowser, openDevice } = await import('../e2e/device');
  const { signInOnPhone } = await import('../e2e/phone');
  const { signInByMail } = await import('../e2e/sign-in');
  await openBrowser();
  return {
    service: { url: process.env.PLIM_SERVICE_URL ?? '' },
    openDevice,
    signInByMail,
    signInOnPhone,
    async close() {
      await closeBrowser();
      await stop();
    },
  };
}
