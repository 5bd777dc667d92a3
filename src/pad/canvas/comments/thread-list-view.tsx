/*
 * Lays out an open thread as a header, a scrolling list, a reply field and the bar for resolving.
 * The first row of the list is the thread itself, and its comments follow. The view holds the id
 * of the message being edited, so one editor is open at a time. Two hooks beside it mark the
 * thread as read and scroll to what is new. Whenever the reply field or an editor is laid out, the
 * keyboard handle is asked to make room.
 */
import { type Ref, type RefObject, useEffect, useRef, useState } from 'react';
import { FlatList, type FlatListProps, StyleSheet, type View } from 'react-native';
import { useOwnAnswers } from '#common/annotations/use-own-answers';
import { type ThreadAnnotation, type ThreadComment, useIsHomeVisible, useTimeout } from '#core';
import { useAuthState } from '../../accessors';
import {
  type KeyboardAvoidingHandle,
  space,
  useAppThemeDesign,
  usePadResponsiveLayout,
} from '../../kit';
import { useReadThread } from '../annotations';
import type { Draft } from './draft';
import { ResolveBar } from './resolve-bar';
import { ThreadHeader } from './thread-header';
import { ThreadItemView } from './thread-item-view';
import { ThreadPanel } from './thread-panel';
import { ThreadReply } from './thread-reply';

interface ThreadListViewProps {
  ref?: Ref<View>;
  thread: ThreadAnnotation;
  draft: Draft;
  keyboardRef: RefObject<KeyboardAvoidingHandle | null>;
}

type Message = ThreadAnnotation | ThreadComment;

/**
 * Tells the two kinds apart by the presence of commentId. The same id serves as the key of the row
 * and as editId, so both must change together.
 */
const idOf = (message: Message) => ('commentId' in message ? message.commentId : message.id);

/** What the window keeps beside the thread, and what the thread needs at least. */
const BESIDE = 450;
/**
 * Takes over in windows lower than 730: a height of 1000 leaves 1000 - 450 = 550, but 600 would
 * leave 150 and gets 280.
 */
const LEAST_HEIGHT = 280;
/** After that, what is new has been laid out. */
const LAYOUT = 200;

/** A thread with its answers, and a field for the next one. */
export function ThreadListView({ ref, thread, draft, keyboardRef }: ThreadListViewProps) {
  const { windowHeight } = usePadResponsiveLayout();
  const { themeColors } = useAppThemeDesign();
  const list = useRef<FlatList<Message>>(null);
  const [isScrolled, setScrolled] = useState(false);
  // Undefined while nothing is edited. An id still matches when the thread is replaced by a newer
  // object. onEditEnd clears it only if it still names that item, so a late end cannot close the
  // editor of another.
  const [editId, setEditId] = useState<string>();
  useReading(thread);
  const opening = useScrollToNews(thread, list);

  const messages: Message[] = [thread, ...thread.comments];
  // scrollToItem finds the item by identity, so it must be one of the objects in messages. The
  // offset leaves a gap above it. A row not yet measured cannot be reached, and the empty
  // onScrollToIndexFailed lets that pass without an error.
  const showEdited = (item: Message) =>
    list.current?.scrollToItem({ item, viewOffset: space.m, animated: true });
  return (
    <ThreadPanel ref={ref} style={{ maxHeight: Math.max(windowHeight - BESIDE, LEAST_HEIGHT) }}>
      <ThreadHeader
        thread={thread}
        style={{ borderBottomColor: isScrolled ? themeColors.background_9 : 'transparent' }}
      />
      <FlatList
        ref={list}
        data={messages}
        keyExtractor={idOf}
        initialNumToRender={100}
        keyboardShouldPersistTaps="handled"
        onScroll={({ nativeEvent }) => setScrolled(nativeEvent.contentOffset.y !== 0)}
        onScrollToIndexFailed={() => {}}
        {...opening}
        renderItem={({ item, index }) => (
          <ThreadItemView
            thread={thread}
            data={item}
            showDivider={index < messages.length - 1}
            isEditing={idOf(item) === editId}
            onEdit={() => setEditId(idOf(item))}
            onEditEnd={() => setEditId((id) => (id === idOf(item) ? undefined : id))}
            onEditLayout={() => {
              keyboardRef.current?.avoidKeyboard();
              showEdited(item);
            }}
          />
        )}
        style={styles.list}
      />
      <ThreadReply
        thread={thread}
        draft={draft}
        onLayout={() => keyboardRef.current?.avoidKeyboard()}
      />
      <ResolveBar thread={thread} />
    </ThreadPanel>
  );
}

/** Whoever sees the thread has read it. Below the home nobody sees it. */
function useReading(thread: ThreadAnnotation): void {
  const readThread = useReadThread();
  const isHomeVisible = useIsHomeVisible();
  // Runs again for each new thread object, so answers that arrive while the thread is in view are
  // marked as read too. If the home covers it, the marking waits until the home is gone.
  useEffect(() => {
    if (!isHomeVisible) readThread(thread);
  }, [thread, isHomeVisible, readThread]);
}

/** Shows the latest answer at first, and then whatever the user answers. */
function useScrollToNews(
  thread: ThreadAnnotation,
  list: RefObject<FlatList<Message> | null>,
): Pick<FlatListProps<Message>, 'onContentSizeChange' | 'onEndReached'> {
  const { userId } = useAuthState();
  const showLatest = () => list.current?.scrollToEnd({ animated: false });
  useTimeout(showLatest, LAYOUT);
  useOwnAnswers(thread, userId, () => list.current?.scrollToEnd());
  // Long threads are laid out piece by piece.
  const isOpening = useRef(true);
  // Spread onto the list. While opening, each growth of the content jumps to the end. Afterwards
  // growth alone moves nothing, so an answer from somebody else does not pull the reader away.
  return {
    onContentSizeChange() {
      if (isOpening.current) showLatest();
    },
    onEndReached() {
      // One last jump, after the rows have had time for their layout. The flag is cleared right
      // after, so a later arrival at the end sets no further timer.
      if (isOpening.current) setTimeout(showLatest, LAYOUT);
      isOpening.current = false;
    },
  };
}

/**
 * The list is no higher than its rows in a short thread, and in a long one it alone gives way to
 * the maximum height of the panel.
 */
const styles = StyleSheet.create({ list: { flexGrow: 0, flexShrink: 1 } });
