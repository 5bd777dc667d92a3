/*
 * Draws the top row of a thread with its number, a deletion menu for its creator and a button to
 * close it. Deletion hands the menu's own callback on to deleteThread, so the menu learns the
 * answer. Closing needs no thread: it clears the active annotation and any pending comment on the
 * canvas, then the active position and id in the store.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { ThreadAnnotation } from '#core';
import { useAuthState } from '../../accessors';
import { T } from '../../i18n';
import { IconButton, space, ThemedText, textStyles, useAppThemeDesign } from '../../kit';
import { CloseDynamicSvg } from '../../kit/icons';
import { useDeleteThreadAnnotation } from '../annotations';
import { DeletionMenu } from './deletion-menu';
import { useCloseThread } from './use-close-thread';

interface ThreadHeaderProps {
  thread: ThreadAnnotation;
  /**
   * The thread list colours the bottom border through this once it is scrolled. The width of the
   * border is fixed here, so only its colour changes and nothing moves.
   */
  style: StyleProp<ViewStyle>;
}

export function ThreadHeader({ thread, style }: ThreadHeaderProps) {
  const { themeColors } = useAppThemeDesign();
  // Compared with the creator of the thread, not of its answers: whoever only answered gets no
  // deletion menu here.
  const { userId } = useAuthState();
  const deleteThread = useDeleteThreadAnnotation();
  const closeThread = useCloseThread();
  return (
    <View style={[styles.header, style]}>
      <ThemedText
        role="heading"
        value={T('comment-order', { order: String(thread.order) })}
        numberOfLines={1}
        style={[styles.title, { color: themeColors.fill_1 }]}
      />
      {thread.creator.userId === userId && (
        <DeletionMenu
          text={T('comment-delete-thread')}
          onDelete={(onAnswer) => deleteThread(thread, onAnswer)}
        />
      )}
      <IconButton
        Icon={CloseDynamicSvg}
        label={T('default-close')}
        fill={themeColors.fill_1}
        width={20}
        hitSlop={space.xs}
        onPress={closeThread}
      />
    </View>
  );
}

/**
 * The title takes all width that is left, which keeps the buttons at the right end and cuts a long
 * title to one line.
 */
const styles = StyleSheet.create({
  header: {
    height: 54,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    paddingLeft: space.m,
    paddingRight: space.s,
    borderBottomWidth: 1,
  },
  title: { flex: 1, ...textStyles.label, fontWeight: '500' },
});
