import { isDark } from '#drawing';
import * as pb from '#protocol';
import type { Painter } from '../../painting/painter';

/** Milliseconds until the light of a place has faded. */
const LIFE = { trace: 1200, point: 120 };

/** The application's own ink, for a light ground and a dark one. It goes by its theme, not by the page. */
const NEUTRAL = ['#222222', '#F1F1F1'] as const;

/** More points than a hand passes before their light has faded. All are painted for each frame. */
const MOST_LIT = 1000;

const { POINT_LASER } = pb.DrawPath.Brush;

interface Trace {
  stroke: pb.DrawPath.Stroke;
  /** When each point was lit. */
  readonly times: number[];
  isHeld: boolean;
}

/** The traces of lasers, of the user and of others: they fade from where they began. */
export class Lasers {
  readonly #painter: Pick<Painter, 'live' | 'ground'>;
  readonly #traces = new Map<string, Trace>();
  #frame = 0;

  constructor(painter: Pick<Painter, 'live' | 'ground'>) {
    this.#painter = painter;
  }

  has(key: string): boolean {
    return this.#traces.has(key);
  }

  /** Shows a stroke as far as it is drawn now. */
  shine(key: string, stroke: pb.DrawPath.Stroke): void {
    const times = this.#traces.get(key)?.times ?? [];
    const count = stroke.getPointsXYList().length / 2;
    while (times.length < count) times.push(performance.now());
    this.#traces.set(key, { stroke, times, isHeld: true });
    this.#frame ||= requestAnimationFrame((now) => this.#fade(now));
  }

  /** The laser is off; its trace goes by itself. */
  release(key: string): void {
    const trace = this.#traces.get(key);
    if (trace) trace.isHeld = false;
  }

  clear(): void {
    for (const key of this.#traces.keys()) this.#end(key);
  }

  #fade(now: number) {
    for (const [key, trace] of this.#traces) {
      const life = trace.stroke.getBrush() === POINT_LASER ? LIFE.point : LIFE.trace;
      const strengths = trace.times.map((time) => 1 - (now - time) / life);
      // Where the laser rests, it goes on shining.
      if (trace.isHeld) strengths[strengths.length - 1] = 1;
      const first = strengths.findIndex((strength) => strength > 0);
      if (first < 0) this.#end(key);
      else this.#show(key, trace.stroke, Math.max(first, strengths.length - MOST_LIT), strengths);
    }
    this.#frame = this.#traces.size > 0 ? requestAnimationFrame((next) => this.#fade(next)) : 0;
  }

  #show(key: string, stroke: pb.DrawPath.Stroke, first: number, strengths: readonly number[]) {
    const trail = stroke
      .clone()
      .setPointsXYList(stroke.getPointsXYList().slice(2 * first))
      .setPressuresList(strengths.slice(first).map((strength) => Math.min(strength, 1)));
    const color = this.#colorOf(stroke);
    this.#painter.live(
      glowOf(key),
      trail
        .clone()
        .setColor(`${color}40`)
        .setWidth(stroke.getWidth() * 2.5),
    );
    this.#painter.live(key, trail.setColor(color));
  }

  /** Light of no colour must be seen on each page, whoever points at what. */
  #colorOf(stroke: pb.DrawPath.Stroke): string {
    const color = stroke.getColor().slice(0, 7).toUpperCase();
    const isNeutral = NEUTRAL.some((each) => each === color);
    return isNeutral ? NEUTRAL[isDark(this.#painter.ground) ? 1 : 0] : color;
  }

  #end(key: string) {
    this.#traces.delete(key);
    this.#painter.live(glowOf(key), undefined);
    this.#painter.live(key, undefined);
  }
}

const glowOf = (key: string) => `glow of ${key}`;
