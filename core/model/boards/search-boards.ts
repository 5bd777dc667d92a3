import type { BoardInfo } from './board-info';

/**
 * The boards whose name holds the keyword, then those whose name holds its characters in order
 * but apart. Boards without a name get the untitled one written into them: give copies of
 * records that lie in the state.
 */
export function searchBoards<Board extends Pick<BoardInfo, 'boardName'>>(
  boards: Board[],
  keyword: string | undefined,
  untitledName: string,
): Board[] {
  if (!keyword) return boards;
  const sought = keyword.toLowerCase();
  const exact: Board[] = [];
  const loose: Board[] = [];
  for (const board of boards) {
    board.boardName ||= untitledName;
    const name = board.boardName.toLowerCase();
    if (name.includes(sought)) exact.push(board);
    else if (name.split(lineBreak).some((line) => holdsInOrder(line, sought))) loose.push(board);
  }
  return [...exact, ...loose];
}

const lineBreak = /[\n\r\u2028\u2029]/;

function holdsInOrder(text: string, characters: string): boolean {
  let from = 0;
  for (const character of characters) {
    const found = text.indexOf(character, from);
    if (found < 0) return false;
    from = found + character.length;
  }
  return true;
}
