import { answer } from '../storage/table';

/** The records of one kind within a transaction; with an owner, those of that user alone. */
export class Records<Value extends object> {
  readonly #store: IDBObjectStore;
  readonly #id: keyof Value;
  readonly #owner: string | undefined;

  constructor(store: IDBObjectStore, id: keyof Value, owner?: string) {
    this.#store = store;
    this.#id = id;
    this.#owner = owner;
  }

  all(): Promise<Value[]> {
    // An array comes after every text.
    const owned = this.#owner !== undefined && IDBKeyRange.bound([this.#owner], [this.#owner, []]);
    return answer(this.#store.getAll(owned || undefined));
  }

  async find(ids: readonly string[]): Promise<Value[]> {
    const found = ids.map((id) => answer<Value | undefined>(this.#store.get(this.#keyOf(id))));
    return (await Promise.all(found)).filter((value) => value !== undefined);
  }

  /** Those of a board, whoever they belong to. */
  ofBoard(boardId: string): Promise<Value[]> {
    return answer(this.#store.index('boardId').getAll(boardId));
  }

  /** They take the place of those with the same identifiers. */
  put(values: readonly Value[]): void {
    for (const value of values) this.#store.put(value, this.#keyOf(String(value[this.#id])));
  }

  /** Changes those that are there, and yields them as they are now. */
  async update(ids: readonly string[], change: (value: Value) => Value): Promise<Value[]> {
    const changed = (await this.find(ids)).map(change);
    this.put(changed);
    return changed;
  }

  delete(ids: readonly string[]): void {
    for (const id of ids) this.#store.delete(this.#keyOf(id));
  }

  #keyOf(id: string): IDBValidKey {
    return this.#owner === undefined ? id : [this.#owner, id];
  }
}

/** The record with the fields that are given; one that is `undefined` is not. */
export function withFields<Value extends object>(record: Value, fields: Partial<Value>): Value {
  const given = Object.entries(fields).filter(([, value]) => value !== undefined);
  return { ...record, ...Object.fromEntries(given) };
}
