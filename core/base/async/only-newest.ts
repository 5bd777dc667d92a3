/**
 * For questions whose answers may overtake each other. Each is announced by calling the function
 * given back, and what comes of that tells whether its answer still counts.
 */
export function onlyNewest(): () => () => boolean {
  let newest = 0;
  return () => {
    newest += 1;
    const own = newest;
    return () => own === newest;
  };
}
