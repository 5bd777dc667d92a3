import * as pb from '#protocol';
import { textIn } from './change-alike';
import { draftOf } from './draft';
import { type Content, keyOf, magnetKey } from './item';
import { withoutLostLayers } from './lost-layers';
import type { PageState } from './page-state';
import { partsIn } from './parts-in';
import { stepsFor } from './steps-for';
import { formerOf } from './update';

/**
 * For steps that others didn't know of when they deleted what these write on, or a layer that these draw on: gives
 * back the steps that must follow, so that nothing of that work is lost. `before` holds what came of it here.
 */
export function stepsToKeep(
  steps: readonly pb.PageEvent[],
  before: ReadonlyMap<string, Content | undefined>,
  page: PageState,
): pb.PageEvent[] {
  const draft = draftOf(steps, page);
  const lost = [...new Set(keysOfWork(steps))].flatMap((key) =>
    draft.find(key) ? [] : (before.get(key) ?? draft.contents.get(key) ?? []),
  );
  const kept = stepsFor(lost.map((to) => ({ to })));
  const moved = withoutLostLayers(kept, draft.layers);
  return kept.map((step) => moved.get(step) ?? step);
}

/** All that stands on a page, by its keys. */
export const contentsOf = ({ items }: PageState): ReadonlyMap<string, Content> =>
  new Map(items.map(({ key, content }) => [key, content]));

function keysOfWork(steps: readonly pb.PageEvent[]): string[] {
  const added = steps.flatMap((step) => [
    step.getAddLasso(),
    step.getAddMagnet(),
    step.getAddDrawPath(),
  ]);
  const drawn = [...partsIn(added, pb.Magnet), ...partsIn(added, pb.DrawPath.Stroke)];
  const written = partsIn(steps, pb.PageEventUpdateMagnet).filter(hasNewWords);
  return [...drawn.map(keyOf), ...written.map((update) => magnetKey(update.getMagnetId()))];
}

function hasNewWords(update: pb.PageEventUpdateMagnet): boolean {
  const former = formerOf(update);
  const wordsOn = (magnet: pb.Magnet) => textIn(magnet)?.getContent() ?? '';
  return former !== undefined && wordsOn(former) !== wordsOn(pb.convert(update, pb.Magnet));
}
