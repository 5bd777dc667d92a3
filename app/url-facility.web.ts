/** Browsers bring a complete `URL`. */
export {};
