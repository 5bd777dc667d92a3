import { memo, useEffect, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import {
  actions,
  type BoardInfo,
  boardGridModes,
  boardTypes,
  CREATE_BOARD_ID,
  Log,
  makePerformer,
  makeReader,
  mayMoveBoard,
  useBoardById,
  ViewTypes,
} from '#core';
import { openBoard } from '../../accessors';
import { MoveGuard, space } from '../../kit';
import { DragCatchBoard } from '../dragging';
import { BoardCard } from './board-card';
import { BoardListRow } from './board-list-row';
import { CreateTemplateTile } from './create-template-tile';
import { isDeletion } from './selection-mark';

export interface BoardGridItemProps {
  boardId: string;
  /** In the list, counted from 1. */
  position: number;
  viewType: ViewTypes;
  /** Of a card. */
  width: number;
  height: number;
}

/** A board as a card or a row. It draws itself anew only when its own board changes. */
export const BoardGridItem = memo(function BoardGridItem(props: BoardGridItemProps) {
  const { boardId, width, height } = props;
  if (boardId === CREATE_BOARD_ID) return <CreateTemplateTile size={{ width, height }} />;
  return <ListedBoard {...props} />;
});

/** What stands for the board in the list. */
export interface BoardLook {
  board: BoardInfo;
  position: number;
  onPress: () => void;
  /** While boards are being selected; boards that are opened have none. */
  isSelected?: boolean;
  isHighlighted: boolean;
}

function ListedBoard({ boardId, ...rest }: BoardGridItemProps) {
  const board = useBoardById(boardId);
  useEffect(() => {
    if (!board) Log.debugError(`Can't find board by boardId: ${boardId}`);
  }, [board, boardId]);
  if (!board) return null;
  return <KnownBoard board={board} {...rest} />;
}

interface KnownBoardProps extends Omit<BoardGridItemProps, 'boardId'> {
  board: BoardInfo;
}

function KnownBoard({ board, position, viewType, width, height }: KnownBoardProps) {
  const { isNormal, isHighlighted, isSelected, draggable, isDisabled } = usePart(board);
  const press = usePressBoard();
  const dragData = useMemo(
    () => (isNormal ? { draggable, payload: board } : undefined),
    [isNormal, draggable, board],
  );
  const look: BoardLook = {
    board,
    position,
    onPress: () => press(board),
    isSelected: isNormal ? undefined : isSelected,
    isHighlighted,
  };
  const isGrid = viewType === ViewTypes.GRID;
  return (
    <DragCatchBoard
      dragData={dragData}
      isInert={isDisabled}
      style={[isGrid && styles.card, isDisabled && styles.disabled]}
    >
      {(isDragged) => (
        <>
          {isGrid ? (
            <BoardCard {...look} width={width} height={height} isDragged={isDragged} />
          ) : (
            <BoardListRow {...look} isDragged={isDragged} />
          )}
          <MoveGuard id={board.boardId} />
        </>
      )}
    </DragCatchBoard>
  );
}

/** The part that a board has in what is going on at home. One reader, as there are many boards. */
const usePart = makeReader((state, board: BoardInfo) => {
  const { boardGridMode: mode, activeBoard, selectedBoardIds } = state.channel;
  const isNormal = mode === boardGridModes.NORMAL;
  const isSelected = selectedBoardIds.includes(board.boardId);
  const draggable = mayMoveBoard(state, board);
  return {
    isNormal,
    isSelected,
    isHighlighted: isNormal ? activeBoard.boardId === board.boardId : isSelected,
    draggable,
    // Boards that can't be deleted or moved stand back while others are selected for it.
    isDisabled:
      (isDeletion(mode) && !board.isOwner) || (mode === boardGridModes.MOVING && !draggable),
  };
});

const usePressBoard = makePerformer((store, board: BoardInfo) => {
  const { boardId, boardType } = board;
  if (store.getState().channel.boardGridMode !== boardGridModes.NORMAL) {
    store.dispatch(actions.channel.toggleSelectedBoardIds([boardId]));
  } else if (boardType === boardTypes.TEMPLATE) {
    store.dispatch(actions.ui.setTemplatePreviewModal(true, boardId));
  } else {
    openBoard(store, board);
  }
});

const styles = StyleSheet.create({
  card: { marginRight: space.s, marginBottom: space.s },
  disabled: { opacity: 0.25 },
});
