/** A page that the canvas shows. When it is loaded anew, this is another one. */
export interface LoadedPage {
  readonly boardId: string;
  readonly pageId: string;
}
