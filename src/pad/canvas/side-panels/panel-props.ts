/** What the panels of pages and of frames get, which can grow over the whole screen. */
export interface PagePanelProps {
  isFull: boolean;
  setIsFull(isFull: boolean): void;
  /** Closed, and its last movement has ended: nothing needs to be loaded or drawn. */
  isAllHidden: boolean;
}

export interface LayerPanelProps {
  isAllHidden: boolean;
}

/** What the panels of comments and of stickers get. */
export interface MarkerPanelProps {
  onClose(): void;
}
