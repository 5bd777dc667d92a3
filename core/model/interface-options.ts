/** How a list of boards is shown. */
export const ViewTypes = { GRID: 'grid', LIST: 'list' } as const;
export type ViewTypes = (typeof ViewTypes)[keyof typeof ViewTypes];

/** Where the drawing toolbar is docked. */
export const ToolbarPositions = { LEFT: 'left', RIGHT: 'right', BOTTOM: 'bottom' } as const;
export type ToolbarPositions = (typeof ToolbarPositions)[keyof typeof ToolbarPositions];

/** How a colour is written in the colour editor. */
export const ColorFormats = { HEX: 'hex', RGB: 'rgb' } as const;
export type ColorFormats = (typeof ColorFormats)[keyof typeof ColorFormats];

/** The languages of the service's content. */
export const Languages = { CN: 'zh-cn', US: 'en-us', DE: 'de-de' } as const;
export type Languages = (typeof Languages)[keyof typeof Languages];
