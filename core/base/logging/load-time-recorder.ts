import { Log } from './log';

const steps = [
  'enterMain',
  'enterHome',
  'fetchCanvasStart',
  'fetchCanvasEnd',
  'initCanvasStart',
  'initCanvasEnd',
  'selectPage',
  'fetchPageStart',
  'fetchPageEnd',
  'loadPageStart',
  'loadPageEnd',
] as const;

export type LoadTimePoint = (typeof steps)[number];

export interface LoadTimes {
  boardId: string;
  pageId: string;
  /** Each point with its time as ISO 8601 text in UTC. */
  timePoints: Record<string, string>;
}

/** When the first page that the user enters reached each step on its way to the screen. */
export class FirstEnterPage {
  isAborted = false;
  isResolved = false;
  private readonly ids = { board: '', page: '' };
  private readonly times = new Map<string, string>(steps.map((step) => [step, '']));

  get boardId(): string | undefined {
    return this.ids.board || undefined;
  }

  get pageId(): string | undefined {
    return this.ids.page || undefined;
  }

  /** A point beyond the usual ones is then waited for as well. */
  record(
    point: LoadTimePoint | (string & Record<never, never>),
    boardId?: string,
    pageId?: string,
  ): void {
    if (this.isAborted || this.times.get(point)) return;
    if (this.identify('board', boardId) && this.identify('page', pageId)) {
      this.times.set(point, new Date().toISOString());
    }
  }

  /** The record once it is complete. */
  resolve(): LoadTimes | undefined {
    const { boardId, pageId } = this;
    if (this.isAborted || !boardId || !pageId) return undefined;
    if ([...this.times.values()].includes('')) return undefined;
    this.isResolved = true;
    return { boardId, pageId, timePoints: Object.fromEntries(this.times) };
  }

  /** Times of two boards or pages would say nothing together. */
  private identify(kind: 'board' | 'page', id?: string): boolean {
    const known = this.ids[kind];
    if (id && known && known !== id) {
      this.abort(`${kind} id mismatch, ${known} and ${id}`);
      return false;
    }
    if (id) this.ids[kind] = id;
    return true;
  }

  private abort(reason: string): void {
    this.isAborted = true;
    Log.error(`[load-time] pending first enter page aborted: ${reason}`);
  }
}

let firstEnterPage: FirstEnterPage | undefined;

export const loadTimeRecorder = {
  /** Nothing any more once the record was given up or reported. */
  get firstEnterPage(): FirstEnterPage | undefined {
    firstEnterPage ??= new FirstEnterPage();
    return firstEnterPage.isAborted || firstEnterPage.isResolved ? undefined : firstEnterPage;
  },
};
