/*
 * Opens a sheet with the application's files, cache and documents alike. The list is gathered once
 * when the sheet is asked for, so files written later don't appear in it.
 */
import type { SandBoxTool } from '#native/sandbox-tool';
import { note } from '../log';
import { ask, Sheet } from '../pickers/sheet';
import { texts } from '../pickers/texts';
import type { FileStore } from './file-store';

/**
 * Expects units of 1000 bytes: 1234 bytes arrive as 1.234 and are shown as 1.2.
 */
const sizes = new Intl.NumberFormat(undefined, {
  style: 'unit',
  unit: 'kilobyte',
  maximumFractionDigits: 1,
});

/** Shows developers the application's files, each as a link to what it holds. */
export const sandBoxTool = (files: FileStore): SandBoxTool => ({
  openSandBoxEntry() {
    const title = texts().files;
    const entries = filesBelow(files, '/application');
    ask<never>(title, () => (
      <Sheet title={title}>
        {entries.length === 0 && <p className="picker-hint">{texts().noFiles}</p>}
        <ul className="picker-files">
          {entries.map((path) => (
            <li key={path}>
              <a href={files.addressOf(path)} target="_blank" rel="noreferrer">
                {path}
              </a>
              <span>{sizes.format(files.read(path).size / 1000)}</span>
            </li>
          ))}
        </ul>
      </Sheet>
    )).catch(note('SandBoxTool'));
  },
});

function filesBelow(files: FileStore, directory: string): string[] {
  // Listing throws for a directory that doesn't exist, as "/application" doesn't until something
  // is stored below it.
  if (!files.exists(directory)) return [];
  return files.list(directory).flatMap((name) => {
    const path = `${directory}/${name}`;
    // A directory has no address, which is how it is told from a file and searched in turn. An
    // empty one adds nothing.
    return files.addressOf(path) ? path : filesBelow(files, path);
  });
}
