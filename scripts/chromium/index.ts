import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { homedir } from 'node:os';
import { delimiter, join } from 'node:path';
import { chromium } from 'playwright-core';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

/** What is fetched stays out of the way of the machine's own programs. */
const ownFolder = join(process.env.XDG_CACHE_HOME || join(homedir(), '.cache'), 'plim/chromium');

/** A Chromium of this machine; where there is none, fetches one. */
export function findChromium(): string {
  const set = process.env.PLIM_CHROMIUM;
  if (set) {
    if (isChromium(set)) return set;
    throw new Error(`PLIM_CHROMIUM names "${set}", which does not start as a Chromium.`);
  }
  const found = installed() ?? fetchChromium();
  if (found) return found;
  throw new Error(
    'There is no Chromium, and none could be fetched: install one, or set PLIM_CHROMIUM to the path of its program.',
  );
}

/** From the packages of Debian, elsewhere from the makers of the browser's driver. */
function fetchChromium(): string | undefined {
  console.log('No Chromium found: fetching one.');
  spawnSync('sh', ['scripts/chromium/unpack.sh', ownFolder], { stdio: 'ignore' });
  const unpacked = installed();
  if (unpacked) return unpacked;
  spawnSync('npx', ['playwright-core', 'install', 'chromium'], { stdio: 'ignore' });
  return installed();
}

function installed(): string | undefined {
  const folders = [...(process.env.PATH ?? '').split(delimiter), ownFolder];
  const programs = folders.flatMap((folder) => names.map((name) => join(folder, name)));
  return [...programs, chromium.executablePath()].find(isChromium);
}

/** Some systems have a program of that name which only says where to get the real one. */
function isChromium(path: string): boolean {
  if (!existsSync(path)) return false;
  const { status, stdout } = spawnSync(path, ['--version'], { encoding: 'utf8' });
  return status === 0 && /chrom/i.test(stdout);
}
