/*
 * Runs one effect when the canvas screen mounts and again whenever the home appears or goes away,
 * clearing the keyboard, the side panel and unfinished comment work both in the native canvas and
 * in the store.
 */
import { useEffect } from 'react';
import { Keyboard } from 'react-native';
import { actions, useAppDispatch, useIsHomeVisible, useStopFollow } from '#core';
import { canvasModule } from '#native/canvas/module';
import { enterPlace, noteScreenChange } from '../../kit';

/** Ends on the canvas what must not go on once the home comes or goes. */
export function useHomeVisits(): void {
  const isHomeVisible = useIsHomeVisible();
  const stopFollow = useStopFollow();
  const dispatch = useAppDispatch();
  useEffect(() => {
    noteScreenChange();
    enterPlace();
    // Following ends only when the home comes up; the steps around it run both ways.
    if (isHomeVisible) stopFollow();
    Keyboard.dismiss();
    canvasModule.setCommentViewVisible(false);
    dispatch(actions.ui.setSidePanelVisible(false));
    dispatch(actions.comment.setCommentPosition(null));
    canvasModule.cleanPendingComment();
    dispatch(actions.comment.setCurrentThreadId(''));
  }, [isHomeVisible, stopFollow, dispatch]);
}
