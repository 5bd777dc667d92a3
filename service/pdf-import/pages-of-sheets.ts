/*
 * Turns the sheets of an imported PDF into the pages of a board. Each picture is stored in the
 * world under a new id, and the page refers to it by its address, so the pages are of use only in
 * the world that was passed in.
 */
import { filling, stepsFor } from '#drawing';
import * as pb from '#protocol';
import { makePage } from '../actions/make-board';
import type { Board } from '../records/boards';
import { newId } from '../records/ids';
import type { Page } from '../records/pages';
import { pictureUrl } from '../records/pictures';
import type { World } from '../records/world';
import type { Sheet } from './read-pdf';

/** A page for each sheet, which fills it as far as it fits, and lies fixed there to be written on. */
export const pagesOfSheets = (
  world: World,
  { id: boardId, restriction }: Pick<Board, 'id' | 'restriction'>,
  sheets: readonly Sheet[],
): Page[] =>
  sheets.map(({ width, height, picture }, index) => {
    // Width and height are those of the sheet, not of its picture in pixels. The image keeps them,
    // and the scale alone fits it to the board.
    const { centre, scale } = filling([width, height], restriction);
    const image = new pb.Image().setWidth(width).setHeight(height);
    // A file with too many sheets comes without pictures. Its pages still get an image of the
    // right size, but one without an address.
    if (picture) {
      const fileId = newId();
      world.pictures.set(fileId, picture);
      image.setUri(pictureUrl(world, boardId, fileId));
    }
    // Each page starts a log of its own with this as its only magnet, so the same id can be used
    // on every page.
    const magnet = new pb.Magnet()
      .setMagnetId('1')
      .setOrder(1)
      .setPositionX(centre[0])
      .setPositionY(centre[1])
      .setScale(scale)
      .setIsLocked(true)
      .setImage(image);
    const name = `Page ${index + 1} of ${sheets.length}`;
    return makePage({ name, steps: stepsFor([{ to: magnet }]) });
  });
