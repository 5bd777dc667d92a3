import type { Point } from '#drawing';
import { toPage } from '../viewport/camera';
import { navigate } from '../viewport/navigation';
import type { Viewport } from '../viewport/viewport';
import type { Tool, Touch } from './tool';

/** In points of the view: how far a finger or the tip of a pen may miss what it means. */
const REACH = { touch: 14, other: 6 };
/** In points: a finger that taps is never quite still. */
const SLACK = 8;
/** In milliseconds: a second finger that comes later is the ball of the hand. */
const LATE = 400;

/** The numbers by which pointer events tell it. */
const ERASER = { button: 5, buttons: 32 };

interface Rules {
  /** What the touch begins; nothing if it can only move the page. */
  choose(touch: Touch): Tool | undefined;
  /** A tool has begun its work or ended it. */
  working(isWorking: boolean): void;
  /** Something was done or tapped on the page, not only the page moved. */
  touched(): void;
  /** The user looks around on the page. */
  moved(): void;
}

interface Hand {
  readonly pointerId: number;
  readonly type: string;
  readonly tool: Tool | undefined;
  readonly isTaken: boolean;
  readonly start: Point;
  readonly since: number;
  isTap: boolean;
}

/** Brings what touches the view to the tools, and lets all else move the page. */
export class Touches {
  readonly #element: HTMLElement;
  readonly #viewport: Viewport;
  readonly #rules: Rules;
  #hand: Hand | undefined;

  constructor(element: HTMLElement, viewport: Viewport, rules: Rules) {
    this.#element = element;
    this.#viewport = viewport;
    this.#rules = rules;
    // These must hear of a touch before the navigation asks whose it is.
    element.addEventListener('pointerdown', (event) => this.#down(event));
    element.addEventListener('pointermove', (event) => this.#move(event));
    element.addEventListener('pointerup', (event) => this.#up(event));
    element.addEventListener('pointercancel', (event) => this.#leave(event));
    navigate(element, viewport, {
      pans: ({ pointerId }) => !(this.#hand?.isTaken && this.#hand.pointerId === pointerId),
      mayPinch: () => !this.#isAtWork,
      onPinch: () => this.cancel(),
      onMoved: () => {
        if (!this.#hand?.isTap) this.#rules.moved();
      },
    });
  }

  /** What has been begun does not count. */
  cancel(): void {
    const hand = this.#hand;
    this.#hand = undefined;
    if (!hand?.isTaken) return;
    hand.tool?.cancel();
    this.#rules.working(false);
  }

  /** Something is in the hand. */
  get isBusy(): boolean {
    return this.#hand?.isTaken === true;
  }

  /** The hand has gone so far that another finger can't be the second of two that take hold of the page. */
  get #isAtWork(): boolean {
    const hand = this.#hand;
    return hand?.isTaken === true && !hand.isTap && performance.now() - hand.since > LATE;
  }

  #down(event: PointerEvent) {
    if (event.button !== 0 && event.button !== ERASER.button) return;
    // Somebody who takes up the pen has laid the hand down before.
    if (event.pointerType === 'pen' && this.#hand?.type === 'touch') this.cancel();
    if (this.#hand) return;
    const touch = this.#touchOf(event);
    const tool = this.#rules.choose(touch);
    const isTaken = tool?.begin(touch) === true;
    this.#hand = {
      pointerId: event.pointerId,
      type: event.pointerType,
      tool,
      isTaken,
      start: [event.clientX, event.clientY],
      since: performance.now(),
      isTap: true,
    };
    if (!isTaken) return;
    this.#element.setPointerCapture(event.pointerId);
    this.#rules.working(true);
  }

  #move(event: PointerEvent) {
    const hand = this.#hand;
    if (hand?.pointerId !== event.pointerId) return;
    const way = Math.hypot(event.clientX - hand.start[0], event.clientY - hand.start[1]);
    if (way > SLACK) hand.isTap = false;
    if (!hand.isTaken) return;
    const passed = event.getCoalescedEvents?.() ?? [];
    hand.tool?.move((passed.length > 0 ? passed : [event]).map((each) => this.#touchOf(each)));
  }

  #up(event: PointerEvent) {
    const hand = this.#hand;
    if (hand?.pointerId !== event.pointerId) return;
    this.#hand = undefined;
    if (hand.isTaken) {
      hand.tool?.end();
      this.#rules.touched();
      this.#rules.working(false);
    } else if (hand.isTap) {
      this.#rules.touched();
      hand.tool?.tap?.(this.#touchOf(event));
    }
  }

  #leave(event: PointerEvent) {
    if (this.#hand?.pointerId === event.pointerId) this.cancel();
  }

  #touchOf(event: PointerEvent): Touch {
    const { left, top } = this.#element.getBoundingClientRect();
    const { camera } = this.#viewport;
    const isFinger = event.pointerType === 'touch';
    return {
      point: toPage(camera, [event.clientX - left, event.clientY - top]),
      reach: (isFinger ? REACH.touch : REACH.other) / camera.zoom,
      pressure: event.pointerType === 'pen' ? event.pressure : undefined,
      isFinger,
      isPencil: event.pointerType === 'pen',
      isEraser: (event.buttons & ERASER.buttons) !== 0,
      withShift: event.shiftKey,
    };
  }
}
