import * as pb from '#protocol';
import { changeAlike } from './change-alike';
import { draftOf } from './draft';
import { findLayer, type Layers } from './layers';
import { withoutLostLayers } from './lost-layers';
import type { PageState } from './page-state';
import { stepsFor } from './steps-for';

/** The steps that take others back. */
export type Reverse = (now: PageState) => pb.PageEvent[];

/**
 * Notes how the page was before some steps of one's own. Others work on: later only those fields
 * are set back that the steps have changed, on what is still there.
 */
export function reverseOf(steps: readonly pb.PageEvent[], page: PageState): Reverse {
  const draft = draftOf(steps, page);
  const { layers, background } = page;
  const changes = [...draft.contents].map(([key, after]) => ({
    key,
    before: page.get(key)?.content,
    after,
  }));
  const added = draft.layers.filter((layer) => !findLayer(layers, layer.getId()));
  // One that comes back brings along what stands on it.
  const brought = new Set(added.flatMap((layer) => keysOn(page, layer)));
  const isOwn = (key: string) => draft.contents.has(key) || brought.has(key);
  return (now) => {
    // Others may have drawn on a new layer since: then it stays.
    const kept = added.filter((layer) => !keysOn(now, layer).every(isOwn));
    const steps = [
      ...stepsFor(
        changes.map(({ key, before, after }) => {
          const present = now.get(key)?.content;
          if (!after) return { from: present, to: present ?? before };
          return { from: present, to: before && present && changeAlike(present, after, before) };
        }),
      ),
      ...layerSteps([...layers, ...kept], draft.layers, now.layers),
      ...(background === draft.background ? [] : [backgroundStep(background)]),
    ];
    const moved = withoutLostLayers(steps, now.layers);
    return steps.map((step) => moved.get(step) ?? step);
  };
}

const keysOn = (page: PageState, layer: pb.CanvasLayer) =>
  page.onLayer(layer.getId()).map(({ key }) => key);

function layerSteps(before: Layers, after: Layers, now: Layers): pb.PageEvent[] {
  const ids = new Set([...before, ...after].map((layer) => layer.getId()));
  return [...ids].flatMap((id) => {
    const [was, is, present] = [before, after, now].map((layers) => findLayer(layers, id));
    const step = new pb.PageEvent();
    if (was === is) return [];
    if (!was) {
      return present ? [step.setDeleteLayer(new pb.PageEventDeleteLayer().setLayerId(id))] : [];
    }
    if (!is) return present ? [] : [step.setAddLayer(new pb.PageEventAddLayer().setLayer(was))];
    if (!present) return [];
    const layer = pb.changeAlike(present, is, was);
    return [step.setUpdateLayer(new pb.PageEventUpdateLayer().setLayer(layer))];
  });
}

const backgroundStep = (background: pb.BackgroundMeta | undefined) =>
  new pb.PageEvent().setSetBackground(
    new pb.PageEventSetBackground().setBackgroundMeta(background),
  );
