import { Animated } from 'react-native';
import type { BoardInfo } from '#core';

export interface Point {
  readonly x: number;
  readonly y: number;
}

/** Where a view lies in the window. */
export interface Frame extends Point {
  readonly width: number;
  readonly height: number;
}

type Measure = () => Promise<Frame>;

/** A board that can be dragged; `draggable` says whether the user may move it. */
export interface DragData {
  readonly draggable: boolean;
  readonly payload: BoardInfo;
}

/** Where boards can be dropped. */
export interface CatchData {
  readonly onCatch: (payloads: readonly BoardInfo[]) => void;
}

interface DragView {
  readonly measure: Measure;
  readonly dragData?: DragData;
  readonly catchData?: CatchData;
}

/** A list that scrolls by itself when the finger nears its end. */
interface DragList {
  readonly measure: Measure;
  readonly setScrollState: (state: ScrollState) => void;
}

/** Scrolls on with 1, back with -1. */
export type ScrollState = 0 | 1 | -1;

export interface DragState {
  /** In the order in which they joined. */
  readonly payloads: readonly BoardInfo[];
  /** The view of `CatchData` that the finger is over. */
  readonly target?: string;
  /** Where the first board lay, and where the finger took it. */
  readonly lifted?: { readonly frame: Frame; readonly point: Point };
}

const idle: DragState = { payloads: [] };

/** So near to the end of a list that it scrolls. */
const SCROLL_ZONE = 100;

const isInside = ({ x, y }: Point, frame: Frame): boolean =>
  frame.x < x && x < frame.x + frame.width && frame.y < y && y < frame.y + frame.height;

/** Boards on their way into a folder. Views are measured anew each time, since they scroll. */
export class BoardDrag {
  /** How far the finger has moved since it took the first board. */
  readonly offset = new Animated.ValueXY();
  private readonly views = new Map<string, DragView>();
  private readonly lists = new Map<string, DragList>();
  private readonly listeners = new Set<() => void>();
  private state = idle;
  private point: Point = { x: 0, y: 0 };
  private aiming = Promise.resolve();
  /** Stands for the finger that holds the boards; measuring takes longer than some of them stay. */
  private finger?: object;

  readonly getState = (): DragState => this.state;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  addView(id: string, view: DragView): () => void {
    this.views.set(id, view);
    return () => this.views.delete(id);
  }

  addList(id: string, list: DragList): () => void {
    this.lists.set(id, list);
    return () => this.lists.delete(id);
  }

  /** Takes the board at this place. The answer says what became of it. */
  async lift(point: Point): Promise<'lifted' | 'refused' | 'nothing'> {
    this.cancel();
    this.point = point;
    const finger = {};
    this.finger = finger;
    const found = await this.findBoard(point);
    if (!found || this.finger !== finger) return 'nothing';
    if (!found.dragData.draggable) return 'refused';
    this.offset.setValue({ x: this.point.x - point.x, y: this.point.y - point.y });
    this.change({
      payloads: [found.dragData.payload],
      lifted: { frame: found.frame, point },
    });
    this.aim();
    return 'lifted';
  }

  /** Takes one more board along, unless it is there already. */
  async append(point: Point): Promise<void> {
    const payload = (await this.findBoard(point))?.dragData.payload;
    const { payloads } = this.state;
    if (!payload || payloads.length === 0) return;
    if (payloads.some(({ boardId }) => boardId === payload.boardId)) return;
    this.change({ ...this.state, payloads: [...payloads, payload] });
  }

  move(point: Point): void {
    this.point = point;
    const { lifted } = this.state;
    if (!lifted) return;
    this.offset.setValue({ x: point.x - lifted.point.x, y: point.y - lifted.point.y });
    this.aim();
  }

  /** Finds what lies under the finger. Lists that scroll under it ask for this, too. */
  readonly aim = (): void => {
    this.aiming = Promise.all([this.findTarget(), this.scrollLists()]).then(([target]) => {
      if (this.state.lifted && target !== this.state.target) this.change({ ...this.state, target });
    });
  };

  async drop(): Promise<void> {
    // The last movement may not have been measured yet.
    await this.aiming;
    const { payloads, target } = this.state;
    const catchData = target === undefined ? undefined : this.views.get(target)?.catchData;
    this.cancel();
    catchData?.onCatch(payloads);
  }

  cancel(): void {
    this.finger = undefined;
    if (this.state === idle) return;
    this.change(idle);
    for (const { setScrollState } of this.lists.values()) setScrollState(0);
  }

  private change(state: DragState): void {
    this.state = state;
    for (const listener of this.listeners) listener();
  }

  private async findBoard(point: Point) {
    const boards = [...this.views.values()].flatMap(({ measure, dragData }) =>
      dragData ? { measure, dragData } : [],
    );
    const frames = await Promise.all(boards.map(({ measure }) => measure()));
    const at = frames.findIndex((frame) => isInside(point, frame));
    const [board, frame] = [boards[at], frames[at]];
    return board && frame && { dragData: board.dragData, frame };
  }

  private async findTarget(): Promise<string | undefined> {
    const targets = [...this.views].filter(([, { catchData }]) => catchData);
    const frames = await Promise.all(targets.map(([, { measure }]) => measure()));
    return targets.find((_, index) => {
      const frame = frames[index];
      return frame && isInside(this.point, frame);
    })?.[0];
  }

  private async scrollLists(): Promise<void> {
    const lists = [...this.lists.values()];
    const frames = await Promise.all(lists.map(({ measure }) => measure()));
    if (!this.state.lifted) return;
    lists.forEach(({ setScrollState }, index) => {
      const frame = frames[index];
      if (frame) setScrollState(scrollStateAt(this.point, frame));
    });
  }
}

function scrollStateAt(point: Point, list: Frame): ScrollState {
  if (!isInside(point, list)) return 0;
  if (point.y + SCROLL_ZONE > list.y + list.height) return 1;
  return point.y - SCROLL_ZONE < list.y ? -1 : 0;
}
