import { magnetKey, type Point } from '#drawing';
import * as pb from '#protocol';
import { sendEvent } from '../../events';
import { note } from '../../log';
import { roomOn } from '../editing/bounds';
import { newNumber, newObjectId } from '../pages';
import type { Desk } from '../tools';
import { put } from '../tools/objects/new-objects';
import type { ViewEvents } from '../view-events';
import { middle, toPage } from '../viewport/camera';
import type { Viewport } from '../viewport/viewport';
import { ImageTooLarge, readImage } from './read-image';

/** An image takes no more of the view than this when it comes. */
const SHARE = 0.7;
/** In points of the view, from one image to the next where several come at once. */
const STEP = 32;
/** The application's number for the toast that refuses an image for its size. */
const TOO_LARGE = 5;

type View = Pick<Viewport, 'clear' | 'camera'>;

interface Place {
  readonly events: ViewEvents;
  /** The page on show, as far as it may be changed. */
  desk(): Desk | undefined;
}

const isSamePage = ({ page: { page: one } }: Desk, { page: { page: other } }: Desk) =>
  one.pageId === other.pageId && one.boardId === other.boardId;

/** Puts images on the page, and boxes where some are still to come. */
export class ImageImport {
  readonly #place: Place;
  /** Only seen here: the page does not know of them. */
  readonly #boxes = new Map<string, pb.Magnet>();

  constructor(place: Place) {
    this.#place = place;
  }

  /** Shows a box where an image will be. */
  reserve(id: string, width: number, height: number): void {
    const desk = this.#place.desk();
    if (!desk) return;
    const box = this.#framed(desk, desk.viewport, width || 400, height || 300);
    this.#boxes.set(id, box);
    desk.painter.live(id, box);
  }

  release(id: string): void {
    this.#boxes.delete(id);
    this.#place.desk()?.painter.live(id, undefined);
  }

  /**
   * Puts images in the middle of the view, one after another so that they come in this order, or a
   * single one in the place of the box with this id.
   */
  async add(sources: readonly (string | Blob)[], id = ''): Promise<void> {
    const desk = this.#place.desk();
    if (!desk) return;
    // The user may go on to another page meanwhile: the images are for this one, as it is seen now.
    const { camera, clear } = desk.viewport;
    for (const source of sources) await this.#add(source, id, desk, { camera, clear });
  }

  async #add(source: string | Blob, id: string, asked: Desk, view: View) {
    const box = this.#boxes.get(id);
    try {
      const { uri, width, height } = await readImage(source);
      const open = this.#place.desk();
      // Whoever comes back from another board finds the page opened anew.
      const isShown = open !== undefined && isSamePage(open, asked);
      const desk = isShown ? open : asked;
      const place = desk.page.newPlace();
      if (place) {
        const image = this.#framed(desk, view, width, height, box)
          .setLayerId(place.layerId)
          .setOrder(place.order);
        image.getImage()?.setUri(uri);
        put(desk, image);
        if (isShown) desk.selection.choose([magnetKey(image.getMagnetId())]);
      }
    } catch (error) {
      note('canvas')(error);
      if (error instanceof ImageTooLarge) {
        this.#place.events.send('onRequestToast', { reqId: newNumber(), type: TOO_LARGE });
      } else {
        sendEvent('showToast', { type: 'broken_image_type', id });
      }
    }
    this.release(id);
  }

  /** Boxes are not seen on other pages. */
  clear(): void {
    this.#boxes.clear();
  }

  /** An image in its own size, or as large as is good to see, where the other one stands if there is one. */
  #framed(
    { page, bounds }: Desk,
    { clear, camera }: View,
    width: number,
    height: number,
    box?: pb.Magnet,
  ): pb.Magnet {
    const [across, down] = roomOn(bounds);
    const scale = Math.min(
      1,
      Math.min(((clear.right - clear.left) * SHARE) / camera.zoom, across) / width,
      Math.min(((clear.bottom - clear.top) * SHARE) / camera.zoom, down) / height,
    );
    const image = new pb.Image().setWidth(width * scale).setHeight(height * scale);
    const magnet = new pb.Magnet().setMagnetId(newObjectId()).setScale(1).setImage(image);
    if (box) return magnet.setPositionX(box.getPositionX()).setPositionY(box.getPositionY());

    const step = STEP / camera.zoom;
    const others = [...page.content.items.map(({ content }) => content), ...this.#boxes.values()];
    const isTaken = ([x, y]: Point) =>
      others.some(
        (other) =>
          other instanceof pb.Magnet &&
          Math.hypot(other.getPositionX() - x, other.getPositionY() - y) < step / 2,
      );
    let at = toPage(camera, middle(clear));
    while (isTaken(at)) at = [at[0] + step, at[1] + step];
    return magnet.setPositionX(at[0]).setPositionY(at[1]);
  }
}
