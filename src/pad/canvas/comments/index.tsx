import { useEffect, useRef } from 'react';
import { StyleSheet, type View } from 'react-native';
import {
  actions,
  annotationType,
  SidePanelModes,
  ToolbarPositions,
  useAppDispatch,
  useToolbarPosition,
} from '#core';
import { RCTThreadModalView } from '#native/views/marker-modals';
import { useSidePanel } from '../../accessors';
import {
  type KeyboardAvoidingHandle,
  KeyboardAvoidingView,
  usePadResponsiveLayout,
} from '../../kit';
import {
  useActiveThreadAnnotation,
  useIsAnnotationUnattached,
  useShowThreadInputModal,
  useShowThreadListModal,
} from '../annotations';
import { ThreadCreateView } from './thread-create-view';
import { ThreadListView } from './thread-list-view';
import { THREAD_WIDTH } from './thread-panel';

export interface CommentThreadModalProps {
  /** Something lies under the marker to which the thread can be tied. */
  linkable: boolean;
  /** The thread is tied to it. */
  linked: boolean;
}

/** The thread whose marker is active, or the first words of a new one. */
export function CommentThreadModal({ linkable, linked }: CommentThreadModalProps) {
  const { windowWidth } = usePadResponsiveLayout();
  const { sidePanelVisible } = useSidePanel();
  const toolbarPosition = useToolbarPosition();
  const isWriting = useShowThreadInputModal();
  const { showListModal, activeThread } = useShowThreadListModal();
  const panel = useRef<View>(null);
  const keyboard = useRef<KeyboardAvoidingHandle>(null);
  return (
    <>
      <KeyboardAvoidingView
        ref={keyboard}
        keyboardAvoidRef={panel}
        pointerEvents="box-none"
        style={StyleSheet.absoluteFill}
      >
        <RCTThreadModalView
          threadId={activeThread?.id ?? ''}
          viewportWidth={windowWidth - (sidePanelVisible ? __SIDE_WIDTH__ : 0)}
          toolBarInLeft={toolbarPosition === ToolbarPositions.LEFT}
          style={StyleSheet.absoluteFill}
        >
          {isWriting && (
            <ThreadCreateView
              ref={panel}
              keyboardRef={keyboard}
              linkable={linkable}
              linked={linked}
            />
          )}
          {showListModal && activeThread && (
            <ThreadListView
              key={activeThread.id}
              ref={panel}
              keyboardRef={keyboard}
              thread={activeThread}
            />
          )}
        </RCTThreadModalView>
      </KeyboardAvoidingView>
      <DetachedThread />
    </>
  );
}

/** A thread without a page has no marker. It is open as long as the panel is from which it came. */
function DetachedThread() {
  const thread = useActiveThreadAnnotation();
  const isDetached = useIsAnnotationUnattached(thread);
  const { sidePanelVisible, sidePanelMode } = useSidePanel();
  const isPanelOpen = sidePanelVisible && sidePanelMode === SidePanelModes.COMMENTS;
  const { windowWidth } = usePadResponsiveLayout();
  const dispatch = useAppDispatch();
  useEffect(() => {
    if (!isDetached || isPanelOpen) return;
    dispatch(actions.annotation.setActiveId(annotationType.CommentThread, null));
  }, [isDetached, isPanelOpen, dispatch]);

  const panel = useRef<View>(null);
  const keyboard = useRef<KeyboardAvoidingHandle>(null);
  if (!thread || !isDetached || !isPanelOpen) return null;
  return (
    <KeyboardAvoidingView
      ref={keyboard}
      keyboardAvoidRef={panel}
      style={[styles.detached, { left: windowWidth * 0.4 - THREAD_WIDTH / 2 }]}
    >
      <ThreadListView key={thread.id} ref={panel} keyboardRef={keyboard} thread={thread} />
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  detached: { position: 'absolute', top: 200, opacity: 0.7 },
});
