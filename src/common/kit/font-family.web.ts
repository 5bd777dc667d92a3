/** A browser would take the characters that the font lacks, such as Chinese ones, from a serif. */
export const FONT_FAMILY = '"Fira Sans", system-ui, sans-serif';
