/*
 * Defines the tasks that list, open and save on a drive, on top of a common base that repeats the
 * work when the drive no longer accepts the token. The base first tries with renewed tokens and
 * then asks the user, and goes on with the drive that the consent yields. Since a repeat starts
 * the work from its beginning, the tasks keep no partial results between attempts.
 */
import { CancelableTask } from '../../base/async/cancelable-task';
import type { DirOpenOptions, EntryDrive, LFile, OpenedNetFile } from '../../model/drives/drive';
import type { Dir, RFile } from '../../model/drives/entries';
import type { AppDispatch } from '../../store/actions';
import { needsConsent } from '../contract/needs-consent';
import type { NetDriveInterface } from '../contract/net-drive-interface';
import { renewalsSoFar, renewTokens } from '../contract/token-authed-requester';
import type { Saving } from '../contract/upload-session';
import { lastRefusal, NetDriveOAuthTask } from './set-up';

/** Work on a drive that begins anew when the drive has refused the token and the user consents again. */
export abstract class NetDriveTask<Result> extends CancelableTask<Result> {
  protected readonly dispatch: AppDispatch;
  protected api: NetDriveInterface;
  protected authorisation?: NetDriveOAuthTask;

  constructor(dispatch: AppDispatch, api: NetDriveInterface) {
    super();
    this.dispatch = dispatch;
    this.api = api;
  }

  override async run(): Promise<Result> {
    const { setupConfig } = this.api;
    // Read before the first attempt, so it is the refusal known when the work began, not one given
    // while it was waiting.
    const refusal = lastRefusal(setupConfig.provider);
    let hasNewToken = false;
    for (;;) {
      // Read anew in each round, before the work. If it says 4 here and 5 after the failure, the
      // failed attempt may have used an old token, and another try comes before any question.
      const renewals = renewalsSoFar();
      try {
        return await super.run();
      } catch (error) {
        if (!needsConsent(error)) throw error;
        // The refused token was from before a consent that other work has asked for.
        if (renewals !== renewalsSoFar()) continue;
        if (!hasNewToken) {
          hasNewToken = true;
          renewTokens();
          continue;
        }
        this.authorisation = new NetDriveOAuthTask(this.dispatch, setupConfig, refusal);
        // Work that goes through this.api, as in SaveFileTask, continues on the new drive. If the
        // consent fails, its error leaves the loop and ends the task.
        this.api = await this.authorisation.run();
      }
    }
  }

  override cancel(reason?: string): void {
    super.cancel(reason);
    // The task may be waiting for the user rather than for the drive, so the request for consent
    // has to be cancelled too.
    this.authorisation?.cancel(reason);
  }
}

/** Entries know as much of their drive as they need; all of them were made by a whole one. */
const driveOf = ({ api }: { api: EntryDrive }) => api as NetDriveInterface;

/** Every entry of a folder, whatever the number of pages, for as long as somebody wants them. */
export class ListAllFilesTask extends NetDriveTask<{ files: (Dir | RFile)[] }> {
  private readonly rDir: Dir;
  private readonly config: DirOpenOptions;
  private readonly isWanted: () => boolean;

  constructor(
    dispatch: AppDispatch,
    dir: Dir,
    options: DirOpenOptions = {},
    isWanted = () => true,
  ) {
    super(dispatch, driveOf(dir));
    this.rDir = dir;
    this.config = options;
    this.isWanted = isWanted;
  }

  override async onRun() {
    // Created within the run, so that a repeat after a new consent doesn't list the earlier pages
    // twice.
    const all: (Dir | RFile)[] = [];
    let { pageToken } = this.config;
    do {
      const page = await this.rDir.open({ ...this.config, pageToken });
      all.push(...(page.files ?? []));
      pageToken = page.pageToken;
    } while (pageToken && this.isWanted());
    return { files: all };
  }
}

export class OpenFileTask extends NetDriveTask<OpenedNetFile> {
  private readonly _rFile: RFile;

  constructor(dispatch: AppDispatch, file: RFile) {
    super(dispatch, driveOf(file));
    this._rFile = file;
  }

  override onRun() {
    return this._rFile.open();
  }
}

export class OpenFilesTask extends NetDriveTask<OpenedNetFile[]> {
  private readonly _rFiles: readonly RFile[];

  constructor(dispatch: AppDispatch, files: readonly [RFile, ...RFile[]]) {
    // The first file's drive stands for the whole group when consent is needed, which is why the
    // list must not be empty.
    super(dispatch, driveOf(files[0]));
    this._rFiles = files;
  }

  override onRun() {
    // The results keep the order of the files. One failure rejects the whole group, and a repeat
    // opens all of them again.
    return Promise.all(this._rFiles.map((file) => file.open()));
  }
}

export class SaveFileTask extends NetDriveTask<Dir | RFile> {
  private readonly parentId: string;
  private readonly lFile: LFile & Saving;

  constructor(
    dispatch: AppDispatch,
    api: NetDriveInterface,
    parentId: string,
    file: LFile & Saving,
  ) {
    super(dispatch, api);
    this.parentId = parentId;
    this.lFile = file;
  }

  override onRun() {
    // Called again with the same file after a renewal or consent, so saving has to cope with a
    // second start.
    return this.api.savefile(this.parentId, this.lFile);
  }
}
