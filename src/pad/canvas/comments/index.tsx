/*
 * Decides whether a comment thread or the field for a new one is open, and where it is drawn:
 * beside its marker, at a fixed place if the thread has no page, or as a dialog if the canvas is
 * too narrow. The three places exclude each other, and share one draft held above them, so words
 * and sending state outlast a move between them. Each place brings its own refs for avoiding the
 * keyboard and passes them to the view drawn in it.
 */
import { type ReactNode, type RefObject, useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, type View, type ViewStyle } from 'react-native';
import { useDraftKeys } from '#common/annotations/drafts';
import {
  actions,
  annotationType,
  SidePanelModes,
  ToolbarPositions,
  useActiveBoardId,
  useAppDispatch,
  useIsHomeVisible,
  useToolbarPosition,
} from '#core';
import { RCTThreadModalView } from '#native/views/marker-modals';
import { useSidePanel } from '../../accessors';
import {
  EscapeKey,
  FastModal,
  type KeyboardAvoidingHandle,
  KeyboardAvoidingView,
  usePadResponsiveLayout,
} from '../../kit';
import {
  useActiveThreadAnnotation,
  useIsAnnotationUnattached,
  useShowThreadInputModal,
  useShowThreadListModal,
  useThread,
} from '../annotations';
import { Draft, useIsSending } from './draft';
import { ThreadCreateView } from './thread-create-view';
import { ThreadListView } from './thread-list-view';
import { THREAD_WIDTH } from './thread-panel';
import { useCloseThread } from './use-close-thread';

export interface CommentThreadModalProps {
  /** Something lies under the marker to which the thread can be tied. */
  linkable: boolean;
  /** The thread is tied to it. */
  linked: boolean;
}

/** Beside a thread, for the bars at the edges of the canvas. */
const BARS = 2 * 64;

/** The thread whose marker is active, or the first words of a new one. */
export function CommentThreadModal(link: CommentThreadModalProps) {
  const { windowWidth, canvasWidth: viewportWidth } = usePadResponsiveLayout();
  const toolbarPosition = useToolbarPosition();
  const isHomeVisible = useIsHomeVisible();
  const closeThread = useCloseThread();
  const isWriting = useShowThreadInputModal();
  const { showListModal, activeThread } = useShowThreadListModal();
  const isDetached = useIsDetachedThreadOpen();
  const draft = useOpenDraft(isWriting);

  // Then it comes as a dialog over everything.
  const hasNoRoom = viewportWidth < THREAD_WIDTH + BARS;
  // A thread without a page is read as well, though it has no marker to stand beside.
  const isReading = showListModal || isDetached;
  const isOpen = isWriting || isReading;
  // The key gives each thread a view of its own, so no state of one is carried into the next.
  const drawThread = (place: ThreadPlace) => (
    <>
      {isWriting && <ThreadCreateView {...place} {...link} draft={draft} />}
      {isReading && activeThread && (
        <ThreadListView key={activeThread.id} {...place} thread={activeThread} draft={draft} />
      )}
    </>
  );
  // At 40% of the window, but never so far right that the thread leaves the canvas: a window of
  // 1000 gives 400, unless the canvas width less half a thread is smaller.
  const middle = Math.min(windowWidth * 0.4, viewportWidth - THREAD_WIDTH / 2);
  // Escape is listened for only where there is no dialog, which closes through `onRequestClose`
  // itself.
  return (
    <>
      {isOpen && !hasNoRoom && !isHomeVisible && <EscapeKey onPress={closeThread} />}
      <AboveKeyboard
        style={StyleSheet.absoluteFill}
        draw={(place) => (
          <RCTThreadModalView
            threadId={activeThread?.id ?? ''}
            viewportWidth={viewportWidth}
            toolBarInLeft={toolbarPosition === ToolbarPositions.LEFT}
            style={StyleSheet.absoluteFill}
          >
            {!hasNoRoom && !isDetached && drawThread(place)}
          </RCTThreadModalView>
        )}
      />
      <FastModal
        visible={hasNoRoom && !isHomeVisible && isOpen}
        animationType="fade"
        onRequestClose={closeThread}
      >
        <AboveKeyboard style={styles.dialog} draw={drawThread} />
      </FastModal>
      {isDetached && !hasNoRoom && (
        <AboveKeyboard
          style={[styles.detached, { left: middle - THREAD_WIDTH / 2 }]}
          draw={drawThread}
        />
      )}
    </>
  );
}

/** Each thread begins with one of its own, and so does a new one while another is on its way. */
function useOpenDraft(isWriting: boolean): Draft {
  const place = useThread().activePosition;
  const thread = useActiveThreadAnnotation();
  const keys = useDraftKeys();
  const newThread = keys.newThread(useActiveBoardId());
  // An active thread goes first, even if the field for a new one is asked for at the same time.
  const key = thread ? keys.reply(thread) : isWriting ? newThread : '';

  const begin = () => ({ place, draft: new Draft(key) });
  const [held, setHeld] = useState(begin);
  const isOnItsWay = useIsSending(held.draft);
  // Another key means another text. The key for a new thread is the same everywhere on the board,
  // so there the place decides, but only while one is on its way: unsent words follow the marker,
  // and sent ones stay behind.
  const isOther =
    key !== held.draft.key || (key === newThread && isOnItsWay && place !== held.place);
  // State is set while drawing, so React draws again with the right draft before any child sees
  // the old one.
  if (isOther) setHeld(begin());
  else if (place !== held.place && !isOnItsWay) setHeld({ ...held, place });
  return held.draft;
}

/**
 * `ref` goes on the view that must stay clear of the keyboard, and `keyboardRef` reaches the
 * container that moves it.
 */
interface ThreadPlace {
  ref: RefObject<View | null>;
  keyboardRef: RefObject<KeyboardAvoidingHandle | null>;
}

interface AboveKeyboardProps {
  style: StyleProp<ViewStyle>;
  draw(place: ThreadPlace): ReactNode;
}

function AboveKeyboard({ style, draw }: AboveKeyboardProps) {
  const ref = useRef<View>(null);
  const keyboardRef = useRef<KeyboardAvoidingHandle>(null);
  return (
    <KeyboardAvoidingView
      ref={keyboardRef}
      keyboardAvoidRef={ref}
      pointerEvents="box-none"
      style={style}
    >
      {draw({ ref, keyboardRef })}
    </KeyboardAvoidingView>
  );
}

/** A thread without a page has no marker. It is open as long as the panel is from which it came. */
function useIsDetachedThreadOpen(): boolean {
  const isDetached = useIsAnnotationUnattached(useActiveThreadAnnotation());
  const { sidePanelVisible, sidePanelMode } = useSidePanel();
  const isPanelOpen = sidePanelVisible && sidePanelMode === SidePanelModes.COMMENTS;
  const dispatch = useAppDispatch();
  // Closing the panel ends the thread in the store too. The result below is already false by then,
  // so nothing is shown until this has run.
  useEffect(() => {
    if (!isDetached || isPanelOpen) return;
    dispatch(actions.annotation.clearActive(annotationType.CommentThread));
  }, [isDetached, isPanelOpen, dispatch]);
  return isDetached && isPanelOpen;
}

const styles = StyleSheet.create({
  dialog: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  detached: { position: 'absolute', top: 200, opacity: 0.7 },
});
