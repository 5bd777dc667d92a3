import {
  actions,
  type BoardInfo,
  getApi,
  isPlimSource,
  type MayOpen,
  makePerformer,
  onlyNewest,
  type Performing,
  wayToService,
} from '#core';
import { untilWritten, whenAtRest } from './at-rest';

/** The canvas gets to show the board before the home uncovers it. */
function uncoverBoard({ dispatch }: Performing): void {
  setTimeout(() => dispatch(actions.ui.setHomeVisible(false)), 1);
}

export const useUncoverBoard = makePerformer(uncoverBoard);

/** Noted when the user asks for a board, be it a new one. Whatever was to lead them elsewhere gives way. */
export const noteWish = onlyNewest();

/** Nobody is taken to a board in the middle of a stroke, or of a text that they have begun since they asked. */
async function untilAtRest({ getState }: Performing, asked: number): Promise<void> {
  await untilWritten(asked);
  if (!getState().ui.homeVisible) await new Promise<void>(whenAtRest);
}

/**
 * For a board that is asked for now and takes its time. Who has gone home by the end of a stroke or a word finds it
 * there.
 */
export function openingAtRest(store: Performing): MayOpen {
  const isWanted = noteWish();
  const asked = Date.now();
  const isAtHome = () => store.getState().ui.homeVisible;
  return async () => {
    const wasAtHome = isAtHome();
    await untilAtRest(store, asked);
    return isWanted() && (wasAtHome || !isAtHome());
  };
}

export function openBoard(store: Performing, board: BoardInfo): void {
  noteWish();
  // What its folder allows the user is known only there.
  if (isPlimSource(board.source)) {
    for (const step of wayToService(store.getState(), board.boardId)) store.dispatch(step);
  }
  store.dispatch(actions.channel.setActiveBoard(board));
  uncoverBoard(store);
}

export const useOnOpenBoard = makePerformer(openBoard);

/** What the service says when a board is to open: here it is, or in a word why not. */
export interface OpeningAnswer {
  board?: BoardInfo;
  state?: string;
}

/** Opens the board for whom the application was started by its link, and lists it as shared with them. */
export async function askForStartBoard(boardId: string): Promise<OpeningAnswer> {
  const { boardWrapper, state } = await getApi().openBoardByBoardId({ boardId });
  return { board: boardWrapper?.board, state };
}

interface BoardToOpen {
  boardId: string;
  /** Told the service's reason, or the error of the request, and whether the board is still asked for. */
  onError?: (reason: unknown, isWanted: () => boolean) => void;
}

const noteQuestion = onlyNewest();

export const useOnOpenBoardId = makePerformer(
  async (store, { boardId, onError }: BoardToOpen): Promise<void> => {
    const isNewest = noteQuestion();
    const isWanted = noteWish();
    const asked = Date.now();
    const openId = () => store.getState().channel.activeBoard.boardId;
    const before = openId();
    try {
      const { board, state } = await getApi().openBoardByIdWithoutRelation(boardId);
      if (board) await untilAtRest(store, asked);
      // The user may have gone from one board to another meanwhile.
      const isElsewhere = before !== '' && ![before, boardId].includes(openId());
      if (!isWanted() || isElsewhere) return;
      if (board) openBoard(store, board);
      else onError?.(state, isWanted);
    } catch (error) {
      if (isNewest()) onError?.(error, isWanted);
    }
  },
);
