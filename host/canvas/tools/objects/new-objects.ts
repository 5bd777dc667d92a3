import type { Point } from '#drawing';
import * as pb from '#protocol';
import { keptOn } from '../../editing/bounds';
import type { NewPlace } from '../../editing/edited-page';
import { newObjectId } from '../../pages';
import type { Desk } from '../desk';

/**
 * New objects are as large as is handy at the present zoom. There are only few sizes, so that those
 * that are made one after the other match.
 */
export const handySize = ({ viewport }: Desk): number =>
  2 ** -Math.round(Math.log2(viewport.camera.zoom));

/** Puts a new object on the page, within the board if that ends. */
export function put({ page, bounds }: Desk, magnet: pb.Magnet): pb.Magnet {
  const placed = keptOn(bounds, magnet);
  page.change([{ to: placed }]);
  return placed;
}

export const newObject = (desk: Desk, { layerId, order }: NewPlace, [x, y]: Point): pb.Magnet =>
  new pb.Magnet()
    .setMagnetId(newObjectId())
    .setLayerId(layerId)
    .setOrder(order)
    .setPositionX(x)
    .setPositionY(y)
    .setScale(handySize(desk));
