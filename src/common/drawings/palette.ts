/** The colours of the pictures behind the sign-in. */
const day = {
  paper: '#FFFFFF',
  line: '#222222',
  ground: '#F3F5FF',
  cloud: '#FFFFFF',
  light: '#FFD466',
  sea: '#DCE4FF',
  wave: '#405EFF',
  rock: '#D5D9EA',
  wall: '#FFFFFF',
  red: '#FF8F7E',
  maya: '#E5533F',
  jonas: '#405EFF',
};

/**
 * Derived from the day colours, so a colour added there must be given for the night too before the
 * code compiles.
 */
export type Palette = typeof day;

const night: Palette = {
  paper: '#222222',
  line: '#F1F1F1',
  ground: '#292C37',
  cloud: '#363A49',
  light: '#E8BD52',
  sea: '#2F3A63',
  wave: '#8FAFFF',
  rock: '#40465A',
  wall: '#DADCE6',
  red: '#D96F60',
  maya: '#DB5442',
  jonas: '#5674FF',
};

/**
 * Both have the same keys, so drawings can take either.
 */
export const palettes = { day, night };
