/*
 * Brings a board file into the service in three steps: the bytes are put at a temporary address,
 * the import is requested with the temporary id, and the result is fetched, with repeated tries,
 * from the answer's address.
 */
import * as pb from '#protocol';
import { fetchPrepared } from './fetch-prepared';
import type { TestUser } from './test-user';

/** Puts a file where the service takes it from. */
export async function upload(user: TestUser, file: Blob): Promise<string> {
  const { temp_id, url } = (await user.call('GET /files/temp-file')).body;
  await fetch(url, { method: 'PUT', body: file });
  return temp_id;
}

export const boardFile = (pages: pb.PageFile[], board = new pb.BoardFile()) =>
  new Blob([pb.writeBoardFile(board, pages)]);

export async function importBoard(user: TestUser, file: Blob) {
  const temp_id = await upload(user, file);
  const { uri } = (await user.call('POST /boards/import_board', { query: { temp_id } })).body;
  return (await fetchPrepared(uri)).json();
}
