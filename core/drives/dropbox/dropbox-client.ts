/*
 * Carries out file operations on Dropbox over HTTP, on top of a requester that works with a token
 * source. Plain operations go through `call` as JSON bodies to the API address. Content operations
 * go to the content address with their argument in a header, which leaves the body free for bytes.
 * A large upload has a fixed order: start yields a session id, appends carry that id and the
 * offset reached so far, and finish names the target. Results of uploads and moves are cut down to
 * an id and a revision.
 */
import type { FileBlob } from '#native/device/file-blob';
import type { TokenSource } from '../../base/async/token-source';
import { RNBuildBlob } from '../../base/files/native-fetch';
import type { FileResponse } from '../../base/files/web-fetch';
import { Log } from '../../base/logging/log';
import { buildSettings } from '../../base/server/build-settings';
import type { RFile } from '../../model/drives/entries';
import { idIn } from '../contract/answers';
import { DRIVE_TIMEOUT } from '../contract/http-client';
import { TokenAuthedRequester } from '../contract/token-authed-requester';
import type { KnownFile, StoredFile, UploadedFile } from '../contract/upload-session';
import { headerSafeJson } from './header-safe-json';

/**
 * One shape serves files, folders and deleted entries. What belongs to files alone is optional, so
 * readers must cope with a missing `size`, `rev` or `server_modified`.
 */
export interface DropboxMetadata {
  '.tag': 'file' | 'folder' | 'deleted';
  id: string;
  name: string;
  size?: number;
  rev?: string;
  server_modified?: string;
}

interface FileList {
  entries: DropboxMetadata[];
  has_more: boolean;
  cursor: string;
}

interface SearchResult {
  /**
   * A match wraps its entry twice: the entry itself is at `match.metadata.metadata`.
   */
  matches: { metadata: { metadata: DropboxMetadata } }[];
  has_more: boolean;
  cursor?: string;
}

/** Where a file goes, and what it may take the place of. */
export interface DropboxTarget {
  path: string;
  /**
   * `overwrite` replaces whatever file is there, `add` does not replace one with other content,
   * and `update` replaces it while its revision is still the one named.
   */
  mode: 'overwrite' | 'add' | { '.tag': 'update'; update: string };
  /** Refuses also what lies elsewhere by now, or has the same content. */
  strict_conflict?: boolean;
}

const JSON_TYPE = { 'Content-Type': 'application/json' };
/** The service refuses any other form of it, even where there is no body. */
const BYTES_TYPE = { 'Content-Type': 'application/octet-stream' };

const argument = (value: unknown) => ({ 'Dropbox-API-Arg': headerSafeJson(value) });

export class DropboxClient extends TokenAuthedRequester {
  private readonly api = `${buildSettings.drives.dropbox}/2/files`;
  private readonly content = `${buildSettings.drives.dropboxContent}/2/files`;

  constructor(tokenSrc: TokenSource) {
    // The `conflict` pattern fits an error text such as `to/conflict/file/`, but not
    // `to/conflict/folder/`.
    super(tokenSrc, {
      provider: 'dropbox',
      timeout: DRIVE_TIMEOUT,
      statuses: [200],
      conflict: /conflict\/file/,
    });
  }

  async queryFiles(
    query: string,
    {
      max_results = 1000,
      file_status = 'active',
      filename_only = true,
      cursor,
    }: {
      max_results?: number;
      file_status?: string;
      filename_only?: boolean;
      cursor?: string;
    } = {},
  ): Promise<SearchResult> {
    // A cursor stands for the query and the options of the search it came from, so they are not
    // sent again. An empty cursor starts a new search.
    return cursor
      ? this.call('search/continue_v2', { cursor })
      : this.call('search_v2', { query, options: { max_results, file_status, filename_only } });
  }

  async filesListFolder({
    path,
    limit = 1000,
    cursor,
  }: {
    path: string;
    limit?: number;
    cursor?: string;
  }): Promise<FileList> {
    // As with the search, the cursor replaces `path` and `limit`; changing these between two pages
    // has no effect.
    return cursor
      ? this.call('list_folder/continue', { cursor })
      : this.call('list_folder', { path, limit });
  }

  async filesGetThumbnail({
    path,
    ...look
  }: {
    path: string;
    format: string;
    size: string;
    mode: string;
  }): Promise<Blob> {
    // The path moves into a tagged `resource`, while format, size and mode stay beside it at the
    // top level. There is no request body, as the header says everything.
    const { data } = await this.handle<Blob>({
      method: 'POST',
      url: `${this.content}/get_thumbnail_v2`,
      headers: argument({ resource: { '.tag': 'path', path }, ...look }),
      responseType: 'blob',
    });
    return data;
  }

  async filesDownloadToPath(file: RFile, path: string): Promise<FileBlob> {
    // Two paths meet here: the one in the header is the file's id, which the service takes in
    // place of a path, and the parameter is the local place the bytes go to. The blob is built
    // from that place, so the transfer must have ended first.
    const request = { method: 'POST', url: `${this.content}/download` };
    await this.handleFileTransfer({ ...request, headers: argument({ path: file.id }) }, { path });
    return RNBuildBlob(path, file.contentType);
  }

  /** The document as a PDF. */
  async filesPreviewToPath(file: RFile, path: string): Promise<FileBlob> {
    const request = { method: 'GET', url: `${this.content}/get_preview` };
    await this.handleFileTransfer({ ...request, headers: argument({ path: file.id }) }, { path });
    return RNBuildBlob(path, file.contentType);
  }

  async filesCreateFolder(path: string): Promise<string> {
    return idIn(await this.change('create_folder_v2', { path }));
  }

  async fileMove(move: {
    from_path: string;
    to_path: string;
    autorename: boolean;
  }): Promise<UploadedFile> {
    // A move answers with the entry at its new place, so the revision returned is the one to
    // expect from now on.
    return uploadedIn(await this.change('move_v2', move));
  }

  async fileCopy(copy: {
    from_path: string;
    to_path: string;
    autorename: boolean;
  }): Promise<string> {
    return idIn(await this.change('copy_v2', copy));
  }

  async fileDelete(path: string, known?: KnownFile): Promise<void> {
    // With a revision, the service deletes the file while that is still its latest one. Without
    // it, `parent_rev` is undefined, drops out of the JSON, and the deletion is unconditional.
    await this.call('delete_v2', { path, parent_rev: known?.revision });
  }

  async filesUpload_Small(target: DropboxTarget, { blob }: StoredFile): Promise<UploadedFile> {
    // `add` and `update` depend on what is at the target by then, so both count as conditional; a
    // plain overwrite does not.
    const isConditional = target.mode !== 'overwrite';
    const response = await this.sendBytes('upload', blob, target, { isConditional });
    const failure = 'Upload file to Dropbox failed, status code: ';
    return uploadedIn(await readAnswer(response, failure));
  }

  async filesUploadSessionStart(chunk: FileBlob): Promise<string> {
    // No target is passed, so no argument header is sent: where the file goes is told at the
    // finish.
    const response = await this.sendBytes('upload_session/start', chunk);
    const failure = 'Upload file to Dropbox start session failed, status: ';
    const { session_id } = (await readAnswer(response, failure)) as { session_id?: string };
    // `idIn` looks for an `id`, so the session id is handed over under that name.
    return idIn({ id: session_id });
  }

  /** Yields how far the session has come. */
  async filesUploadSessionAppend(
    sessionId: string,
    offset: number,
    chunk: FileBlob,
  ): Promise<number> {
    // A chunk of 4194304 bytes at offset 8388608 ends at 12582912. If a repeated append is refused
    // with status 409 and a `correct_offset` of 12582912, the bytes have arrived and the append
    // counts as done. With another offset the refusal stands.
    const end = offset + chunk.size;
    // When only the answer to the first try was lost, the next one is told that the bytes are there.
    const isDone = async (response: FileResponse) => {
      if (response.info().status !== 409) return false;
      const answer = (await response.json()) as { error?: { correct_offset?: number } };
      return answer.error?.correct_offset === end;
    };
    // The offset is where this chunk begins, not where it ends; the service refuses a chunk that
    // does not join on to what it has.
    const cursor = { session_id: sessionId, offset };
    try {
      await this.sendBytes('upload_session/append_v2', chunk, { cursor }, { isDone });
      return end;
    } catch (error) {
      Log.errorNR('Upload part content to Dropbox error: ', error);
      throw error;
    }
  }

  async filesUploadSessionFinish(
    sessionId: string,
    offset: number,
    target: DropboxTarget,
  ): Promise<DropboxMetadata> {
    // The offset must equal the number of bytes sent. The target is judged at this point, so a
    // conflict with an existing file shows up after the whole content has been sent.
    const cursor = { session_id: sessionId, offset };
    const { data } = await this.handle<DropboxMetadata>({
      method: 'POST',
      url: `${this.content}/upload_session/finish`,
      headers: { ...BYTES_TYPE, ...argument({ cursor, commit: target }) },
      body: '',
    });
    return data;
  }

  private async call<Data>(operation: string, body: object, timeout?: number): Promise<Data> {
    // `JSON.stringify` leaves out fields that are undefined, which is how optional settings stay
    // unsent.
    const { data } = await this.handle<Data>({
      method: 'POST',
      url: `${this.api}/${operation}`,
      headers: JSON_TYPE,
      body: headerSafeJson(body),
      timeout,
    });
    return data;
  }

  /** Yields what has been made or moved. */
  private async change(operation: string, body: object): Promise<DropboxMetadata | undefined> {
    // The time limit is reckoned for a request without file content. The service wraps the entry
    // in `metadata`; if that is missing, undefined goes on to `idIn` or `uploadedIn`.
    const timeout = this.to.forSize(0);
    const answer = await this.call<{ metadata?: DropboxMetadata }>(operation, body, timeout);
    return answer.metadata;
  }

  private sendBytes(
    operation: string,
    data: FileBlob,
    target?: object,
    options?: Parameters<DropboxClient['handleFileTransfer']>[1],
  ): Promise<FileResponse> {
    // Spreading an undefined `target` adds nothing, so the header is left out rather than sent
    // empty.
    const headers = { ...BYTES_TYPE, ...(target && argument(target)) };
    const url = `${this.content}/${operation}`;
    return this.handleFileTransfer({ method: 'POST', url, headers, data }, options);
  }
}

/**
 * Also used for the answer that ends an upload session. The revision may be undefined; the id has
 * to pass `idIn`.
 */
export const uploadedIn = (file: Partial<DropboxMetadata> | undefined): UploadedFile => ({
  id: idIn(file),
  revision: file?.rev,
});

async function readAnswer(
  response: FileResponse,
  failure: string,
): Promise<Partial<DropboxMetadata>> {
  // The body is read once, as JSON for status 200 and otherwise as text for the message. What is
  // thrown is a plain string, not an `Error`.
  const { status } = response.info();
  if (status === 200) return (await response.json()) as Partial<DropboxMetadata>;
  throw `${failure}${status}, response: ${await response.text()}`;
}
