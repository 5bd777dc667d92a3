/*
 * Draws the row that shows the current page's number and steps to its neighbours. The active
 * page's index is derived from the store rather than kept here, so a change of page from elsewhere
 * moves the number too. A press sends the wanted index to `useTurnTo`, which looks the page up
 * afresh, turns to it and then drops what was open in the comments.
 */
import { StyleSheet, View } from 'react-native';
import { actions, CanvasModes, makePerformer, makeReader, turnToPage } from '#core';
import { useBoards, useCanvasMode, usePages } from '../accessors';
import { T } from '../i18n';
import { colors, IconButton, PhoneText, radius, space, textStyles } from '../kit';
import { NextIcon, PreviousIcon } from '../kit/icons';
import { CommentButton } from './comments/comment-button';
import { useSafeArea } from './use-safe-area';

/**
 * An id that isn't in the list gives -1, which is raised to 0, so the first page counts as the
 * active one. Should an id occur twice, the last one wins.
 */
const useActivePageIndex = makeReader(({ quill: { pages, activePageId } }) =>
  Math.max(
    0,
    pages.findLastIndex(({ pageId }) => pageId === activePageId),
  ),
);

/**
 * The index is looked up in the state at the time of the press, not of the drawing. If the list
 * has become shorter meanwhile, there is no target and nothing is changed.
 */
const useTurnTo = makePerformer((store, index: number) => {
  const { dispatch, getState } = store;
  const target = getState().quill.pages[index];
  if (!target) return;
  turnToPage(store, target.pageId);
  // The position and the thread belong to the page that was left, so neither may stay open over
  // the next one.
  dispatch(actions.comment.setCommentPosition(null));
  dispatch(actions.comment.setCurrentThreadId(''));
});

/** Turns the pages, at the foot of the canvas; the way to the comments stands above it. */
export function PageSwitcher() {
  const { pages } = usePages();
  const { activeBoard } = useBoards();
  const isCommenting = useCanvasMode().canvasMode === CanvasModes.COMMENT;
  const index = useActivePageIndex();
  const turnTo = useTurnTo();
  const { side } = useSafeArea();
  // Stands below the hooks, which have to run on every drawing. Without pages the row would read
  // "1 / 0", and its next button would be enabled, as 0 isn't -1.
  if (pages.length === 0) return null;
  return (
    <View style={styles.band}>
      {!activeBoard.isDeleted && !isCommenting && (
        <View style={[styles.comments, { right: COMMENTS_RIGHT + side }]}>
          <CommentButton />
        </View>
      )}
      <View style={styles.pages}>
        <IconButton
          Icon={PreviousIcon}
          label={T('Canvas', { id: 'PreviousPage' })}
          color={index === 0 ? colors.faint : colors.text}
          disabled={index === 0}
          onPress={() => turnTo(index - 1)}
        />
        <PhoneText style={styles.number}>
          {index + 1}
          <PhoneText style={styles.count}> / {pages.length}</PhoneText>
        </PhoneText>
        <IconButton
          Icon={NextIcon}
          label={T('Canvas', { id: 'NextPage' })}
          color={index === pages.length - 1 ? colors.faint : colors.text}
          disabled={index === pages.length - 1}
          onPress={() => turnTo(index + 1)}
        />
      </View>
    </View>
  );
}

const COMMENTS_RIGHT = 35;

const styles = StyleSheet.create({
  band: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: PHONE__IPHONEX__ ? 110 : 100,
    alignItems: 'center',
    justifyContent: 'flex-end',
    pointerEvents: 'box-none',
  },
  comments: { position: 'absolute', top: 0 },
  pages: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
    marginBottom: PHONE__IPHONEX__ ? space.l : space.s,
    paddingHorizontal: space.s,
    height: 40,
    borderRadius: radius.round,
    backgroundColor: colors.veil,
  },
  number: { ...textStyles.note, fontWeight: '500', fontVariant: ['tabular-nums'] },
  count: { color: colors.blue },
});
