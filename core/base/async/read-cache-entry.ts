/** A value that is read when it is first needed and then kept until it is reset. */
export class ReadCacheEntry<Key, Value> {
  readonly key: Key;
  /** Of the last reading that failed; a later success leaves it. */
  lastError?: unknown;
  private readonly read: (key: Key) => Value | null | PromiseLike<Value | null>;
  private value: Value | null = null;

  constructor(key: Key, read: (key: Key) => Value | null | PromiseLike<Value | null>) {
    this.key = key;
    this.read = read;
  }

  /** Nothing when the reading that it needs fails; `lastError` then tells why. */
  async getValue(isForced = false): Promise<Value | null> {
    const isHeld = !isForced && this.value !== null;
    return isHeld || (await this.sync()) ? this.value : null;
  }

  /** Reads the value anew; a failure leaves the one that is held. */
  async sync(): Promise<boolean> {
    try {
      this.value = (await this.read(this.key)) ?? null;
      return true;
    } catch (error) {
      this.lastError = error;
      return false;
    }
  }

  reset(): void {
    this.value = null;
    this.lastError = undefined;
  }
}
