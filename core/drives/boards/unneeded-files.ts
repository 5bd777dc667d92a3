import type { RFile } from '../../model/drives/entries';
import type { IndexFiles } from './index-files';

interface UnneededFile {
  readonly id: string;
  /** As it was last known; what somebody has written there since stays. */
  readonly known?: RFile;
}

/** Files that go as soon as the drive lets them: until then, another list could bring them back. */
export class UnneededFiles {
  private readonly files: IndexFiles;
  private waiting: readonly UnneededFile[] = [];

  constructor(files: IndexFiles) {
    this.files = files;
  }

  get isWaiting(): boolean {
    return this.waiting.length > 0;
  }

  add(id: string, known?: RFile): void {
    this.waiting = [...this.waiting, { id, known }];
  }

  async discard(isNeeded: (file: UnneededFile) => boolean): Promise<void> {
    const discarded = this.waiting;
    this.waiting = [];
    for (const file of discarded) {
      const isSettled = isNeeded(file) || (await this.files.discard(file.id, file.known));
      if (!isSettled) this.waiting = [...this.waiting, file];
    }
  }
}
