/** Native views move without being painted again. */
export const ownLayer = undefined;
