/** Of the panel of boards so much stays in sight. */
const REST = 48;

/** What the panel of boards uncovers when it slides aside. */
export const SIDEBAR_WIDTH = Math.min(PHONE__WIDTH__ < 375 ? 255 : 310, PHONE__WIDTH__ - REST);
