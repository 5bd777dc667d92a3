/** Opacity and transforms move on the platform's animation thread. */
export const useNativeDriver = true;
