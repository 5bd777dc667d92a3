/** The code by which people join a board, in the groups that they read out. */
export function formatBoardCode(code: string): string {
  return code.length === 10 ? `${code.slice(0, 3)}-${code.slice(3, 6)}-${code.slice(6)}` : code;
}
