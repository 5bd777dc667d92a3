/** Records that stop existing at a time of their own. */
export class Expiring<Value extends { readonly expiresAt: number }> {
  /**
   * Also holds values whose time is over, until set or values sweeps them out.
   */
  readonly #values = new Map<string, Value>();

  get(key: string): Value | undefined {
    const value = this.#values.get(key);
    // At expiresAt 1000 a value is gone from 1000 on, even while it still lies in the map.
    return value && value.expiresAt > Date.now() ? value : undefined;
  }

  set(key: string, value: Value): void {
    this.#dropExpired();
    this.#values.set(key, value);
  }

  /** Says whether there was one. */
  delete(key: string): boolean {
    // Asked through get and before the removal, so that an expired entry counts as none.
    const existed = this.get(key) !== undefined;
    this.#values.delete(key);
    return existed;
  }

  clear(): void {
    this.#values.clear();
  }

  values(): Value[] {
    this.#dropExpired();
    return [...this.#values.values()];
  }

  #dropExpired() {
    const now = Date.now();
    for (const [key, value] of this.#values) {
      if (value.expiresAt <= now) this.#values.delete(key);
    }
  }
}
