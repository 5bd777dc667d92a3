import { fork } from 'node:child_process';
import { fileURLToPath } from 'node:url';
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

/** A hundred sheets take half of the time, and the client waits for a minute. */
const LIMITS: Limits = { seconds: 30, bytes: 1024 ** 3 };

/** One at a time: together they could take all of the memory. */
let turn: Promise<unknown> = Promise.resolve();

/** Draws the sheets of a PDF file; there are none when it is damaged, encrypted or takes too much. */
export function readPdf(file: Uint8Array, limits = LIMITS): Promise<Sheet[]> {
  const sheets = turn.then(() => drawSheets(file, limits));
  turn = sheets;
  return sheets;
}

/**
 * A file may be made to keep its reader busy, or to fill the memory. A process can be ended at any
 * moment; a thread first finishes what it draws.
 */
function drawSheets(file: Uint8Array, limits: Limits): Promise<Sheet[]> {
  const task: Task = { file, limits, mostPictures: PAGE_LIMIT, previewSide: PREVIEW_SIDE };
  const drawing = fork(fileURLToPath(new URL('./draw-sheets.mjs', import.meta.url)), {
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
