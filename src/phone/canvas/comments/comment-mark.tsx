import { StyleSheet, View } from 'react-native';
import { colors, radius } from '../../kit';
import type { IconView } from '../../kit/icons';

interface CommentMarkProps {
  Icon: IconView;
  /** There is something to read. */
  isUnread: boolean;
  /** Says what the mark shows, where nothing else does. */
  label?: string;
  color?: string;
  width?: number;
}

/** An icon that stands for comments, with a dot while some of them are unread. */
export const CommentMark = ({ Icon, isUnread, label, ...look }: CommentMarkProps) => (
  <View role={label ? 'img' : undefined} aria-label={label} aria-hidden={!label}>
    <Icon {...look} />
    {isUnread && <View style={styles.dot} />}
  </View>
);

const DOT = 9;
const BEYOND = -1;

const styles = StyleSheet.create({
  dot: {
    position: 'absolute',
    top: BEYOND,
    right: BEYOND,
    width: DOT,
    height: DOT,
    borderRadius: radius.round,
    borderWidth: 1,
    borderColor: colors.white,
    backgroundColor: colors.unread,
  },
});
