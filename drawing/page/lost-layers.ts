import * as pb from '#protocol';
import { findLayer, type Layers } from './layers';
import { partsIn } from './parts-in';

const { CONTENT } = pb.CanvasLayer.Type;

/**
 * Steps that were made while nobody could tell that somebody else deletes their layers: puts what is
 * on those onto the uppermost that is left. Gives back only the steps for which that was needed, each
 * in a new form; where one of the steps itself adds or deletes a layer, that is meant.
 */
export function withoutLostLayers(
  steps: readonly pb.PageEvent[],
  layers: Layers,
): Map<pb.PageEvent, pb.PageEvent> {
  const meant = steps.flatMap((step) => [
    step.getAddLayer()?.getLayer()?.getId(),
    step.getDeleteLayer()?.getLayerId(),
  ]);
  const isLost = (content: pb.Magnet | pb.DrawPath.Stroke) => {
    const id = content.getLayerId();
    return !findLayer(layers, id) && !meant.includes(id);
  };
  const heir = layers.findLast((layer) => layer.getType() === CONTENT)?.getId() ?? '';
  const changed = new Map<pb.PageEvent, pb.PageEvent>();
  for (const step of steps) {
    if (!contentsOf(step).some(isLost)) continue;
    const moved = step.clone();
    for (const content of contentsOf(moved).filter(isLost)) content.setLayerId(heir);
    changed.set(step, moved);
  }
  return changed;
}

/** What comes whole, with its layer. */
function contentsOf(step: pb.PageEvent) {
  const added = [step.getAddLasso(), step.getAddMagnet(), step.getAddDrawPath()];
  return [
    ...partsIn(added, pb.Magnet),
    ...partsIn([...added, step.getTransformLasso()?.getDrawPath()], pb.DrawPath.Stroke),
  ];
}
