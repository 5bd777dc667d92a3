import { type DiyBrush, getApi, Log } from '#core';
import { readToolbarPreference } from './brush-sets';
import {
  changeUserPreference,
  readUserPreference,
  type StoredPreference,
  saveUserPreference,
  type ToolbarField,
  type ToolbarPreference,
  toStored,
} from './user-preference';

/** After the last change of a kind, until it is saved. */
const REST = 500;

/** What the service is told of. */
export interface ChangedPreference extends ToolbarPreference {
  brushSets?: DiyBrush[];
  colorPalette?: string[];
}

const fieldsOf = (preference: ToolbarPreference) => Object.keys(preference) as ToolbarField[];

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/**
 * Takes the brushes and colours of the user to the device and, with an account, to the service. What
 * the service doesn't take is marked on the device, and sent when it is next reached.
 */
class PreferenceKeeper {
  readonly #timers = new Map<ToolbarField, ReturnType<typeof setTimeout>>();
  /** Changes that still rest. */
  #resting: ChangedPreference = {};
  #toSend: ChangedPreference = {};
  #isSending = false;
  /** Changed here since the service was asked: its answer may be older. */
  readonly #news = new Set<ToolbarField>();
  /** Becomes another when the user leaves. */
  #visit = {};

  /** Saves once no further change of the same kind has come for a while. */
  saveSoon(preference: ChangedPreference, accountId: string | undefined): void {
    Object.assign(this.#resting, preference);
    for (const field of fieldsOf(preference)) {
      const save = () => {
        const { [field]: value, ...others } = this.#resting;
        this.#resting = others;
        void this.save({ [field]: value }, accountId);
      };
      clearTimeout(this.#timers.get(field));
      this.#timers.set(field, setTimeout(save, REST));
    }
  }

  async save(preference: ChangedPreference, accountId: string | undefined): Promise<void> {
    if (!accountId) return saveUserPreference(preference);
    for (const field of fieldsOf(preference)) this.#news.add(field);
    const visit = this.#visit;
    const { isInStep } = await changeUserPreference((stored) => {
      const own = ownOf(stored, accountId);
      const unsent = [...new Set([...(own.unsent ?? []), ...fieldsOf(preference)])];
      return { ...own, ...toStored(preference), ownerId: accountId, unsent };
    });
    // The user's own brushes may be waiting there, not seen on this device yet.
    if (isInStep && visit === this.#visit) await this.#send(preference);
  }

  /** What the device knows of the user's wishes. */
  async read(accountId: string | undefined): Promise<ToolbarPreference> {
    const stored = await readUserPreference();
    return { ...(accountId ? ownOf(stored, accountId) : stored), ...this.#resting };
  }

  /** The service's record, which `meet` is to be given next. */
  readonly ask = (): Promise<ToolbarPreference> => {
    if (!this.#isSending) this.#news.clear();
    return getApi().getUserPreference();
  };

  /** Joins the service's record with that of the device, and answers what holds. */
  async meet(record: ToolbarPreference, accountId: string): Promise<ToolbarPreference> {
    const visit = this.#visit;
    const given = toStored(readToolbarPreference(record));
    const joined = await changeUserPreference((stored) => {
      const own = ownOf(stored, accountId);
      const isNewer = (field: ToolbarField) =>
        field in this.#resting ||
        (own.isInStep && (own.unsent?.includes(field) || this.#news.has(field)));
      const taken = fieldsOf(given).filter((field) => !isNewer(field));
      return {
        ...own,
        ...Object.fromEntries(taken.map((field) => [field, given[field]])),
        ownerId: accountId,
        isInStep: true,
        unsent: own.unsent?.filter((field) => !taken.includes(field)),
      };
    });
    const unsent = joined.unsent?.map((field) => [field, joined[field]]) ?? [];
    if (visit === this.#visit) {
      void this.#send(readToolbarPreference(Object.fromEntries(unsent)));
    }
    return { ...joined, ...this.#resting };
  }

  /** The user has left: nothing of theirs may reach the next one. */
  drop(): void {
    for (const timer of this.#timers.values()) clearTimeout(timer);
    this.#resting = {};
    this.#toSend = {};
    this.#visit = {};
  }

  /** One request after another, so that none arrives after a newer one. */
  async #send(preference: ChangedPreference): Promise<void> {
    Object.assign(this.#toSend, preference);
    if (this.#isSending) return;
    this.#isSending = true;
    while (fieldsOf(this.#toSend).length > 0) {
      const sent = this.#toSend;
      this.#toSend = {};
      await getApi()
        .setUserPreference(sent)
        .then(() => markTaken(sent))
        .catch((error) => Log.info('The service has not taken the brushes:', error));
    }
    this.#isSending = false;
  }
}

/** What somebody else has left on the device is nothing to this user. */
const ownOf = (stored: StoredPreference, accountId: string): StoredPreference =>
  !stored.ownerId || stored.ownerId === accountId ? stored : {};

async function markTaken(sent: ChangedPreference): Promise<void> {
  const taken = toStored(sent);
  await changeUserPreference((stored) => ({
    ...stored,
    unsent: stored.unsent?.filter((field) => !isSame(taken[field], stored[field])),
  }));
}

export const preferenceKeeper = new PreferenceKeeper();
