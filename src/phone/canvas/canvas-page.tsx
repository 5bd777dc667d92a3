/*
 * Draws one board with a bar above it: the comment bar while the canvas mode in the store is
 * COMMENT, the info bar otherwise. The page itself holds the pending thread, the state of
 * commenting and whether the export menu is open, while the thread filter and the active thread
 * live in the store. When another board becomes active, both kinds have to be cleared, which
 * useFreshBoard does in one effect. Outside comment mode the back key is passed on.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { filterMarkers } from '#common/canvas/filter-markers';
import {
  actions,
  annotationType,
  CanvasModes,
  makePerformer,
  type ThreadAnnotation,
  ThreadFilter,
  threadFilterState,
} from '#core';
import { useBoards, useCanvasMode, useExportBoard2PDF } from '../accessors';
import { colors, TapGuard } from '../kit';
import { page, useBackKey } from '../router';
import { BoardView } from './board';
import { AddCommentInput } from './comments/add-comment-input';
import { CommentBar } from './comments/comment-bar';
import { useCommentBarConfig } from './comments/comment-bar-config';
import { CanvasInfoBar } from './header/canvas-info-bar';
import { ExportMenu } from './header/export-menu';
import { useLeaveCanvas, useLeaveCommentMode, useLeaveWithBoard } from './leaving';
import { PageSwitcher } from './page-switcher';
import { useCommenting } from './use-commenting';

/** A board to look at, with its comments. `isShared` for one that the home doesn't list. */
function CanvasPage({ isShared = false }: { isShared?: boolean }) {
  useLeaveWithBoard(isShared);
  const leave = useLeaveCanvas();
  const isCommenting = useCanvasMode().canvasMode === CanvasModes.COMMENT;
  const commenting = useCommenting();
  const commentBar = useCommentBarConfig(commenting);
  useCommentModeEnd(isCommenting, commenting.close);

  // A ref, so that choosing a thread doesn't draw the page again. BoardView gets the ref and not
  // its value, since a value passed as a prop would stay the old one until the next drawing.
  const pendingThread = useRef<ThreadAnnotation>(undefined);
  // Travels through CommentBar into the props of AllCommentPage, so a thread chosen on that page
  // ends up in the ref of this one.
  const setPendingSelectedThread = (thread: ThreadAnnotation) => {
    pendingThread.current = thread;
  };
  const { activeBoard } = useBoards();
  const exportBoard = useExportBoard2PDF();
  const [isMenuVisible, setMenuVisible] = useState(false);
  // Clears only what this page holds. The choices in the store are reset by useFreshBoard itself.
  useFreshBoard(() => {
    pendingThread.current = undefined;
    commenting.close();
    setMenuVisible(false);
  });
  return (
    <View style={styles.page}>
      <StatusBar barStyle="dark-content" backgroundColor={colors.white} />
      <BoardView commenting={commenting} pendingThread={pendingThread} />
      <TapGuard />
      <PageSwitcher />
      {isCommenting ? (
        <CommentBar
          title={commentBar.title}
          backTitle={commentBar.backTitle}
          onBackPress={commentBar.onCommentBarBackBtnPress}
          onMenuPress={commentBar.onCommentBarMenuBtnPress}
          setPendingSelectedThread={setPendingSelectedThread}
        />
      ) : (
        <CanvasInfoBar
          clickBackBtn={() => leave(isShared)}
          subMenuVisible={isMenuVisible}
          setSubMenuVisible={setMenuVisible}
        />
      )}
      {isMenuVisible && !isCommenting && !activeBoard.isDeleted && (
        <ExportMenu exportBoard={exportBoard} onClose={() => setMenuVisible(false)} />
      )}
      {isCommenting && commenting.isInputVisible && <AddCommentInput {...commenting} />}
    </View>
  );
}

/** What was filtered and selected on another board means nothing here. */
const useForgetChoices = makePerformer(({ dispatch }) => {
  const { CommentThread } = annotationType;
  dispatch(actions.annotation.setFilterIndex(CommentThread, threadFilterState.All));
  dispatch(actions.annotation.clearActive(CommentThread));
  // The markers get their filter by a call of their own, so it has to name the same state as the
  // filter index above, or the list and the canvas would disagree.
  filterMarkers(new ThreadFilter(threadFilterState.All));
});

/** Another board may take over the canvas: nothing has been chosen or begun on it yet. */
function useFreshBoard(forgetPage: () => void): void {
  const { boardId } = useBoards().activeBoard;
  // Starts with the board of the first drawing, so opening the page on board 1 resets the store
  // but not the page. If the id then goes away and 1 comes back, the page still keeps its state;
  // if 2 comes, the page is cleared too.
  const shown = useRef(boardId);
  const forgetChoices = useForgetChoices();
  const leaveCommentMode = useLeaveCommentMode();
  // An effect event sees the latest forgetPage, which is a new function at each drawing. As a
  // dependency it would make the effect run each time and drop the user's filter.
  const onOtherBoard = useEffectEvent(() => {
    forgetPage();
    leaveCommentMode();
  });
  useEffect(() => {
    // A shared board is put away while its canvas is still seen to go.
    if (!boardId) return;
    forgetChoices();
    // Must compare before the next line stores the new id, or no board would ever count as another
    // one.
    if (boardId !== shown.current) onOtherBoard();
    shown.current = boardId;
  }, [boardId, forgetChoices]);
}

/** The back key ends comment mode first. What it does then is up to the system. */
function useCommentModeEnd(isCommenting: boolean, close: () => void): void {
  const leaveCommentMode = useLeaveCommentMode();
  useBackKey(() => {
    if (!isCommenting) return false;
    close();
    leaveCommentMode();
    return true;
  });
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white, overflow: 'hidden' },
});

export const canvasPage = page({ key: 'CanvasPage', gestureEnabled: false }, CanvasPage);
