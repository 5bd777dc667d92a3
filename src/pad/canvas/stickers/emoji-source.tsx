import { StyleSheet } from 'react-native';
import { type MessageId, T } from '../../i18n';
import { ThemedText } from '../../kit';

/** The emoji as the canvas shows it, too. Its name stands beside it or on its button. */
const EmojiIcon = ({ emoji }: { emoji: string }) => (
  <ThemedText aria-hidden value={emoji} style={styles.emoji} />
);

const SIZE = 20;

const styles = StyleSheet.create({
  emoji: { width: SIZE, fontSize: SIZE * 0.9, lineHeight: SIZE, textAlign: 'center' },
});

/** The text of a sticker is its kind. */
export const StickerKinds = {
  ALL: 'all',
  THUMBS_UP: '👍',
  THUMBS_DOWN: '👎',
  CLAPPING_HANDS: '👏',
  THINKING_FACE: '🤔',
  HEART_SHAPE_EYES: '😍',
  PARTY_POPPER: '🎉',
} as const;

/** In the order in which they are offered. */
const kinds = [
  { message: StickerKinds.THUMBS_UP, description: 'sticker-emoji-thumbs-up' },
  { message: StickerKinds.THUMBS_DOWN, description: 'sticker-emoji-thumbs-down' },
  { message: StickerKinds.CLAPPING_HANDS, description: 'sticker-emoji-clapping-hands' },
  { message: StickerKinds.THINKING_FACE, description: 'sticker-emoji-thinking-face' },
  { message: StickerKinds.HEART_SHAPE_EYES, description: 'sticker-emoji-heart-shaped-eyes' },
  { message: StickerKinds.PARTY_POPPER, description: 'sticker-emoji-party-popper' },
] as const satisfies { message: string; description: MessageId }[];

export const EmojiSource = kinds.map(({ message }) => ({
  message,
  icon: <EmojiIcon emoji={message} />,
}));

/** The name of the kind; empty for what is none. */
export function getEmojiDescription(emoji: string): string {
  const kind = kinds.find(({ message }) => message === emoji);
  return kind ? T(kind.description) : '';
}
