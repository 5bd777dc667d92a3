/*
 * Gathers the handlers of the canvas view into one memoized object. Five factories get the store
 * and answer most events; two more handlers are added here because they rest on hooks.
 */
import { useMemo } from 'react';
import { makePerformer } from '#core';
import type { CanvasViewEvents } from '#native/canvas/view';
import { CanvasLayer } from '#protocol';
import { useOnEditLayerFailure } from '../../../boards/pages/layer-actions';
import { useOnSetView } from '../../../boards/pages/pending-view';
import { answerFrames } from './frames';
import { answerLayers } from './layers';
import { answerLinks } from './links';
import { answerRequests } from './requests';
import { answerWork } from './work';

export { useCanvasEvents } from './canvas-events';

/**
 * The parts are spread over one another, so a handler name used in two of them would silently lose
 * the earlier one.
 */
const useAnswers = makePerformer((store) => ({
  ...answerWork(store),
  ...answerLayers(store),
  ...answerFrames(store),
  ...answerLinks(store),
  ...answerRequests(store),
}));

/** What is done with the events of the canvas view, but for markers and the loading of pages. */
export function useViewEvents(): Partial<CanvasViewEvents> {
  const getAnswers = useAnswers();
  const setView = useOnSetView();
  const explainLayer = useOnEditLayerFailure();
  // The answers must outlive renders: the layers' timer and the frames' debounce live in their
  // closures, and a rebuilt set could not cancel what the former one has pending.
  const answers = useMemo(getAnswers, [getAnswers]);
  return useMemo(
    () => ({
      ...answers,
      onSetView: ({ frameId, left, top, right, bottom }) =>
        setView(frameId, left, top, right, bottom),
      onEditOnLayerFailure: ({ layer }) => explainLayer(CanvasLayer.deserializeBinary(layer)),
    }),
    [answers, setView, explainLayer],
  );
}
