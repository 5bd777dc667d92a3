/*
 * Draws one row of the thread list: number, resolve button, author, message, age, page and reply
 * count. The row gets its thread and the select handler from the list, and reads from the store
 * whether it is the active one and where its page stands. Selecting, resolving and deleting go out
 * through hooks, and the row keeps no state of its own. It is memoized, so it draws again only for
 * a new thread object, a new onSelect or a change in what its hooks read.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { makeReader, type ThreadAnnotation } from '#core';
import { useAuthState } from '../../../accessors';
import { T } from '../../../i18n';
import {
  AvatarView,
  fixedColors,
  IconButton,
  MoveGuard,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAge,
  useAppThemeDesign,
} from '../../../kit';
import { RadioOnSvg, RadioSvg } from '../../../kit/icons';
import { useDeleteThreadAnnotation, useSetThreadResolved } from '../../annotations';
import { DeletionMenu } from '../../comments/deletion-menu';

interface CommentThreadItemProps {
  thread: ThreadAnnotation;
  onSelect(thread: ThreadAnnotation): void;
}

/**
 * The comparison happens in the reader, so a row gets a boolean and not the active id. When
 * another thread becomes active, the answer changes only for the row that loses the mark and the
 * one that gains it.
 */
const useIsActive = makeReader(({ annotation }, id: string) => annotation.thread.activeId === id);

/** The place of the thread's page on the board, from 1 on; 0 when it is gone. */
const usePageNumber = makeReader(
  ({ quill }, id: string) => quill.pages.findIndex(({ pageId }) => pageId === id) + 1,
);

/** A thread in the list of all. */
export const CommentThreadItem = memo(({ thread, onSelect }: CommentThreadItemProps) => {
  const { themeColors } = useAppThemeDesign();
  const { creator, message, comments, isRead } = thread;
  const isActive = useIsActive(thread.id);
  const color = { color: themeColors.fill_1 };
  // An empty display name falls back to the default too, not just a missing one.
  const name = creator.displayName || T('default-name');
  // The touch area fills the row beneath the content, as its sibling and not as its parent. The
  // content above lets touches fall through to it, except on the buttons of the header, which
  // therefore work without also selecting the thread. A new control in the words block would get
  // no touches, as that block has pointerEvents none.
  return (
    <View style={isActive && { backgroundColor: themeColors.background_10 }}>
      <Touchable
        feedback="tint"
        aria-current={isActive || undefined}
        aria-label={`#${thread.order} ${name}`}
        onPress={() => onSelect(thread)}
        style={StyleSheet.absoluteFill}
      />
      <View pointerEvents="box-none" style={[styles.item, isRead && styles.read]}>
        <Header thread={thread} />
        <View style={styles.words}>
          <View style={styles.author}>
            <AvatarView avatar={creator} />
            <ThemedText value={name} numberOfLines={1} style={[styles.name, color]} />
          </View>
          <View style={styles.indented}>
            <ThemedText value={message} style={[styles.message, color]} />
            <Origin thread={thread} />
            {comments.length > 0 && <Replies count={comments.length} isRead={isRead} />}
          </View>
        </View>
      </View>
      <View style={[styles.divider, { backgroundColor: themeColors.background_7 }]} />
      <MoveGuard id={thread.id} />
    </View>
  );
});

function Header({ thread }: { thread: ThreadAnnotation }) {
  const { themeColors } = useAppThemeDesign();
  const { userId } = useAuthState();
  const setThreadResolved = useSetThreadResolved();
  const { order, resolved, creator } = thread;
  // The key of the resolve button changes with the resolved state, so React mounts a fresh button
  // instead of altering the old one. The menu appears only for the user who started the thread.
  return (
    <View pointerEvents="box-none" style={styles.header}>
      <View style={styles.order}>
        <ThemedText value={`#${order}`} style={[styles.number, { color: themeColors.fill_1 }]} />
      </View>
      <IconButton
        key={`${resolved}`}
        Icon={resolved ? RadioOnSvg : RadioSvg}
        label={T('comment-action', { id: resolved ? 'reopen' : 'resolve' })}
        fill={resolved ? themeColors.status_green : themeColors.fill_2}
        hitSlop={space.xxs}
        onPress={() => setThreadResolved(thread, !resolved)}
        style={styles.resolve}
      />
      {creator.userId === userId && <ThreadMenu thread={thread} />}
    </View>
  );
}

/**
 * Being a component of its own, it calls the deletion hook only in rows that have the menu. The
 * onAnswer callback of the menu is handed on to the deletion.
 */
function ThreadMenu({ thread }: { thread: ThreadAnnotation }) {
  const deleteThread = useDeleteThreadAnnotation();
  return (
    <DeletionMenu
      text={T('comment-delete-thread')}
      onDelete={(onAnswer) => deleteThread(thread, onAnswer)}
      hitSlop={space.xxs}
    />
  );
}

/** When it was written, and on which page. */
function Origin({ thread }: { thread: ThreadAnnotation }) {
  const { themeColors } = useAppThemeDesign();
  // A page at index 2 gives 3. For a page that is gone, findIndex gives -1 and the sum is 0, which
  // leaves out the page text below and keeps the age.
  const page = usePageNumber(thread.pageId);
  const style = [textStyles.small, { color: themeColors.fill_2 }];
  return (
    <View style={styles.origin}>
      <ThemedText value={useAge(thread.createdAt)} style={style} />
      {page > 0 && <ThemedText value={T('comment-page-order', { page })} style={style} />}
    </View>
  );
}

/**
 * Drawn only for threads with at least one reply. The unread dot is part of it, so an unread
 * thread without replies differs from a read one only by its full opacity.
 */
const Replies = ({ count, isRead }: { count: number; isRead: boolean }) => (
  <View style={styles.replies}>
    <ThemedText
      value={T('comment-reply-num', { count })}
      style={[styles.replyCount, isRead && styles.readCount]}
    />
    {!isRead && <View aria-label={T('comment-action', { id: 'unread' })} style={styles.dot} />}
  </View>
);

const DOT = 6;

/**
 * The order style has pointerEvents none like the words, so a touch on the number selects the
 * thread as well.
 */
const styles = StyleSheet.create({
  item: { paddingHorizontal: space.m, paddingVertical: space.xs },
  read: { opacity: 0.5 },
  header: { height: 24, flexDirection: 'row', alignItems: 'center', gap: space.xs },
  order: { flex: 1, pointerEvents: 'none' },
  number: { ...textStyles.note, fontWeight: '500' },
  resolve: { width: 24, height: 24, padding: 0 },
  /** A touch on them selects the thread. */
  words: { pointerEvents: 'none' },
  author: {
    height: 24,
    marginTop: space.xxs,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
  },
  name: { flex: 1, ...textStyles.note, fontWeight: '500' },
  indented: { marginLeft: space.xl },
  message: textStyles.note,
  origin: { flexDirection: 'row', gap: space.xs, marginTop: space.xxs },
  replies: { flexDirection: 'row', alignItems: 'center', gap: space.xs, marginTop: space.s },
  replyCount: { ...textStyles.note, color: fixedColors.application },
  readCount: { color: fixedColors.smallText },
  dot: {
    width: DOT,
    height: DOT,
    borderRadius: radius.round,
    backgroundColor: fixedColors.destructive,
  },
  divider: { height: 1, marginHorizontal: space.l },
});
