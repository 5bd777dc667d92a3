import type { BoardSource } from '../../model/boards/sources';
import { action } from './action';
import type { ActionCallback } from './callback';

export const source = {
  setSource: (source: BoardSource) => action('SET_SOURCE', { source }),

  sagaDisconnectSource: (source: BoardSource, callback?: ActionCallback) =>
    action('SAGA_DISCONNECT_SOURCE', { source, callback }),
  sagaUpdateConnectedSource: () => action('SAGA_UPDATE_CONNECTED_SOURCE'),
};
