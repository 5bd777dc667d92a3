const STORE = 'records';

/**
 * Records by key in a database of the browser. All of them are in memory as well, so that reading
 * needs no wait; a change shows once it is stored, and changes are stored in the order of the calls.
 */
export class Table<Value> {
  readonly #database: IDBDatabase;
  readonly #records: Map<string, Value>;

  private constructor(database: IDBDatabase, records: Map<string, Value>) {
    this.#database = database;
    this.#records = records;
  }

  static async open<Value>(name: string): Promise<Table<Value>> {
    const opening = indexedDB.open(name);
    opening.onupgradeneeded = () => opening.result.createObjectStore(STORE);
    const database = await answer(opening);
    const store = database.transaction(STORE).objectStore(STORE);
    const [keys, values] = await Promise.all([answer(store.getAllKeys()), answer(store.getAll())]);
    return new Table(database, new Map(keys.map((key, index) => [String(key), values[index]])));
  }

  get records(): ReadonlyMap<string, Value> {
    return this.#records;
  }

  async set(key: string, value: Value): Promise<void> {
    await this.#write((store) => store.put(value, key));
    this.#records.set(key, value);
  }

  async delete(keys: readonly string[]): Promise<void> {
    await this.#write((store) => {
      for (const key of keys) store.delete(key);
    });
    for (const key of keys) this.#records.delete(key);
  }

  #write(change: (store: IDBObjectStore) => void): Promise<void> {
    return new Promise((resolve, reject) => {
      const transaction = this.#database.transaction(STORE, 'readwrite');
      transaction.oncomplete = () => resolve();
      transaction.onabort = () => reject(transaction.error);
      change(transaction.objectStore(STORE));
    });
  }
}

export function answer<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}
