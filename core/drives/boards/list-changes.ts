import type { IndexData } from './index-data';

/** Changes a list, wherever it comes from: it may be done anew on a newer one. */
export type ListChange = (list: IndexData) => void;

/** A change that somebody waits for. */
export interface ListRequest {
  change: ListChange;
  /** Why the change can't be made on the newest list. */
  refusal?: unknown;
}

/** The list with all that can be changed of what is asked for; the others learn of their refusal. */
export function withChanges(known: IndexData, requests: readonly ListRequest[]): IndexData {
  let list = known;
  for (const request of requests) {
    const changed = structuredClone(list);
    request.refusal = undefined;
    try {
      request.change(changed);
      list = changed;
    } catch (error) {
      request.refusal = error;
    }
  }
  return list;
}

const REPEATED_FOR = 60_000;

/** What has been written lately, to be done again if somebody writes over it without having seen it. */
export class RecentChanges {
  private saved: { version: string; at: number; changes: readonly ListChange[] }[] = [];

  note(version: string, requests: readonly ListRequest[]): void {
    const changes = requests.filter(({ refusal }) => !refusal).map(({ change }) => change);
    this.saved = [...this.recent, { version, at: Date.now(), changes }];
  }

  /** Yields each lost change once. */
  takeLost(history: readonly string[]): ListChange[] {
    const lost = this.recent.filter(({ version }) => !history.includes(version));
    this.saved = this.recent.filter((each) => !lost.includes(each));
    return lost.flatMap(({ changes }) => changes);
  }

  private get recent() {
    return this.saved.filter(({ at }) => Date.now() - at < REPEATED_FOR);
  }
}
