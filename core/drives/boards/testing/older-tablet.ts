/*
 * Acts as a tablet that trusts its memory. Opening loads the list and the strokes of its boards;
 * drawing builds the new list and the new board file from these alone, so that whatever others
 * have written since is lost from both. The board is written in the midst of the exchange of the
 * list, and if it fails, the old list returns. Calls must not overlap, for which callers append to
 * the shared promise.
 */
import { readBlobAsString } from '../../../base/files/read-blob';
import type { DriveSource } from '../../../model/boards/sources';
import { Dir, RFile } from '../../../model/drives/entries';
import { CONFLICT_FILE } from '../../contract/net-drive-interface';
import { fileOf, openDrive } from '../../testing';
import { type IndexData, newVersion, readIndex, writeIndex } from '../index-data';

const JSON_TYPE = 'application/json';

/**
 * A tablet with older software: it renames the list, writes a new one from memory and deletes the old
 * one, and it replaces the files of boards whatever they hold by then.
 */
export class OlderTablet {
  private readonly drive;
  /** It does one thing after the other. */
  work: Promise<unknown> = Promise.resolve();
  private memory?: IndexData;
  private strokes = new Map<string, string[]>();

  constructor(source: DriveSource, accessToken: string) {
    this.drive = openDrive(source, accessToken);
  }

  /** Nobody draws on what has not come whole. */
  async open(): Promise<void> {
    const file = await this.find('dic');
    if (!file) return;
    const strokes = new Map<string, string[]>();
    const list = readIndex(await readBlobAsString(await this.drive.openfile(file)));
    for (const { boardId, driveId } of list.boards) {
      const fields = { id: driveId, name: 'ignore', contentType: JSON_TYPE, size: 0 };
      const blob = await this.drive.openfile(new RFile({ ...fields, api: this.drive }));
      strokes.set(boardId, JSON.parse(await readBlobAsString(blob)));
    }
    // Set only when every board has been read: if one fails, the former list and strokes stay and
    // still fit together.
    this.memory = list;
    this.strokes = strokes;
  }

  get names(): string[] {
    return this.memory?.boards.map(({ boardName }) => boardName) ?? [];
  }

  /** Says nothing of what it has saved if that failed. */
  async draw(boardName: string, stroke: string): Promise<void> {
    const board = this.memory?.boards.find((each) => each.boardName === boardName);
    if (!board) return;
    const version = newVersion();
    const drawn = [...(this.strokes.get(board.boardId) ?? []), stroke];
    // The entry is found by identity, which works because the list in memory is the very one that
    // gets mapped. Its history keeps ten former versions at most, and the new one.
    await this.replaceList(
      (entry) =>
        entry === board
          ? { ...entry, version, history: [...entry.history.slice(-10), version] }
          : entry,
      async () => {
        const blob = await fileOf(JSON.stringify(drawn));
        await this.drive.updatefile(board.driveId, {
          ...{ name: board.boardId, contentType: blob.type, blob },
        });
      },
    );
    // Reached only if all was saved, so a failed stroke is not part of the next drawing.
    this.strokes.set(board.boardId, drawn);
  }

  private async replaceList(
    change: (entry: IndexData['boards'][number]) => IndexData['boards'][number],
    proceed: () => Promise<void>,
  ): Promise<void> {
    const { memory } = this;
    const old = await this.find('dic');
    // Thrown before anything is changed, for instance while another tablet has the list renamed.
    if (!memory || !old) throw new Error('There is no list.');
    await this.rename(old, 'dic_bak');
    const version = newVersion();
    const boards = memory.boards.map(change);
    // The history continues what this tablet knew. If it read a, b and another has added c since,
    // it writes a, b, d: c is missing though b is there, by which isOverwritten notices the loss.
    const next = { ...memory, version, history: [...memory.history, version], boards };
    let written: RFile | undefined;
    try {
      const blob = await fileOf(writeIndex(next), JSON_TYPE);
      const file = { id: '', name: 'dic', contentType: JSON_TYPE, blob };
      written = (await this.drive.savefile((await this.folder()).id, file)) as RFile;
      await proceed();
    } catch (error) {
      // The new list goes first, so that no second one stands beside the old when that gets its
      // name back. If saving had failed already, there is nothing to delete.
      if (written) await this.drive.deletefile(written.id);
      await this.rename(old, 'dic');
      throw error;
    }
    this.memory = next;
    // Searched by name, so it may also be a backup that another tablet has made.
    const backup = await this.find('dic_bak');
    if (backup) await this.drive.deletefile(backup.id);
  }

  private async rename({ id }: RFile, name: string): Promise<void> {
    const change = { name, contentType: JSON_TYPE };
    const { id: folderId } = await this.folder();
    try {
      await this.drive.updatefile(id, change, folderId);
    } catch (error) {
      // A drive that refuses twins reports a conflict, as when an earlier backup was left over.
      // Whatever holds the name is then deleted, even a list that somebody else has just written,
      // and the renaming is tried once more. Other errors pass through.
      const other = await this.find(name);
      if (error !== CONFLICT_FILE || !other) throw error;
      await this.drive.deletefile(other.id);
      await this.drive.updatefile(id, change, folderId);
    }
  }

  private async folder(): Promise<Dir> {
    const folders = await this.list(this.drive.rootDir);
    const folder = folders.find(({ name }) => name === 'PlimBoards');
    if (folder instanceof Dir) return folder;
    throw new Error('There is no folder of boards.');
  }

  /**
   * Of twins, the first in the order of the drive is taken; a folder of that name counts as
   * nothing found.
   */
  private async find(name: string): Promise<RFile | undefined> {
    const found = (await this.list(await this.folder())).find((entry) => entry.name === name);
    return found instanceof RFile ? found : undefined;
  }

  private async list(dir: Dir): Promise<(Dir | RFile)[]> {
    let page = await this.drive.opendir(dir, { noNeedThumbnail: true });
    const all = [...page.files];
    // A drive may hand out a folder in pages; without the later ones, a list that exists could
    // seem to be missing.
    while (page.pageToken) {
      const { pageToken } = page;
      page = await this.drive.opendir(dir, { noNeedThumbnail: true, pageToken });
      all.push(...page.files);
    }
    return all;
  }
}
