import { inTurn, Log } from '#core';
import type { Fetcher, Owner } from './fetcher';
import { whenStill } from './when-still';

interface Question<Info> {
  readonly owner: Owner;
  fetchRemote(): Promise<Info[]>;
  fetchLocal(): Promise<Info[]>;
  /** Asked when the answers are there: the user may have changed meanwhile. */
  maySave(): boolean;
  /** Hears whether the answer is the source's own. */
  onAnswer?(isFromSource: boolean): void;
}

/**
 * Asks the source and the device at once. The source's list is the answer, and the device is made to
 * match it; only when the source fails is the device's list waited for.
 */
export async function fetchList<Info, Rec>(
  fetcher: Fetcher<Info, Rec>,
  question: Question<Info>,
): Promise<Info[]> {
  let failure: unknown;
  const attempt = async (side: 'fetchRemote' | 'fetchLocal') => {
    try {
      return readList(fetcher, question.owner, await question[side]());
    } catch (error) {
      Log.errorNR(`FetcherDirector-fetch: Failed in ${side}`, error);
      if (side === 'fetchRemote') failure = error;
      return undefined;
    }
  };
  const listing = attempt('fetchRemote');
  const knowing = attempt('fetchLocal').then((local = new Map<string, Rec>()) => local);
  const remote = await listing;
  if (!remote) {
    const local = await knowing;
    if (local.size === 0 && fetcher.isNeverEmpty) throw failure;
    question.onAnswer?.(false);
    return fetcher.toResponse([...local.values()], question.owner.userId);
  }

  if (question.maySave() && !fetcher.isOfDevice?.(question.owner)) {
    const listed = [...remote.values()];
    const findGone = async () =>
      [...(await knowing)].filter(([id]) => !remote.has(id)).map(([, record]) => record);
    if (fetcher.answersAfterSaving?.(question.owner)) {
      await save(fetcher, listed, await findGone());
    }
    // In turn: of two lists with the same record the newer one is to win.
    else {
      const keeping = () => keep(fetcher, question, listed, findGone);
      inTurn('lists that the device keeps', keeping).catch(() => {});
    }
  }
  question.onAnswer?.(true);
  return fetcher.toResponse([...remote.values()], question.owner.userId);
}

/** So many records are written without a frame that comes late. */
const PORTION = 100;

async function keep<Info, Rec>(
  fetcher: Fetcher<Info, Rec>,
  { maySave }: Pick<Question<Info>, 'maySave'>,
  listed: readonly Rec[],
  findGone: () => Promise<readonly Rec[]>,
): Promise<void> {
  await save(fetcher, listed.slice(0, PORTION));
  const gone = await findGone();
  if (gone.length > 0 && maySave()) await save(fetcher, [], gone);
  for (let at = PORTION; at < listed.length; at += PORTION) {
    await whenStill();
    if (!maySave()) return;
    await save(fetcher, listed.slice(at, at + PORTION));
  }
}

/** Never fails: the answer counts for more than the device's copy of it. */
export async function save<Info, Rec>(
  fetcher: Fetcher<Info, Rec>,
  listed: readonly Rec[],
  gone: readonly Rec[] = [],
): Promise<void> {
  try {
    await fetcher.save(listed, gone);
  } catch (error) {
    Log.debug('UserController', `${fetcher.name} Failed to sync:`, error);
  }
}

/** The whole list or a failure: records that went missing on the way would be deleted. */
function readList<Info, Rec>(
  fetcher: Fetcher<Info, Rec>,
  owner: Owner,
  items: readonly Info[],
): Map<string, Rec> {
  if (!Array.isArray(items)) throw new TypeError(`${fetcher.name}: the answer holds no list.`);
  return new Map(
    items.map((item, place) => {
      const record = fetcher.toData(item, owner, place);
      const id = fetcher.idOf(record);
      if (!id) throw new TypeError(`${fetcher.name}: something in the list has no identifier.`);
      return [id, record];
    }),
  );
}
