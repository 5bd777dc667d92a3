import { type LFile, Log } from '#core';
import { FileBlob } from '#native/device/file-blob';
import { fileSystem } from '#native/device/file-system';

/**
 * Photos of which a board was made wait until it is opened. Picked files last only as long as the
 * application runs, so these are copied, each under the names of its user and its board.
 */
const folder = () => `${fileSystem.getConstants().documentsDirectory}/photos-for-boards`;
const nameOf = (...parts: readonly string[]) => parts.map(encodeURIComponent).join(',');

/** Milliseconds in which the canvas has surely read what it was given. */
const READING = 10_000;
/** The same until photos mostly lie on the board, of which the canvas has other files. */
const PLACING = 3000;
/** Who ends the application meanwhile finds them there twice, which is better than not at all. */
const placed = new Set<string>();

let turn = Promise.resolve();
/** What is deleted must have been copied before. */
function inOrder(work: () => Promise<unknown>): Promise<void> {
  turn = turn.then(work).then(
    () => {},
    (error) => Log.error('The photos for a board could not be kept: ', error),
  );
  return turn;
}

export const keepPhotos = (userId: string, boardId: string, files: readonly LFile[]) =>
  inOrder(async () => {
    await fileSystem.makeDirectory(folder());
    for (const [index, { blob }] of files.entries()) {
      if (!(blob instanceof FileBlob)) continue;
      const path = `${folder()}/${nameOf(userId, boardId, String(index))}`;
      await fileSystem.copySlice(blob.path, 0, blob.size, path);
    }
  });

/** The photos that are still to come to boards of the user, by the identifiers of these. */
export async function findPhotos(userId: string): Promise<ReadonlyMap<string, readonly LFile[]>> {
  const found = new Map<string, LFile[]>();
  await inOrder(async () => {
    if (!(await fileSystem.exists(folder()))) return;
    const names = (await fileSystem.list(folder())).map((name) => ({
      name,
      parts: name.split(','),
    }));
    names.sort((a, b) => Number(a.parts[2]) - Number(b.parts[2]));
    for (const { name, parts } of names) {
      const [owner, boardId = ''] = parts.map(decodeURIComponent);
      if (owner !== userId || placed.has(nameOf(userId, boardId))) continue;
      const blob = await FileBlob.open(`${folder()}/${name}`);
      found.set(boardId, [
        ...(found.get(boardId) ?? []),
        { id: name, name, contentType: '', blob },
      ]);
    }
  });
  return found;
}

/** These have been given to the canvas. */
export function releasePhotos(userId: string, boardId: string, given: readonly LFile[]): void {
  const beginning = nameOf(userId, boardId);
  placed.add(beginning);
  const release = async () => {
    if (!(await fileSystem.exists(folder()))) return;
    for (const name of await fileSystem.list(folder())) {
      if (name.startsWith(`${beginning},`)) await fileSystem.remove(`${folder()}/${name}`);
    }
    placed.delete(beginning);
  };
  const areKept = given.some(({ name }) => name.startsWith(`${beginning},`));
  setTimeout(() => void inOrder(release), areKept ? READING : PLACING);
}
