import type { World } from './world';

/** A picture that was put on a page. It stays: copies of the page and the steps of others name it. */
export interface StoredPicture {
  readonly type: string;
  readonly bytes: Uint8Array;
  /** A small copy as a data URL. */
  readonly preview: string;
}

export const pictureUrl = ({ origin }: World, boardId: string, fileId: string) =>
  `${origin}/v1/files/board/${boardId}/file/${fileId}`;

/** The picture at an address that the service gave out. */
export function pictureAt({ origin, pictures }: World, url: string): StoredPicture | undefined {
  return url.startsWith(origin) ? pictures.get(url.slice(url.lastIndexOf('/') + 1)) : undefined;
}
