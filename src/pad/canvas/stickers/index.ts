export { StickerPanelButton } from './sticker-panel-button';
export { StickerPicker } from './sticker-picker';
