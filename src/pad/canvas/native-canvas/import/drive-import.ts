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

/** Brings files of drives and images of the web to the open page. */
export class DriveImport {
  readonly #store: Performing;
  readonly #view: CanvasViewRef;
  /** The images on their way to the open page, by the identifiers of their placeholders. */
  readonly #expected = new Set<string>();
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
    const id = this.#reserve(file, isPdf);
    const opened = await this.#load(file);
    const isImage = opened !== undefined && imageTypes.includes(opened.contentType);
    if (isImage && this.#expected.has(id)) await this.#insert(opened, id);
    else this.release(id);
    if (opened?.contentType === PDF) await importDrivePdf(this.#store, opened, place);
    else if (opened && !isImage) tellFailure();
  }

  /** Images that arrive after the user has left their page go nowhere. */
  leavePage(): void {
    for (const id of this.#expected) this.release(id);
  }

  release(id: string): void {
    this.#expected.delete(id);
    this.#view.current?.deleteImagePlaceholder({ placeholder_id: id });
  }

  #reserve(file: NetDrive.RFile, isPdf: boolean): string {
    // The same file can be wanted twice at once.
    this.#lastTime = Math.max(Date.now(), this.#lastTime + 1);
    const id = `${file.id}${this.#lastTime}`;
    if (!file.contentType.startsWith('image/')) {
      showToast(T('white-board', { id: 'download-files' }));
    }
    if (file instanceof NetDrive.RImageFile) {
      const { width, height } = file;
      this.#view.current?.createImagePlaceholder({ placeholder_id: id, width, height });
    }
    if (!isPdf) this.#expected.add(id);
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
  async #insert({ id: fileId, blob }: OpenedNetFile, id: string): Promise<void> {
    const contentUri = blob instanceof FileBlob ? blob.path : await readBlobAsDataUrl(blob);
    const image = { width: 0, height: 0, contentUri };
    // The page may have been left while the image was read.
    if (!this.#expected.delete(id)) return;
    this.#view.current?.createMagnet({ transId: id, x: 0, y: 0, image });
    EventBus.default.emit(PadEventNames.IMPORT_IMAGE_DONE, { id: fileId, path: contentUri });
  }
}
