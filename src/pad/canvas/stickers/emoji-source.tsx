import Svg, { Path } from 'react-native-svg';
import { stickerPictures } from '#native/canvas/sticker-pictures';
import { type MessageId, T } from '../../i18n';
import { ThemedText, textStyles } from '../../kit';

/** A sticker as the canvas shows it, too. Its name stands beside it or on its button. */
export function StickerPicture({ message, size = 20 }: { message: string; size?: number }) {
  const shapes = stickerPictures.get(message);
  if (!shapes) return <ThemedText aria-hidden value={message} style={textStyles.small} />;
  return (
    <Svg aria-hidden width={size} height={size} viewBox="0 0 32 32">
      {shapes.map(({ fill = 'none', ...shape }) => (
        <Path key={shape.d} {...shape} fill={fill} strokeLinecap="round" strokeLinejoin="round" />
      ))}
    </Svg>
  );
}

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
  icon: <StickerPicture message={message} />,
}));

/** The name of the kind; empty for what is none. */
export function getEmojiDescription(emoji: string): string {
  const kind = kinds.find(({ message }) => message === emoji);
  return kind ? T(kind.description) : '';
}
