/** What the side panel of the canvas screen shows. */
export const SidePanelModes = {
  IMPORTS: 'imports',
  PAGES: 'pages',
  LIBRARY: 'library',
  COMMENTS: 'comments',
  STICKERS: 'stickers',
  LAYER: 'layer',
  PRESENTATION: 'presentation',
} as const;
export type SidePanelModes = (typeof SidePanelModes)[keyof typeof SidePanelModes];

export const SidePanelPositions = { LEFT: 'left', RIGHT: 'right' } as const;
export type SidePanelPositions = (typeof SidePanelPositions)[keyof typeof SidePanelPositions];

/** The corner of the page control. */
export const paginationPositions = {
  BOTTOM_RIGHT: 'bottomRight',
  BOTTOM_LEFT: 'bottomLeft',
} as const;
export type PaginationPosition = (typeof paginationPositions)[keyof typeof paginationPositions];

export const presentationModes = { LOCK_FILL: 'lockFill', DEFAULT: 'default' } as const;
export type PresentationMode = (typeof presentationModes)[keyof typeof presentationModes];

/** The background colours that a board can have; the last two are dark. */
export const backgroundColors = {
  BC00: '#FFFFFF',
  BC01: '#F7F7F7',
  BC02: '#FFFDE8',
  BC03: '#E1FBFE',
  BC04: '#18191A',
  BC05: '#3E4046',
} as const;
export type BackgroundColor = (typeof backgroundColors)[keyof typeof backgroundColors];

/** The background patterns that a board can have. */
export const backgroundGrids = {
  BT00: 'solid',
  BT01: 'dot',
  BT02: 'square',
  BT03: 'graph',
} as const;
export type BackgroundGrid = (typeof backgroundGrids)[keyof typeof backgroundGrids];
