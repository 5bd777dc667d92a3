import type { Mark, Rect } from '#drawing';
import type { ImageFile } from './image-files';
import type { View } from './view';

/* What the page and its painting workers tell each other. */

/** An item of a page, as it is painted. */
export interface PaintedItem {
  readonly key: string;
  readonly layerId: string;
  /** Its place in the stack of its layer: the first number that differs decides. */
  readonly rank: readonly [order: number, kind: number, heard: number];
  /** Everything that its marks touch. */
  readonly box: Rect;
  readonly marks: readonly Mark[];
}

/** A change of what stands on the page. */
export interface SceneChange {
  /** Everything else goes. */
  readonly anew?: boolean;
  readonly put?: readonly PaintedItem[];
  readonly removed?: readonly string[];
  /** The visible ones, the lowest first. */
  readonly layers?: readonly string[];
}

export interface Background {
  readonly color: string;
  readonly grid: 'none' | 'dots' | 'lines' | 'graph';
  /** Where the board ends; it goes on for ever where an edge is infinite. */
  readonly bounds?: Rect | undefined;
}

/** What a picture is to show. */
export interface PictureOrder extends View {
  /** What lies behind the items; without it the picture is see-through. */
  readonly background?: Background | undefined;
  /** Only these items. */
  readonly only?: readonly string[] | undefined;
  readonly without?: readonly string[] | undefined;
  readonly layerId?: string | undefined;
}

export interface FontSource {
  readonly family: string;
  readonly source: string;
  readonly descriptors: FontFaceDescriptors;
}

export type ToWorker =
  | { readonly kind: 'fonts'; readonly fonts: readonly FontSource[] }
  /** Changes are counted; each picture tells how many it shows. */
  | { readonly kind: 'change'; readonly change: SceneChange }
  | { readonly kind: 'paint'; readonly id: number; readonly order: PictureOrder }
  /** Files wait a little for their images. They are made of the page on show or of another one. */
  | {
      readonly kind: 'save';
      readonly id: number;
      readonly orders: readonly PictureOrder[];
      readonly page?: SceneChange | undefined;
    }
  /** Without an image if it could not be had. */
  | { readonly kind: 'found'; readonly id: number; readonly image: ImageFile | undefined }
  /** Images that could not be had may be there now. */
  | { readonly kind: 'retry' };

export interface Painting {
  readonly picture: ImageBitmap;
  readonly version: number;
  /** Images or fonts are still missing in it. */
  readonly isUnfinished: boolean;
}

export type FromWorker =
  | { readonly kind: 'painted'; readonly id: number; readonly painting: Painting }
  | { readonly kind: 'saved'; readonly id: number; readonly files: readonly Blob[] }
  | { readonly kind: 'failed'; readonly id: number; readonly reason: string }
  /** An image is there now or is known to be broken, or fonts have come late. */
  | { readonly kind: 'arrived' }
  /** Images are there now that files did not wait for. */
  | { readonly kind: 'late' }
  /** An image is needed: the one at this address, or only the size of this one. */
  | { readonly kind: 'find'; readonly id: number; readonly source: string | Blob };
