/**
 * Boards that the user is deleting right now. The live session may tell of it before the service has
 * answered, and nobody needs a notice of what they do themselves.
 */
const boardIds = new Set<string>();

export const isOwnDeletion = (boardId: string): boolean => boardIds.has(boardId);

/** The function given back ends the deletion. */
export function startOwnDeletion(ids: readonly string[]): () => void {
  for (const id of ids) boardIds.add(id);
  return () => {
    for (const id of ids) boardIds.delete(id);
  };
}
