/*
 * Translates drive operations into requests to Microsoft Graph and reduces the answers to ids,
 * revisions and offsets. Paths below the drive go through the inherited handle and
 * handleFileTransfer; addresses that the drive hands out for downloads and uploads go without a
 * token, through retries kept here. A large upload opens a session, sends its pieces to the
 * returned address and follows the offsets that the drive reports, until an answer brings the
 * finished file. Copies run on the drive's side and are polled until they are done.
 */
import type { FileBlob } from '#native/device/file-blob';
import { Retry } from '../../base/async/retry';
import type { TokenSource } from '../../base/async/token-source';
import { type NativeRequest, RNBuildBlob } from '../../base/files/native-fetch';
import type { FileResponse } from '../../base/files/web-fetch';
import { Log } from '../../base/logging/log';
import { buildSettings } from '../../base/server/build-settings';
import type { RFile } from '../../model/drives/entries';
import { idIn } from '../contract/answers';
import { DRIVE_TIMEOUT, type DriveAnswer, type DriveRequest } from '../contract/http-client';
import { sendFile, type TransferOptions } from '../contract/send-file';
import { TokenAuthedRequester } from '../contract/token-authed-requester';
import {
  ifMatch,
  type KnownFile,
  type StoredFile,
  type UploadedFile,
} from '../contract/upload-session';
import { within } from '../contract/within';
import { encodeKeyword, encodeName } from './encode';

interface Times {
  sharedDateTime?: string;
}

export interface OneDriveItem {
  id: string;
  name: string;
  size?: number;
  eTag?: string;
  /** Only folders have none. */
  file?: { mimeType?: string };
  image?: { width?: number; height?: number };
  parentReference?: { driveId?: string };
  shared?: Times;
  lastModifiedDateTime?: string;
  /** The thing itself, when this is only a reference to somebody else's. */
  remoteItem?: OneDriveItem;
}

export interface OneDriveList {
  value: OneDriveItem[];
  '@odata.nextLink'?: string;
}

/** Where an upload has got to, and what came of it at its end. */
export interface UploadProgress {
  /**
   * The first byte that the drive still wants; equal to the total size once the file is complete.
   */
  offset: number;
  id?: string;
  revision?: string;
}

/**
 * Items arrive with these fields alone. A name dropped here raises no error: without eTag files
 * would lose their revision, without remoteItem shared items would keep the id of the reference.
 */
const SELECT =
  'id,name,size,eTag,file,folder,package,parentReference,searchResult,image,specialFolder,remoteItem,photo,lastModifiedDateTime,shared';

const LISTING_LIMIT = 30_000;
const TRIES = 3;
const PAUSE = 3000;
/**
 * Far more tries than for a failed request, because a copy that is merely unfinished uses one up
 * as well.
 */
const COPY_TRIES = 30;
const COPY_PAUSE = 1000;

/**
 * The top folder has a fixed name in place of an id: 'root' gives /root, while 'A/1' gives
 * /items/A%2F1.
 */
const pathOf = (itemId: string) =>
  itemId === 'root' ? '/root' : `/items/${encodeURIComponent(itemId)}`;

/**
 * Undefined and an empty text both mean the user's own drive.
 */
const driveOf = (driveId?: string) =>
  driveId ? `/drives/${encodeURIComponent(driveId)}` : '/me/drive';

const pageOf = (pageSize = 1000) => ({ select: SELECT, top: pageSize });

export class OneDriveClient extends TokenAuthedRequester {
  private readonly baseUrl = `${buildSettings.drives.onedrive}/v1.0`;

  constructor(tokenSrc: TokenSource) {
    // Repeats the field above, since fields of the class get their values only after super has
    // returned.
    const baseUrl = `${buildSettings.drives.onedrive}/v1.0`;
    super(tokenSrc, {
      provider: 'onedrive',
      baseUrl,
      timeout: DRIVE_TIMEOUT,
      statuses: [200, 302],
      conflict: /nameAlreadyExists/,
    });
  }

  async thumbnailURL(itemId: string, size: string, driveId?: string): Promise<{ url?: string }> {
    const url = `${driveOf(driveId)}${pathOf(itemId)}/thumbnails/0/${size}`;
    return (await this.handle<{ url?: string }>({ url })).data;
  }

  queryFiles(keyword: string, pageSize?: number): Promise<OneDriveList> {
    // The quotes belong to the query, so the keyword must have its own quotes doubled before it is
    // put between them.
    const url = `/me/drive/search(q='${encodeKeyword(keyword)}')`;
    return this.list({ url, params: pageOf(pageSize) });
  }

  listSharedWithMe(pageSize?: number): Promise<OneDriveList> {
    return this.list({ url: '/me/drive/sharedWithMe', params: pageOf(pageSize) });
  }

  listChildren(itemId: string, pageSize?: number, driveId?: string): Promise<OneDriveList> {
    const url = `${driveOf(driveId)}${pathOf(itemId)}/children`;
    return this.list({ url, params: pageOf(pageSize) });
  }

  /** The address of the next page holds everything that was asked. */
  listOrQueryContinue(url: string): Promise<OneDriveList> {
    return this.list({ url });
  }

  /** The file lies at an address of its own, which needs no token and lives for minutes. */
  async rnDownloadToPath(file: RFile & { driveId?: string }, path: string): Promise<FileBlob> {
    const { data } = await this.handle<{ '@microsoft.graph.downloadUrl'?: string }>({
      url: `${driveOf(file.driveId)}${pathOf(file.id)}`,
      params: { select: 'id,@microsoft.graph.downloadUrl' },
    });
    const url = data['@microsoft.graph.downloadUrl'];
    // Stops before any transfer, as there would be nothing to load from.
    if (!url) throw new TypeError('The drive answered without an address.');
    // Waits for the whole file, since the blob is then made from the path.
    await this.transferNoAuth({ method: 'GET', url }, { path });
    return RNBuildBlob(path, file.contentType);
  }

  /** The file in another format. */
  async rnDownloadFormats(
    file: RFile & { driveId?: string },
    format: string,
    path: string,
  ): Promise<FileBlob> {
    // File transfers are given the full address, where handle is given a path.
    const item = `${this.baseUrl}${driveOf(file.driveId)}${pathOf(file.id)}`;
    const url = `${item}/content?format=${encodeURIComponent(format)}`;
    await this.handleFileTransfer({ method: 'GET', url }, { path });
    return RNBuildBlob(path, file.contentType);
  }

  async createFolder(parentId: string, name: string): Promise<string> {
    const { data } = await this.handle<OneDriveItem>({
      method: 'POST',
      url: `/me/drive${pathOf(parentId)}/children`,
      body: { name, folder: {} },
      timeout: this.to.forSize(0),
      statuses: [200, 201],
    });
    return idIn(data);
  }

  /** A new file in the folder, or new content for the file that is named. */
  async upload(parentId: string, file: StoredFile, itemId?: string): Promise<UploadedFile> {
    // An id names the file itself and wins over the folder. Otherwise the name is put between
    // colons: 'a b.pdf' in the top folder gives /root:/a%20b.pdf: and the content is put behind
    // that.
    const place = itemId ? pathOf(itemId) : `${pathOf(parentId)}:/${encodeName(file.name)}:`;
    // Makes the drive refuse a name that is taken, where it would otherwise replace the file that
    // has it.
    const query = file.mustBeNew ? '?@microsoft.graph.conflictBehavior=fail' : '';
    const response = await this.handleFileTransfer(
      {
        method: 'PUT',
        url: `${this.baseUrl}/me/drive${place}/content${query}`,
        headers: { 'Content-Type': file.contentType, ...ifMatch(file.revision) },
        data: file.blob,
      },
      { isConditional: true },
    );
    return uploadedIn((await readAnswer(response)) as OneDriveItem);
  }

  async fileUpdate(itemId: string, fields: { name: string }): Promise<OneDriveItem> {
    const url = `/me/drive${pathOf(itemId)}`;
    return (await this.handle<OneDriveItem>({ method: 'PATCH', url, body: fields })).data;
  }

  /**
   * The drive only accepts the order for a copy and names an address to watch. The id comes back
   * once the copy exists, so callers can use it at once.
   */
  async fileCopy(_parentId: string, itemId: string, name: string): Promise<string> {
    const { status, headers } = await this.handle({
      method: 'POST',
      url: `/me/drive${pathOf(itemId)}/copy`,
      body: { name },
      timeout: this.to.forSize(0),
      statuses: [202],
    });
    // Without that address nobody could learn when the copy is done or what its id is.
    if (!headers.location) throw `OneDrive fileCopy failed status: ${status}`;
    return this._checkStatus(headers.location);
  }

  async fileDelete(itemId: string, known?: KnownFile): Promise<void> {
    await this.handle({
      method: 'DELETE',
      url: `/me/drive${pathOf(itemId)}/`,
      headers: ifMatch(known?.revision),
      statuses: [204],
    });
  }

  createUploadSession(parentId: string, name: string): Promise<string> {
    return this.openSession(`${pathOf(parentId)}:/${encodeName(name)}:`, { name });
  }

  /** Another one after every change of the content, and of nothing else. */
  async contentTag(itemId: string): Promise<string | undefined> {
    const request = { url: `/me/drive${pathOf(itemId)}`, params: { select: 'id,cTag' } };
    return (await this.handle<{ cTag?: string }>(request)).data.cTag;
  }

  /** Only its opening can depend on the revision. */
  createUpdateSession(itemId: string, revision?: string): Promise<string> {
    // The item exists already, so no name is sent along. The revision travels as a header.
    return this.openSession(pathOf(itemId), undefined, ifMatch(revision));
  }

  async uploadToSession(
    url: string,
    chunk: FileBlob,
    offset: number,
    total: number,
  ): Promise<UploadProgress> {
    // The first byte behind this piece. Content-Range names the last byte itself, hence the minus
    // one: 100 bytes at offset 200 of 1000 give end 300 and 'bytes 200-299/1000'. The piece must
    // not be empty.
    const end = offset + chunk.size;
    // When only the answer to the first try was lost, the next one is told that the bytes are there.
    const isDone = async (reply: FileResponse) =>
      reply.info().status === 416 && (await this.uploadSessionStatus(url)) === end;
    const response = await this.transferNoAuth(
      {
        method: 'PUT',
        url,
        headers: {
          'Content-Range': `bytes ${offset}-${end - 1}/${total}`,
          'Content-Type': 'application/octet-stream',
        },
        data: chunk,
      },
      { isDone },
    );
    const { status } = response.info();
    // The piece was stored by an earlier try, so the upload goes on behind it. This answer
    // describes no file, hence no id or revision.
    if (status === 416) return { offset: end };
    // More is expected. The offset is the drive's own and not `end`, so a piece that was kept in
    // part is continued where the drive stopped.
    if (status === 202) return { offset: nextExpectedOffset(await response.json()) };
    // Any other success is the last piece: the answer is the finished file, and an offset of total
    // tells the caller so.
    const { id, eTag } = (await readAnswer(response)) as Partial<OneDriveItem>;
    return { offset: total, id, revision: eTag };
  }

  async uploadSessionStatus(url: string): Promise<number> {
    const { data } = await this.handleNoAuth({ url, timeout: this.to.forSize(0) });
    // Uses the same reading as a piece's answer, so resuming and sending agree on what comes next.
    return nextExpectedOffset(data);
  }

  /** One that is left open keeps the next one from the same file. */
  async closeUploadSession(url: string): Promise<void> {
    // Goes straight to the sender, so it is tried once and takes no token.
    await this.http.send({ method: 'DELETE', url, statuses: [204] });
  }

  /** Copies are made behind the scenes: asks until this one is there. */
  async _checkStatus(url: string): Promise<string> {
    // Uses the retries as a clock: each answer other than 'completed' throws, which leads to the
    // next question after a pause.
    return new Retry(COPY_TRIES, COPY_PAUSE).wait(async () => {
      const { data } = await this.http.send<{
        status?: string;
        percentageComplete?: number;
        operation?: string;
        resourceId?: string;
      }>({ url, statuses: [200, 202] });
      // An answer without content counts as not finished.
      const { status, percentageComplete, operation, resourceId } = data ?? {};
      // The copy's id has another name in this answer, so it is renamed for idIn.
      if (status === 'completed') return idIn({ id: resourceId });
      throw new Error(
        `_checkStatus status: ${status} percentageComplete: ${percentageComplete} operation: ${operation}`,
      );
    });
  }

  private async list(request: DriveRequest): Promise<OneDriveList> {
    // The limit spans the whole call of handle and not just a part of it.
    return (await within(LISTING_LIMIT, this.handle<OneDriveList>(request))).data;
  }

  private async openSession(place: string, body?: object, headers = {}): Promise<string> {
    const { data } = await this.handle<{ uploadUrl?: string }>({
      method: 'POST',
      url: `/me/drive${place}/createUploadSession`,
      headers,
      body,
      timeout: this.to.forSize(0),
    });
    // A session has no id apart from its address. That address is what the other session methods
    // take as their url.
    return idIn({ id: data.uploadUrl });
  }

  /** For addresses that grant access by themselves and refuse a token. */
  private handleNoAuth<Data>(request: DriveRequest): Promise<DriveAnswer<Data>> {
    // Calls the sender below handle, which is where the token would come in.
    return new Retry(TRIES, PAUSE).wait(() => this.http.send<Data>(request), logRetry);
  }

  private transferNoAuth(request: NativeRequest, options: TransferOptions): Promise<FileResponse> {
    // Wrapped in a function so that every try sends the request anew.
    const send = () => sendFile(this.provider, request, options);
    return new Retry(TRIES, PAUSE).wait(send, logRetry);
  }
}

/**
 * The eTag serves as revision here and in listings alike, so a file just saved can be compared
 * with one listed later.
 */
export const uploadedIn = (item: OneDriveItem): UploadedFile => ({
  id: idIn(item),
  revision: item.eTag,
});

/**
 * Stands below the class but is read only when a request runs, after the module has loaded.
 */
const logRetry = (error: unknown) => Log.debug('Retry: ', error);

async function readAnswer(response: FileResponse): Promise<unknown> {
  const { status } = response.info();
  // Only 200 and 201 carry a file. Anything else is thrown as a text with the status and the
  // drive's own words.
  if (status === 200 || status === 201) return response.json();
  throw `Upload file to OneDrive failed, status: ${status}, response: ${await response.text()}`;
}

/** Of ranges like "8388608-", the first one tells what is missing next. */
function nextExpectedOffset(answer: unknown): number {
  // Object() turns null or undefined into an empty object, so an empty answer reaches the error
  // below and does not break the destructuring.
  const { nextExpectedRanges } = Object(answer) as { nextExpectedRanges?: string[] };
  // parseInt stops at the dash, so '8388608-' gives 8388608. A missing or empty list gives NaN.
  const offset = Number.parseInt(nextExpectedRanges?.[0] ?? '', 10);
  // Tests for a whole number and not for truth, because 0 is a proper answer: nothing has been
  // stored yet.
  if (Number.isInteger(offset)) return offset;
  const error = new Error('OneDrive API error');
  Log.errorNR(error);
  // No offset is assumed in its place, since a wrong one would send bytes to the wrong position.
  throw error;
}
