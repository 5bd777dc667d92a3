/** Wide enough for a picture that fills a page of the lists. */
export const PREVIEW_SIDE = 640;

/** A picture that was put on a page. It stays: copies of the page and the steps of others name it. */
export interface StoredPicture {
  readonly type: string;
  readonly bytes: Uint8Array;
  /** A small copy as a data URL, at most so long and wide. */
  readonly preview: string;
}

interface Shelf {
  readonly origin: string;
  /** Under the identifiers in their addresses. */
  readonly pictures: ReadonlyMap<string, StoredPicture>;
}

export const pictureUrl = ({ origin }: Pick<Shelf, 'origin'>, boardId: string, fileId: string) =>
  `${origin}/v1/files/board/${boardId}/file/${fileId}`;

/** The picture at an address that the service gave out. */
export function pictureAt({ origin, pictures }: Shelf, url: string): StoredPicture | undefined {
  return url.startsWith(origin) ? pictures.get(url.slice(url.lastIndexOf('/') + 1)) : undefined;
}
