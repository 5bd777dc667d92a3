import { actions } from '#core';
import { LayerInfos } from '#protocol';
import type { ViewAnswers } from './view-answers';

/** Milliseconds. Layers come in bursts while somebody works on them; only the last ones count. */
const PAUSE = 50;

export const answerLayers: ViewAnswers = ({ dispatch }) => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return {
    onSetLayers({ layers }) {
      clearTimeout(timer);
      timer = setTimeout(() => {
        const infos = LayerInfos.deserializeBinary(layers);
        dispatch(actions.quill.setLayers(infos.getLayersList()));
      }, PAUSE);
    },
    onUpdateLayerThumbnail({ layerId, thumbnail }) {
      dispatch(actions.quill.setLayerThumbnail(layerId, thumbnail));
    },
  };
};
