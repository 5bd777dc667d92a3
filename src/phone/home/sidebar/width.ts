/** What the panel of boards uncovers when it slides aside. */
export const SIDEBAR_WIDTH = PHONE__WIDTH__ < 375 ? 255 : 310;
