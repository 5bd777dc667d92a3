/** A page has no animation thread of the platform's. */
export const useNativeDriver = false;
