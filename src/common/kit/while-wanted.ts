/**
 * For effects: starts what may come to its end too late, and gives back what ends the wish for it. Whoever waits
 * asks whether anybody still wants the answer.
 */
export function whileWanted(start: (isWanted: () => boolean) => void): () => void {
  let isWanted = true;
  start(() => isWanted);
  return () => {
    isWanted = false;
  };
}
