/**
 * A rectangle by its edges, in whatever space its user works in; y grows downwards.
 * Operations without a result change the rectangle in place.
 */
export class Rect {
  left: number;
  top: number;
  right: number;
  bottom: number;

  constructor(left: number, top: number, right: number, bottom: number) {
    this.left = left;
    this.top = top;
    this.right = right;
    this.bottom = bottom;
  }

  static createEmpty(): Rect {
    return new Rect(0, 0, 0, 0);
  }

  static createXYWH(x: number, y: number, width: number, height: number): Rect {
    return new Rect(x, y, x + width, y + height);
  }

  /** The square around a point that reaches `extent` to every side. */
  static pointWithExtent(x: number, y: number, extent: number): Rect {
    return new Rect(x - extent, y - extent, x + extent, y + extent);
  }

  get centerX(): number {
    return (this.left + this.right) / 2;
  }

  get centerY(): number {
    return (this.top + this.bottom) / 2;
  }

  /** Negative when the rectangle is inverted, as is `height`. */
  get width(): number {
    return this.right - this.left;
  }

  get height(): number {
    return this.bottom - this.top;
  }

  get isEmpty(): boolean {
    return this.left >= this.right || this.top >= this.bottom;
  }

  offsetTo(x: number, y: number): void {
    this.right = x + this.width;
    this.bottom = y + this.height;
    this.left = x;
    this.top = y;
  }

  offset(dx: number, dy: number): void {
    this.left += dx;
    this.right += dx;
    this.top += dy;
    this.bottom += dy;
  }

  inset(dx: number, dy: number): void {
    this.left += dx;
    this.top += dy;
    this.right -= dx;
    this.bottom -= dy;
  }

  outset(dx: number, dy: number): void {
    this.inset(-dx, -dy);
  }

  /** Shrinks to the common part; rectangles that only touch have none, and nothing changes. */
  intersect(left: number, top: number, right: number, bottom: number): void {
    const overlap =
      this.left < right && left < this.right && this.top < bottom && top < this.bottom;
    if (!overlap) return;
    this.left = Math.max(this.left, left);
    this.top = Math.max(this.top, top);
    this.right = Math.min(this.right, right);
    this.bottom = Math.min(this.bottom, bottom);
  }

  intersectRect({ left, top, right, bottom }: Rect): void {
    this.intersect(left, top, right, bottom);
  }

  /** Grows to enclose the given edges; an empty rectangle adds nothing and holds nothing. */
  union(left: number, top: number, right: number, bottom: number): void {
    if (left >= right || top >= bottom) return;
    const empty = this.isEmpty;
    this.left = empty ? left : Math.min(this.left, left);
    this.top = empty ? top : Math.min(this.top, top);
    this.right = empty ? right : Math.max(this.right, right);
    this.bottom = empty ? bottom : Math.max(this.bottom, bottom);
  }

  unionRect({ left, top, right, bottom }: Rect): void {
    this.union(left, top, right, bottom);
  }

  round(): void {
    this.left = Math.round(this.left);
    this.top = Math.round(this.top);
    this.right = Math.round(this.right);
    this.bottom = Math.round(this.bottom);
  }

  /** The smallest rectangle of whole numbers around this one. */
  roundOut(): void {
    this.left = Math.floor(this.left);
    this.top = Math.floor(this.top);
    this.right = Math.ceil(this.right);
    this.bottom = Math.ceil(this.bottom);
  }

  contains(other: Rect): boolean {
    return (
      this.left <= other.left &&
      this.top <= other.top &&
      this.right >= other.right &&
      this.bottom >= other.bottom
    );
  }

  containPoint(x: number, y: number): boolean {
    return this.left <= x && x <= this.right && this.top <= y && y <= this.bottom;
  }

  equal(other: Rect): boolean {
    return (
      this.left === other.left &&
      this.top === other.top &&
      this.right === other.right &&
      this.bottom === other.bottom
    );
  }
}
