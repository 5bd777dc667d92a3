/*
 * Holds the layers and carries known thumbnails over, by layer identifier, to lists that arrive
 * without them. Layers are cloned before a thumbnail is set, so the messages passed in or held
 * stay unchanged.
 */
import type * as pb from '#protocol';
import { change, type SliceCases } from '../../slice';
import type { QuillState } from './state';

const idOf = (info: pb.LayerInfo) => info.getLayer()?.getId();

export const layerCases: SliceCases<QuillState> = {
  /** The canvas sends a layer's thumbnail only when it has changed. */
  SET_LAYERS: (state, { layers }) => {
    const thumbnails = new Map(state.layers.map((held) => [idOf(held), held.getThumbnail()]));
    return change(state, {
      layers: layers.map((layer) => {
        const held = thumbnails.get(idOf(layer));
        return layer.getThumbnail() || !held ? layer : layer.clone().setThumbnail(held);
      }),
    });
  },
  // The identifier is compared as a string, so the number 2 finds layer '2'.
  SET_LAYER_THUMBNAIL: (state, { layerId, thumbnail }) =>
    change(state, {
      layers: state.layers.map((layer) =>
        idOf(layer) === String(layerId) ? layer.clone().setThumbnail(thumbnail) : layer,
      ),
    }),
};
