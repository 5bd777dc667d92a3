/*
 * Offers editing, deleting and cancelling for one row of a thread. A row is either a reply or the
 * thread itself, which carries the first message, and this decides what deletion means: a reply
 * goes alone, the first message takes the whole thread with it. The sheet keeps no state; its
 * owner mounts it and reacts to onEdit and onClose.
 */
import { StyleSheet, View } from 'react-native';
import { EventBus, type ThreadAnnotation } from '#core';
import { PhoneEventNames, useDeleteComment, useDeleteThreadAnnotation } from '../../../accessors';
import { T } from '../../../i18n';
import { colors, HAIRLINE, HOME_BAR, PhoneText, space, Touchable } from '../../../kit';
import type { ThreadRow } from './comment-item';
import { Shade } from './shade';

interface CommentActionSheetProps {
  thread: ThreadAnnotation;
  row: ThreadRow;
  /**
   * Called without onClose, so the owner has to replace the sheet with the editor itself.
   */
  onEdit: () => void;
  onClose: () => void;
}

/** What users can do with something that they wrote. */
export function CommentActionSheet({ thread, row, onEdit, onClose }: CommentActionSheetProps) {
  const deleteThread = useDeleteThreadAnnotation();
  const deleteComment = useDeleteComment();
  const deleteRow = () => {
    onClose();
    // Only replies have a commentId, so its presence tells the two kinds of row apart. The label
    // of the entry uses the same test and must stay in step with it.
    if ('commentId' in row) {
      deleteComment(thread, row.commentId);
      return;
    }
    // Sent only when the whole thread goes, and before its deletion; after a reply is deleted, the
    // thread page has no reason to leave.
    EventBus.default.emit(PhoneEventNames.HIDE_COMMENT_THREAD_PAGE);
    deleteThread(thread);
  };
  const deletion = 'commentId' in row ? 'DeleteComment' : 'DeleteThread';
  return (
    <Shade label={T('Canvas', { id: 'Actions' })} onClose={onClose}>
      <View style={styles.boxes}>
        <View style={styles.box}>
          <Entry text={T('Comments', { id: 'EditComment' })} color={colors.blue} onPress={onEdit} />
          <View style={styles.line} />
          <Entry text={T('Comments', { id: deletion })} color={colors.red} onPress={deleteRow} />
        </View>
        <View style={styles.box}>
          <Entry text={T('Comments', { id: 'Cancel' })} color={colors.text} onPress={onClose} />
        </View>
      </View>
    </Shade>
  );
}

interface EntryProps {
  text: string;
  color: string;
  onPress: () => void;
}

const Entry = ({ text, color, onPress }: EntryProps) => (
  <Touchable feedback="tint" onPress={onPress} style={styles.entry}>
    <PhoneText style={{ color }}>{text}</PhoneText>
  </Touchable>
);

/**
 * The boxes clip their content, so the pressed tint of an entry follows these corners.
 */
const CORNER = 14;

const styles = StyleSheet.create({
  boxes: {
    position: 'absolute',
    left: space.m,
    right: space.m,
    bottom: HOME_BAR + space.m,
    gap: space.xs,
  },
  box: { borderRadius: CORNER, backgroundColor: colors.white, overflow: 'hidden' },
  entry: { height: 56, alignItems: 'center', justifyContent: 'center' },
  line: { height: HAIRLINE, backgroundColor: colors.edge },
});
