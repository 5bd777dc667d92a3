import type * as pb from '#protocol';
import { action } from '../action';

export const layers = {
  setLayers: (layers: pb.LayerInfo[]) => action('SET_LAYERS', { layers }),
  setLayerThumbnail: (layerId: string | number, thumbnail: string) =>
    action('SET_LAYER_THUMBNAIL', { layerId, thumbnail }),
};
