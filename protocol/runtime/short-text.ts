/**
 * Text of up to this many characters is read and written here, character by character, which takes
 * less time than a call of the platform's coder. The engine of the devices does not compile, so
 * there this pays for a few characters only.
 */
export const SHORT_TEXT = 'HermesInternal' in globalThis ? 8 : 32;
