/** Packaged with the application; the system has the characters that it lacks. */
export const FONT_FAMILY = 'Fira Sans';
