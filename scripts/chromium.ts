/*
 * Gives the path of a Chromium: the one set in the environment, else the first one found, else one
 * it installs. Whether a path will do is decided by its being executable; the program is not
 * started.
 */
import { spawnSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium } from 'playwright-core';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

const advice =
  'The roads need a Chromium: install one, or set PLIM_CHROMIUM to the path of its program.';

/** A Chromium of this machine; where there is none, installs it. */
export function findChromium(): string {
  const set = process.env.PLIM_CHROMIUM;
  // A wrong path fails here instead of giving way to another browser; an empty one counts as
  // unset.
  if (set) {
    if (isProgram(set)) return set;
    throw new Error(`PLIM_CHROMIUM names "${set}", which is no program.`);
  }
  return installed() ?? install();
}

function installed(): string | undefined {
  const folders = (process.env.PATH ?? '').split(delimiter);
  const onPath = folders.flatMap((folder) => names.map((name) => join(folder, name)));
  return [...onPath, chromium.executablePath()].find(isProgram);
}

function install(): string {
  console.log('No Chromium found: installing one.');
  // Without root, or where `apt-get` is missing or fails to update, the driver's own installer
  // takes over.
  if (process.getuid?.() === 0 && run('apt-get', 'update')) {
    run('apt-get', 'install', '--yes', '--no-install-recommends', 'chromium');
  } else {
    run('npx', 'playwright-core', 'install', 'chromium');
  }
  // Searching again, not the installer's exit status, decides whether it worked.
  const found = installed();
  if (!found) throw new Error(advice);
  return found;
}

function run(program: string, ...args: string[]): boolean {
  const { status } = spawnSync(program, args, { stdio: ['ignore', 'ignore', 'inherit'] });
  // The status is null when the program could not be started, which counts as failure too.
  return status === 0;
}

function isProgram(path: string): boolean {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
