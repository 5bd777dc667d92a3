import { fork } from 'node:child_process';
import { join } from 'node:path';
import { PAGE_LIMIT } from '../records/pages';
import { PREVIEW_SIDE, type StoredPicture } from '../records/pictures';

/** A page of a PDF file; its size is in points. */
export interface Sheet {
  readonly width: number;
  readonly height: number;
  /** Absent in files of more sheets than a board can have pages. */
  readonly picture?: StoredPicture;
}

interface Limits {
  readonly seconds: number;
  readonly bytes: number;
}

/** What the process that draws is given. */
export interface Task {
  readonly file: Uint8Array;
  readonly limits: Limits;
  readonly mostPictures: number;
  readonly previewSide: number;
}

/** A hundred scanned sheets take most of the time, and the client waits for a minute. */
const LIMITS: Limits = { seconds: 50, bytes: 1024 ** 3 };

/** More could take all of the memory; with fewer, a false file would keep the others waiting. */
const MOST_AT_ONCE = 3;
const running = new Set<Promise<unknown>>();

/** Draws the sheets of a PDF file; there are none when it is damaged, encrypted or takes too much. */
export async function readPdf(file: Uint8Array, limits = LIMITS): Promise<Sheet[]> {
  while (running.size >= MOST_AT_ONCE) await Promise.race(running);
  const sheets = drawSheets(file, limits);
  running.add(sheets);
  try {
    return await sheets;
  } finally {
    running.delete(sheets);
  }
}

/**
 * A file may be made to keep its reader busy, or to fill the memory. A process can be ended at any
 * moment; a thread first finishes what it draws.
 */
function drawSheets(file: Uint8Array, limits: Limits): Promise<Sheet[]> {
  const task: Task = { file, limits, mostPictures: PAGE_LIMIT, previewSide: PREVIEW_SIDE };
  const drawing = fork(join(import.meta.dirname, 'draw-sheets.mjs'), {
    execArgv: [],
    serialization: 'advanced',
    // What is wrong with a file is of no use to anybody here.
    stdio: ['ignore', 'ignore', 'ignore', 'ipc'],
  });
  return new Promise((resolve, reject) => {
    drawing.on('message', (sheets: Sheet[]) => resolve(sheets));
    drawing.on('exit', (code) => {
      if (code !== 0) resolve([]);
    });
    drawing.on('error', reject);
    drawing.send(task, () => {});
  });
}
