/** Who is on the board, and who follows whom. */
export function Avatars(): null {
  return null;
}
