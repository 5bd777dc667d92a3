/*
 * Shows one message of a thread, either as text with its age or as an editor in the same place.
 * The parent decides which through isEditing and is told by onEdit and onEditEnd, so just one
 * source says what is being edited. The data may be the thread itself or one of its answers, and
 * an instanceof check picks the matching edit command and decides whether the menu offers
 * deletion.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ThreadAnnotation, type ThreadComment } from '#core';
import { useAuthState, useEffectFlag } from '../../accessors';
import { T } from '../../i18n';
import {
  AvatarView,
  Dropdown,
  DropdownItem,
  DropdownLine,
  space,
  ThemedText,
  textStyles,
  useAge,
  useAppThemeDesign,
} from '../../kit';
import { useDeleteComment, useEditCommentMessage, useEditThreadMessage } from '../annotations';
import { MenuButton } from './menu-button';
import { MessageEditor } from './message-editor';

interface ThreadItemViewProps {
  thread: ThreadAnnotation;
  /** The thread itself for its first words, or an answer. */
  data: ThreadAnnotation | ThreadComment;
  showDivider: boolean;
  isEditing: boolean;
  onEdit(): void;
  onEditEnd(): void;
  onEditLayout(): void;
}

/** What somebody has said in a thread. Its author can change it. */
export function ThreadItemView(props: ThreadItemViewProps) {
  // The props are also kept whole, because ItemMenu takes the same set.
  const { thread, data, showDivider, isEditing } = props;
  const { themeColors } = useAppThemeDesign();
  const { userId } = useAuthState();
  // An empty displayName falls back to the default name too, not just a missing one.
  const { creator, message } = data;
  const editThread = useEditThreadMessage();
  const editComment = useEditCommentMessage();
  return (
    <View style={[styles.item, showDivider && { borderBottomColor: themeColors.background_9 }]}>
      <View style={styles.author}>
        <AvatarView avatar={creator} />
        <ThemedText
          value={creator.displayName || T('default-name')}
          numberOfLines={1}
          style={[styles.name, { color: themeColors.fill_1 }]}
        />
        {creator.userId === userId && !isEditing && <ItemMenu {...props} />}
      </View>
      {isEditing ? (
        <MessageEditor
          thread={thread}
          data={data}
          onLayout={props.onEditLayout}
          onCancel={props.onEditEnd}
          onDone={(text, callback) => {
            // The check needs ThreadAnnotation as a class at run time, so its import must not
            // become a type import. It also narrows data to an answer with a commentId. Both
            // commands get the editor's callback, without which the editor would stay busy.
            if (data instanceof ThreadAnnotation) editThread(thread, text, callback);
            else editComment(thread, data.commentId, text, callback);
          }}
        />
      ) : (
        <View style={styles.indented}>
          <ThemedText value={message} style={[textStyles.label, { color: themeColors.fill_1 }]} />
          <Age since={data.createdAt} />
        </View>
      )}
    </View>
  );
}

function Age({ since }: { since: Date }) {
  // A component of its own, so that useAge is called only while the age is shown. Hooks could not
  // stand inside the branch for isEditing.
  const { themeColors } = useAppThemeDesign();
  return <ThemedText value={useAge(since)} style={[styles.age, { color: themeColors.fill_4 }]} />;
}

/** The thread itself is deleted from its header. */
function ItemMenu({ thread, data, onEdit }: ThreadItemViewProps) {
  const deleteComment = useDeleteComment();
  const effectFlag = useEffectFlag();
  // Held here and not in the dropdown's content, so it lasts when the menu is closed and opened
  // again before the answer. Until then a second deletion of the same comment cannot be chosen.
  const [isDeleting, setDeleting] = useState(false);
  return (
    <Dropdown
      position="bottom-left"
      offset={BELOW}
      effectFlag={effectFlag}
      trigger={<MenuButton />}
    >
      <DropdownItem textLabel={T('comment-edit')} onChoose={onEdit} />
      {!(data instanceof ThreadAnnotation) && (
        <>
          <DropdownLine />
          <DropdownItem
            textLabel={T('comment-delete-comment')}
            isDestructive
            isDisabled={isDeleting}
            onChoose={() => {
              // Comes before the request, as an answer given at once would otherwise be
              // overwritten and leave the item disabled.
              setDeleting(true);
              deleteComment(thread, data.commentId, () => setDeleting(false));
            }}
          />
        </>
      )}
    </Dropdown>
  );
}

const BELOW = { x: 0, y: 4 };

/**
 * Every item has a border of 1, transparent by default. The divider only colours it, so the last
 * item is as high as it would be with one.
 */
const styles = StyleSheet.create({
  item: {
    marginHorizontal: space.m,
    paddingVertical: space.s,
    borderBottomWidth: 1,
    borderBottomColor: 'transparent',
  },
  author: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
  name: { flex: 1, ...textStyles.note, fontWeight: '500' },
  indented: { marginLeft: space.xl, marginTop: space.xxs, gap: space.xxs },
  age: textStyles.small,
});
