/*
 * Leads the user through the choice of a view, from the wish to the saved edges. chooseView opens
 * the page if need be and waits until it is ready; startChoice then switches to the pointer and
 * shows a toast with the two ways out. Accepting asks the canvas for its view, which comes back
 * through takeView, and cancelling restores the tool. The pending type in the store tells whether
 * a choice is on, while toolBefore and stopFollowing are shared by the whole module, so there is
 * one choice at a time.
 */
import { useCallback } from 'react';
import { StyleSheet } from 'react-native';
import { useStore } from 'react-redux';
import type { Store } from 'redux';
import {
  type AppAction,
  type AppState,
  actions,
  type CanvasMode,
  CanvasModes,
  isLed,
  makePerformer,
  PendingViewTypes,
  type Performing,
  pauseFollow,
  Rect,
  useAlsoAddFrame,
  useAppDispatch,
} from '#core';
import { canvasModule } from '#native/canvas/module';
import { updateCanvasMode } from '../../accessors';
import { T } from '../../i18n';
import {
  fixedColors,
  hideToast,
  showToast,
  space,
  ThemedText,
  TOUCH_CAPTURE,
  Touchable,
  textStyles,
} from '../../kit';
import { CheckboxOnSvg, CheckboxSvg } from '../../kit/icons';
import { addFrameBesideOverview, addPageFrame, framesOf, updateFrameRect } from './frame-actions';
import { openPage, setPageLandingRect } from './page-actions';

// The user moves the canvas until it shows what a frame, or those who come to the page, are to see.

const { quill, ui } = actions;

type AppStore = Store<AppState, AppAction>;

/**
 * Without a type the view is for a new frame. The index counts only then, and frameId matters for
 * a frame that is changed.
 */
export interface PendingView {
  pageId: string;
  frameId?: string;
  type?: PendingViewTypes;
  /** Where a new frame goes; after the others unless told. */
  index?: number;
}

const explanations = {
  [PendingViewTypes.ADDFRAME]: 'pan-to-add',
  [PendingViewTypes.EDITFRAME]: 'pan-to-edit',
  [PendingViewTypes.LANDINGVIEW]: 'pan-to-landing',
} as const;

/** What the user had in hand before, however often they chose anew. */
let toolBefore: CanvasMode = CanvasModes.NONE;

/** Ends what the last choice follows: the page that it waits for, or later that it is still in sight. */
let stopFollowing = () => {};

/**
 * One key for all choices: a new toast takes over from the one before, and hideToast finds it
 * whichever choice showed it.
 */
const TOAST = 'pending-view';

/** Where the user chooses for themselves: a call to follow may come meanwhile. */
const placeOf = (state: AppState) => {
  const { channel, quill, ui } = state;
  // Joined to a string so that two places compare by value, for example 'b,A,false,false'; two
  // arrays would never be equal.
  return [channel.activeBoard.boardId, quill.activePageId, ui.homeVisible, isLed(state)].join();
};

function startChoice(store: AppStore, view: PendingView): void {
  const { pageId, frameId = '', type = PendingViewTypes.ADDFRAME, index } = view;
  const { dispatch } = store;
  const state = store.getState();
  if (type === PendingViewTypes.ADDFRAME) {
    // An index of 0 is kept, as ?? replaces only a missing one. On a page with two frames the
    // default is 2, behind both.
    dispatch(quill.setAddFrameIndex(index ?? framesOf(state, pageId).length));
  }
  // Has to come before the mode is changed below. During a running choice the mode is already the
  // pointer, so the tool remembered first is kept.
  if (!state.ui.pendingViewType) toolBefore = state.quill.canvasMode;
  canvasModule.onPendingView(true, frameId);
  updateCanvasMode(store, CanvasModes.POINTER_SELECT);
  dispatch(ui.setPendingViewType(type));

  showToast({
    key: TOAST,
    text: T('frame', { id: explanations[type] }),
    autoHide: false,
    positiveText: T('default-set'),
    // Leaves the pending type in the store, since takeView needs it to know what the edges are
    // for.
    positiveCallback() {
      dispatch(quill.setCanvasMode(toolBefore));
      canvasModule.onSetView();
    },
    negativeText: T('default-cancel'),
    negativeCallback: () => cancel(store, frameId),
    bottomNode: type === PendingViewTypes.LANDINGVIEW && <AlsoAddFrame />,
  });

  const place = placeOf(store.getState());
  stopFollowing = store.subscribe(() => {
    const now = store.getState();
    const hasLeft = placeOf(now) !== place;
    // The choice is still on and in its place. If only the type is gone, takeView or cancel has
    // ended it, and all that is left is to stop listening.
    if (!hasLeft && now.ui.pendingViewType) return;
    stopFollowing();
    if (!hasLeft) return;
    hideToast(TOAST);
    cancel(store, frameId);
  });
}

function cancel({ dispatch, getState }: Performing, frameId: string): void {
  stopFollowing();
  canvasModule.onPendingView(false, frameId);
  // Who has signed out has no tool to get back.
  if (!getState().ui.pendingViewType) return;
  dispatch(quill.setCanvasMode(toolBefore));
  dispatch(ui.setPendingViewType(''));
}

function chooseView(store: AppStore, view: PendingView): void {
  // Drops the wait or the watch of an earlier choice: whoever chooses on page D and then on B gets
  // only the one on B.
  stopFollowing();
  // Nobody else chooses what the canvas shows.
  pauseFollow(store, true);
  if (view.pageId === store.getState().quill.activePageId) {
    startChoice(store, view);
    return;
  }
  openPage(store, view.pageId);
  // Listens only after openPage, so its own changes don't count. If the page could not be opened,
  // the next change finds another page active and the wait ends.
  stopFollowing = store.subscribe(() => {
    const { quill, ui } = store.getState();
    const isWanted = quill.activePageId === view.pageId && !ui.homeVisible;
    if (isWanted && !quill.pageReady) return;
    // Before startChoice, which puts its own listener into stopFollowing; the other way round that
    // one would be removed.
    stopFollowing();
    if (isWanted) startChoice(store, view);
  });
}

export function useSetPageView(): (view: PendingView) => void {
  const store = useStore<AppState, AppAction>();
  return useCallback((view) => chooseView(store, view), [store]);
}

function takeView(
  store: Performing,
  frameId: string,
  left: number,
  top: number,
  right: number,
  bottom: number,
): void {
  // Edges are saved under the active page. This fits the chosen one, as leaving the page cancels
  // the choice.
  const state = store.getState();
  const { pendingViewType, alsoAddFrame } = state.ui;
  const { activePageId } = state.quill;
  const edges = { left, top, right, bottom };
  if (pendingViewType === PendingViewTypes.ADDFRAME) addPageFrame(store, activePageId, edges);
  if (pendingViewType === PendingViewTypes.EDITFRAME) {
    updateFrameRect(store, activePageId, { frameId, ...edges });
  }
  if (pendingViewType === PendingViewTypes.LANDINGVIEW) {
    setPageLandingRect(store, activePageId, new Rect(left, top, right, bottom));
    if (alsoAddFrame) addFrameBesideOverview(store, activePageId, edges);
  }
  // Makes a second call with edges do nothing and lets the listener of startChoice go.
  store.dispatch(ui.setPendingViewType(''));
}

/** The callback gets what the canvas shows, once the user has set the view. */
export const useOnSetView = makePerformer(takeView);

function AlsoAddFrame() {
  // The tick lives in the store, as takeView reads it there when the edges arrive.
  const isOn = useAlsoAddFrame();
  const dispatch = useAppDispatch();
  const Box = isOn ? CheckboxOnSvg : CheckboxSvg;
  return (
    <Touchable
      role="checkbox"
      aria-checked={isOn}
      nativeID={TOUCH_CAPTURE}
      onPress={() => dispatch(ui.setAlsoAddFrame(!isOn))}
      style={styles.row}
    >
      <Box width={20} />
      <ThemedText value={T('frame', { id: 'also-add-frame' })} style={styles.label} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    height: 32,
    marginHorizontal: space.m,
    marginBottom: space.xs,
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
  },
  label: { marginLeft: space.xs, ...textStyles.note, color: fixedColors.onDark },
});
