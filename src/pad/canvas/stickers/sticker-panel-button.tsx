import {
  type AppState,
  actions,
  CanvasModes,
  makePerformer,
  makeReader,
  SidePanelModes,
} from '#core';
import { updateCanvasMode } from '../../accessors';
import { T } from '../../i18n';
import { useThemeDesign } from '../../kit';
import { StickerDynamicSvg } from '../../kit/icons';
import { readStickers, stickersOf } from '../annotations';
import { BarButton, UnreadMark } from '../top-bar/bar-controls';

/** The number of the newest sticker that the user hasn't seen, which is never 0. */
function unreadOrder(state: AppState): number {
  const newest = stickersOf(state)[0]?.order ?? 0;
  // Records of older clients have it as a text.
  return newest > Number(state.annotation.sticker.readRecord?.readUntil ?? 0) ? newest : 0;
}

const useStickers = makeReader((state) => ({
  isPanelOpen: state.ui.sidePanelVisible && state.ui.sidePanelMode === SidePanelModes.STICKERS,
  isOpen: state.quill.canvasMode === CanvasModes.STICKER,
  hasUnread: unreadOrder(state) > 0,
}));

const useToggleStickers = makePerformer((store) => {
  const { dispatch, getState } = store;
  const { annotation, ui, quill } = getState();
  const order = unreadOrder(getState());
  // The panel marks what is newer than this, and so has to know it from before.
  const { readRecord } = annotation.sticker;
  dispatch(actions.sticker.setActiveReadRecord(ui.attachmentsLoaded ? readRecord : null));
  if (order > 0) readStickers(store, order);
  dispatch(actions.comment.setCommentPosition(null));
  dispatch(actions.ui.setImportModalVisible(false));
  const isOpen = ui.sidePanelVisible && ui.sidePanelMode === SidePanelModes.STICKERS;
  dispatch(actions.ui.setSidePanelVisible(!isOpen));
  if (quill.canvasMode !== CanvasModes.STICKER) updateCanvasMode(store, CanvasModes.STICKER);
  dispatch(actions.ui.setSidePanelMode(SidePanelModes.STICKERS));
  dispatch(actions.ui.setPresentationOn(false));
});

/** Opens and closes the panel of stickers. The canvas goes on taking new ones either way. */
export function StickerPanelButton() {
  const { themeColors } = useThemeDesign();
  const { isOpen, isPanelOpen, hasUnread } = useStickers();
  const toggle = useToggleStickers();
  return (
    <UnreadMark isShown={hasUnread}>
      <BarButton
        Icon={StickerDynamicSvg}
        label={T('stickers-button', { id: hasUnread ? 'unread' : 'read' })}
        fill={isOpen ? themeColors.plim_blue : undefined}
        aria-expanded={isPanelOpen}
        onPress={toggle}
      />
    </UnreadMark>
  );
}
