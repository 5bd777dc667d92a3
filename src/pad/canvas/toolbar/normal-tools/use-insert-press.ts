/*
 * Makes the press of the insert tool: it pauses following, reports the click and then toggles the
 * import modal.
 */
import { Analytics, actions, makePerformer, usePauseFollow } from '#core';

const useToggleImport = makePerformer(({ dispatch, getState }) => {
  const { ui, quill } = getState();
  const hasPlace = quill.layers.some((layer) => layer.getIsActive());
  // An open modal closes whatever the layers are, but a closed one opens only if some layer is
  // active; without one the value stays false.
  dispatch(actions.ui.setImportModalVisible(!ui.importModalVisible && hasPlace));
});

/** Opens what can be put onto the page, or closes it again. */
export function useInsertPress(): () => void {
  const pauseFollow = usePauseFollow();
  const toggleImport = useToggleImport();
  return () => {
    pauseFollow(true);
    Analytics.track('on_toolbar_click', { itemName: 'contentCast' });
    toggleImport();
  };
}
