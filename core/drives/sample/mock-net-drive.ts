/*
 * Serves a small fixed tree of folders and text files from memory through the same interface as
 * the real drives. An entry's id is its path, so listing a folder and opening a file are both
 * searches through the tree by comparing ids. Nothing can be changed: saving, updating, copying,
 * deleting and opening as PDF reject.
 */
import type { AnyBlob } from '../../base/files/any-blob';
import { Log } from '../../base/logging/log';
import { DriveModes } from '../../model/drives/constants';
import type { DirPage } from '../../model/drives/drive';
import { Dir, RFile } from '../../model/drives/entries';
import { providerTypes } from '../../model/drives/providers';
import {
  FOLDER_TYPE,
  type NetDriveInterface,
  type NetDriveSetupConfig,
} from '../contract/net-drive-interface';

export interface SampleEntry {
  /** The names from the root down to the entry. */
  path: readonly string[];
  type: string;
  /** Pieces of text; a folder has none. */
  content?: readonly string[];
}

export const mockDriveSampleTree: readonly SampleEntry[] = [
  { path: ['folder'], type: FOLDER_TYPE },
  { path: ['hello.txt'], type: 'text/plain', content: ['test'] },
  { path: ['folder', 'folder2'], type: FOLDER_TYPE },
  {
    path: ['folder', 'test for a very long name file.txt'],
    type: 'text/plain',
    content: ['test'],
  },
];

const refuse =
  (reason: string) =>
  (...values: unknown[]): Promise<never> => {
    // The arguments are only logged. The rejection carries a plain string, not an Error, so
    // whoever catches it finds no message or stack.
    Log.debug(...values);
    return Promise.reject(reason);
  };

/** Takes the place of a drive while none is there: a few entries that lie in memory. */
export class MockNetDrive implements NetDriveInterface {
  readonly provider = providerTypes.MOCK;
  readonly setupConfig: NetDriveSetupConfig;
  readonly driveMode = DriveModes.MY_DRIVE;
  readonly collections: readonly DriveModes[] = [];
  private readonly tree: readonly SampleEntry[];

  constructor(tree: readonly SampleEntry[] | undefined, config: NetDriveSetupConfig) {
    this.tree = tree ?? mockDriveSampleTree;
    this.setupConfig = config;
  }

  get token(): Promise<string> {
    return Promise.resolve('mock');
  }

  get rootDir(): Dir {
    return new Dir({ api: this, id: this.pathToId([]), name: '', lastModifiedAt: 0 });
  }

  cloneWithNewConfig(config: NetDriveSetupConfig): MockNetDrive {
    return new MockNetDrive(undefined, config);
  }

  async init(): Promise<boolean> {
    return true;
  }

  /**
   * The empty path gives "/", and ['folder', 'folder2'] gives "/folder/folder2". Names must not
   * contain a slash, or two different paths could share one id.
   */
  pathToId(path: readonly string[]): string {
    return `/${path.join('/')}`;
  }

  async opendir({ id }: Dir): Promise<DirPage> {
    // An entry belongs to the folder whose id its path gives without the last name: ['hello.txt']
    // leaves the empty path, hence "/", the root. An id that no entry has as its parent gives an
    // empty list.
    const entries = this.tree.filter(({ path }) => this.pathToId(path.slice(0, -1)) === id);
    return { files: entries.map((entry) => this.entryOf(entry)) };
  }

  async openfile({ id }: RFile): Promise<AnyBlob> {
    const entry = this.tree.find(({ path }) => this.pathToId(path) === id);
    if (!entry) throw undefined;
    return new Blob([...(entry.content ?? [])], { type: entry.type });
  }

  canOpenAsPDF(): boolean {
    return false;
  }

  readonly openAsPDF = () => Promise.reject('not implemented');
  readonly savefile = refuse('Not implemented');
  readonly updatefile = refuse('Not impletation');
  readonly copyfile = refuse('Not impletation');
  readonly deletefile = refuse('Not impletation');

  private entryOf({ path, type, content }: SampleEntry): Dir | RFile {
    const common = {
      api: this,
      id: this.pathToId(path),
      name: path.at(-1) ?? '',
      lastModifiedAt: 0,
    };
    // Counts characters, which matches the bytes of the opened blob as long as the text is ASCII:
    // ['test'] gives 4.
    const size = content?.join('').length ?? 0;
    const entry =
      type === FOLDER_TYPE ? new Dir(common) : new RFile({ ...common, contentType: type, size });
    // Replaced on the instance, so that no small picture is looked for.
    if (entry instanceof RFile) entry.fetchThumbnail = async () => null;
    // Copied, so that a change to the entry's path can't reach the shared tree.
    entry.path = [...path];
    return entry;
  }
}
