import { FileBlob } from '#native/device/file-blob';
import { fileSystem } from '#native/device/file-system';
import { delay } from '../../base/async/delay';
import { getCachePath } from '../../base/files/cache-paths';
import { readBlobAsString } from '../../base/files/read-blob';
import { Log } from '../../base/logging/log';
import { stringComparison } from '../../base/ordering';
import { Dir, RFile } from '../../model/drives/entries';
import {
  CONFLICT_FILE,
  FOLDER_TYPE,
  type NetDriveInterface,
} from '../contract/net-drive-interface';
import { isMissing } from '../contract/refusals';
import { responseOf } from '../contract/response-of';
import { type IndexData, readIndex, writeIndex } from './index-data';

const FOLDER = 'PlimBoards';
const INDEX = 'dic';
const BACKUP = 'dic_bak';
const JSON_TYPE = 'application/json';

/**
 * Older software leaves the folder without an index for a moment while it saves, and two devices that
 * make the first one at once leave two.
 */
export const LOOKS = 3;
export const BETWEEN_LOOKS = 2000;
/** Milliseconds. By then a save with large boards on a weak line has ended. */
const LONGEST_SAVE = 3_600_000;

/** Another tablet may go on in a folder that has come back from the trash. */
const BETWEEN_SEARCHES = 300_000;

/** What lies in the folder of boards; of each kind the newest first, as some drives allow twins. */
export interface FoundFiles {
  indexes: RFile[];
  backups: RFile[];
  boards: ReadonlyMap<string, RFile>;
  /** Where it lies. One in the trash looks empty, and tells nothing of what it holds. */
  folderIds: readonly string[];
}

const isNamed = (name: string) => (entry: Dir | RFile) =>
  entry.name.toLowerCase() === name.toLowerCase();

const newestFirst = (a: RFile, b: RFile) => (b.lastModifiedAt ?? 0) - (a.lastModifiedAt ?? 0);

/**
 * The folder of boards on a drive, with the file that lists them. Some drives allow several such folders,
 * as when one comes back from the trash: they count as one, and the first takes what is new.
 */
export class IndexFiles {
  private readonly netDrive: NetDriveInterface;
  private folders?: Promise<readonly [Dir, ...Dir[]]>;
  private searchedAt = 0;

  constructor(netDrive: NetDriveInterface) {
    this.netDrive = netDrive;
  }

  /** Made when there is none. */
  get rootDir(): Promise<Dir> {
    return this.allFolders.then(([first]) => first);
  }

  private get allFolders(): Promise<readonly [Dir, ...Dir[]]> {
    if (!this.folders) {
      this.searchedAt = Date.now();
      this.folders = this.findFolders().catch((error) => {
        this.folders = undefined;
        throw error;
      });
    }
    return this.folders;
  }

  /** Nobody waits for this: the next reading takes what it finds. */
  private async searchAgain(): Promise<void> {
    const { folders } = this;
    if (!folders || Date.now() - this.searchedAt < BETWEEN_SEARCHES) return;
    this.searchedAt = Date.now();
    const found = await this.foldersOfBoards();
    const known = new Set((await folders).map(({ id }) => id));
    if (found.some(({ id }) => !known.has(id)) && this.folders === folders) this.forgetFolder();
  }

  /** For when it is missing: twins of it go again, and people delete it on the drive's own site. */
  forgetFolder(): void {
    this.folders = undefined;
  }

  /** Without an index only when it is certain that there is none, nor a backup of one. */
  async find(): Promise<FoundFiles> {
    const isUnsettled = ({ indexes, backups }: FoundFiles) =>
      indexes.length > 1 || (indexes.length === 0 && backups.length > 0);
    this.searchAgain().catch((error) => Log.info('Another folder may be there: ', error));
    let found = await this.look();
    for (let look = 1; look < LOOKS && isUnsettled(found); look += 1) {
      await delay(BETWEEN_LOOKS);
      found = await this.look();
    }
    const [backup] = found.backups;
    if (found.indexes.length > 0 || !backup) return found;
    // Somebody was interrupted while saving.
    const { id: folderId } = await this.rootDir;
    await this.netDrive.updatefile(backup.id, { name: INDEX, contentType: JSON_TYPE }, folderId);
    return this.look();
  }

  async named(name: string): Promise<RFile | undefined> {
    const { boards } = await this.look();
    return [...boards.values()].find(isNamed(name));
  }

  async read(file: RFile): Promise<IndexData> {
    const blob = await this.netDrive.openfile(file);
    try {
      return readIndex(await readBlobAsString(blob));
    } finally {
      if (blob instanceof FileBlob) await blob.release();
    }
  }

  /** Puts a list in the place of the file's, if that is still the same. */
  replace(file: RFile, list: IndexData): Promise<RFile> {
    return this.withFile(list, async (content, folder) => {
      const { revision } = file;
      const change = { ...content, revision };
      const written = await this.netDrive.updatefile(file.id, change, folder.id);
      return this.entryOf(content, { ...written, id: file.id });
    });
  }

  /** Refused when somebody else makes the first list as well. */
  create(list: IndexData): Promise<RFile> {
    return this.withFile(list, async (content, folder) => {
      const written = await this.netDrive.savefile(folder.id, { ...content, mustBeNew: true });
      const { indexes } = await this.look();
      if (indexes.length > 1) {
        await this.netDrive.deletefile(written.id, written as RFile);
        throw CONFLICT_FILE;
      }
      return written as RFile;
    });
  }

  async tidy({ indexes, backups }: FoundFiles): Promise<void> {
    const [index, ...twins] = indexes;
    // While older software saves, it needs its backup.
    const isAtRest = Date.now() - (index?.lastModifiedAt ?? 0) > LONGEST_SAVE;
    for (const file of isAtRest ? [...twins, ...backups] : twins) await this.discard(file.id, file);
  }

  /**
   * Files that no list needs do no harm, so that what has been saved stays saved even if they stay. One
   * stays for good when somebody has written on it since it was known; says whether that is settled.
   */
  async discard(fileId: string, known?: RFile): Promise<boolean> {
    try {
      await this.netDrive.deletefile(fileId, known);
    } catch (error) {
      Log.info('A file is left over on the drive: ', error);
      return error === CONFLICT_FILE || isMissing(error);
    }
    return true;
  }

  private async look(folders?: readonly Dir[]): Promise<FoundFiles> {
    const looked = folders ?? (await this.allFolders);
    const listed = await Promise.all(looked.map((folder) => this.listAll(folder)));
    const files = listed.flat().filter((entry) => entry instanceof RFile);
    const [indexes, backups] = [INDEX, BACKUP].map((name) =>
      files.filter(isNamed(name)).sort(newestFirst),
    ) as [RFile[], RFile[]];
    const others = files.filter((file) => !indexes.includes(file) && !backups.includes(file));
    const boards = new Map(others.map((file) => [file.id, file]));
    const folderIds = looked.flatMap(({ id }, index) => (listed[index]?.length ? [id] : []));
    return { indexes, backups, boards, folderIds };
  }

  private async listAll(dir: Dir): Promise<(Dir | RFile)[]> {
    const all: (Dir | RFile)[] = [];
    let pageToken: string | undefined;
    do {
      const page = await this.netDrive.opendir(dir, { noNeedThumbnail: true, pageToken });
      all.push(...page.files);
      pageToken = page.pageToken;
    } while (pageToken);
    return all;
  }

  private async withFile(
    list: IndexData,
    write: (content: ReturnType<typeof contentOf>, folder: Dir) => Promise<RFile>,
  ): Promise<RFile> {
    const folder = await this.rootDir;
    const path = getCachePath();
    await fileSystem.writeText(path, writeIndex(list));
    const blob = await FileBlob.open(path, JSON_TYPE);
    try {
      return await write(contentOf(blob), folder);
    } finally {
      await blob.release();
    }
  }

  private entryOf(
    { name, contentType, blob }: ReturnType<typeof contentOf>,
    { id, revision }: { id: string; revision?: string },
  ): RFile {
    const fields = { id, name, contentType, size: blob.size, lastModifiedAt: Date.now() };
    return new RFile({ ...fields, revision, api: this.netDrive });
  }

  private async findFolders(): Promise<readonly [Dir, ...Dir[]]> {
    for (let look = 1; ; look += 1) {
      const [first, ...others] = await this.foldersOfBoards();
      if (!first) {
        const made = await this.makeFolder();
        if (made) return [made];
      } else if (others.length === 0) return [first];
      else {
        const newest = await this.newestInUse([first, ...others]);
        // One that is empty may be about to go again.
        if (newest || look >= LOOKS) {
          const main = newest ?? first;
          return [main, ...[first, ...others].filter((folder) => folder !== main)];
        }
      }
      await delay(BETWEEN_LOOKS * Math.random());
    }
  }

  /** What somebody else shares under this name never stands beside the user's own. */
  private async foldersOfBoards(): Promise<Dir[]> {
    const entries = await this.listAll(this.netDrive.rootDir);
    const named = entries.filter((entry) => entry instanceof Dir).filter(isNamed(FOLDER));
    const counting = named.length > 1 ? named.filter(({ sharedAt }) => sharedAt === 0) : named;
    return counting.sort((a, b) => stringComparison(a.id, b.id));
  }

  private async newestInUse(folders: readonly Dir[]): Promise<Dir | undefined> {
    const found = await Promise.all(
      folders.map(async (folder) => {
        const { indexes, backups } = await this.look([folder]);
        return { folder, writtenAt: (indexes[0] ?? backups[0])?.lastModifiedAt };
      }),
    );
    const inUse = found.filter(({ writtenAt }) => writtenAt !== undefined);
    return inUse.sort((a, b) => (b.writtenAt ?? 0) - (a.writtenAt ?? 0))[0]?.folder;
  }

  /** Nothing when another device has made one meanwhile, which then is the one to use. */
  private async makeFolder(): Promise<Dir | undefined> {
    const folder = { id: '', name: FOLDER, contentType: FOLDER_TYPE, blob: new Blob([]) };
    try {
      const made = (await this.netDrive.savefile(this.netDrive.rootDir.id, folder)) as Dir;
      if ((await this.foldersOfBoards()).length > 1) {
        await this.netDrive.deletefile(made.id);
        return undefined;
      }
      Log.info(`${FOLDER} folder created`);
      return made;
    } catch (error) {
      if (responseOf(error)?.status === 409) return undefined;
      Log.error(`${FOLDER} savefile failed. error: `, error);
      throw new Error(`searchOrCreateIdByFileName failed${error}`, { cause: error });
    }
  }
}

const contentOf = (blob: FileBlob) => ({ id: '', name: INDEX, contentType: JSON_TYPE, blob });
