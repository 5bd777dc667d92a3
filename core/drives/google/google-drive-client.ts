/*
 * Carries out file operations on Google Drive over HTTP. Version 3 of the API serves the ordinary
 * requests; those that depend on a known revision go to version 2, after `conditionFor` has
 * compared the file and fetched its ETag. Small files travel in a single request. For large ones
 * `fileCreate_Meta` or `fileUpdate_Meta` opens a session and yields its address,
 * `fileCreate_Content` sends the pieces, and `fileCreate_SessionStatus` tells where to go on after
 * a break. Saved files are reported as an id and a revision.
 */
import type { FileBlob } from '#native/device/file-blob';
import type { TokenSource } from '../../base/async/token-source';
import { RNBuildBlob } from '../../base/files/native-fetch';
import type { FileResponse } from '../../base/files/web-fetch';
import { Log } from '../../base/logging/log';
import { buildSettings } from '../../base/server/build-settings';
import { makeQuery } from '../../base/server/query';
import type { RFile } from '../../model/drives/entries';
import { idIn } from '../contract/answers';
import { DRIVE_TIMEOUT, type DriveRequest } from '../contract/http-client';
import { CONFLICT_FILE, type FileChange } from '../contract/net-drive-interface';
import { TokenAuthedRequester } from '../contract/token-authed-requester';
import {
  ifMatch,
  type KnownFile,
  type Saving,
  type StoredFile,
  type UploadedFile,
} from '../contract/upload-session';
import { UNKNOWN_TYPE } from '../file-types/mime-types';
import { MultipartRelatedBody } from './multipart-related-body';

/**
 * The drive fills in what the request's `fields` ask for. After a request with `WITH_REVISION`
 * just `id` and `headRevisionId` can be relied on, although `name` and `mimeType` are declared as
 * present.
 */
export interface GoogleFile {
  id: string;
  name: string;
  mimeType: string;
  /** In bytes, as text. */
  size?: string;
  thumbnailLink?: string;
  imageMediaMetadata?: { width?: number; height?: number };
  modifiedTime?: string;
  sharedWithMeTime?: string;
  headRevisionId?: string;
}

export const GOOGLE_FOLDER = 'application/vnd.google-apps.folder';

const JSON_TYPE = 'application/json; charset=UTF-8';
/** What a request that only names something may take, in bytes. */
const SMALL_BODY = 1000;
/** The session waits for more. */
const GOES_ON = 308;

/** Without this, everything on a team's drive counts as missing. */
const ALL_DRIVES = { supportsAllDrives: true };
/**
 * Version 3 leaves the revision out of its answers unless it is asked for by name.
 */
const WITH_REVISION = { fields: 'id,headRevisionId', ...ALL_DRIVES };

interface Page {
  pageSize?: number;
  pageToken?: string;
}

export class GoogleDriveClient extends TokenAuthedRequester {
  private readonly api = `${buildSettings.drives.google}/drive/v3`;
  private readonly uploads = `${buildSettings.drives.google}/upload/drive/v3/files`;
  /** The newer version knows no conditions. */
  private readonly conditional = {
    files: `${buildSettings.drives.google}/drive/v2/files`,
    uploads: `${buildSettings.drives.google}/upload/drive/v2/files`,
  };

  constructor(tokenSrc: TokenSource) {
    // Worked out again here because `this.api` cannot be read before `super` has run. Status 204
    // is the answer to a deletion, which has no body.
    const baseUrl = `${buildSettings.drives.google}/drive/v3`;
    super(tokenSrc, { provider: 'google', baseUrl, timeout: DRIVE_TIMEOUT, statuses: [200, 204] });
  }

  /** The drives of teams. */
  async driveList({ q, pageSize = 100, pageToken }: Page & { q?: string } = {}) {
    // An empty `pageToken` becomes undefined, the same as when none is given.
    const { data } = await this.handle<{
      drives: { id: string; name: string }[];
      nextPageToken?: string;
    }>({ url: '/drives', params: { q, pageSize, pageToken: pageToken || undefined } });
    return data;
  }

  async fileList({
    supportsAllDrives,
    includeItemsFromAllDrives,
    pageToken,
    ...options
  }: Page & {
    q: string;
    fields: string;
    corpora?: 'user' | 'allDrives';
    supportsAllDrives?: boolean;
    includeItemsFromAllDrives?: boolean;
  }): Promise<{ files: GoogleFile[]; nextPageToken?: string }> {
    // Either of the two flags switches on both, as the drive wants them together when items of
    // shared drives are listed. `options` comes after `corpora`, so a caller's choice wins over
    // `user`.
    const { data } = await this.handle<{ files: GoogleFile[]; nextPageToken?: string }>({
      url: '/files',
      params: {
        corpora: 'user',
        ...options,
        pageToken: pageToken || undefined,
        ...((supportsAllDrives || includeItemsFromAllDrives) && {
          ...ALL_DRIVES,
          includeItemsFromAllDrives: true,
        }),
      },
    });
    return data;
  }

  async fileGetToPath({ id, contentType }: RFile, path: string): Promise<FileBlob> {
    // `alt=media` asks for the content; without it the drive would answer with the file's
    // metadata.
    const query = queryOf({ alt: 'media', ...ALL_DRIVES });
    await this.handleFileTransfer({ method: 'GET', url: `${this.urlOf(id)}${query}` }, { path });
    return RNBuildBlob(path, contentType);
  }

  /** A document of the drive's own as a PDF. */
  async fileExportToPath({ id, contentType }: RFile, path: string): Promise<FileBlob> {
    const query = queryOf({ mimeType: 'application/pdf' });
    const url = `${this.urlOf(id)}/export${query}`;
    await this.handleFileTransfer({ method: 'GET', url }, { path });
    return RNBuildBlob(path, contentType);
  }

  fileCreateDir(parentId: string, name: string, saving?: Saving): Promise<string> {
    const folder = { name, mimeType: GOOGLE_FOLDER, parents: [parentId] };
    // The form has a single part, the metadata, since a folder has no content. Header and body
    // must come from the same object, because the content type names the boundary used in the
    // body.
    const related = new MultipartRelatedBody([
      { contentType: JSON_TYPE, body: JSON.stringify(folder) },
    ]);
    const request = {
      url: this.uploads,
      params: { uploadType: 'multipart', ...ALL_DRIVES },
      headers: { 'content-type': related.contentType },
      body: related.body,
    };
    return this.make(request, saving);
  }

  fileCopy(parentId: string, fileId: string, name: string): Promise<string> {
    return this.make({
      url: `${this.urlOf(fileId)}/copy`,
      params: ALL_DRIVES,
      headers: { 'content-type': JSON_TYPE },
      body: { name, parents: [parentId] },
    });
  }

  async fileCreateSmall(parentId: string, file: StoredFile): Promise<UploadedFile> {
    const url = `${this.uploads}${queryOf({ uploadType: 'multipart', ...WITH_REVISION })}`;
    // The parent is given on creation; the update below passes none, so the file stays in its
    // folder.
    return this.sendForm('POST', url, file, { parents: [parentId] });
  }

  async fileUpdateSmall(fileId: string, file: StoredFile | FileChange): Promise<UploadedFile> {
    // There are three ways: content with a known revision is replaced under a condition, content
    // without one is overwritten, and without content just the name and type change.
    if (file.blob) {
      if (file.revision) return this.replaceRevision(fileId, file as StoredFile);
      const query = queryOf({ uploadType: 'multipart', ...WITH_REVISION });
      const url = `${this.uploads}/${encodeURIComponent(fileId)}${query}`;
      return this.sendForm('PATCH', url, file as StoredFile);
    }
    // A field left undefined does not get into the JSON, and a PATCH leaves alone what it does not
    // mention.
    const { name, contentType } = file;
    const { data } = await this.handle<GoogleFile>({
      method: 'PATCH',
      url: this.urlOf(fileId),
      params: { uploadType: 'multipart', ...WITH_REVISION },
      headers: { 'content-type': JSON_TYPE },
      body: { name, mimeType: contentType },
      timeout: this.to.forSize(0),
    });
    return uploadedIn(data);
  }

  async fileDelete(fileId: string, known?: KnownFile): Promise<void> {
    const request = { method: 'DELETE', params: ALL_DRIVES };
    // Without a known revision the file is deleted in whatever state it is.
    if (!known?.revision) return void (await this.handle({ ...request, url: this.urlOf(fileId) }));
    // This must come before the deletion: it throws on a conflict, and otherwise yields the
    // headers that make the drive refuse if the file changes between the two requests.
    const headers = await this.conditionFor(fileId, known);
    const url = `${this.conditional.files}/${encodeURIComponent(fileId)}`;
    await this.handle({ ...request, url, headers });
  }

  /** The address that takes the pieces of a new file. */
  fileCreate_Meta(parentId: string, file: StoredFile): Promise<string> {
    return this.openSession('POST', this.uploads, file, { parents: [parentId] });
  }

  /** Only the opening of the session can depend on the revision. */
  async fileUpdate_Meta(fileId: string, file: StoredFile): Promise<string> {
    const place = encodeURIComponent(fileId);
    // Without a revision, version 3 opens the session with PATCH; with one, version 2 does so with
    // PUT and the condition in the headers.
    if (!file.revision) return this.openSession('PATCH', `${this.uploads}/${place}`, file);
    const headers = await this.conditionFor(fileId, file);
    return this.openSession('PUT', `${this.conditional.uploads}/${place}`, file, {}, headers);
  }

  /** Yields how much the drive has by now, which may be less than it was sent. */
  async fileCreate_Content(
    sessionUrl: string,
    chunk: FileBlob,
    total: number,
    offset = 0,
  ): Promise<{ offset: number } & Partial<UploadedFile>> {
    // The last byte is named inclusively, hence the minus one: 8388608 bytes from offset 0 of
    // 20000000 give `bytes 0-8388607/20000000`.
    const range = `bytes ${offset}-${offset + chunk.size - 1}/${total}`;
    // Status 308 is the normal answer to a piece that is not the last, so `isDone` accepts it.
    const response = await this.handleFileTransfer(
      {
        method: 'PUT',
        url: sessionUrl,
        headers: { 'Content-Type': chunk.type, 'Content-Range': range },
        data: chunk,
      },
      { isDone: (reply) => reply.info().status === GOES_ON },
    );
    const { status, headers } = response.info();
    // The next piece must start at this offset, not at the end of the one just sent, as the drive
    // may have kept less of it.
    if (status === GOES_ON) return { offset: nextOffsetFromRange(headers.range) };
    // Any other status must be the final answer, which carries the file. Id and revision are thus
    // present just when the upload is complete.
    const { id, headRevisionId } = (await readAnswer(response)) as Partial<GoogleFile>;
    return { offset: total, id, revision: headRevisionId };
  }

  async fileCreate_SessionStatus(sessionUrl: string, total: number): Promise<number> {
    // A range of `*` sends no bytes and asks how far the session has come. Status 308 means
    // unfinished, while 200 or 201 means that the whole file is there, so `total` is returned.
    const { status, headers } = await this.handle({
      method: 'PUT',
      url: sessionUrl,
      headers: { 'Content-Range': `bytes */${total}` },
      timeout: this.to.forSize(0),
      statuses: [200, 201, GOES_ON],
    });
    // `bytes=0-8388607` gives 8388608; without the header nothing has been stored, and the upload
    // starts at 0.
    return status === GOES_ON ? nextOffsetFromRange(headers.range) : total;
  }

  private urlOf(fileId: string): string {
    return `${this.api}/files/${encodeURIComponent(fileId)}`;
  }

  private async make(request: DriveRequest, saving?: Saving): Promise<string> {
    const timeout = this.to.forSize(SMALL_BODY);
    // The request is spread after `method`, so it could name another one, but the time limit here
    // wins over its own.
    const { data } = await this.handle<GoogleFile>({ method: 'POST', ...request, timeout }, saving);
    return idIn(data);
  }

  private async sendForm(method: string, url: string, file: StoredFile, more = {}) {
    // The default covers a type that is undefined; the `||` further down also covers an empty one.
    const { name, contentType = UNKNOWN_TYPE, blob, onUnanswered } = file;
    const metadata = JSON.stringify({ name, mimeType: contentType || UNKNOWN_TYPE, ...more });
    // The drive expects the metadata as the first part and the content as the second, so their
    // order matters.
    const response = await this.handleFileTransfer(
      {
        method,
        url,
        headers: { 'Content-Type': 'multipart/form-data' },
        data: [
          { name: 'metadata', data: metadata, type: JSON_TYPE },
          { name: 'body', data: blob, type: contentType || UNKNOWN_TYPE, filename: name },
        ],
      },
      { onUnanswered },
    );
    return uploadedIn((await readAnswer(response)) as GoogleFile);
  }

  private async replaceRevision(fileId: string, file: StoredFile): Promise<UploadedFile> {
    const query = queryOf({ uploadType: 'media', ...WITH_REVISION });
    // `conditionFor` is awaited while the request is being put together, so a conflict is thrown
    // before any content is sent. An upload of kind `media` carries the bytes alone and leaves the
    // name as it is.
    const response = await this.handleFileTransfer(
      {
        method: 'PUT',
        url: `${this.conditional.uploads}/${encodeURIComponent(fileId)}${query}`,
        headers: { 'Content-Type': file.contentType, ...(await this.conditionFor(fileId, file)) },
        data: file.blob,
      },
      { isConditional: true },
    );
    return uploadedIn((await readAnswer(response)) as GoogleFile);
  }

  /** Conditions name a state of the whole file, in which it must have the revision and the name. */
  async conditionFor(fileId: string, { name, revision }: KnownFile) {
    // Version 2 calls the name `title`, and it supplies the ETag that the condition needs.
    const { data } = await this.handle<{ etag?: string; headRevisionId?: string; title?: string }>({
      url: `${this.conditional.files}/${encodeURIComponent(fileId)}`,
      params: { fields: 'etag,headRevisionId,title', ...ALL_DRIVES },
      timeout: this.to.forSize(0),
    });
    // Checked here because the ETag alone says that the file is unchanged since this request, not
    // that it is the state the caller knows.
    if (data.headRevisionId !== revision || data.title !== name) throw CONFLICT_FILE;
    return ifMatch(data.etag);
  }

  private async openSession(
    method: string,
    url: string,
    file: StoredFile,
    more = {},
    condition = {},
  ) {
    const { name, contentType, blob } = file;
    // The body describes the file, while the two `X-Upload` headers announce the type and length
    // of content that follows in later requests.
    const { headers } = await this.handle({
      method,
      url,
      params: { uploadType: 'resumable', ...WITH_REVISION },
      headers: {
        ...condition,
        'X-Upload-Content-Type': contentType,
        'X-Upload-Content-Length': String(blob.size),
      },
      body: { name, mimeType: contentType, ...more },
      timeout: this.to.forSize(0),
    });
    // The `location` header is the session's address. Without it no piece could be sent, so its
    // absence is an error even if the status was fine.
    if (headers.location) return headers.location;
    const error = new Error('GoogleDrive API error');
    Log.errorNR(error);
    throw error;
  }
}

const uploadedIn = (file: GoogleFile): UploadedFile => ({
  id: idIn(file),
  revision: file.headRevisionId,
});

/**
 * Values become text, so `true` is sent as `true`. The result is put straight behind an address.
 */
const queryOf = (fields: Record<string, string | boolean>) =>
  makeQuery(new Map(Object.entries(fields).map(([name, value]) => [name, String(value)])));

/** A header like "bytes=0-8388607" names the last byte that is there; without it there is none. */
export const nextOffsetFromRange = (range = ''): number =>
  range ? Number(range.slice(range.lastIndexOf('-') + 1)) + 1 : 0;

/**
 * Status 308 has to be handled before this, as it would count as a failure here. The text of a
 * refusal goes into the thrown string.
 */
async function readAnswer(response: FileResponse): Promise<unknown> {
  const { status } = response.info();
  if (status === 200 || status === 201) return response.json();
  throw `Upload file to GoogleDrive failed, status: ${status}, response: ${await response.text()}`;
}
