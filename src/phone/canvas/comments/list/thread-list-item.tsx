/*
 * Draws one thread as a row of the list: a mark for its state, its number, the people in it, its
 * age, the first message and the number of replies. It takes everything from the thread object it
 * is given and hands that same object back when pressed.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ThreadAnnotation } from '#core';
import { T } from '../../../i18n';
import { colors, PhoneText, space, Touchable, textStyles, useAge } from '../../../kit';
import { CommentIcon, ResolvedIcon } from '../../../kit/icons';
import { CommentMark } from '../comment-mark';

interface ThreadListItemProps {
  commentThread: ThreadAnnotation;
  /** Its marker is the selected one. */
  isActive: boolean;
  /**
   * Gets the thread as an argument, so one function can serve many rows.
   */
  onPress: (thread: ThreadAnnotation) => void;
}

/**
 * Words for the state that the mark shows by icon and colour. A resolved thread that is unread
 * gives both words joined by ", "; one that is open and read gives an empty string.
 */
const stateOf = ({ resolved, isRead }: ThreadAnnotation) =>
  [resolved && T('Comments', { id: 'Resolved' }), !isRead && T('Comments', { id: 'Unread' })]
    .filter(Boolean)
    .join(', ');

/**
 * With memo, a row renders again for new props only when the thread object, isActive or onPress
 * differs by identity. An inline onPress from the parent would undo that, and a thread mutated in
 * place would not be redrawn.
 */
export const ThreadListItem = memo(function ThreadListItem(props: ThreadListItemProps) {
  const { commentThread, isActive, onPress } = props;
  const { resolved, isRead, order, users, message, comments, createdAt } = commentThread;
  return (
    <Touchable
      feedback="tint"
      aria-current={isActive || undefined}
      onPress={() => onPress(commentThread)}
      style={[styles.item, isActive && styles.active]}
    >
      <View style={styles.head}>
        <CommentMark
          Icon={resolved ? ResolvedIcon : CommentIcon}
          isUnread={!isRead}
          label={stateOf(commentThread)}
          color={resolved ? colors.done : colors.text}
          width={18}
        />
        <PhoneText style={[styles.order, !isRead && styles.unread]}>{order}</PhoneText>
        <PhoneText numberOfLines={1} style={styles.names}>
          {users.map(({ displayName }) => displayName || T('default-name')).join(', ')}
        </PhoneText>
        <PhoneText numberOfLines={1} style={styles.age}>
          {useAge(createdAt)}
        </PhoneText>
      </View>
      <PhoneText style={styles.message}>{message}</PhoneText>
      {comments.length > 0 && (
        <PhoneText style={styles.replies}>
          {comments.length} {T('Comments', { id: comments.length > 1 ? 'Replies' : 'Reply' })}
        </PhoneText>
      )}
    </Touchable>
  );
});

/**
 * 18 is the width given to the mark and space.xs the gap after it, so message and replies line up
 * with the thread number. Change it together with either of them.
 */
const INDENT = 18 + space.xs;

const styles = StyleSheet.create({
  item: {
    paddingHorizontal: space.m,
    paddingVertical: space.s,
    backgroundColor: colors.white,
  },
  active: { backgroundColor: colors.active },
  head: { height: 20, flexDirection: 'row', alignItems: 'center', gap: space.xs },
  order: { ...textStyles.note, fontWeight: '600', color: colors.faint },
  unread: { color: colors.unread },
  names: { ...textStyles.note, maxWidth: 120, color: colors.note },
  age: { ...textStyles.small, marginLeft: 'auto', color: colors.note },
  message: { ...textStyles.body, marginLeft: INDENT, marginTop: space.xxs },
  replies: { ...textStyles.small, marginLeft: INDENT, marginTop: space.xxs, color: colors.blue },
});
