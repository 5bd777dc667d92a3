/*
 * Saves a board to a net drive as a PDF. ExportToAppTask first sets the drive up and then hands
 * over to ExportPdfToDriveTask, which finds or creates the folder, downloads the PDF and uploads
 * it under a free name. The folder and the file both go through saveOnce, which looks at the drive
 * again when an upload fails in a way that may have left its entry there. Names are checked
 * against a listing made just before the upload, so the order of the steps matters.
 */
import { getApi } from '../../api/current-api';
import { CancelableTask } from '../../base/async/cancelable-task';
import type { AnyBlob } from '../../base/files/any-blob';
import { downloadFile } from '../../base/files/download-file';
import type { BoardInfo } from '../../model/boards/board-info';
import type { OauthPlatform } from '../../model/drives/constants';
import type { LFile } from '../../model/drives/drive';
import { type Dir, RFile } from '../../model/drives/entries';
import type { ProviderType } from '../../model/drives/providers';
import type { AppDispatch } from '../../store/actions';
import { FOLDER_TYPE, type NetDriveInterface } from '../contract/net-drive-interface';
import { responseOf } from '../contract/response-of';
import { ListAllFilesTask, NetDriveTask, SaveFileTask } from './drive-task';
import { NetDriveSetupTask } from './set-up';

const FOLDER_NAME = 'Plim';
/** Some drives refuse another try so. */
const NAME_TAKEN = 409;

interface PdfExport {
  api: NetDriveInterface;
  board: BoardInfo;
  /** Ending in ".pdf". */
  fileName: string;
}

/** Puts a board as a PDF into the folder of that drive that is meant for it. */
export class ExportPdfToDriveTask extends NetDriveTask<RFile> {
  private readonly _board: BoardInfo;
  private readonly _fileName: string;

  constructor(dispatch: AppDispatch, { api, board, fileName }: PdfExport) {
    super(dispatch, api);
    this._board = board;
    this._fileName = fileName;
  }

  override async onRun(): Promise<RFile> {
    // The folder comes first: when the drive refuses to list or create it, no PDF is asked for.
    const folder = await this._fetchOrCreatePlimFolder();
    return this._saveFileToDrive(folder, await this._downloadCanvasAsPdf());
  }

  private async _fetchOrCreatePlimFolder(): Promise<Dir> {
    const { rootDir } = this.api;
    // The content type counts as well as the name, so a plain file called "plim" is not taken for
    // the folder. Case is ignored: "PLIM" is found and used as it is.
    const isOurs = (entry: Dir | RFile): entry is Dir =>
      entry.contentType === FOLDER_TYPE && entry.name.toLowerCase() === FOLDER_NAME.toLowerCase();
    const known = (await this.list(rootDir)).find(isOurs);
    if (known) return known;
    // This record only describes the folder to be made. The caller gets the entry that saveOnce
    // returns.
    const folder = { id: '', name: FOLDER_NAME, contentType: FOLDER_TYPE, blob: new Blob([]) };
    return this.saveOnce(rootDir, folder, isOurs);
  }

  private async _downloadCanvasAsPdf(): Promise<AnyBlob> {
    const { boardId, boardType } = this._board;
    const { url } = await getApi().newBoardViewUrl({ boardId, format: 'pdf', boardType });
    // The blob's type becomes the content type of the upload, and its size later helps to
    // recognise the saved file.
    return (await downloadFile({ url })).blob();
  }

  private async _saveFileToDrive(folder: Dir, blob: AnyBlob): Promise<RFile> {
    // Names are compared in lower case, so "report.pdf" on the drive also blocks "Report.pdf".
    // Folders in the listing block a name too.
    const taken = new Set((await this.list(folder)).map(({ name }) => name.toLowerCase()));
    const name = freeName(this._fileName, (candidate) => taken.has(candidate.toLowerCase()));
    // The size must match as well as the name: somebody else may have saved another file under
    // this name since the listing.
    const isSaved = (entry: Dir | RFile): entry is RFile =>
      entry instanceof RFile && entry.name === name && entry.size === blob.size;
    return this.saveOnce(folder, { id: '', name, contentType: blob.type, blob }, isSaved);
  }

  /** The name was free: what has it now is the entry of which only the answer got lost. */
  private async saveOnce<Entry extends Dir | RFile>(
    dir: Dir,
    file: LFile,
    isSaved: (entry: Dir | RFile) => entry is Entry,
  ): Promise<Entry> {
    // Shared by find, onUnanswered and the catch block. Each search overwrites it, so it holds
    // what the latest listing showed.
    let saved: Entry | undefined;
    const find = async () => {
      saved = (await this.list(dir)).find(isSaved);
    };
    // For an upload that got no answer. If the entry is there after all, the error thrown here
    // leads to the catch block, which returns the entry instead of failing.
    const onUnanswered = async () => {
      await find();
      if (saved) throw new Error('It is on the drive already.');
    };
    try {
      // A copy with the callback added; the caller's record stays as it was.
      const saving = { ...file, onUnanswered };
      return (await new SaveFileTask(this.dispatch, this.api, dir.id, saving).run()) as Entry;
    } catch (error) {
      // A first try may have got through unanswered and the second be refused with 409, so the
      // drive is searched once more. Any other error is judged by what an earlier search found.
      if (responseOf(error)?.status === NAME_TAKEN) await find();
      // An entry that fits turns the error into success. If the name belongs to a file of another
      // size, nothing is found and the 409 goes on to the caller.
      if (saved) return saved;
      throw error;
    }
  }

  private async list(dir: Dir) {
    // Lists afresh on each call. saveOnce depends on that, since it looks for an entry that an
    // earlier listing could not contain.
    const listing = new ListAllFilesTask(this.dispatch, dir, { noNeedThumbnail: true });
    return (await listing.run()).files;
  }
}

/** The name itself, or with the first number that makes it a new one: "Report_2.pdf". */
function freeName(fileName: string, isTaken: (name: string) => boolean): string {
  // Only the last ending goes: "a.b.pdf" gives "a.b". Without the check for a dot, lastIndexOf
  // would return -1 and the slice would cut off the last letter of "Report".
  const base = fileName.includes('.') ? fileName.slice(0, fileName.lastIndexOf('.')) : fileName;
  let name = `${base}.pdf`;
  // With "Report.pdf" and "Report_1.pdf" taken, the loop tries number 1, then 2, and stops at
  // "Report_2.pdf".
  for (let number = 1; isTaken(name); number += 1) name = `${base}_${number}.pdf`;
  return name;
}

/** The same for a drive that must be set up first. */
export class ExportToAppTask extends CancelableTask<RFile> {
  private readonly _dispatch: AppDispatch;
  private readonly _provider: ProviderType;
  private readonly _platform?: OauthPlatform;
  /**
   * Lacks the drive, which exists only once onRun has set it up.
   */
  private readonly _pdf: Omit<PdfExport, 'api'>;

  constructor(
    dispatch: AppDispatch,
    {
      provider,
      platform,
      ...pdf
    }: Omit<PdfExport, 'api'> & { provider: ProviderType; platform?: OauthPlatform },
  ) {
    super();
    this._dispatch = dispatch;
    this._provider = provider;
    this._platform = platform;
    this._pdf = pdf;
  }

  override async onRun(): Promise<RFile> {
    // The usual filter shows the PDF files whose names are taken.
    const config = { provider: this._provider, platform: this._platform };
    // The setup may have to ask the user for consent, and an error from it ends the export before
    // anything is downloaded.
    const api = await new NetDriveSetupTask(this._dispatch, config).run();
    return new ExportPdfToDriveTask(this._dispatch, { ...this._pdf, api }).run();
  }
}
