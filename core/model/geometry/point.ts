/**
 * Holds a mutable pair of coordinates; negate and offset change it in place, so everyone who
 * shares the instance sees the new values.
 */
export class Point {
  x: number;
  y: number;

  constructor(x: number, y: number) {
    this.x = x;
    this.y = y;
  }

  negate(): void {
    this.x = -this.x;
    this.y = -this.y;
  }

  offset(dx: number, dy: number): void {
    this.x += dx;
    this.y += dy;
  }

  /**
   * Compares exactly, without any tolerance for rounding.
   */
  equals(other: Point): boolean {
    return this.x === other.x && this.y === other.y;
  }

  toString(): string {
    return `x=${this.x},y=${this.y}`;
  }

  /** The distance from the origin. */
  length(): number {
    return Math.hypot(this.x, this.y);
  }
}
