import type { LoadedPage } from '#common/canvas/loaded-page';
import {
  duringSignIn,
  EventBus,
  NetDrive,
  netDriveApi,
  type OpenedNetFile,
  type Performing,
  providerMapToSp,
  RudderStackReporter,
  readBlobAsDataUrl,
} from '#core';
import { FileBlob } from '#native/device/file-blob';
import { PadEventNames } from '../../../accessors';
import { T } from '../../../i18n';
import { showToast } from '../../../kit';
import type { CanvasViewRef } from '../view/camera';
import { getPdfPlace, importDrivePdf } from './pdf-import';

const { importReporter } = RudderStackReporter;

const PDF = 'application/pdf';
const imageTypes: readonly string[] = ['image/png', 'image/jpeg', 'image/gif'];

const tellFailure = () => showToast(T('white-board', { id: 'download-files-failed' }));

/** An image on its way to the page that was open when the user chose it. */
interface Expected {
  readonly file: NetDrive.RFile;
  readonly place: LoadedPage;
  opened?: OpenedNetFile;
}

/** Brings files of drives and images of the web to the open page. */
export class DriveImport {
  readonly #store: Performing;
  readonly #view: CanvasViewRef;
  /** By the identifiers of their placeholders. */
  readonly #expected = new Map<string, Expected>();
  #shownPage: LoadedPage | undefined;
  #lastTime = 0;

  constructor(store: Performing, view: CanvasViewRef) {
    this.#store = store;
    this.#view = view;
  }

  drop(file: NetDrive.RFile): void {
    const { boardId, pageId } = getPdfPlace(this.#store);
    importReporter.openFile({
      provider: providerMapToSp(file.api.provider),
      via: 'DND',
      fileId: file.id,
      fileType: file.contentType,
      fileSize: file.size,
      boardId,
      pageId,
    });
    void this.open(file);
  }

  async open(file: NetDrive.RFile): Promise<void> {
    const isPdf = file.contentType === PDF || file.openAsPDF;
    const place = getPdfPlace(this.#store);
    const id = this.#reserve(file, isPdf ? undefined : place);
    const opened = await this.#load(file);
    const isImage = opened !== undefined && imageTypes.includes(opened.contentType);
    const expected = this.#expected.get(id);
    if (isImage && expected) {
      expected.opened = opened;
      await this.#insert(id, expected);
    } else this.release(id);
    if (opened?.contentType === PDF) await importDrivePdf(this.#store, opened, place);
    else if (opened && !isImage) tellFailure();
  }

  /** Images that arrived while the user was elsewhere come onto their page now. */
  enterPage(page: LoadedPage): void {
    this.#shownPage = page;
    for (const [id, expected] of this.#expected) {
      if (!this.#isShown(expected)) continue;
      this.#showBox(id, expected.file);
      void this.#insert(id, expected);
    }
  }

  leavePage(): void {
    this.#shownPage = undefined;
    for (const id of this.#expected.keys()) this.#removeBox(id);
  }

  release(id: string): void {
    this.#expected.delete(id);
    this.#removeBox(id);
  }

  #isShown({ place }: Expected): boolean {
    const page = this.#shownPage;
    return page?.boardId === place.boardId && page.pageId === place.pageId;
  }

  #showBox(id: string, file: NetDrive.RFile): void {
    if (!(file instanceof NetDrive.RImageFile)) return;
    const { width, height } = file;
    this.#view.current?.createImagePlaceholder({ placeholder_id: id, width, height });
  }

  #removeBox(id: string): void {
    this.#view.current?.deleteImagePlaceholder({ placeholder_id: id });
  }

  /** Images are for this place. */
  #reserve(file: NetDrive.RFile, place: LoadedPage | undefined): string {
    // The same file can be wanted twice at once.
    this.#lastTime = Math.max(Date.now(), this.#lastTime + 1);
    const id = `${file.id}${this.#lastTime}`;
    if (!file.contentType.startsWith('image/')) {
      showToast(T('white-board', { id: 'download-files' }));
    }
    this.#showBox(id, file);
    if (place) this.#expected.set(id, { file, place });
    return id;
  }

  async #load(file: NetDrive.RFile): Promise<OpenedNetFile | undefined> {
    try {
      const opened = await duringSignIn(() => netDriveApi.openFile(file));
      importReporter.openFileOk({ fileId: opened.id });
      return opened;
    } catch (error) {
      importReporter.openFileError({ fileId: file.id, errorMessage: 'OPEN_FAILED' });
      const isRestricted =
        error instanceof Error && error.message === 'dropbox: path/restricted_content';
      showToast(T(isRestricted ? 'toast-dropbox-restriction' : 'toast-import-failed'));
      return undefined;
    }
  }

  /** The image takes the place of its placeholder, and the canvas finds its size. */
  async #insert(id: string, expected: Expected): Promise<void> {
    if (!expected.opened) return;
    const { id: fileId, blob } = expected.opened;
    const contentUri = blob instanceof FileBlob ? blob.path : await readBlobAsDataUrl(blob);
    const image = { width: 0, height: 0, contentUri };
    // The page may have been left while the image was read. On any other it would be in the way.
    if (!this.#isShown(expected) || !this.#expected.delete(id)) return;
    this.#view.current?.createMagnet({ transId: id, x: 0, y: 0, image });
    EventBus.default.emit(PadEventNames.IMPORT_IMAGE_DONE, { id: fileId, path: contentUri });
  }
}
