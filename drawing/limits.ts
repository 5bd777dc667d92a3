/*
 * What hands make stays far below these. More would keep everybody out of the board: the service
 * takes none of it in, and what is there already is shown as far as it goes.
 */

/** Of a picture or another file, in bytes. */
export const FILE_LIMIT = 64 * 1024 * 1024;
/** From the middle of a page to its sides. */
export const FARTHEST = 1_000_000;
/** Beside those with which a page begins. */
export const MOST_LAYERS = 20;
/** Of one stroke. */
export const MOST_POINTS = 20_000;
/** All the way along one stroke: a line that crosses itself without end takes long to paint. */
export const LONGEST_WAY = 2_000_000;
/** In letters. */
export const LONGEST_TEXT = 50_000;
export const MOST_LINES = 1000;
/** Of one group. */
export const MOST_MEMBERS = 50_000;
/**
 * Above all that is in a stack. Whoever could put something at the highest place of all numbers would
 * leave none for what others draw next.
 */
export const HIGHEST_LEAP = 1_000_000_000;
