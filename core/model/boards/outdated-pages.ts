import type { PageInfo } from './page-info';

/**
 * Whether pages came, went or moved here since a list was asked for, without the answer knowing of
 * it. Shown all the same, it would undo for a moment what the user has just seen happen.
 */
export function isOutdatedList(answer: PageInfo[], asked: PageInfo[], now: PageInfo[]): boolean {
  const [answered, before, present] = [idsOf(answer), idsOf(asked), idsOf(now)];
  const isMissed = [...before, ...present].some(
    (id) =>
      before.includes(id) !== present.includes(id) &&
      answered.includes(id) !== present.includes(id),
  );
  const orderOf = (ids: string[]) =>
    ids.filter((id) => before.includes(id) && present.includes(id)).join();
  const isMoved = ![orderOf(before), orderOf(answered)].includes(orderOf(present));
  return isMissed || isMoved;
}

const idsOf = (pages: PageInfo[]) => pages.map(({ pageId }) => pageId);
