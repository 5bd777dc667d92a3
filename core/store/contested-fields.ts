import type { BoardInfo } from '../model/boards/board-info';
import { channel } from './actions/channel';
import { asyncStateManager, type Change } from './optimistic-updates';

const { updateBoardFields } = channel;

const contestedNames = [
  'isStarred',
  'backgroundColor',
  'backgroundGrid',
  'shareType',
  'limitShareByDomain',
] as const;
type ContestedName = (typeof contestedNames)[number];

/** Fields of a board that the user may be changing while the service still tells of older values. */
export type ContestedFields = Partial<Pick<BoardInfo, ContestedName>>;

export const isContested = (name: string): name is ContestedName =>
  contestedNames.some((contested) => contested === name);

type FieldChange = Change<Parameters<typeof updateBoardFields>>;

/** The changes of these fields, each with the key that it has in common with others of its field. */
export const contestedChanges = (boardId: string, fields: ContestedFields): FieldChange[] =>
  Object.entries(fields)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => ({
      action: updateBoardFields,
      key: name === 'isStarred' ? boardId : boardId + name,
      params: [boardId, { [name]: value }],
    }));

const fieldsAt =
  (...stands: ReturnType<typeof asyncStateManager.standOf>[]) =>
  <Fields extends ContestedFields>(boardId: string, fields: Fields): Partial<Fields> => {
    const found = contestedChanges(boardId, fields).filter((each) =>
      stands.includes(asyncStateManager.standOf(each)),
    );
    return Object.assign({}, ...found.map(({ params: [, field] }) => field));
  };

/** Those of the fields that the service has yet to hear of, because nobody answered. */
export const unsentFields = fieldsAt('unsent');

/** Those, and the ones for which it is being asked. */
export const unansweredFields = fieldsAt('unsent', 'asked');

/** Those that the user hasn't changed since the start. */
export const untouchedFields = fieldsAt('untouched');

/** Shows what the service tells; what the user is changing waits until that has settled. */
export function reportFields(boardId: string, fields: ContestedFields, askedAt?: number): void {
  for (const change of contestedChanges(boardId, fields)) {
    asyncStateManager.update({ ...change, isRemote: true, askedAt });
  }
}

/**
 * Which stars show once the service has listed the starred boards. Those that the user is changing,
 * or of which it told after it was asked, stay as they are shown.
 */
export function reportStars(
  listed: ReadonlySet<string>,
  shown: ReadonlySet<string>,
  askedAt: number,
): ReadonlySet<string> {
  const stars = new Set(listed);
  for (const boardId of new Set([...listed, ...shown])) {
    const isStarred = listed.has(boardId);
    const [star] = contestedChanges(boardId, { isStarred });
    if (!star || !asyncStateManager.isNewer(star, askedAt)) continue;
    reportFields(boardId, { isStarred }, askedAt);
    if (shown.has(boardId)) stars.add(boardId);
    else stars.delete(boardId);
  }
  return stars;
}
