import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core';

/** The devices that the page can stand for, and their screens in points. */
const screens = {
  ipad: { width: 1366, height: 1024 },
  iphone: { width: 390, height: 844 },
  android: { width: 412, height: 892 },
} as const;

export type DeviceKind = keyof typeof screens;

/** One person with one device: storage and cookies of their own. */
export interface Device {
  page: Page;
  context: BrowserContext;
  /** What the page reported as an error since it was opened. */
  errors: string[];
}

let browser: Browser | undefined;

export async function openBrowser(): Promise<void> {
  browser = await chromium.launch({
    executablePath: process.env.PLIM_CHROMIUM,
    args: ['--disable-quic', '--disable-background-networking', '--disable-component-update'],
  });
}

export async function closeBrowser(): Promise<void> {
  await browser?.close();
}

/** Whoever stays on a board counts there in the next test, too. */
export async function closeDevices(): Promise<void> {
  await Promise.all((browser?.contexts() ?? []).map((context) => context.close()));
}

/** The guided tours of a tablet, which otherwise keep all touches from what they explain. */
const tours = ['tip-canvas', 'tip-browser', 'tip-canvas-additional', 'tip-browser-additional'];

/** Makes the devices of the context those of somebody who knows their way around. */
export const skipTours = (context: BrowserContext) =>
  context.addInitScript(
    (seen) => {
      const key = 'ipad/settings/app_tip_read';
      // Neither empty pages nor those that couldn't be loaded have a storage.
      if (!location.protocol.startsWith('http')) return;
      if (!localStorage.getItem(key)) localStorage.setItem(key, seen);
    },
    JSON.stringify(Object.fromEntries(tours.map((tour) => [tour, true]))),
  );

interface DeviceOptions {
  /** The tablet guides its user through everything. */
  isUserNew?: boolean;
  /** Pixels for each point. */
  deviceScaleFactor?: number;
}

/** Opens the application on a new device. `query` is added to the page's address. */
export async function openDevice(
  kind: DeviceKind,
  query = '',
  { isUserNew = false, deviceScaleFactor }: DeviceOptions = {},
): Promise<Device> {
  if (!browser) throw new Error('openBrowser() comes first.');
  const context = await browser.newContext({ viewport: screens[kind], deviceScaleFactor });
  if (!isUserNew) await skipTours(context);
  const page = await context.newPage();
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(String(error)));
  // What the interface survives is no error of the page.
  page.on('console', (message) => {
    if (message.text().includes('could not be drawn')) errors.push(message.text());
  });
  await page.goto(addressOf(kind, query));
  return { page, context, errors };
}

export function addressOf(kind: DeviceKind, query = ''): string {
  return `${process.env.PLIM_PAGE_URL}?device=${kind}${query}`;
}
