export { EmojiSource, getEmojiDescription } from './emoji-source';
export { StickerPanelButton } from './sticker-panel-button';
export { StickerPicker } from './sticker-picker';
