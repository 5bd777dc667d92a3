import { newId, newSecret } from './ids';

export interface DriveItem {
  readonly id: string;
  name: string;
  parentId: string;
  /** A folder has none. */
  bytes: Uint8Array | undefined;
  type: string;
  modifiedAt: number;
  /** Another one after every change. */
  state: number;
  /** The state in which the content came to be what it is. */
  revision: number;
  /** Since when somebody else shares it with the user. */
  readonly sharedAt?: number;
}

export type NewItem = Pick<DriveItem, 'name' | 'parentId' | 'bytes' | 'sharedAt'> &
  Partial<Pick<DriveItem, 'id' | 'type' | 'modifiedAt'>>;

/** A file that comes in pieces: a new one for a folder, or new content for one that is there. */
export interface DriveUpload {
  readonly id: string;
  readonly target: { readonly parentId: string; readonly name: string; readonly itemId?: string };
  readonly type: string;
  /** What was announced; some drives ask for it only with the pieces. */
  readonly size?: number;
  readonly pieces: Uint8Array[];
  /** The file that came of it. */
  itemId?: string;
}

export const sizeOfUpload = ({ pieces }: DriveUpload): number =>
  pieces.reduce((size, { length }) => size + length, 0);

const GIGABYTE = 2 ** 30;
/** The parent of everything that the user has not put away, whatever a drive calls it. */
export const ROOT = '';

/** What lies in one account of a cloud drive. */
export class DriveFiles {
  /** Whether what is in the trash is found by its identifier all the same, to be read and written. */
  readonly hasOpenTrash: boolean;
  /** As a drive might that has never promised to heed them. */
  ignoresConditions = false;
  #lastState = 0;
  /** In addresses that need no token. */
  readonly secret = newSecret();
  /** How many bytes fit in. */
  capacity = 15 * GIGABYTE;
  /** Drives of a whole team, which stand beside the user's own folders. */
  readonly teamDrives = new Map<string, string>();
  readonly uploads = new Map<string, DriveUpload>();
  /** Identifiers of work that was asked after before: a drive is not ready at the first time. */
  readonly askedAfter = new Set<string>();
  readonly #items = new Map<string, DriveItem>();
  /** What the user has put there; what lies inside goes along. */
  readonly #trash = new Set<string>();

  constructor({ hasOpenTrash = false } = {}) {
    this.hasOpenTrash = hasOpenTrash;
  }

  get withTrash(): readonly DriveItem[] {
    return [...this.#items.values()];
  }

  get items(): readonly DriveItem[] {
    return this.withTrash.filter((item) => !this.isTrashed(item));
  }

  find(id: string): DriveItem | undefined {
    const item = this.#items.get(id);
    return item && (this.hasOpenTrash || !this.isTrashed(item)) ? item : undefined;
  }

  isTrashed({ id, parentId }: DriveItem): boolean {
    const folder = this.#items.get(parentId);
    return this.#trash.has(id) || (folder !== undefined && this.isTrashed(folder));
  }

  trash(id: string): void {
    this.#trash.add(id);
  }

  restore(id: string): void {
    this.#trash.delete(id);
  }

  isFolder(id: string): boolean {
    const item = this.find(id);
    return id === ROOT || this.teamDrives.has(id) || (item !== undefined && !item.bytes);
  }

  in(parentId: string): DriveItem[] {
    return this.items.filter((item) => item.parentId === parentId && item.sharedAt === undefined);
  }

  /** Names count as the same whatever their case. */
  named(parentId: string, name: string): DriveItem | undefined {
    return this.in(parentId).find((item) => item.name.toLowerCase() === name.toLowerCase());
  }

  /** The team drive in which an item lies, if it does. */
  teamDriveOf(id: string): string | undefined {
    let place = id;
    for (let item = this.find(place); item; item = this.find(place)) place = item.parentId;
    return this.teamDrives.has(place) ? place : undefined;
  }

  hasRoomFor(bytes: { readonly length: number }): boolean {
    const used = this.withTrash.reduce((sum, item) => sum + (item.bytes?.length ?? 0), 0);
    return used + bytes.length <= this.capacity;
  }

  add({ id = newId(), type = '', modifiedAt = Date.now(), ...item }: NewItem): DriveItem {
    const state = ++this.#lastState;
    const added = { id, type, modifiedAt, state, revision: state, ...item };
    this.#items.set(id, added);
    return added;
  }

  change(item: DriveItem, fields: Partial<NewItem>): DriveItem {
    const state = ++this.#lastState;
    const revision = fields.bytes ? state : item.revision;
    return Object.assign(item, { modifiedAt: Date.now() }, fields, { state, revision });
  }

  /** A folder goes with all that it holds. */
  delete(id: string): void {
    this.#items.delete(id);
    this.#trash.delete(id);
    for (const item of this.withTrash) if (item.parentId === id) this.delete(item.id);
  }
}
