export { MOST_BRUSHES, readToolbarPreference, toSixDigits } from './brush-sets';
export { preferenceKeeper } from './preference-keeper';
export { saveUserPreference, type ToolbarPreference } from './user-preference';
