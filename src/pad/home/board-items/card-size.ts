export const FOOTER_HEIGHT = 66;

/** A low picture with the footer below it. */
export const boardCardHeight = (width: number) => Math.round(0.382 * width) + FOOTER_HEIGHT;
