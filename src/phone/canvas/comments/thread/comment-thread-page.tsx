/*
 * Shows the active comment thread in a sheet over the canvas, with its messages, a reply field
 * and, for a chosen row, the action sheet or the editor. The thread comes from the store, but the
 * last one is held in local state so that something remains to draw once none is active. When the
 * thread goes away or becomes unattached, the reply being written is handed to the keeper first.
 * Closing by the user and closing because the thread has gone take separate paths.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Animated, FlatList, StyleSheet, View } from 'react-native';
import { useOwnAnswers } from '#common/annotations/use-own-answers';
import type { ThreadAnnotation } from '#core';
import {
  useActiveThreadAnnotation,
  useAuth,
  useIsAnnotationUnattached,
  usePages,
  useReadThread,
} from '../../../accessors';
import { T } from '../../../i18n';
import { colors, HAIRLINE, HOME_BAR, KeyboardAvoidingView, PhoneText, space } from '../../../kit';
import { type PageProps, page, router, useBackKey } from '../../../router';
import { CommentActionSheet } from './comment-action-sheet';
import { CommentItem, type ThreadRow } from './comment-item';
import { EditCommentModal } from './edit-comment-modal';
import { ReplyInput } from './reply-input';
import { useKeptReply } from './use-kept-reply';
import { useCloseThread, useSheet } from './use-sheet';

/** What is open for one of the rows. */
interface Choice {
  readonly row: ThreadRow;
  readonly step: 'actions' | 'edit';
}

/** A comment thread over the lower half of the canvas. It shows the active one, whichever that is. */
function CommentThreadPage({ setCommentState }: PageProps['CommentThreadPage']) {
  const { thread, isGone } = useShownThread();
  const isUnattached = useIsAnnotationUnattached(thread);
  const { sheet, height, most, handle, closeUnasked } = useSheet();
  // As an effect event it sees the latest render when called, yet does not belong in the
  // dependency lists below. As an ordinary dependency, a new function would run those effects
  // again and could keep the same reply twice.
  const keepReply = useEffectEvent(useKeptReply());
  useEffect(() => {
    // The reply is kept before the sheet is told to close. If no thread was ever active there is
    // nothing to keep, and only the closing remains.
    if (!isGone) return;
    if (thread) keepReply(thread);
    closeUnasked();
  }, [isGone, thread, closeUnasked]);
  // An unattached thread loses its reply field below while the page stays open, so the text is
  // handed over here without closing anything.
  useEffect(() => {
    if (isUnattached && thread) keepReply(thread);
  }, [isUnattached, thread]);
  const closeThread = useCloseThread();
  useBackKey(() => {
    closeThread();
    return true;
  });

  const reply = useRef<View>(null);
  // At most one row has something open. While this is set the reply field is not mounted; clearing
  // it brings the field back.
  const [choice, setChoice] = useState<Choice>();
  const { userId } = useAuth();
  // Has to stay below the hooks, since React needs the same hooks in the same order on every
  // render.
  if (!thread) return null;

  // The thread itself comes first, not a copy: CommentItem compares by identity to place the
  // resolve button.
  const rows: readonly ThreadRow[] = [thread, ...thread.comments];
  const endEditing = () => {
    setChoice(undefined);
    setCommentState?.('REPLY');
  };
  // List and reply field are keyed by thread id, so when another thread becomes active both start
  // afresh, without the scroll position or local state of the previous one.
  return (
    <View style={styles.page}>
      <KeyboardAvoidingView
        keyboardAvoid={PHONE__IOS__}
        keyboardAvoidRef={reply}
        style={styles.place}
      >
        <Animated.View
          ref={sheet}
          role="dialog"
          aria-label={T('Comments', { id: 'COMMENTS' })}
          style={[styles.sheet, { height, maxHeight: most }]}
        >
          <View aria-hidden {...handle.panHandlers} style={styles.grip}>
            <View style={styles.handle} />
          </View>
          <Title thread={thread} isUnattached={isUnattached} />
          <Rows
            key={thread.id}
            thread={thread}
            rows={rows}
            draw={(row, index) => (
              <CommentItem
                thread={thread}
                row={row}
                isMerged={isBySame(row, rows[index - 1])}
                hasLine={index + 1 < rows.length && !isBySame(row, rows[index + 1])}
                isOwn={!isUnattached && row.creator.userId === userId}
                onActions={() => setChoice({ row, step: 'actions' })}
              />
            )}
          />
          {!isUnattached && !choice && (
            <View ref={reply}>
              <ReplyInput key={thread.id} thread={thread} />
            </View>
          )}
        </Animated.View>
        <View style={styles.foot} />
      </KeyboardAvoidingView>
      {choice?.step === 'actions' && (
        <CommentActionSheet
          thread={thread}
          row={choice.row}
          onClose={() => setChoice(undefined)}
          onEdit={() => {
            // Only the step changes, so the editor opens for the same row and the action sheet is
            // unmounted in the same render.
            setChoice({ ...choice, step: 'edit' });
            setCommentState?.('EDIT');
          }}
        />
      )}
      {choice?.step === 'edit' && (
        <EditCommentModal thread={thread} row={choice.row} onClose={endEditing} />
      )}
    </View>
  );
}

/**
 * A missing neighbour counts as somebody else, so the first row is never merged. With authors A,
 * A, B the second row is merged, and the only line is drawn below it: the first row is followed by
 * the same author and the last has no row after it.
 */
const isBySame = (one: ThreadRow, other: ThreadRow | undefined) =>
  one.creator.userId === other?.creator.userId;

/** The last thread is still seen while the sheet slides away. What is shown counts as read. */
function useShownThread() {
  const active = useActiveThreadAnnotation();
  const [thread, setThread] = useState(active);
  // Set during rendering, so React renders again at once and the old thread is not painted first.
  // The comparison ends the loop, and an absent active thread leaves the last one in place.
  if (active && active !== thread) setThread(active);
  const markRead = useReadThread();
  useEffect(() => {
    // The page can be mounted while another scene is current; the thread is marked only if this
    // one is. A new object for the active thread runs the effect again, so messages arriving while
    // it is open are covered too.
    if (active && router.currentScene === 'CommentThreadPage') markRead(active);
  }, [active, markRead]);
  return { thread, isGone: !active };
}

function Title({ thread, isUnattached }: { thread: ThreadAnnotation; isUnattached: boolean }) {
  const { pages, activePageId } = usePages();
  // Counted from 1: the third page has index 2 and gives 3. An active page that is not found gives
  // -1 + 1 = 0, and then the title is just the thread number.
  const number = pages.findIndex(({ pageId }) => pageId === activePageId) + 1;
  const place =
    isUnattached || number === 0 ? '' : ` ${T('BoardPage', { id: 'OnPage' })} ${number}`;
  return (
    <PhoneText role="heading" style={styles.title}>
      {`#${thread.order}${place}`}
    </PhoneText>
  );
}

interface RowsProps {
  thread: ThreadAnnotation;
  rows: readonly ThreadRow[];
  draw: (row: ThreadRow, index: number) => React.ReactElement;
}

/**
 * The first row has no commentId and uses the thread id instead.
 */
const keyOf = (row: ThreadRow) => ('commentId' in row ? row.commentId : row.id);

/** Scrolls to what the user answers, and never for others. */
function Rows({ thread, rows, draw }: RowsProps) {
  const list = useRef<FlatList<ThreadRow>>(null);
  useOwnAnswers(thread, useAuth().userId, () => list.current?.scrollToEnd());
  // Turns the line above the list visible once it has moved from the top. The line is there from
  // the start in a clear colour, so its appearance does not shift the rows. At the top, or pulled
  // beyond it, the offset is not above 0 and the line is clear.
  const [isScrolled, setIsScrolled] = useState(false);
  return (
    <FlatList
      ref={list}
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item, index }) => draw(item, index)}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={100}
      onScroll={({ nativeEvent }) => setIsScrolled(nativeEvent.contentOffset.y > 0)}
      style={[styles.rows, isScrolled && styles.scrolled]}
    />
  );
}

const CORNER = 16;
/**
 * With GRIP around it, the area that takes the drag is 48 + 2 × 20 = 88 wide and 8 + 5 + 10 = 23
 * high.
 */
const HANDLE = { width: 48, height: 5, top: 8 };
/** The handle can be grasped so far around it. */
const GRIP = { x: 20, y: 10 };

/**
 * The page fills the screen but is box-none: it takes no touches itself, only its children do, so
 * the canvas above the sheet can still be used.
 */
const styles = StyleSheet.create({
  page: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  place: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  sheet: {
    paddingBottom: HOME_BAR,
    borderTopLeftRadius: CORNER,
    borderTopRightRadius: CORNER,
    backgroundColor: colors.white,
    boxShadow: colors.lightShadow,
    overflow: 'hidden',
  },
  /** Seen where a keyboard lifts the sheet higher than the home bar. */
  foot: {
    position: 'absolute',
    top: '100%',
    left: 0,
    right: 0,
    height: space.m,
    backgroundColor: colors.white,
  },
  grip: {
    alignSelf: 'center',
    userSelect: 'none',
    paddingTop: HANDLE.top,
    paddingBottom: GRIP.y,
    paddingHorizontal: GRIP.x,
  },
  handle: {
    width: HANDLE.width,
    height: HANDLE.height,
    borderRadius: HANDLE.height / 2,
    backgroundColor: colors.edge,
  },
  title: { fontWeight: '600', textAlign: 'center', marginBottom: space.s },
  rows: { flex: 1, borderTopWidth: HAIRLINE, borderTopColor: colors.clear },
  scrolled: { borderTopColor: colors.edge },
});

export const commentThreadPage = page(
  { key: 'CommentThreadPage', type: 'alert', gestureEnabled: false, isBesidePage: true },
  CommentThreadPage,
);
