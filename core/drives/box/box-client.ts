/*
 * Turns file operations into requests to Box and checks that the answers hold what the callers
 * rely on. Plain requests go through `ask` or `handle`, while contents travel through
 * `handleFileTransfer`. Downloads, thumbnails and commits may be answered before the result is
 * ready, so these are repeated with pauses. Large files go up in steps: open a session, send the
 * parts, then commit them with the digest of the whole file. The addresses for these steps come
 * from the session itself.
 */
import type { FileBlob } from '#native/device/file-blob';
import { delay } from '../../base/async/delay';
import type { TokenSource } from '../../base/async/token-source';
import { RNBuildBlob } from '../../base/files/native-fetch';
import type { FileResponse } from '../../base/files/web-fetch';
import { buildSettings } from '../../base/server/build-settings';
import type { RFile } from '../../model/drives/entries';
import { idIn, listIn } from '../contract/answers';
import { DRIVE_TIMEOUT, type DriveAnswer, type DriveRequest } from '../contract/http-client';
import { TokenAuthedRequester } from '../contract/token-authed-requester';
import {
  ifMatch,
  type KnownFile,
  type StoredFile,
  type UploadedFile,
} from '../contract/upload-session';

export interface BoxItem {
  type: 'file' | 'folder' | 'web_link';
  id: string;
  name: string;
  size?: number;
  /**
   * Serves as the file's revision, which later requests send back as a condition.
   */
  etag?: string;
  modified_at?: string;
}

export interface BoxList {
  entries: BoxItem[];
  total_count: number;
  limit: number;
  offset: number;
}

export interface BoxPart {
  part_id: string;
  offset: number;
  size: number;
}

export interface BoxSession {
  /** Of every part but the last. */
  part_size: number;
  /**
   * Multiplied by `part_size`, this gives the offset at which an interrupted upload goes on.
   */
  num_parts_processed: number;
  /**
   * Complete addresses, used just as the drive gave them.
   */
  session_endpoints: { upload_part: string; status: string; list_parts: string; commit: string };
}

interface PartList {
  entries: BoxPart[];
  total_count: number;
}

type Params = Record<string, string | number>;

/** The drive has taken the request and asks to come back for the result. */
const NOT_YET = 202;
const DOWNLOAD = { tries: 5, pause: 2000 };
const THUMBNAIL = { tries: 3, pause: 1000 };
/** Large files take a while to be put together. */
const COMMIT = { tries: 60, pause: 2000 };

/** Asks again as long as there is no result yet; the last answer may still be without one. */
async function askUntilReady<Answer>(
  ask: () => Promise<Answer>,
  statusOf: (answer: Answer) => number,
  { tries, pause }: { tries: number; pause: number },
): Promise<Answer> {
  let answer = await ask();
  // The first request isn't counted: with 60 tries and a pause of 2000, up to 61 requests go out,
  // with two minutes of pauses between them.
  for (let count = 0; count < tries && statusOf(answer) === NOT_YET; count += 1) {
    await delay(pause);
    answer = await ask();
  }
  return answer;
}

export class BoxClient extends TokenAuthedRequester {
  readonly apiBaseUrl = `${buildSettings.drives.box}/2.0`;
  readonly uploadBaseUrl = `${buildSettings.drives.boxUpload}/api/2.0`;

  constructor(tokenSrc: TokenSource) {
    // Worked out again because `this.apiBaseUrl` can't be read before `super` has returned.
    const baseUrl = `${buildSettings.drives.box}/2.0`;
    // 202 has to be among them, or `askUntilReady` would not get to see such an answer. Requests
    // that expect something else bring their own list.
    const statuses = [200, 202, 302, 204];
    const conflict = /item_name_in_use/;
    super(tokenSrc, { provider: 'box', baseUrl, timeout: DRIVE_TIMEOUT, statuses, conflict });
  }

  queryFiles(params: Params): Promise<BoxList> {
    return this.ask({ url: '/search', params });
  }

  listFolder(id: string, params: Params): Promise<BoxList> {
    return this.ask({ url: `/folders/${encodeURIComponent(id)}/items`, params });
  }

  async rnDownloadToPath(file: RFile, path: string): Promise<FileBlob> {
    const url = `${this.apiBaseUrl}${pathOf(file.id)}/content`;
    const response = await askUntilReady(
      () => this.handleFileTransfer({ method: 'GET', url }, { path }),
      (answer) => answer.info().status,
      DOWNLOAD,
    );
    // Still 202 after the last try: without this, the path would be handed out as a file though no
    // content has come.
    if (response.info().status === NOT_YET) throw new Error('Box has no content of the file yet.');
    return RNBuildBlob(path, file.contentType);
  }

  async thumbnail(fileId: string, params: Params): Promise<Blob> {
    const url = `${pathOf(fileId)}/thumbnail.png`;
    const { status, data } = await askUntilReady(
      () => this.handle<Blob>({ url, params, responseType: 'blob' }),
      (answer: DriveAnswer<Blob>) => answer.status,
      THUMBNAIL,
    );
    // As with downloads, an answer without a picture must not pass for one.
    if (status === NOT_YET) throw new Error('Box has no thumbnail of the file yet.');
    return new Blob([data], { type: 'application/png' });
  }

  async fileCopy(parentId: string, fileId: string, name: string): Promise<string> {
    const url = `${pathOf(fileId)}/copy`;
    const body = { name, parent: { id: parentId } };
    // An answer without an id throws in `idIn`, so a caller can't go on with an empty identifier.
    return idIn(await this.ask<BoxItem>({ method: 'POST', url, body, statuses: [201] }));
  }

  async fileDelete(fileId: string, known?: KnownFile): Promise<void> {
    // The known revision goes along as a condition, meant to spare a file that has changed since.
    const headers = ifMatch(known?.revision);
    await this.handle({ method: 'DELETE', url: `${pathOf(fileId)}/`, headers });
  }

  /** Yields the folder of that name when there is one already. */
  async createFolder(parentId: string, name: string): Promise<string> {
    const body = { name, parent: { id: parentId } };
    // 409 is accepted here because its body names what already has that name; that makes the call
    // repeatable.
    const answer = await this.ask<BoxItem & { context_info?: { conflicts?: unknown } }>({
      method: 'POST',
      url: '/folders',
      body,
      statuses: [201, 409],
    });
    // A folder just created is the answer itself, whereas a conflict comes as an error record with
    // the other items inside.
    if (answer.type === 'folder') return idIn(answer);
    // One alone may come without a list around it.
    const others = [answer.context_info?.conflicts].flat() as (BoxItem | undefined)[];
    // `flat` turns both {…} and [{…}] into a plain list, and an absent value into [undefined],
    // hence the `?.`. If the name belongs to something other than a folder, nothing is found and
    // `idIn` throws.
    return idIn(others.find((other) => other?.type === 'folder'));
  }

  async uploadSmall(parentId: string, file: StoredFile, fileId?: string): Promise<UploadedFile> {
    const { name, contentType, blob, revision, onUnanswered } = file;
    // With an id, the content of that file is replaced; without one, a new file comes into being.
    const path = fileId ? `${pathOf(fileId)}/content` : '/files/content';
    // An empty parentId adds nothing: the spread of '' has no properties, so the parent isn't
    // mentioned.
    const attributes = { name, ...(parentId && { parent: { id: parentId } }) };
    // Asks with name and size whether the upload would be accepted, so that a refusal comes before
    // the content is sent.
    await this.ask({ method: 'OPTIONS', url: path, body: { ...attributes, size: blob.size } });
    const type = 'application/json; charset=utf-8';
    const response = await this.handleFileTransfer(
      {
        method: 'POST',
        url: `${this.uploadBaseUrl}${path}`,
        headers: { 'Content-Type': 'multipart/form-data', ...ifMatch(revision) },
        data: [
          { name: 'attributes', data: JSON.stringify(attributes), type },
          { name: 'file', data: blob, type: contentType, filename: name },
        ],
      },
      { isConditional: true, onUnanswered },
    );
    const { entries } = (await response.json()) as { entries?: BoxItem[] };
    // Even one file comes in a list. If it is empty or absent, `uploadedIn` gets undefined and
    // throws.
    return uploadedIn(entries?.[0]);
  }

  fileUpdate(fileId: string, fields: { name: string }): Promise<BoxItem> {
    const body = JSON.stringify(fields);
    return this.ask({ method: 'PUT', url: `${pathOf(fileId)}/`, body }, DRIVE_TIMEOUT);
  }

  createUploadSession(folderId: string, { name, blob }: StoredFile): Promise<BoxSession> {
    return this.openSession('/files', {
      file_name: name,
      file_size: blob.size,
      folder_id: folderId,
    });
  }

  /**
   * Name and folder are left out, as the file in the address already has both.
   */
  createUpdateSession(fileId: string, { blob }: StoredFile): Promise<BoxSession> {
    return this.openSession(pathOf(fileId), { file_size: blob.size });
  }

  getUploadSession(url: string): Promise<BoxSession> {
    return this.ask({ url });
  }

  /** All parts that are there, in their order. */
  async listParts(url: string): Promise<BoxPart[]> {
    const parts: BoxPart[] = [];
    for (;;) {
      // The next page begins after the parts collected so far: with 250 parts in pages of 100, the
      // offsets are 0, 100 and 200.
      const page = await this.ask<PartList>({ url, params: { offset: parts.length } });
      parts.push(...listIn(page.entries));
      // An empty page ends the loop as well; if `total_count` were higher than what the drive
      // lists, it would go on asking for the same offset.
      if (page.entries.length === 0 || parts.length >= page.total_count) return parts;
    }
  }

  async uploadPart(
    { upload_part: url, list_parts }: BoxSession['session_endpoints'],
    chunk: FileBlob,
    place: { offset: number; total: number; digest: string },
  ): Promise<BoxPart> {
    const { offset, total, digest } = place;
    let stored: BoxPart | undefined;
    // When only the answer to the first try was lost, the next one is told that the part is there.
    const isDone = async (reply: FileResponse) => {
      if (reply.info().status !== 409) return false;
      // The offset identifies the part. If none is found there, the conflict has another cause and
      // false leaves it to the requester.
      stored = (await this.listParts(list_parts)).find((part) => part.offset === offset);
      return stored !== undefined;
    };
    // The end in Content-Range is inclusive: 8 bytes at offset 8 of 20 become `bytes 8-15/20`. The
    // digest covers this part alone.
    const response = await this.handleFileTransfer(
      {
        method: 'PUT',
        url,
        headers: {
          'Content-Type': 'application/octet-stream',
          'Content-Range': `bytes ${offset}-${offset + chunk.size - 1}/${total}`,
          Digest: `sha=${digest}`,
        },
        data: chunk,
      },
      { isDone },
    );
    // Set by `isDone` in the case of a conflict, whose answer carries no part to read.
    if (stored) return stored;
    const { part } = (await response.json()) as { part?: BoxPart };
    if (!part) throw new TypeError('The drive answered without a part.');
    return part;
  }

  async commitUploadSession(
    url: string,
    parts: BoxPart[],
    digest: string,
    revision?: string,
  ): Promise<BoxItem> {
    // The digest is that of the whole file, unlike the one sent with a part. The revision is
    // checked here, at the end, since opening the session doesn't mention it.
    const headers = { Digest: `sha=${digest}`, ...ifMatch(revision) };
    const request = { method: 'POST', url, headers, body: { parts }, statuses: [201, NOT_YET] };
    // Repeats the same commit while the answer is 202, working out the timeout anew for each
    // request.
    const { data } = await askUntilReady(
      () => this.handle<{ entries?: BoxItem[] }>({ ...request, timeout: this.to.forSize(0) }),
      (answer) => answer.status,
      COMMIT,
    );
    const [file] = data?.entries ?? [];
    // Also reached when the tries are used up and the last answer still names no file.
    if (!file) throw `BoxClient commitUploadSession went wrong ${JSON.stringify(data)}`;
    return file;
  }

  private openSession(place: string, body: object): Promise<BoxSession> {
    const url = `${this.uploadBaseUrl}${place}/upload_sessions`;
    return this.ask({ method: 'POST', url, body, statuses: [201] });
  }

  private async ask<Data>(request: DriveRequest, timeout = this.to.forSize(0)): Promise<Data> {
    // `request` is spread last, so a timeout of its own would win over the default.
    return (await this.handle<Data>({ timeout, ...request })).data;
  }
}

export const uploadedIn = (file: BoxItem | undefined): UploadedFile => ({
  id: idIn(file),
  revision: file?.etag,
});

const pathOf = (fileId: string) => `/files/${encodeURIComponent(fileId)}`;
