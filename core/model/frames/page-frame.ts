import type { FieldsOf } from '../fields';
import { EffectNoDirection, EffectTypes, type FrameDirection, type FrameEffect } from './effects';

const OVERVIEW_ID = 'overview';

type PageFrameFields = FieldsOf<PageFrame>;

/** A rectangle of a page that a presentation shows as one step. */
export class PageFrame {
  /** "overview" for the frame that stands for the whole page. */
  frameId = '';
  /** Where a frame that is being added goes in its page's list. */
  index = -1;
  left = 0;
  top = 0;
  right = 0;
  bottom = 0;
  /** The presentation passes over this frame. */
  skip = false;
  effect: FrameEffect = EffectTypes.NOEFFECT;
  direction: FrameDirection = EffectNoDirection;
  /** Supplied by the native view. */
  thumbnail = '';

  constructor(fields: PageFrameFields = {}) {
    Object.assign(this, fields);
  }

  /** The copy is in no list yet, so it has no index. */
  clone(): PageFrame {
    return new PageFrame({ ...this, index: -1 });
  }

  isOverview(): boolean {
    return this.frameId === OVERVIEW_ID;
  }
}

/** A frame with the board and page that it belongs to, as requests need it. */
export class EditFrame extends PageFrame {
  boardId: string;
  pageId: string;

  constructor(boardId: string, pageId: string, fields: PageFrameFields = {}) {
    super(fields);
    this.boardId = boardId;
    this.pageId = pageId;
  }
}

export class PageFrames {
  pageId: string;
  frames: PageFrame[];

  constructor(pageId: string, frames: PageFrame[] = []) {
    this.pageId = pageId;
    this.frames = frames;
  }
}
