import type { Store } from 'redux';
import { type AppAction, type AppState, actions } from '#core';

/**
 * Covers a board that is on its way, so that nobody changes it. Any other board that opens lifts the
 * cover; it is there again when the user comes back. Ends with the function given back.
 */
export function coverBoard(store: Store<AppState, AppAction>, boardId: string): () => void {
  const cover = () => {
    const { channel, ui } = store.getState();
    if (channel.activeBoard.boardId === boardId && !ui.loading) {
      store.dispatch(actions.ui.setLoading(true));
    }
  };
  cover();
  return store.subscribe(cover);
}
