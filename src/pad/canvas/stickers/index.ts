export { EmojiSource, getEmojiDescription, StickerPicture } from './emoji-source';
export { StickerPanelButton } from './sticker-panel-button';
export { StickerPicker } from './sticker-picker';
