const KILOBYTE = 1024;

/** How long a request may take, by the number of bytes that it sends. */
export class RequestTimeout {
  /** The slowest speed that is borne, in kilobytes a second; 0 allows no time for the bytes. */
  readonly minKBs: number;
  /** Milliseconds that every request gets. */
  readonly delay: number;

  constructor(minKBs: number, delay: number) {
    this.minKBs = minKBs;
    this.delay = delay;
  }

  static minSpeed(minKBs = 5, delay = 5000): RequestTimeout {
    return new RequestTimeout(minKBs, delay);
  }

  /** What the HTTP client takes for no time-out at all. */
  static forever(): number {
    return 0;
  }

  forSize(bytes: number): number {
    return this.delay + (this.minKBs && (1000 * bytes) / (KILOBYTE * this.minKBs));
  }
}
