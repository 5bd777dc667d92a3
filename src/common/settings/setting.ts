import { Log } from '#core';
import { keyValueStorage, type TextStorage } from '#native/device/storage';
import { inOrder } from './key-order';
import type { TextForm } from './text-forms';

interface SettingOptions<Value, Missing> {
  readonly key: string;
  readonly form: TextForm<Value>;
  /** What counts as the value while nothing is stored. */
  readonly missing: Missing;
  readonly storage?: TextStorage;
  /** A stored value that can't be read counts as missing for changes, which else leave it alone. */
  readonly isReplaceable?: boolean;
}

/** One value in the storage of the device. Failures are logged here. */
export class Setting<Value, Missing = Value> {
  private readonly options: SettingOptions<Value, Missing>;
  private readonly storage: TextStorage;

  constructor(options: SettingOptions<Value, Missing>) {
    this.options = options;
    this.storage = options.storage ?? keyValueStorage;
  }

  /** Fails when the stored value can't be read. */
  load(): Promise<Value | Missing> {
    return this.inTurn(() => this.stored());
  }

  /** Never fails: a value that can't be read counts as missing. */
  read(): Promise<Value | Missing> {
    return this.load().catch(() => this.options.missing);
  }

  /** Completes once the value is stored. */
  write(value: Value): Promise<void> {
    return this.inTurn(() => this.store(value));
  }

  remove(): Promise<void> {
    return this.inTurn(() => this.storage.removeItem(this.options.key));
  }

  change(update: (value: Value | Missing) => Value): Promise<void> {
    return this.inTurn(async () => this.store(update(await this.changeable())));
  }

  private async stored(): Promise<Value | Missing> {
    const { key, form, missing } = this.options;
    const text = await this.storage.getItem(key);
    if (text === null) return missing;
    try {
      return form.read(text);
    } catch {
      // The cause is kept back: it may quote the text, which may be a secret.
      throw new Error(`What is stored as "${key}" cannot be read.`);
    }
  }

  private async changeable(): Promise<Value | Missing> {
    try {
      return await this.stored();
    } catch (error) {
      if (!this.options.isReplaceable) throw error;
      report(error);
      return this.options.missing;
    }
  }

  private store(value: Value): Promise<void> {
    return this.storage.setItem(this.options.key, this.options.form.write(value));
  }

  private async inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
    try {
      return await inOrder(this.options.key, work);
    } catch (error) {
      report(error);
      throw error;
    }
  }
}

function report(error: unknown): void {
  Log.withContext('StorageManager').error(error);
}
