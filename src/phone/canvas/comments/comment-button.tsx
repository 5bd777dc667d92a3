/*
 * Shows a round button that fades in and starts commenting on the canvas. A press switches the
 * mode in the store, has the threads loaded, tells the native canvas and locks the screen to
 * portrait, in this order. The look and the spoken label both follow whether something is unread.
 */
import { useEffect } from 'react';
import { Animated, StyleSheet, useAnimatedValue } from 'react-native';
import { useLoadMarkers } from '#common/canvas/marker-sync';
import { actions, CanvasModes, makePerformer } from '#core';
import { canvasModule } from '#native/canvas/module';
import { orientationModule } from '#native/orientation';
import { T } from '../../i18n';
import { colors, radius, Touchable, useNativeDriver } from '../../kit';
import { CommentIcon } from '../../kit/icons';
import { CommentMark } from './comment-mark';
import { useHasUnread } from './use-has-unread';

/**
 * Loading is passed in as a function, because it comes from a hook that has to be called while the
 * button is drawn, not when it is pressed.
 */
const useCommentOnCanvas = makePerformer(({ dispatch }, loadThreads: () => void) => {
  dispatch(actions.quill.setCanvasMode(CanvasModes.COMMENT));
  loadThreads();
  canvasModule.setAnnotationViewState(true, false);
  orientationModule.lockToPortrait();
});

/** Enters comment mode. */
export function CommentButton() {
  const hasUnread = useHasUnread();
  const loadMarkers = useLoadMarkers();
  const commentOnCanvas = useCommentOnCanvas();
  return (
    <Animated.View style={useAppearing()}>
      <Touchable
        aria-label={
          hasUnread ? T('Canvas', { id: 'UnreadThreads' }) : T('Comments', { id: 'COMMENTS' })
        }
        onPress={() => commentOnCanvas(() => loadMarkers('thread'))}
        style={styles.button}
      >
        <CommentMark Icon={CommentIcon} isUnread={hasUnread} />
      </Touchable>
    </Animated.View>
  );
}

/**
 * Opacity and scale can both be driven natively, which a change of width couldn't. The button of
 * 48 starts at 0.85, so about 41 wide, and is opaque after 240 ms, shortly before it reaches full
 * size at 300 ms.
 */
function useAppearing() {
  const opacity = useAnimatedValue(0);
  const scale = useAnimatedValue(0.85);
  useEffect(() => {
    Animated.timing(opacity, { toValue: 1, duration: 240, useNativeDriver }).start();
    Animated.timing(scale, { toValue: 1, duration: 300, useNativeDriver }).start();
  }, [opacity, scale]);
  return { opacity, transform: [{ scale }] };
}

const styles = StyleSheet.create({
  button: {
    width: 48,
    height: 48,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.white,
    boxShadow: colors.lightShadow,
  },
});
