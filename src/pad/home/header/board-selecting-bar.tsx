/*
 * Draws the bar shown while boards are selected, and carries out what they were selected for. The
 * grid mode in the store says what that is, and the selected ids lie beside it. Submitting either
 * opens the dialog for moving, asks for confirmation or goes ahead at once. Cancelling and
 * confirming both empty the selection and set the mode back to normal, and an effect takes out the
 * ids of boards that have gone.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  actions,
  type BoardInfo,
  boardGridModes,
  getListedBoards,
  hasTrash,
  makePerformer,
  type Performing,
  useAppDispatch,
  useBoardGridMode,
  useBoardIds,
  useIsHomeVisible,
  useSelectedBoardIds,
} from '#core';
import { deleteBoards, deleteTemplates } from '../../boards/actions/delete-boards';
import { withAccount } from '../../boards/actions/with-account';
import { confirmDeletion } from '../../boards/notices';
import { T } from '../../i18n';
import {
  EscapeKey,
  fixedColors,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
  useFocusOnFirst,
  useIsNarrow,
} from '../../kit';
import { useIsDeleting } from '../board-items/selection-mark';

const { NORMAL, DELETING_TEMPLATES, MOVING, REMOVING } = boardGridModes;

/**
 * A plain function and not a hook, so that the confirmation in `useSubmit` can call it as well as
 * the cancel button.
 */
function endSelection({ dispatch }: Performing): void {
  dispatch(actions.channel.setSelectedBoardIds([]));
  dispatch(actions.channel.setBoardGridMode(NORMAL));
}
const useEndSelection = makePerformer(endSelection);

/**
 * Reads the mode and the ids from the store at the press, not from the last render.
 */
const useSubmit = makePerformer((store) => {
  const { boardGridMode, selectedBoardIds } = store.getState().channel;
  if (boardGridMode === MOVING) {
    // The dialog ends the selection when it has moved the boards.
    store.dispatch(actions.ui.setMoveBoardsModal(true));
    return;
  }
  // The ids are turned into boards before `endSelection` empties them; `onConfirm` works on this
  // array, which outlives the selection.
  const boards = getListedBoards(store.getState(), selectedBoardIds);
  // Removing runs `deleteBoards` just as deleting does; within this function the two differ only
  // in whether the user is asked first.
  const remove = boardGridMode === DELETING_TEMPLATES ? deleteTemplates : deleteBoards;
  const onConfirm = () => {
    // The selection ends before the work starts, so the mode is normal again without waiting for
    // the result.
    endSelection(store);
    withAccount(remove)(store, boards);
  };
  // Without a trash they would be gone for good; what others share isn't deleted.
  const isKept = (board: BoardInfo) =>
    boardGridMode === REMOVING || hasTrash(store.getState(), board);
  // One board without a trash is enough to ask about all: of three selected, two with a trash and
  // one without, `every` fails and the three go to the confirmation together. In the mode for
  // removing, `isKept` holds for each board, so nobody is asked.
  if (boards.every(isKept)) onConfirm();
  else confirmDeletion({ boards, onConfirm });
});

/** Takes the place of the header while boards are selected, and does what they are selected for. */
export function BoardSelectingBar() {
  const { themeColors } = useAppThemeDesign();
  const boardGridMode = useBoardGridMode();
  const isDeleting = useIsDeleting();
  const count = useSelectedBoardIds().length;
  const submit = useSubmit();
  const cancel = useEndSelection();
  // Escape ends the selection only while home is visible, so the key pressed over another screen
  // leaves it alone.
  const isHomeVisible = useIsHomeVisible();
  const isNarrow = useIsNarrow();
  useForgetGoneBoards();
  useFocusOnFirst('checkbox');
  const color = isDeleting ? fixedColors.destructive : fixedColors.onDark;
  return (
    <View style={[styles.strip, isNarrow && styles.narrow]}>
      {isHomeVisible && <EscapeKey onPress={cancel} />}
      <ThemedText
        role="heading"
        value={T('home-board-selecting-label', { boardGridMode })}
        numberOfLines={1}
        style={textStyles.title}
      />
      <View role="toolbar" style={[styles.bar, { backgroundColor: themeColors.background_15 }]}>
        <ThemedText
          aria-live="polite"
          value={T('home-board-selecting-action-label', { count })}
          numberOfLines={1}
          style={styles.count}
        />
        <Touchable
          feedback="tint"
          disabled={count === 0}
          onPress={submit}
          style={[styles.button, count === 0 && styles.disabled]}
        >
          <ThemedText
            value={T('home-board-selecting-action-submit', { boardGridMode })}
            style={[styles.label, { color }]}
          />
        </Touchable>
        <Touchable feedback="tint" onPress={cancel} style={styles.button}>
          <ThemedText value={T('default-cancel')} style={[styles.label, styles.cancel]} />
        </Touchable>
      </View>
    </View>
  );
}

/** Boards can go while they are selected, by the hand of others. */
function useForgetGoneBoards(): void {
  const dispatch = useAppDispatch();
  const boardIds = useBoardIds();
  const selected = useSelectedBoardIds();
  useEffect(() => {
    const listed = new Set(boardIds);
    const left = selected.filter((boardId) => listed.has(boardId));
    // Dispatches only when something fell away. The new array becomes `selected` and runs the
    // effect again, so without the comparison it would go on without end. With a, b and c selected
    // and b gone, 2 < 3 dispatches a and c; the next run compares 2 with 2 and stops.
    if (left.length < selected.length) dispatch(actions.channel.setSelectedBoardIds(left));
  }, [dispatch, boardIds, selected]);
}

/**
 * `narrow` is applied after `strip` and overrides it: the title then stands above the toolbar, and
 * the height follows the content instead of staying at 80.
 */
const styles = StyleSheet.create({
  strip: {
    height: 80,
    paddingHorizontal: space.l,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: space.m,
  },
  narrow: {
    height: 'auto',
    paddingVertical: space.m,
    flexDirection: 'column',
    alignItems: 'stretch',
    gap: space.s,
  },
  bar: {
    height: 48,
    paddingLeft: space.m,
    paddingRight: space.xs,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    borderRadius: radius.m,
  },
  count: { flexGrow: 1, ...textStyles.note, color: fixedColors.onDark, marginRight: space.xs },
  button: {
    height: 32,
    paddingHorizontal: space.s,
    justifyContent: 'center',
    borderRadius: radius.s,
  },
  disabled: { opacity: 0.5 },
  label: { ...textStyles.note, fontWeight: '500' },
  cancel: { color: fixedColors.onDark },
});
