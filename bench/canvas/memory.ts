import { readFileSync } from 'node:fs';
import type { Browser } from 'playwright-core';

/**
 * The megabytes that the largest page has for itself. What is resident besides are the browser's own
 * files, which all pages share.
 */
export async function memoryOf(browser: Browser): Promise<string> {
  const session = await browser.newBrowserCDPSession();
  const { processInfo } = await session.send('SystemInfo.getProcessInfo');
  const sizes = processInfo
    .filter(({ type }) => type === 'renderer')
    .map(({ id }) => {
      const status = readFileSync(`/proc/${id}/status`, 'utf8');
      const kilobytes = status.matchAll(/^Rss(?:Anon|Shmem):\s+(\d+)/gm);
      return [...kilobytes].reduce((sum, [, each]) => sum + Number(each), 0) / 1024;
    });
  return `${Math.max(...sizes).toFixed(0)} MB`;
}
